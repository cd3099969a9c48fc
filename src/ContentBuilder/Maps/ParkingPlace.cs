using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>Finds where somebody who comes to a map leaves his vehicle: beside the start, and clear of what stands and grows there.</summary>
static class ParkingPlace
{
    const string MarkName = "Parking";

    /// <summary>Askew, so that the plane's wing passes behind the player.</summary>
    const float Turn = -70;

    /// <summary>Metres that stay free around the player.</summary>
    const float Room = 0.5f;

    static readonly Vector2 usual = new(-3.5f, -1);

    /// <summary>Metres that stay free around a vehicle, if possible, and at least.</summary>
    static readonly float[] elbows = [0.6f, 0.2f];

    /// <summary>Half of a car, and of a bicycle.</summary>
    static readonly Vector2[] vehicles = [new(1.2f, 2.3f), new(0.6f, 1.15f)];

    /// <summary>A place that the map names comes first. Null for a map on which nobody arrives.</summary>
    public static MapMark? Find(MapText map, Footprints footprints)
    {
        if (map.Marks.Find(static mark => mark.Name == MarkName) is { } named)
            return named;
        if (map.Start is not { Place: { } start } mark)
            return null;

        var land = new Land(map);
        MapThing[] things = [.. map.Things.Where(static thing => thing.Kind != MapThingKind.Late)];
        Footprint[] taken = [.. things.SelectMany(footprints.Of)];

        // In the usual place a daisy is no hindrance.
        Footprint[] solid = [.. things.Where(thing => thing.IsFound || footprints.IsSolid(thing)).SelectMany(footprints.Of)];
        var first = start + usual;
        var aside =
            from elbow in elbows
            from half in vehicles
            from place in Around(start)
            where IsFree(new Footprint(place, half, Turn), elbow, taken)
            select place;
        var isFirstFree = IsFree(new Footprint(first, vehicles[^1], Turn), elbows[^1], solid);
        return new MapMark(MarkName, isFirstFree ? first : aside.FirstOrDefault(first), Turn, 0, mark.Source);

        bool IsFree(Footprint vehicle, float elbow, Footprint[] others) => !vehicle.Covers(start, Room)
            && !Array.Exists(others, other => Meet(vehicle, other, elbow))
            && vehicle.Places().All(place => land.At(place) is var ground && ground.Shut < 0.5f
                && map.WaterAt(place) < land.HeightAt(place, ground));
    }

    static bool Meet(Footprint vehicle, Footprint other, float elbow) =>
        other.Places().Any(place => vehicle.Covers(place, elbow)) || vehicle.Places().Any(place => other.Covers(place, elbow));

    /// <summary>Places at both sides of the player.</summary>
    static IEnumerable<Vector2> Around(Vector2 start) =>
        from distance in (float[])[1, 1.25f]
        from turn in (float[])[20, -20, 40, 150, 170, 130, -40, 60]
        select start + MapThing.Turned(usual, turn) * distance;
}
