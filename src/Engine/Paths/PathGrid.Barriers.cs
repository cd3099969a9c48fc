namespace Engine;

public sealed partial class PathGrid
{
    readonly bool[] low;
    readonly bool[] blocked;
    readonly bool[] frail;
    readonly int[] masks;
    readonly Dictionary<int, List<IGridObstacle>> obstacles = [];

    /// <summary>What each cell is closed to, all causes together; -1 for a cell that nobody enters.</summary>
    readonly int[] barriers;

    /// <summary>
    /// A cell is closed to somebody when it is closed to all of their attribute bits. Somebody without any needs a cell without barriers.
    /// </summary>
    internal bool IsWalkable(int index, int attributes)
    {
        var barrier = barriers[index];
        return attributes == 0 ? barrier == 0 : (barrier & attributes) != attributes;
    }

    internal bool IsBlocked(int index) => blocked[index];

    internal bool IsFrail(int index) => frail[index] || ((GroundBarrier(index) | masks[index]) == 0
        && obstacles.TryGetValue(index, out var standing) && standing.TrueForAll(static thing => thing.IsFrail));

    internal void Clear(int index)
    {
        low[index] = frail[index] = false;
        SetBlocked(index, false);
    }

    internal void SetBlocked(int index, bool value)
    {
        blocked[index] = value;
        Refresh(index);
    }

    internal void SetMask(int index, int mask)
    {
        masks[index] = mask;
        Refresh(index);
    }

    internal bool AddObstacle(int index, IGridObstacle obstacle)
    {
        if (!obstacles.TryGetValue(index, out var standing))
            obstacles[index] = standing = [];
        standing.Add(obstacle);
        return Refresh(index);
    }

    internal bool RemoveObstacle(int index, IGridObstacle obstacle)
    {
        if (!obstacles.TryGetValue(index, out var standing) || !standing.Remove(obstacle))
            return false;

        if (standing.Count == 0)
            obstacles.Remove(index);
        return Refresh(index);
    }

    int GroundBarrier(int index)
    {
        if (blocked[index])
            return -1;

        return low[index] ? GridData.LowBarrier : 0;
    }

    bool Refresh(int index)
    {
        var barrier = GroundBarrier(index) | masks[index];
        if (obstacles.TryGetValue(index, out var standing))
        {
            foreach (var obstacle in standing)
                barrier |= ~obstacle.Exceptions;
        }

        if (barriers[index] == barrier)
            return false;

        barriers[index] = barrier;
        Grids.Current.Changes++;
        var (z, x) = Math.DivRem(index, SizeX);
        sections[z / SectionSize * sectionsX + x / SectionSize].Touch();
        return true;
    }
}
