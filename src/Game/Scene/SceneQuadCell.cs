using System.Numerics;

namespace Zell.Scene;

/// <summary>A square of the ground with the units that stand on it.</summary>
public sealed class SceneQuadCell(int cellId)
{
    const float Edge = 20;
    const int Offset = 0x3FFF;

    public int CellId { get; } = cellId;

    /// <summary>The serials of the units.</summary>
    public HashSet<int> Units { get; } = [];

    public static int FormatQuadCellId(Vector3 position) => Zell.Scene.CellId.Pack(Index(position.X), Index(position.Z));

    static int Index(float place) => Math.Max(0, (int)MathF.Floor(place / Edge) + Offset);
}
