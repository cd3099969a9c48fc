using System.Numerics;
using ContentBuilder.Models;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>Finds places for the things of a map's rows, edges and spreads, around those that have their places already.</summary>
sealed class Arranger(MapText map, Footprints footprints, MistakeSink mistakes)
{
    const string Barrier = "scenery/barrier";
    const float BarrierLength = 2.4f;

    /// <summary>How far inside the edge what is spread ends: who comes nearer leaves the map.</summary>
    const float Inset = 5;

    /// <summary>How far beyond the edge things are still spread.</summary>
    const float Outskirts = 20;

    const float AroundMarks = 2.5f;

    /// <summary>No part of what is spread is farther from its middle.</summary>
    const float Longest = 6;

    /// <summary>No monster stands so near the start that it sees who arrives.</summary>
    const float Peace = 17;

    /// <summary>Of so many places that fit, the one farthest from everything else is taken.</summary>
    const int Rivals = 4;

    const int TriesForEach = 150;

    readonly Land land = new(map);
    readonly Clearance clearance = new(map.Walked + new Vector2(Outskirts));

    public void Arrange(List<Order> orders)
    {
        foreach (var row in orders.OfType<RowOrder>())
            Put(row);
        foreach (var edge in orders.OfType<EdgeOrder>())
            Put(edge);
        if (!orders.OfType<SpreadOrder>().Any() && map.Turns.Count == 0)
            return;

        foreach (var thing in map.Things.Concat(map.Latecomers))
            Take(thing);
        foreach (var mark in map.Marks.Concat(map.Doors))
            clearance.Take(new Footprint(mark.Place ?? default, default, 0), AroundMarks);
        foreach (var clear in orders.OfType<ClearOrder>())
            clearance.Take(new Footprint(clear.Place, default, 0), clear.Radius);
        var first = map.Things.Count;
        foreach (var spread in orders.OfType<SpreadOrder>())
            Put(spread);
        for (var i = 0; i < map.Things.Count; i++)
        {
            if (i >= first || map.Things[i].IsFound)
                map.Things[i] = KeepClear(map.Things[i], i >= first);
        }

        map.Turns.ForEach(FindRoom);
    }

    /// <summary>
    /// What is there by turns stands as near to where it was put as there is room between all others. The sets of a list may share a place.
    /// </summary>
    void FindRoom(List<MapThing[]> list)
    {
        for (var i = 0; i < list.Count; i++)
            list[i] = FindRoom(list[i]);
        foreach (var print in list.SelectMany(static set => set).SelectMany(SolidsOf))
            clearance.Take(print, 0);
    }

    MapThing[] FindRoom(MapThing[] set)
    {
        const int Ways = 16;
        const float Step = 0.5f, Farthest = 10;
        for (var distance = 0f; distance < Farthest; distance += Step)
        {
            for (var way = 0; way < Ways; way++)
            {
                var offset = MapThing.Turned(new Vector2(0, distance), 360f / Ways * way);
                MapThing[] moved = [.. set.Select(thing => thing with { Place = thing.Place + offset })];
                if (Array.TrueForAll(moved, HasRoom))
                    return moved;
            }
        }

        mistakes(set[0].Source.File, set[0].Source.Line, "There is no room for this within a few steps.");
        return set;
    }

    bool HasRoom(MapThing thing)
    {
        // Who sits there doesn't see at once who arrives, and what he leaves lies where one gets at it.
        const float Gap = 0.3f, Way = 1f, Unseen = 7;
        var gap = thing.IsFound ? Gap : Way;
        var beyond = Vector2.Abs(thing.Place) - map.Walked;
        return MathF.Max(beyond.X, beyond.Y) < -Inset
            && (thing.IsFound || map.Start?.Place is not { } start || Vector2.Distance(start, thing.Place) > Unseen)
            && SolidsOf(thing).SelectMany(static print => print.Places())
                .All(place => clearance.At(place) > gap && land.At(place).Shut == 0 && !map.IsOnRoad(place, MapText.RoadSide));
    }

    /// <summary>The ground that something needs. Who walks about needs no more than his feet.</summary>
    IEnumerable<Footprint> SolidsOf(MapThing thing) => footprints.SolidsOf(thing).Prepend(new Footprint(thing.Place, default, 0));

    /// <summary>
    /// What would jut into a road lies a few steps further off, so that a van gets past. So does a chest that was spread where somebody who walks
    /// round it would leave the map.
    /// </summary>
    MapThing KeepClear(MapThing thing, bool isSpread)
    {
        if (!IsInRoad(thing) && !(isSpread && IsAtEdge(thing)))
            return thing;

        const int Ways = 16;
        const float Step = 0.3f, Farthest = 9;
        for (var distance = Step; distance < Farthest; distance += Step)
        {
            for (var way = 0; way < Ways; way++)
            {
                var moved = thing with { Place = thing.Place + MapThing.Turned(new Vector2(0, distance), 360f / Ways * way) };
                if (!IsInRoad(moved) && !IsAtEdge(moved) && land.At(moved.Place).Shut == 0 && IsAlone(moved, thing))
                    return moved;
            }
        }
        return thing;
    }

    bool IsAtEdge(MapThing thing)
    {
        const float WayRound = 1.5f;
        var beyond = Vector2.Abs(thing.Place) - map.Walked;
        return thing.Kind == MapThingKind.Chest && MathF.Max(beyond.X, beyond.Y) > -Inset - WayRound;
    }

    bool IsInRoad(MapThing thing) => map.Roads.Exists(road => road.IsForCars && road.IsNear(thing.Place, Longest)
        && footprints.SolidsOf(thing).SelectMany(static print => print.Places()).Any(place => road.DistanceTo(place) < road.Lane));

    /// <summary>Whether nothing else stands where a thing would after a move.</summary>
    bool IsAlone(MapThing moved, MapThing before)
    {
        const float Gap = 0.3f;
        Vector2[] places = [.. footprints.SolidsOf(moved).SelectMany(static print => print.Places())];
        return !map.Things.Exists(other => other != before && Vector2.DistanceSquared(other.Place, moved.Place) < Longest * Longest
            && footprints.Of(other).Any(print => Array.Exists(places, place => print.Covers(place, Gap))));
    }

    static IEnumerable<(Vector2 Place, float Turn)> Along(Vector2[] corners, float step)
    {
        foreach (var (from, to) in corners.Zip(corners.Skip(1)))
        {
            var count = (int)MathF.Ceiling(Vector2.Distance(from, to) / step - 0.05f);
            var turn = MathF.Round(MathF.Atan2(from.Y - to.Y, to.X - from.X) / Rotation.ToRadians, 1);
            for (var i = 0; i < count; i++)
                yield return (Vector2.Lerp(from, to, (i + 0.5f) / count), turn);
        }
    }

    static Choice Pick(Choice[] choices, Vector2 place) => choices[(int)(Noise.Random(place, 1) * 0.999f * choices.Length)];

    void Put(RowOrder row)
    {
        foreach (var (place, turn) in Along(row.Corners, row.Step))
        {
            var members = Pick(row.Choices, place).Members;
            if (Noise.Random(place, 2) >= row.Gaps && (row.IsWhole || !map.IsOnRoad(place, row.Step * 0.3f)))
                map.Things.AddRange(members.Select(member => member.Moved(place, turn, 1) with { Height = row.Height }));
        }
    }

    void Put(EdgeOrder edge)
    {
        var x = map.Walked.X + 0.4f;
        var z = map.Walked.Y + 0.4f;
        Vector2[] corners = [new(-x, z), new(x, z), new(x, -z), new(-x, -z), new(-x, z)];
        foreach (var (place, turn) in Along(corners, edge.Step))
        {
            if (!edge.Grounds.Contains(land.At(place).Letter))
                continue;

            var members = Pick(edge.Choices, place).Members;
            if (map.IsOnRoad(place, 0.3f))
                members = [new MapThing(MapThingKind.Model, Barrier, default, 0, edge.Step / BarrierLength, members[0].Source)];
            map.Things.AddRange(members.Select(member => member.Moved(place, turn, 1)));
        }
    }

    void Put(SpreadOrder spread)
    {
        var reach = map.Walked + new Vector2(spread.IsOutside ? Outskirts : -Inset);
        var (low, high) = spread.Within is [var a, var b, ..] ? (Vector2.Min(a, b), Vector2.Max(a, b)) : (-reach, reach);
        for (var number = 0; number < spread.Count; number++)
        {
            var choice = spread.Choices[number % spread.Choices.Length];
            (MapThing[] Things, float Room) best = ([], 0);
            for (int tries = 0, found = 0; tries < TriesForEach && found < (spread.IsOutside ? 1 : Rivals); tries++)
            {
                var key = new Vector2(number, tries);
                var place = low + (high - low) * new Vector2(Noise.Random(key, spread.Seed), Noise.Random(key, spread.Seed + 1));
                if (!Fits(place, spread) || Try(choice, place, spread) is not { } tried)
                    continue;

                found++;
                best = tried.Room > best.Room ? tried : best;
            }

            map.Things.AddRange(best.Things);
            foreach (var thing in NeedingRoom(best.Things, choice))
                Take(thing);
        }
    }

    (MapThing[] Things, float Room)? Try(Choice choice, Vector2 place, SpreadOrder spread)
    {
        const float ToSun = 12, Askew = 50;
        var chance = Noise.Random(place, 3);
        var turn = MathF.Round(spread.Turn is null && !choice.IsGroup ? chance * 360 : (spread.Turn ?? ToSun) + (chance - 0.5f) * Askew);
        var size = float.Lerp(spread.Sizes.X, spread.Sizes.Y, Noise.Random(place, 4));
        MapThing[] things = [.. choice.Members.Select(member => member.Moved(place, turn, size))];
        if (things[0].Kind == MapThingKind.Late && map.Start?.Place is { } start && Vector2.Distance(place, start) < Peace)
            return null;

        var room = float.MaxValue;
        foreach (var corner in NeedingRoom(things, choice).SelectMany(thing => footprints.Of(thing).SelectMany(print => print.Corners())))
        {
            if (!Fits(corner, spread))
                return null;

            room = MathF.Min(room, clearance.At(corner));
        }

        return (things, room);
    }

    /// <summary>A monster that belongs to a group gets up and goes anyway.</summary>
    static IEnumerable<MapThing> NeedingRoom(MapThing[] things, Choice choice) =>
        things.Where(thing => !choice.IsGroup || thing.Kind != MapThingKind.Late);

    bool Fits(Vector2 place, SpreadOrder spread)
    {
        var beyond = Vector2.Abs(place) - map.Walked;
        var edge = MathF.Max(beyond.X, beyond.Y);
        // Southwards, what stands just beyond the edge would hide who stands at it.
        var isBeyond = edge > (place.Y < -map.Walked.Y ? 3 : 1);
        return (spread.IsOutside ? isBeyond : edge < -1)
            && clearance.At(place) >= spread.Gap
            && land.At(place) is { Shut: 0 or 1 } ground
            && spread.Grounds.Contains(ground.Letter)
            && !map.IsOnRoad(place, MapText.RoadSide / 2);
    }

    void Take(MapThing thing)
    {
        foreach (var print in footprints.Of(thing))
            clearance.Take(print, 0);
    }
}
