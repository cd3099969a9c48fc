using System.Numerics;

namespace ContentBuilder.Maps;

/// <summary>
/// The ground of a map at every place: the squares of the plan flow into each other, and the roads are trodden into them.
/// </summary>
sealed class Land
{
    const int Period = 4096;
    const float Trodden = 0.6f;
    const string Puddle = "scenery/puddle";

    /// <summary>Metres around its middle that are as level as it is.</summary>
    const float PuddleRadius = 1.9f, PointRadius = 1.1f;

    readonly MapText map;
    readonly Vector2 size;
    readonly LevelSpots levels;

    public Land(MapText map)
    {
        this.map = map;
        size = new Vector2(map.Ground.GetLength(1), map.Ground.GetLength(0));
        levels = new LevelSpots(map.Things.Where(thing => thing.Kind == MapThingKind.Point || thing.Name == Puddle)
            .Select(thing => (
                new Vector3(thing.Place.X, SlopeAt(thing.Place, At(thing.Place)), thing.Place.Y),
                thing.Name == Puddle ? PuddleRadius * thing.Size : PointRadius)));
    }

    /// <summary>From the middle to the edge of the plan.</summary>
    public Vector2 Reach => map.Reach;

    public GroundKind At(Vector2 place)
    {
        var bend = new Vector2(Noise(place, 3, 5), Noise(place, 3, 6)) - new Vector2(0.5f);
        var cell = new Vector2(place.X, -place.Y) / map.Tile + size / 2 + bend * 1.1f - new Vector2(0.5f);
        int x = (int)MathF.Floor(cell.X), z = (int)MathF.Floor(cell.Y);
        float right = Sharpen(cell.X - x), down = Sharpen(cell.Y - z);
        var ground = GroundKind.Mix(
            GroundKind.Mix(Tile(x, z), Tile(x + 1, z), right),
            GroundKind.Mix(Tile(x, z + 1), Tile(x + 1, z + 1), right),
            down);
        foreach (var paint in map.Paints)
            paint.Cover(ref ground, place, bend);
        return ground;
    }

    public float HeightAt(Vector2 place) => HeightAt(place, At(place));

    public float HeightAt(Vector2 place, in GroundKind ground) => levels.HeightAt(place, SlopeAt(place, ground));

    public Vector3 ColorAt(Vector2 place, in GroundKind ground)
    {
        var fine = Noise(place, 1.4f, 3) * 0.45f + Noise(place, 4.5f, 1) * 0.55f;
        var color = Vector3.Lerp(ground.Color, ground.Light, Pictures.Noise.Step(0.36f, 0.64f, fine));
        color *= 1 - 0.14f * Math.Min(ground.Grass / 4, 1) * Patch(place);
        foreach (var road in map.Roads)
            color = Vector3.Lerp(color, road.Color * (0.9f + 0.2f * fine), OnRoad(road, place) * (road.HasSlabs ? 1 : 0.85f));
        return color;
    }

    /// <summary>Bits on a square metre: wind and water have swept them together, with a few strays between.</summary>
    public static float LitterAt(Vector2 place, in GroundKind ground)
    {
        const float Strays = 0.15f, Most = 2.4f;
        return ground.Litter * float.Lerp(Strays, Most, Pictures.Noise.Step(0.5f, 0.72f, Noise(place, 3.2f, 7)));
    }

    /// <summary>Tufts of grass on a square metre, which grow in patches and not where people walk.</summary>
    public float GrassAt(Vector2 place, in GroundKind ground) =>
        ground.Grass == 0 ? 0 : ground.Grass * Patch(place) * (1 - map.Roads.Select(road => OnRoad(road, place)).DefaultIfEmpty().Max());

    /// <summary>Smooth noise from 0 to 1 with blobs of some metres.</summary>
    public static float Noise(Vector2 place, float blob, int seed) =>
        Pictures.Noise.At(place.X + Period / 2f, place.Y + Period / 2f, Period, (int)(Period / blob), 2, seed);

    /// <summary>The height of the ground before anything was put there.</summary>
    float SlopeAt(Vector2 place, in GroundKind ground) =>
        ground.Height + (Noise(place, 7, 9) - 0.5f) * map.Bumps * (1 - ground.Even);

    static float Patch(Vector2 place) => Pictures.Noise.Step(0.48f, 0.57f, Noise(place, 2.6f, 4));

    /// <summary>1 on a road, 0 beside it, with a ragged edge between.</summary>
    static float OnRoad(Road road, Vector2 place)
    {
        if (!road.IsNear(place, Trodden))
            return 0;

        var edge = road.Width / 2 + (Noise(place, 1.3f, 7) - 0.5f) * 0.9f;
        return Math.Clamp((edge + Trodden / 2 - road.DistanceTo(place)) / Trodden, 0, 1);
    }

    GroundKind Tile(int x, int z) =>
        map.Ground[Math.Clamp(z, 0, map.Ground.GetLength(0) - 1), Math.Clamp(x, 0, map.Ground.GetLength(1) - 1)];

    /// <summary>Most of a square has its own colour, only its edges are mixed.</summary>
    static float Sharpen(float part) => Pictures.Noise.Step(0.3f, 0.7f, part);
}
