using Engine;

namespace ContentBuilder.Models;

/// <summary>Stands for a component that only the game knows, by the name of its element and the values that it gets.</summary>
public sealed class GameComponent : Component
{
    public string Element { get; set; } = "";

    public IReadOnlyList<KeyValuePair<string, string>> Values { get; set; } = [];
}
