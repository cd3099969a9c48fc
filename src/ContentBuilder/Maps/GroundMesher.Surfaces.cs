using System.Numerics;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

partial class GroundMesher
{
    /// <summary>How far coarse ground goes on beyond the plan, into the haze.</summary>
    const float Apron = 42;

    const float ApronSide = 3;

    /// <summary>From this depth on all water has the same colour.</summary>
    const float Deep = 0.45f;

    static readonly Vector3 Moss = new(0.24f, 0.3f, 0.23f);

    /// <summary>Null on a dry map.</summary>
    public Mesh? MakeWater() => map.Water == float.MinValue
        ? null
        : MakeWater("water", map.Water, Squares(map.Reach, ApronSide).Where(corners => !RunsOff(corners)).Concat(ApronSquares(0)));

    public Mesh? MakePond(int number)
    {
        var pond = map.Ponds[number];
        var squares = Squares(map.Reach + new Vector2(Apron), ApronSide).Where(corners => pond.Covers((corners[0] + corners[2]) / 2));
        return MakeWater($"pond{number}", pond.Level, squares);
    }

    bool RunsOff(Vector2[] corners) => map.RunsOff((corners[0] + corners[2]) / 2);

    /// <summary>Whether nobody ever sees a place of the ground.</summary>
    bool IsDrowned(Vector3 place) => place.Y < map.Water && !map.RunsOff(new Vector2(place.X, place.Z));

    /// <summary>Level water, which meets the ground in a sharp shore and is pale where it is shallow.</summary>
    Mesh? MakeWater(string name, float level, IEnumerable<Vector2[]> squares)
    {
        List<Vertex> water = [];
        foreach (var corners in squares.SelectMany(square => SplitNearShore(square, level)))
        {
            var depths = Array.ConvertAll(corners, corner => level - land.HeightAt(corner));
            if (depths.Max() < -0.12f)
                continue;

            foreach (var i in Halves)
            {
                var color = Vector3.Lerp(map.WaterColors.Shallow, map.WaterColors.Deep, Noise.Step(-0.05f, Deep, depths[i]));
                water.Add(Make(new Vector3(corners[i].X, 0, corners[i].Y), Vector3.UnitY, color, 1, 0, 0));
            }
        }

        return water.Count > 0 ? new Mesh([.. water]) { Name = name } : null;
    }

    /// <summary>A square of water as it is where all of it is deep; elsewhere its four quarters.</summary>
    IEnumerable<Vector2[]> SplitNearShore(Vector2[] square, float level)
    {
        var quarters = Array.ConvertAll(square, corner => Array.ConvertAll(square, other => (corner + other) / 2));
        return quarters.SelectMany(quarter => quarter).All(corner => level - land.HeightAt(corner) > Deep * 0.7f) ? [square] : quarters;
    }

    /// <summary>The corners of a square that make its two triangles.</summary>
    static ReadOnlySpan<int> Halves => [0, 1, 2, 0, 2, 3];

    /// <summary>Squares that meet in the middle of the map and fill a reach, which is rounded down to the apron's squares.</summary>
    static IEnumerable<Vector2[]> Squares(Vector2 reach, float side)
    {
        var count = Vector2.Round(Vector2.Truncate(reach / ApronSide) * ApronSide / side);
        for (var z = -count.Y; z < count.Y; z++)
        {
            for (var x = -count.X; x < count.X; x++)
                yield return [new Vector2(x, z) * side, new Vector2(x, z + 1) * side,
                    new Vector2(x + 1, z + 1) * side, new Vector2(x + 1, z) * side];
        }
    }

    /// <summary>The squares around a map on which people walk; they begin so far inside its plan.</summary>
    IEnumerable<Vector2[]> ApronSquares(float overlap)
    {
        var inner = Vector2.Truncate((map.Reach - new Vector2(overlap)) / ApronSide) * ApronSide;
        return map.Start is null
            ? []
            : Squares(map.Reach + new Vector2(Apron), ApronSide)
                .Where(corners => Vector2.Abs(corners[0] + corners[2]) / 2 is var middle && (middle.X > inner.X || middle.Y > inner.Y));
    }

    void AddApron()
    {
        const float Below = -0.12f;
        foreach (var corners in ApronSquares(1))
        {
            var places = Array.ConvertAll(corners, corner => Raise(corner, Below));
            if (places.All(IsDrowned))
                continue;

            var colors = Array.ConvertAll(corners, corner => land.ColorAt(corner, land.At(corner)));
            var normal = Vector3.Normalize(Vector3.Cross(places[2] - places[0], places[3] - places[1]));
            var chunk = Chunk(corners[0]);
            foreach (var i in Halves)
                chunk.Add(Make(places[i], normal, colors[i] * (0.96f + 0.06f * Noise.Random(corners[0], 5)), 1, 0, 0));
        }
    }

    bool IsPaved(Vector2 place, float side)
    {
        var middle = (Vector2.Round(place / side, MidpointRounding.ToNegativeInfinity) + new Vector2(0.5f)) * side;
        return land.At(middle).Paving == side && !map.IsOnRoad(middle, 0);
    }

    /// <summary>Tiles in two shades, or flagstones of three sizes. Some are gone.</summary>
    void AddPaving(float side)
    {
        const float Gone = 0.045f, SmallestFlagstone = 1;
        var count = Vector2.Truncate(map.Reach / side);
        for (var z = -count.Y; z < count.Y; z++)
        {
            for (var x = -count.X; x < count.X; x++)
            {
                var middle = new Vector2(x + 0.5f, z + 0.5f) * side;
                if (!IsPaved(middle, side))
                    continue;

                var isTile = side < SmallestFlagstone;
                foreach (var (place, half) in isTile ? [(middle, new Vector2(side / 2))] : Flagstones(middle, side))
                {
                    var light = isTile ? ((int)(x + z) & 1) * 0.6f + Noise.Random(place, 56) * 0.4f : Noise.Random(place, 56);
                    if (Noise.Random(place, 55) >= Gone)
                        AddStone(place, half, land.At(middle), light);
                }
            }
        }
    }

    /// <summary>The middles and half sizes of the stones that fill a square: one, two halves, or a half and two quarters.</summary>
    static (Vector2 Place, Vector2 Half)[] Flagstones(Vector2 middle, float side)
    {
        var along = (Noise.Random(middle, 57) < 0.5f ? Vector2.UnitX : Vector2.UnitY) * side / 4;
        var across = new Vector2(along.Y, along.X);
        var way = Noise.Random(middle, 58) < 0.5f ? across : -across;
        var half = along * 2 + across;
        var quarter = along + across;
        return Noise.Random(middle, 59) switch
        {
            < 0.25f => [(middle, quarter * 2)],
            < 0.65f => [(middle + way, half), (middle - way, half)],
            _ => [(middle + way, half), (middle - way + along, quarter), (middle - way - along, quarter)],
        };
    }

    void AddStone(Vector2 middle, Vector2 half, in GroundKind ground, float light)
    {
        const float Joint = 0.02f, MostTilt = 1;
        Vector3[] corners = [.. new Vector2[] { new(-1), new(-1, 1), new(1), new(1, -1) }.Select(way =>
            Raise(middle + way * (half - new Vector2(Joint + Joint * Noise.Random(middle + way, 54))), 0.04f))];
        if (corners.Max(corner => corner.Y) - corners.Min(corner => corner.Y) > MostTilt * MathF.Min(half.X, half.Y))
            return;

        var color = Vector3.Lerp(ground.Color, ground.Light, light);
        var chunk = Chunk(middle);
        foreach (var i in Halves)
        {
            var flat = new Vector2(corners[i].X, corners[i].Z);
            var moss = 0.6f * Noise.Step(0.52f, 0.7f, Land.Noise(flat, 3.4f, 12));
            chunk.Add(Make(corners[i], Vector3.UnitY, Vector3.Lerp(color, Moss, moss), shade.At(flat), 0, 0));
        }
    }
}
