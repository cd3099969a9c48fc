using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Tells whether a player gets from one place to another in a few steps, also round what stands between them.</summary>
static class ShortWay
{
    static readonly PathUnit Anybody = new(0);

    /// <param name="from">Where he stands.</param>
    /// <param name="to">Where he wants to stand.</param>
    /// <param name="near">So many metres from there are near enough.</param>
    /// <param name="longest">The longest way in metres.</param>
    public static bool Leads(Vector3 from, Vector3 to, float near, float longest)
    {
        if (Grids.Current.GetGrid(from) is not { } grid)
            return false;

        var start = grid.GetCell(from);
        var steps = new Dictionary<GridCell, int> { [start] = 0 };
        var open = new Queue<GridCell>([start]);
        while (open.TryDequeue(out var cell))
        {
            if (cell.Position.HorizonDistance(to) <= MathF.Max(near, grid.CellSize))
                return true;

            if ((steps[cell] + 1) * grid.CellSize > longest)
                continue;

            foreach (var next in GeometryExtensions.GetWalkableNeighbours(grid, cell, Anybody, true))
            {
                if (steps.TryAdd(next, steps[cell] + 1))
                    open.Enqueue(next);
            }
        }

        return false;
    }
}
