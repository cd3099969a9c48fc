using Engine;

namespace Zell.Scene;

/// <summary>A chest only keeps its state: tweens move its lid.</summary>
[Element("TreeStateSwitcherChest")]
public sealed class TreeStateSwitcherChest : StateSwitcher;
