using System.Numerics;

namespace Zell.Scene;

/// <summary>A square of the ground with the units that stand on it.</summary>
public sealed class SceneQuadCell(int cellId)
{
    const float Edge = 20;
    const int Offset = 0x3FFF;

    /// <summary>How far one who walks along a border may stray over it without changing what is shown.</summary>
    const float Margin = 1;

    public int CellId { get; } = cellId;

    /// <summary>The serials of the units.</summary>
    public HashSet<int> Units { get; } = [];

    public static int FormatQuadCellId(Vector3 position) => Zell.Scene.CellId.Pack(Index(position.X), Index(position.Z));

    /// <summary>Whether a place lies clearly outside a cell.</summary>
    public static bool HasLeft(int cellId, Vector3 position)
    {
        var (x, z) = Zell.Scene.CellId.Unpack(cellId);
        return HasLeft(x, position.X) || HasLeft(z, position.Z);
    }

    static bool HasLeft(int index, float place) => MathF.Abs(place - (index - Offset + 0.5f) * Edge) > Edge / 2 + Margin;

    static int Index(float place) => Math.Max(0, (int)MathF.Floor(place / Edge) + Offset);
}
