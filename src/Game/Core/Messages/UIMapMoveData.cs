namespace Zell.Messages;

/// <summary>A way on the world map.</summary>
public sealed class UIMapMoveData(int mapId, float distance)
{
    public int MapId { get; set; } = mapId;

    public float Distance { get; set; } = distance;
}
