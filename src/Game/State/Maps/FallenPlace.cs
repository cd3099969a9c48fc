using System.Numerics;

namespace Zell.GameData;

/// <summary>A place on a shared map.</summary>
public sealed record FallenPlace(int MapId, Vector3 Place);
