using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Leads a runner who is caught in a nook round what stops him, for as long as he holds his direction.</summary>
public sealed class Detour
{
    /// <summary>The seconds for which a runner stands still before he is led.</summary>
    const float Patience = 0.2f;

    /// <summary>Whoever has moved less since then stands still. In some nooks a runner slips to and fro by half a foot.</summary>
    const float Stillness = 0.15f;

    /// <summary>How much farther ahead a way round has to lead, how far back it may, and how many cells it may take.</summary>
    const float Gain = 1.5f, MostBack = 1.5f, MostCells = 12;

    /// <summary>Between two rocks that leave no way ahead nor to either side, he is led farther.</summary>
    const float MostBackFromDeadEnd = 4, MostCellsFromDeadEnd = 30;

    /// <summary>Metres from side to side. Every room of a house is wider.</summary>
    const float WidestDeadEnd = 1.2f;

    /// <summary>How near a corner counts as reached.</summary>
    const float Near = 0.15f;

    static readonly PathUnit Anybody = new(0);

    readonly List<Vector3> way = [];
    readonly Dictionary<GridCell, (GridCell From, int Steps)> seen = [];
    readonly Queue<GridCell> open = [];
    Vector3 held;
    Vector3 lastPlace;
    float stillTime;

    /// <summary>Answers where to run from a place: as the stick says, or along the way round.</summary>
    public Vector3 Lead(Vector3 place, Vector3 stick, float seconds)
    {
        var direction = stick.HorizonDirection().Normalized();
        var begins = Vector3.Dot(direction, held) < 0.99f;
        if (begins)
            Begin(place, direction);
        while (way.Count > 0 && place.HorizonDistance(way[0]) < Near)
            way.RemoveAt(0);
        if (!begins && way.Count == 0 && IsStill(place, seconds))
            FindWay(place);
        return way.Count > 0 ? (way[0] - place).HorizonDirection().Normalized() * stick.HorizonSize() : stick;
    }

    /// <summary>The stick is in the middle again.</summary>
    public void End() => Begin(default, default);

    void Begin(Vector3 place, Vector3 direction)
    {
        way.Clear();
        held = direction;
        lastPlace = place;
        stillTime = 0;
    }

    /// <param name="place">Where the last step has led him.</param>
    /// <param name="seconds">What it took. A slow machine needs longer for one frame than anybody's patience lasts.</param>
    bool IsStill(Vector3 place, float seconds)
    {
        stillTime += seconds;
        if (place.HorizonDistance(lastPlace) >= Stillness)
        {
            lastPlace = place;
            stillTime = 0;
        }

        return stillTime > Patience;
    }

    void FindWay(Vector3 place)
    {
        stillTime = 0;
        if (Grids.Current.GetGrid(place) is not { } grid)
            return;

        var start = grid.GetCell(place);
        var (mostBack, mostCells) = IsDeadEnd(place) ? (MostBackFromDeadEnd, MostCellsFromDeadEnd) : (MostBack, MostCells);
        seen.Clear();
        open.Clear();
        seen[start] = (start, 0);
        open.Enqueue(start);
        while (open.TryDequeue(out var cell))
        {
            var ahead = Vector3.Dot((cell.Position - place).HorizonDirection(), held);
            if (ahead < -mostBack)
                continue;

            if (ahead >= Gain)
            {
                for (; cell != start; cell = seen[cell].From)
                    way.Insert(0, cell.Position);
                return;
            }

            var steps = seen[cell].Steps + 1;
            foreach (var next in GeometryExtensions.GetWalkableNeighbours(grid, cell, Anybody, true))
            {
                if (steps <= mostCells && seen.TryAdd(next, (cell, steps)))
                    open.Enqueue(next);
            }
        }
    }

    bool IsDeadEnd(Vector3 place)
    {
        Vector3 right = new Vector3(held.Z, 0, -held.X) * WidestDeadEnd, left = -right;
        GeometryExtensions.FixupMoveAmount(ref right, place, 0);
        GeometryExtensions.FixupMoveAmount(ref left, place, 0);
        return right.Length() + left.Length() < WidestDeadEnd;
    }
}
