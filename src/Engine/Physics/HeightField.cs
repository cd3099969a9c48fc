using System.Numerics;

namespace Engine;

/// <summary>The heights of a piece of ground at the corners of square cells, row by row along x.</summary>
public sealed class HeightField : Asset
{
    /// <param name="cellsX">The number of cells along x; there is one corner more.</param>
    /// <param name="cellsZ">The number of cells along z.</param>
    /// <param name="cellSize">The side of a cell.</param>
    /// <param name="heights">The heights of all corners; the corner (x, z) stands at z * (cellsX + 1) + x.</param>
    public HeightField(int cellsX, int cellsZ, float cellSize, float[] heights)
    {
        if (heights.Length != (cellsX + 1) * (cellsZ + 1))
            throw new ArgumentException($"{cellsX} x {cellsZ} cells need {(cellsX + 1) * (cellsZ + 1)} heights, not {heights.Length}.");

        CellsX = cellsX;
        CellsZ = cellsZ;
        CellSize = cellSize;
        Heights = heights;
        Bounds = Bounds.Between(new Vector3(0, heights.Min(), 0), new Vector3(cellsX * cellSize, heights.Max(), cellsZ * cellSize));
    }

    public int CellsX { get; }

    public int CellsZ { get; }

    public float CellSize { get; }

    public float[] Heights { get; }

    /// <summary>The box around the ground, which begins at x = 0 and z = 0.</summary>
    public Bounds Bounds { get; }

    public Vector3 Corner(int x, int z) => new(x * CellSize, Heights[z * (CellsX + 1) + x], z * CellSize);

    /// <summary>The height at a point of the ground; points beside it take the height of the edge.</summary>
    public float HeightAt(float x, float z)
    {
        float u = Math.Clamp(x / CellSize, 0, CellsX), v = Math.Clamp(z / CellSize, 0, CellsZ);
        int i = Math.Min((int)u, CellsX - 1), j = Math.Min((int)v, CellsZ - 1);
        u = u - i;
        v = v - j;
        float low = Corner(i, j).Y, high = Corner(i + 1, j + 1).Y;
        var side = u > v ? Corner(i + 1, j).Y : Corner(i, j + 1).Y;
        return low + (side - low) * Math.Max(u, v) + (high - side) * Math.Min(u, v);
    }

    /// <summary>Where a ray meets the ground, from above or below.</summary>
    internal bool Cast(Vector3 origin, Vector3 direction, float length, out float distance)
    {
        distance = length;
        if (!new Slab(origin, direction).Enters(Bounds.Min - Vector3.One * 0.01f, Bounds.Max + Vector3.One * 0.01f, length, out var start))
            return false;

        var walk = new CellWalk(origin + direction * start, direction, CellSize);
        do
        {
            if (walk.X >= 0 && walk.Z >= 0 && walk.X < CellsX && walk.Z < CellsZ)
            {
                if (CastCell(walk.X, walk.Z, origin, direction, ref distance))
                    return true;
            }
            else if (walk.HasLeft(CellsX, CellsZ))
            {
                return false;
            }
        }
        while (start + walk.Step() <= length);

        return false;
    }

    bool CastCell(int x, int z, Vector3 origin, Vector3 direction, ref float distance)
    {
        Vector3 low = Corner(x, z), high = Corner(x + 1, z + 1);
        var hit = Triangle.Cast(origin, direction, low, Corner(x, z + 1), high, ref distance);
        return Triangle.Cast(origin, direction, low, high, Corner(x + 1, z), ref distance) || hit;
    }
}
