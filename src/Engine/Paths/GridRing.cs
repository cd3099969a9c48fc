namespace Engine;

/// <summary>Goes around a cell at a distance of some cells, leaving out what lies beside the grid.</summary>
public struct GridRing(GridCell center, int distance)
{
    int place = -1;

    public GridCell Current { get; private set; }

    public readonly GridRing GetEnumerator() => this;

    public bool MoveNext()
    {
        while (++place < 8 * distance)
        {
            var along = place % (2 * distance) - distance;
            var (dx, dz) = (place / (2 * distance)) switch
            {
                0 => (along, distance),
                1 => (distance, -along),
                2 => (-along, -distance),
                _ => (-distance, along),
            };
            Current = center.Neighbour(dx, dz);
            if (Current.Exists)
                return true;
        }

        return false;
    }
}
