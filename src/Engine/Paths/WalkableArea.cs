using System.Numerics;

namespace Engine;

/// <summary>All the ground to which somebody can walk from where he stands. It is looked over anew when a cell opens or closes.</summary>
/// <param name="unit">Who walks.</param>
public sealed class WalkableArea(IPathUnit unit)
{
    /// <summary>How many cells away the area may begin when somebody stands where nobody can.</summary>
    const int EscapeCells = 8;

    static readonly (int X, int Z)[] Sides = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    readonly Stack<int> open = [];
    bool[] reached = [];
    int changes = -1;

    /// <summary>Whether somebody who stands at one place can walk to within so many metres of another.</summary>
    public bool Leads(Vector3 from, Vector3 to, float near)
    {
        var start = Grids.Current.GetGrid(from)?.FindNearest(from, unit, EscapeCells) ?? default;
        if (!start.Exists || Grids.Current.GetGrid(to) is not { } grid)
            return false;

        if (changes != Grids.Current.Changes || !Holds(start))
            LookAround(start);

        var middle = grid.GetCell(to);
        var cells = (int)(near / grid.CellSize);
        for (var x = -cells; x <= cells; x++)
        {
            for (var z = -cells; z <= cells; z++)
            {
                if (x * x + z * z <= cells * cells && middle.Neighbour(x, z) is { Exists: true } cell && Holds(cell))
                    return true;
            }
        }

        return false;
    }

    bool Holds(GridCell cell) => reached[cell.Grid.FirstNode + cell.Index];

    void LookAround(GridCell start)
    {
        changes = Grids.Current.Changes;
        reached = new bool[Grids.Current.NodeCount];
        Add(start.Grid.FirstNode + start.Index);
        var grid = start.Grid;
        var passage = grid.PassageFor(unit);
        while (open.TryPop(out var node))
        {
            if ((uint)(node - grid.FirstNode) >= (uint)grid.CellCount)
            {
                grid = Grids.Current.CellOf(node).Grid;
                passage = grid.PassageFor(unit);
            }

            var (z, x) = Math.DivRem(node - grid.FirstNode, grid.SizeX);
            foreach (var (dx, dz) in Sides)
            {
                if (grid.CanStep(x, z, dx, dz, passage))
                    Add(node + dz * grid.SizeX + dx);
            }

            foreach (var portal in grid.Portals)
            {
                var other = portal.Pass(grid, grid.PositionOf(node - grid.FirstNode));
                if (other.Exists && other.HasRoom(unit))
                    Add(other.Grid.FirstNode + other.Index);
            }
        }
    }

    void Add(int node)
    {
        if (reached[node])
            return;

        reached[node] = true;
        open.Push(node);
    }
}
