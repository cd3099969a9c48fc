using System.Numerics;

namespace Engine;

/// <summary>Turns the cells of a way into few points with straight lines between them.</summary>
sealed class PathSmoother
{
    /// <summary>How far beside a line, in cells, the ground has to be open, so that nobody scrapes along corners.</summary>
    const float Margin = 0.35f;

    readonly List<Vector3> points = [];

    /// <param name="trail">All cells from the start to the end.</param>
    /// <param name="request">The request that the way answers.</param>
    /// <param name="end">Where the way ends exactly.</param>
    /// <param name="roadblock">What the way leads round, or null.</param>
    /// <param name="costs">What steps cost, or null. A straight line may not lead over dearer ground than the way did.</param>
    public Vector3[] Lay(List<GridCell> trail, PathRequest request, Vector3 end, Roadblock? roadblock, MoveCost? costs)
    {
        points.Clear();
        points.Add(request.From);
        var isInside = trail[0].Grid.GetCell(request.From) == trail[0];
        int anchor = 0, turn = NextTurn(trail, isInside ? 0 : -1);
        while (turn < trail.Count - 1)
        {
            var next = NextTurn(trail, turn);
            var nextPoint = next < trail.Count - 1 ? trail[next].Position : end;
            if (!request.Options.Smoothing
                || !IsClear(points[^1], nextPoint, trail[turn].Grid, request.Unit)
                || roadblock?.Crosses(points[^1], nextPoint) == true
                || !IsCheap(nextPoint, trail, anchor, next, costs))
            {
                points.Add(trail[turn].Position);
                anchor = turn;
            }

            turn = next;
        }

        points.Add(end);
        return [.. points];
    }

    /// <summary>The next cell in which the way turns or crosses to another grid, or the last one.</summary>
    static int NextTurn(List<GridCell> trail, int from)
    {
        for (var i = from + 1; i < trail.Count - 1; i++)
        {
            GridCell before = trail[Math.Max(i - 1, 0)], here = trail[i], after = trail[i + 1];
            if (before.Grid != after.Grid || here.Grid != after.Grid || here.Index - before.Index != after.Index - here.Index)
                return i;
        }

        return trail.Count - 1;
    }

    /// <summary>Whether somebody can walk a straight line without scraping along anything.</summary>
    public static bool IsClear(Vector3 from, Vector3 to, PathGrid grid, IPathUnit unit)
    {
        var way = to - from;
        way.Y = 0;
        var length = way.Length();
        var direction = way.Normalized();
        var passage = grid.PassageFor(unit);
        var side = new Vector3(direction.Z, 0, -direction.X) * Margin * grid.CellSize;
        return grid.Reach(from, direction, length, passage) >= length
            && HasMargin(from + side) && HasMargin(from - side);

        bool HasMargin(Vector3 start)
        {
            var cell = grid.GetCell(start);
            return !cell.Exists || !grid.HasRoom(cell.Index, passage) || grid.Reach(start, direction, length, passage) >= length;
        }
    }

    /// <summary>Compares the dearest cell on a straight line with the dearest on the stretch of the way that it replaces.</summary>
    bool IsCheap(Vector3 to, List<GridCell> trail, int first, int last, MoveCost? costs)
    {
        if (costs is null)
            return true;

        var most = 0;
        for (var i = first; i <= last; i++)
            most = Math.Max(most, costs.GetMoveCost(trail[i], trail[i]));

        var grid = trail[first].Grid;
        var way = to - points[^1];
        var walk = new CellWalk(points[^1] - grid.Start, way, grid.CellSize);
        do
        {
            if (grid.CellAt(walk.X, walk.Z) is { Exists: true } cell && costs.GetMoveCost(cell, cell) > most)
                return false;
        }
        while (walk.Step() < 1);

        return true;
    }
}
