namespace Zell.Scene;

partial class HomeGround
{
    const int Sides = 4;

    /// <summary>Gives a roof to every cell from which no way leads off the grid without crossing a wall.</summary>
    public void UpdateRoofs()
    {
        var seen = new HashSet<HomeCell>();
        foreach (var start in Cells)
        {
            if (!seen.Add(start))
                continue;

            var island = _BuildIsland(start, seen);
            var isClosed = island.TrueForAll(_IsIslandClosedCell);
            foreach (var cell in island)
                cell.AssignRoof(isClosed);
        }
    }

    /// <summary>Whether somebody can walk from a cell out of the house.</summary>
    bool HasWayOut(HomeCell start) => _BuildIsland(start, [start], true).Exists(cell => !cell.HasRoof);

    /// <summary>The cells that can be reached from one.</summary>
    List<HomeCell> _BuildIsland(HomeCell start, HashSet<HomeCell> seen, bool usesDoors = false)
    {
        List<HomeCell> island = [start];
        for (var i = 0; i < island.Count; i++)
        {
            for (var side = 0; side < Sides; side++)
            {
                var isOpen = island[i].WallAt(side) == 0 || (usesDoors && IsDoorAt((island[i], side)));
                if (isOpen && GetNeigbourCell(island[i].CellID, side) is { } next && seen.Add(next))
                    island.Add(next);
            }
        }
        return island;
    }

    bool _IsIslandClosedCell(HomeCell cell)
    {
        for (var side = 0; side < Sides; side++)
        {
            if (cell.WallAt(side) == 0 && GetNeigbourCell(cell.CellID, side) is null)
                return false;
        }
        return true;
    }
}
