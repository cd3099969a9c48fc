using System.Numerics;

namespace Engine;

/// <summary>A click on an object.</summary>
/// <param name="Item">The object with the touch box.</param>
/// <param name="Place">Pixels from the lower left corner; null for a key that stands for the pointer.</param>
public readonly record struct PointerClick(SceneObject Item, Vector2? Place);
