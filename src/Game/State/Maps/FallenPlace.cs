using System.Numerics;

namespace Zell.GameData;

/// <summary>A place on the shared maps that have this scene.</summary>
public sealed record FallenPlace(string Scene, Vector3 Place);
