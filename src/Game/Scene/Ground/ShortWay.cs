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
        var enough = MathF.Max(near, Grids.Current.GetGrid(from)?.CellSize ?? 0);
        return Find(from, place => place.HorizonDistance(to) <= enough, longest, Rest) is not null;

        // A slanting step counts like a straight one.
        float Rest(Vector3 place) => MathF.Max(MathF.Abs(to.X - place.X), MathF.Abs(to.Z - place.Z)) - enough;
    }

    /// <summary>The place with the shortest way to it of all that will do; null when none is so near.</summary>
    /// <param name="from">Where he stands.</param>
    /// <param name="isThere">Whether a place will do.</param>
    /// <param name="longest">The longest way in metres.</param>
    /// <param name="leastRest">How many metres are left from a place at least: nobody looks on where that is too far.</param>
    public static Vector3? Find(Vector3 from, Func<Vector3, bool> isThere, float longest, Func<Vector3, float>? leastRest = null)
    {
        if (Grids.Current.GetGrid(from) is not { } grid)
            return null;

        var vehicle = Grids.Current.Roadblock;
        var start = grid.GetCell(from);
        var steps = new Dictionary<GridCell, int> { [start] = 0 };
        var open = new Queue<GridCell>([start]);
        while (open.TryDequeue(out var cell))
        {
            if (isThere(cell.Position))
                return cell.Position;

            var rest = MathF.Max(grid.CellSize, leastRest?.Invoke(cell.Position) ?? 0);
            if (steps[cell] * grid.CellSize + rest > longest)
                continue;

            foreach (var next in GeometryExtensions.GetWalkableNeighbours(grid, cell, Anybody, true))
            {
                if (vehicle?.Bars(cell.Position, next.Position) != true && steps.TryAdd(next, steps[cell] + 1))
                    open.Enqueue(next);
            }
        }

        return null;
    }
}
