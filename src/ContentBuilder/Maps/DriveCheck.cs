using System.Numerics;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>Tells where a van that keeps to a road would be stuck.</summary>
sealed class DriveCheck(MapText map, GridData grid, Footprints footprints, MistakeSink mistakes)
{
    /// <summary>What may jut into a lane, in metres: cells are coarse.</summary>
    const float Verge = 0.2f;

    /// <summary>The ground is closed so far beside a thing.</summary>
    const float Elbow = 0.2f;

    /// <summary>How far a driver keeps from the middle of a road, in metres.</summary>
    const float Sway = 0.6f;

    /// <summary>Nearer to the edge of the map one has left it.</summary>
    const float Border = 3;

    /// <summary>Where things stand that are no part of the scene.</summary>
    readonly HashSet<(int X, int Z)> taken = [];

    public void Run()
    {
        if (map.Start is null)
            return;

        foreach (var print in map.Things.Where(static thing => thing.IsFound).SelectMany(footprints.SolidsOf))
            taken.UnionWith(CellsAround(print.Place, print.Half.Length() + Elbow).Where(cell => print.Covers(PlaceOf(cell), Elbow)));
        foreach (var road in map.Roads.Where(static road => road.IsForCars))
            Check(road);
    }

    void Check(Road road)
    {
        HashSet<(int X, int Z)>? reached = null;
        foreach (var place in PlacesOf(road))
        {
            var here = CellsAround(place, Sway).Where(cell => IsOpen(cell, road.Lane - Verge)).ToHashSet();
            var next = reached is null ? here : Spread(here, reached);
            if (next.Count == 0)
            {
                mistakes(road.Source.File, road.Source.Line,
                    FormattableString.Invariant($"A van is stuck at {place.X:0.0} {place.Y:0.0}, at {NearestTo(place)}."));
                return;
            }

            reached = next;
        }
    }

    string NearestTo(Vector2 place) => map.Things
        .SelectMany(thing => footprints.SolidsOf(thing).SelectMany(static print => print.Places()), static (thing, part) => (thing, part))
        .MinBy(solid => Vector2.DistanceSquared(solid.part, place)).thing?.Name ?? "nothing";

    /// <summary>The places of a road on the map, half a metre apart.</summary>
    IEnumerable<Vector2> PlacesOf(Road road)
    {
        var within = map.Walked - new Vector2(Border);
        for (var along = 0f; along < road.Length; along += grid.CellSize)
        {
            var place = road.PlaceAt(along, 0);
            if (MathF.Abs(place.X) < within.X && MathF.Abs(place.Y) < within.Y)
                yield return place;
        }
    }

    /// <summary>Those cells that are, or adjoin, cells where the van has been.</summary>
    static HashSet<(int X, int Z)> Spread(HashSet<(int X, int Z)> cells, HashSet<(int X, int Z)> from)
    {
        HashSet<(int X, int Z)> found = [];
        Stack<(int X, int Z)> open = new(cells.Where(cell => Near(cell).Any(from.Contains)));
        while (open.TryPop(out var cell))
        {
            if (found.Add(cell))
                Array.ForEach(Array.FindAll(Near(cell), cells.Contains), open.Push);
        }
        return found;
    }

    static (int X, int Z)[] Near((int X, int Z) cell) =>
        [cell, (cell.X - 1, cell.Z), (cell.X + 1, cell.Z), (cell.X, cell.Z - 1), (cell.X, cell.Z + 1)];

    bool IsOpen((int X, int Z) cell, float reach) => CellsAround(PlaceOf(cell), reach).All(near =>
        near.X >= 0 && near.Z >= 0 && near.X < grid.SizeX && near.Z < grid.SizeZ
        && !grid.Blocked[near.Z * grid.SizeX + near.X] && !taken.Contains(near));

    Vector2 PlaceOf((int X, int Z) cell) =>
        new Vector2(cell.X + 0.5f - grid.SizeX / 2f, cell.Z + 0.5f - grid.SizeZ / 2f) * grid.CellSize;

    IEnumerable<(int X, int Z)> CellsAround(Vector2 place, float reach)
    {
        var low = MapGrid.CellOf(place - new Vector2(reach), grid);
        var high = MapGrid.CellOf(place + new Vector2(reach), grid);
        for (var x = low.X; x <= high.X; x++)
        {
            for (var z = low.Z; z <= high.Z; z++)
            {
                if (Vector2.Distance(PlaceOf((x, z)), place) <= reach)
                    yield return (x, z);
            }
        }
    }
}
