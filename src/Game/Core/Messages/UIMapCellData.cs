using System.Numerics;

namespace Zell.Messages;

/// <summary>A cell of the world map.</summary>
public sealed class UIMapCellData(int mapId, int times, Vector3 pos)
{
    public int MapId { get; set; } = mapId;

    public int Times { get; set; } = times;

    public Vector3 Pos { get; set; } = pos;
}
