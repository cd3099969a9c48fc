namespace Engine;

/// <summary>The baked ground of a grid: how high each cell lies and where nobody ever walks. Cells go row by row along x.</summary>
public sealed class GridData : Asset
{
    public const int MostCells = 4096;

    /// <summary>Looks and blows pass over what is lower than this.</summary>
    public const float WallHeight = 1.5f;

    /// <summary>The attribute bit to which the cells under low things are closed. Whoever has no bits doesn't pass them either.</summary>
    public const int LowBarrier = 2;

    /// <param name="sizeX">The number of cells along x.</param>
    /// <param name="sizeZ">The number of cells along z.</param>
    /// <param name="cellSize">The side of a cell.</param>
    /// <param name="heights">The height of each cell's middle above the grid's place; null for flat ground.</param>
    public GridData(int sizeX, int sizeZ, float cellSize, float[]? heights = null)
    {
        if (sizeX is < 1 or > MostCells || sizeZ is < 1 or > MostCells || !(cellSize > 0))
            throw new ArgumentException($"No grid has {sizeX} x {sizeZ} cells of size {cellSize}.");
        if (heights is not null && heights.Length != sizeX * sizeZ)
            throw new ArgumentException($"{sizeX} x {sizeZ} cells don't have {heights.Length} heights.");

        SizeX = sizeX;
        SizeZ = sizeZ;
        CellSize = cellSize;
        Heights = heights;
        Blocked = new bool[sizeX * sizeZ];
        Low = new bool[sizeX * sizeZ];
        Frail = new bool[sizeX * sizeZ];
    }

    public int SizeX { get; }

    public int SizeZ { get; }

    public float CellSize { get; }

    public float[]? Heights { get; }

    public bool[] Blocked { get; }

    /// <summary>The blocked cells on which only things lower than a wall stand.</summary>
    public bool[] Low { get; }

    /// <summary>The blocked cells on which only things stand that can be run over.</summary>
    public bool[] Frail { get; }

    /// <summary>
    /// Wide units keep away from walls and don't fit through narrow gaps. Otherwise a unit passes wherever its middle does.
    /// </summary>
    public bool UsesClearance { get; set; }
}
