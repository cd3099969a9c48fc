using System.Numerics;

namespace Engine;

/// <summary>Square cells over a piece of ground, which know how high they lie and who may walk on them.</summary>
public sealed partial class PathGrid : IHeightMap
{
    const int SectionSize = 16;
    const float Headroom = 10;

    readonly float[]? heights;
    readonly GridSection[] sections;
    readonly int sectionsX;

    public PathGrid(GridData data, Vector3 origin)
    {
        SizeX = data.SizeX;
        SizeZ = data.SizeZ;
        CellSize = data.CellSize;
        UsesClearance = data.UsesClearance;
        Origin = origin;
        Start = origin - new Vector3(SizeX, 0, SizeZ) * CellSize / 2;
        heights = data.Heights is null ? null : [.. data.Heights];
        Bounds = new Bounds(
            origin + Vector3.UnitY * ((heights?.Max() ?? 0) + (heights?.Min() ?? 0)) / 2,
            new Vector3(SizeX * CellSize, (heights?.Max() ?? 0) - (heights?.Min() ?? 0), SizeZ * CellSize) / 2 + Vector3.UnitY * Headroom);
        low = [.. data.Low];
        frail = [.. data.Frail];
        blocked = [.. data.Blocked.Zip(low, static (isBlocked, isLow) => isBlocked && !isLow)];
        masks = new int[blocked.Length];
        barriers = new int[blocked.Length];
        for (var i = 0; i < blocked.Length; i++)
            barriers[i] = GroundBarrier(i);
        sectionsX = (SizeX + SectionSize - 1) / SectionSize;
        sections = [.. MakeSections()];
    }

    public int SizeX { get; }

    public int SizeZ { get; }

    public int CellCount => SizeX * SizeZ;

    public float CellSize { get; }

    public bool UsesClearance { get; }

    /// <summary>The middle of the grid.</summary>
    public Vector3 Origin { get; }

    /// <summary>The low corner of cell (0, 0).</summary>
    public Vector3 Start { get; }

    /// <summary>The box around the ground, with headroom above and below.</summary>
    public Bounds Bounds { get; }

    /// <summary>False for flat ground.</summary>
    public bool HasHeights => heights is not null;

    bool IHeightMap.IsOnGrid => true;

    /// <summary>The number that path searches give the first cell.</summary>
    internal int FirstNode { get; set; }

    /// <summary>The ways from here to other grids.</summary>
    internal List<GridPortal> Portals { get; } = [];

    /// <summary>Whether a place lies above or below a cell.</summary>
    public bool Contains(Vector3 position) => GetCell(position).Exists;

    /// <summary>The cell under or above a place, or none.</summary>
    public GridCell GetCell(Vector3 position)
    {
        Locate(position, out var x, out var z);
        return CellAt(x, z);
    }

    public GridCell CellAt(int x, int z) => (uint)x < (uint)SizeX && (uint)z < (uint)SizeZ ? new GridCell(this, z * SizeX + x) : default;

    /// <summary>Lists the cells that a box covers more than touches, whatever its height.</summary>
    public void GetCells(Bounds box, List<GridCell> into)
    {
        const float Touch = 1e-3f;
        var low = (box.Min - Start) / CellSize;
        var high = (box.Max - Start) / CellSize;
        int left = (int)MathF.Floor(low.X + Touch), right = Math.Max(left, (int)MathF.Ceiling(high.X - Touch) - 1);
        int near = (int)MathF.Floor(low.Z + Touch), far = Math.Max(near, (int)MathF.Ceiling(high.Z - Touch) - 1);
        for (var z = Math.Max(near, 0); z <= Math.Min(far, SizeZ - 1); z++)
        {
            for (var x = Math.Max(left, 0); x <= Math.Min(right, SizeX - 1); x++)
                into.Add(new GridCell(this, z * SizeX + x));
        }
    }

    /// <summary>Lists the sections that a box touches.</summary>
    public void GetSections(Bounds box, List<GridSection> into)
    {
        foreach (var section in sections)
        {
            if (section.Bounds.Touches(box))
                into.Add(section);
        }
    }

    /// <summary>
    /// The height of the slope between the cell under a place and the nearest cells beside it, which ends at the edge; false outside.
    /// </summary>
    public bool TrySampleHeight(Vector3 position, out float height)
    {
        height = Origin.Y;
        var cell = GetCell(position);
        if (!cell.Exists)
            return false;

        var offset = (position - cell.Position) / CellSize;
        if (heights is null)
            return true;

        var x = Math.Clamp(cell.X + (offset.X < 0 ? -1 : 1), 0, SizeX - 1);
        var z = Math.Clamp(cell.Z + (offset.Z < 0 ? -1 : 1), 0, SizeZ - 1);
        var own = heights[cell.Index];
        float besideX = heights[cell.Z * SizeX + x], besideZ = heights[z * SizeX + cell.X];
        height += own + MathF.Abs(offset.X) * (besideX - own) + MathF.Abs(offset.Z) * (besideZ - own);
        return true;
    }

    internal void Locate(Vector3 position, out int x, out int z)
    {
        x = (int)MathF.Floor((position.X - Start.X) / CellSize);
        z = (int)MathF.Floor((position.Z - Start.Z) / CellSize);
    }

    /// <summary>Takes what the ground of a cell has become. Nothing low is left there.</summary>
    internal void SetGround(int index, bool isBlocked, float height)
    {
        low[index] = false;
        SetBlocked(index, isBlocked);
        SetHeight(index, height);
    }

    /// <summary>Changes the height of a cell; flat ground stays flat.</summary>
    internal void SetHeight(int index, float height)
    {
        if (heights is null)
            return;

        heights[index] = height - Origin.Y;
        Grids.Current.Changes++;
    }

    internal Vector3 PositionOf(int index)
    {
        var (z, x) = Math.DivRem(index, SizeX);
        var height = heights is null ? 0 : heights[index];
        return new Vector3(Start.X + (x + 0.5f) * CellSize, Origin.Y + height, Start.Z + (z + 0.5f) * CellSize);
    }

    IEnumerable<GridSection> MakeSections()
    {
        var side = SectionSize * CellSize;
        for (var z = 0; z * SectionSize < SizeZ; z++)
        {
            for (var x = 0; x < sectionsX; x++)
            {
                var min = new Vector3(Start.X + x * side, Bounds.Min.Y, Start.Z + z * side);
                yield return new GridSection(Bounds.Between(min, Vector3.Min(min + new Vector3(side, Bounds.Size.Y, side), Bounds.Max)));
            }
        }
    }
}
