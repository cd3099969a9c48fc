using System.Numerics;
using Engine;
using Rules;
using Zell.Character;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Finds the way through the doors, which are shut until one stands before them.</summary>
partial class HomeGround
{
    /// <summary>In place of a cell: all the ground around the grid.</summary>
    const int Yard = -1;

    /// <summary>What a door and the way round the grid cost, in cells.</summary>
    const int DoorCost = 2, YardCost = HomeRules.Cells;

    /// <summary>
    /// Where one steps up to the doors on the way from one place to another, in their order. None when the way leads through no door, or when
    /// there is no way.
    /// </summary>
    public List<Vector3> DoorstepsBetween(Vector3 from, Vector3 to)
    {
        int start = PlaceOf(from), goal = PlaceOf(to);

        // A dog asks for ever, and from the end of the plot into the yard all other ways would be tried first.
        if (start == goal || ExitsOf(start == Yard ? goal : start).Contains((start == Yard ? start : goal, null)))
            return [];

        var open = new PriorityQueue<int, int>([(start, 0)]);
        var ways = new Dictionary<int, (int Cost, int Before, Vector3? Doorstep)> { [start] = (0, start, null) };
        while (open.TryDequeue(out var here, out var cost) && here != goal)
        {
            foreach (var (next, doorstep) in ExitsOf(here))
            {
                var sum = cost + 1 + (doorstep is null ? 0 : DoorCost) + (next == Yard ? YardCost : 0);
                if (ways.TryGetValue(next, out var known) && known.Cost <= sum)
                    continue;

                ways[next] = (sum, here, doorstep);
                open.Enqueue(next, sum);
            }
        }

        List<Vector3> doorsteps = [];
        for (var place = goal; ways.TryGetValue(place, out var way) && place != start; place = way.Before)
        {
            if (way.Doorstep is { } doorstep)
                doorsteps.Insert(0, doorstep);
        }

        return doorsteps;
    }

    /// <summary>
    /// Where somebody stands before a thing on whose place he can't stand: on its side of the walls, and before a wall on his own. The place itself
    /// where he can.
    /// </summary>
    public Vector3 StandBefore(Vector3 thing, Vector3 from)
    {
        const int Rings = 6;
        const float HalfWall = 0.3f;
        var middle = Grids.Current.GetGrid(thing)?.GetCell(thing) ?? default;
        if (!middle.Exists || middle.IsWalkable(0) || PlaceOf(thing) is Yard)
            return thing;

        var room = RoomAround(thing + (from - thing).HorizonDirection().Normalized() * HalfWall);
        var stand = thing;
        for (var ring = 1; ring <= Rings && stand == thing; ring++)
        {
            var least = float.MaxValue;
            foreach (var cell in middle.Ring(ring))
            {
                var distance = cell.Position.HorizonDistance(from);
                if (distance >= least || !cell.IsWalkable(0) || !room.Contains(PlaceOf(cell.Position)))
                    continue;

                least = distance;
                stand = cell.Position;
            }
        }

        return stand;
    }

    /// <summary>Whether no wall stands between a thing and somebody beside it.</summary>
    public bool IsOpenBetween(Vector3 thing, Vector3 place) => RoomAround(thing).Contains(PlaceOf(place));

    /// <summary>Whether a wall or a door crosses the straight line from somebody to a building, other than that building itself.</summary>
    public bool IsWallBetween(Vector3 from, HomeNetBuildProp building)
    {
        const float Step = 0.3f;
        var way = ((IGroundFocus)building).Center - from;
        var steps = (int)(way.Length() / Step) + 1;
        var here = GetCell(from, out _);
        for (var i = 1; i <= steps; i++)
        {
            var next = GetCell(from + way * i / steps, out _);
            for (var side = 0; side < Sides && next != here; side++)
            {
                if (GetNeigbourCell(here.CellID, side) == next && (IsWall(here.WallAt(side)) || IsWall(next.WallAt(HomeRules.Opposite(side)))))
                    return true;
            }

            here = next;
        }

        return false;

        bool IsWall(long srl) => srl > 0 && srl != building.BuildSrl;
    }

    /// <summary>The cells to which one gets in two steps without passing a wall or a door.</summary>
    HashSet<int> RoomAround(Vector3 place)
    {
        HashSet<int> room = [PlaceOf(place)];
        for (var step = 0; step < 2; step++)
            room.UnionWith([.. room.SelectMany(ExitsOf).Where(static exit => exit.Doorstep is null).Select(static exit => exit.Place)]);
        return room;
    }

    int PlaceOf(Vector3 position) => GetCell(position, out var isOffGrid) is var cell && isOffGrid ? Yard : cell.CellID;

    /// <summary>Where one gets from a place without passing a wall, and where one steps up to the door if there is one between.</summary>
    IEnumerable<(int Place, Vector3? Doorstep)> ExitsOf(int place) =>
        from cell in place == Yard ? Cells : [GetCell(place)!]
        from side in Enumerable.Range(0, Sides)
        let across = GetNeigbourCell(cell.CellID, side)
        where place != Yard || across is null
        let isWall = !IsGap((cell, side)) || (across is not null && !IsGap((across, HomeRules.Opposite(side))))
        let isDoor = IsDoorAt((cell, side)) || (across is not null && IsDoorAt((across, HomeRules.Opposite(side))))
        where !isWall || isDoor
        select (place == Yard ? cell.CellID : across?.CellID ?? Yard, isDoor ? DoorstepAt(cell, side, place != Yard) : (Vector3?)null);

    static Vector3 DoorstepAt(HomeCell cell, int side, bool isWithin)
    {
        var (x, z) = HomeRules.Across(0, 0, side);
        return cell.Center + new Vector3(x, 0, z) * (HomeCell.CellSize / 2 + (isWithin ? -DoorStep : DoorStep));
    }
}
