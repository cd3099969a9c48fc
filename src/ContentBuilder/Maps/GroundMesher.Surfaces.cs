using System.Numerics;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

partial class GroundMesher
{
    /// <summary>How far coarse ground goes on beyond the plan, into the haze.</summary>
    const float Apron = 42;

    const float ApronSide = 3;
    const float WaterSide = 1.5f;

    /// <summary>Level water, which meets the ground in a sharp shore and is pale where it is shallow. Null on a dry map.</summary>
    public Mesh? MakeWater()
    {
        if (map.Water == float.MinValue)
            return null;

        List<Vertex> water = [];
        foreach (var corners in Squares(map.Reach, WaterSide).Concat(ApronSquares(0)))
        {
            var depths = Array.ConvertAll(corners, corner => map.Water - land.HeightAt(corner));
            if (depths.Max() < -0.12f)
                continue;

            foreach (var i in Halves)
            {
                var color = Vector3.Lerp(map.WaterColors.Shallow, map.WaterColors.Deep, Noise.Step(-0.05f, 0.45f, depths[i]));
                water.Add(Make(new Vector3(corners[i].X, 0, corners[i].Y), Vector3.UnitY, color, 1, 0, 0));
            }
        }

        return water.Count > 0 ? new Mesh([.. water]) { Name = "water" } : null;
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
            if (places.All(place => place.Y < map.Water))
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

    /// <summary>Square slabs or tiles in two shades, of which some are gone.</summary>
    void AddPaving(float side)
    {
        const float Joint = 0.022f, Gone = 0.045f, MostTilt = 0.5f;
        var count = Vector2.Truncate(map.Reach / side);
        for (var z = -count.Y; z < count.Y; z++)
        {
            for (var x = -count.X; x < count.X; x++)
            {
                var middle = new Vector2(x + 0.5f, z + 0.5f) * side;
                if (!IsPaved(middle, side) || Noise.Random(middle, 55) < Gone)
                    continue;

                var half = side / 2 - Joint;
                Vector3[] corners = [.. new Vector2[] { new(-half), new(-half, half), new(half), new(half, -half) }.Select(way =>
                    Raise(middle + way, 0.04f))];
                if (corners.Max(corner => corner.Y) - corners.Min(corner => corner.Y) > MostTilt * side)
                    continue;

                var ground = land.At(middle);
                var color = Vector3.Lerp(ground.Color, ground.Light, ((int)(x + z) & 1) * 0.6f + Noise.Random(middle, 56) * 0.4f);
                var chunk = Chunk(middle);
                foreach (var i in Halves)
                {
                    var flat = new Vector2(corners[i].X, corners[i].Z);
                    var stain = 1 - 0.25f * Noise.Step(0.5f, 0.7f, Land.Noise(flat, 3.4f, 12));
                    chunk.Add(Make(corners[i], Vector3.UnitY, color * stain, shade.At(flat), 0, 0));
                }
            }
        }
    }
}
