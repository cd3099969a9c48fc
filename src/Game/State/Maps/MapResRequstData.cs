namespace Zell.GameData;

/// <summary>A map that the player has asked to enter.</summary>
public sealed class MapResRequstData(int mapId, int line, bool onlyRes)
{
    public int MapId { get; } = mapId;

    public int LineId { get; } = line;

    /// <summary>The map is on screen already; only what stands on it is wanted.</summary>
    public bool ResourceOnly { get; } = onlyRes;
}
