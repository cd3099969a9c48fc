using System.Numerics;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Maps;

/// <summary>Makes the ground of a map: uneven triangles coloured by what lies there, grass, and roads of broken slabs.</summary>
/// <param name="isIndoors">Tells where nothing grows nor lies about.</param>
sealed partial class GroundMesher(MapText map, Land land, Shade shade, Predicate<Vector2> isIndoors)
{
    const float Side = 0.72f;

    /// <summary>How much of a face has one colour; the rest flows from corner to corner.</summary>
    const float Flatness = 0.55f;

    /// <summary>How far corners stand out of line, as a part of the room between them.</summary>
    const float Unevenness = 0.75f;

    /// <summary>The brightness of the darkest face; the lightest is as much over 1.</summary>
    const float Dullest = 0.965f;

    /// <summary>How much darker the joints between plates and slabs are.</summary>
    const float JointDarkness = 0.36f;

    /// <summary>How high things lie above the ground, in metres: what is higher hides what is lower.</summary>
    const float LitterHeight = 0.015f, SlabHeight = 0.035f, DashHeight = 0.045f, PlateHeight = 0.05f, LitterOnPavingHeight = 0.055f;

    /// <summary>Most tufts and most bits of litter on a square.</summary>
    const int MostTufts = 4, MostLitter = 3;

    /// <summary>How much of a road's edge has lost its slabs.</summary>
    const float Crumbling = 0.25f;

    /// <summary>Metres from one dash of a road's line to the next, and of a dash itself.</summary>
    const float DashDistance = 3.4f, DashLength = 1.5f, DashWidth = 0.14f;

    /// <summary>The longest side of a mesh, so that a camera draws only what it sees.</summary>
    const float ChunkSize = 16;

    static readonly Vector2[] Slab =
        [.. Enumerable.Range(0, 6).Select(i => Vector2.Create(MathF.Cos(i * MathF.PI / 3), MathF.Sin(i * MathF.PI / 3)))];

    readonly Dictionary<(int X, int Z), List<Vertex>> chunks = [];

    public IEnumerable<Mesh> Make()
    {
        var countX = (int)(land.Reach.X * 2 / Side);
        var countZ = (int)(land.Reach.Y * 2 / Side);
        var corners = new GroundCorner[countX + 1, countZ + 1];
        Parallel.For(0, countZ + 1, z =>
        {
            for (var x = 0; x <= countX; x++)
                corners[x, z] = MakeCorner(x - countX / 2, z - countZ / 2);
        });

        // What lies on the ground comes first, so that the ground below it is hidden before it is shaded.
        AddPlates();
        foreach (var side in map.Paints.Select(paint => paint.Paving).Append(map.Ground[0, 0].Paving).Where(side => side > 0).Distinct())
            AddPaving(side);
        for (var z = 0; z < countZ; z++)
        {
            for (var x = 0; x < countX; x++)
                AddSquare(corners[x, z], corners[x, z + 1], corners[x + 1, z + 1], corners[x + 1, z], ((x + z) & 1) == 0);
        }

        var slabbed = map.Roads.FindAll(static road => road.HasSlabs);
        foreach (var (index, road) in slabbed.Index())
            AddSlabs(road, slabbed[..index]);
        AddApron();
        return chunks.OrderBy(chunk => chunk.Key).Select((chunk, i) => new Mesh([.. chunk.Value]) { Name = $"ground{i}" });
    }

    void AddSquare(in GroundCorner a, in GroundCorner b, in GroundCorner c, in GroundCorner d, bool isRising)
    {
        if (isRising)
        {
            AddFace(a, b, c);
            AddFace(a, c, d);
        }
        else
        {
            AddFace(a, b, d);
            AddFace(b, c, d);
        }

        var middle = (a.Flat + c.Flat) / 2;
        var ground = land.At(middle);
        AddGrass(middle, ground);
        AddLitter(middle, ground);
    }

    GroundCorner MakeCorner(int x, int z)
    {
        var place = new Vector2(x, z);
        place = (place + (new Vector2(Noise.Random(place, 1), Noise.Random(place, 2)) - new Vector2(0.5f)) * Unevenness) * Side;
        var ground = land.At(place);
        return new GroundCorner(
            new Vector3(place.X, land.HeightAt(place, ground), place.Y), land.ColorAt(place, ground), shade.At(place), ground.Gloss);
    }

    void AddFace(in GroundCorner a, in GroundCorner b, in GroundCorner c)
    {
        if (IsDrowned(a.Place) && IsDrowned(b.Place) && IsDrowned(c.Place))
            return;

        var middle = (a.Flat + b.Flat + c.Flat) / 3;
        var ground = land.At(middle);
        var own = land.ColorAt(middle, ground);
        var bright = float.Lerp(Dullest, 2 - Dullest, Noise.Random(middle, 3))
            * (1 - JointDarkness * Noise.Step(0.55f, 0.9f, Covered(a, b, c, ground)));
        var normal = Vector3.Normalize(Vector3.Cross(b.Place - a.Place, c.Place - a.Place));
        var chunk = Chunk(middle);
        chunk.Add(Make(a.Place, normal, Vector3.Lerp(a.Color, own, Flatness) * bright, a.Light, 0, a.Gloss));
        chunk.Add(Make(b.Place, normal, Vector3.Lerp(b.Color, own, Flatness) * bright, b.Light, 0, b.Gloss));
        chunk.Add(Make(c.Place, normal, Vector3.Lerp(c.Color, own, Flatness) * bright, c.Light, 0, c.Gloss));
    }

    /// <summary>1 where plates or slabs lie all over a face, which then shows only in their dark joints.</summary>
    float Covered(in GroundCorner a, in GroundCorner b, in GroundCorner c, in GroundKind ground)
    {
        if (ground.Paving > 0)
            return IsPaved(a.Flat, ground.Paving) && IsPaved(b.Flat, ground.Paving) && IsPaved(c.Flat, ground.Paving) ? 1 : 0;

        return ground.Cracks > 0 && map.IsOnRoad((a.Flat + b.Flat + c.Flat) / 3, 0.5f) ? 0 : ground.Cracks;
    }

    static Vertex Make(Vector3 place, Vector3 normal, Vector3 color, float light, float sway, float gloss) =>
        new(place, normal, new Color(color.X, color.Y, color.Z, light).ToBytes(), (uint)(sway * 255) << 16 | (uint)(gloss * 255) << 24);

    Vector3 Raise(Vector2 place, float above = 0) => new(place.X, land.HeightAt(place) + above, place.Y);

    List<Vertex> Chunk(Vector2 place)
    {
        var key = ((int)MathF.Floor(place.X / ChunkSize), (int)MathF.Floor(place.Y / ChunkSize));
        return chunks.TryGetValue(key, out var chunk) ? chunk : chunks[key] = [];
    }

    void AddGrass(Vector2 square, in GroundKind ground)
    {
        // Grass that has to give way to buildings is not part of the ground.
        if (map.Rows.Exists(rows => rows.Covers(new Vector3(square.X, 0, square.Y))))
            return;

        var wanted = land.GrassAt(square, ground) * Side * Side;
        for (var i = 0; i < MostTufts && Noise.Random(square, 20 + i) < wanted - i; i++)
        {
            var place = square + new Vector2(Noise.Random(square, 30 + i) - 0.5f, Noise.Random(square, 40 + i) - 0.5f) * Side;
            if (!isIndoors(place))
                AddTuft(place, ground.Blade, shade.At(place));
        }
    }

    /// <summary>Some blades that lean apart. They look southwards, to the camera, and are lit like the ground.</summary>
    void AddTuft(Vector2 place, Vector3 color, float light)
    {
        const int Blades = 4;
        const float Width = 0.1f, Lowest = 0.22f, Highest = 0.52f, Lean = 0.1f, Foot = 0.16f;
        var chunk = Chunk(place);
        var middle = Raise(place, -0.02f);
        for (var i = 0; i < Blades; i++)
        {
            float a = Noise.Random(place, i * 4 + 1), b = Noise.Random(place, i * 4 + 2), c = Noise.Random(place, i * 4 + 3);
            var foot = middle + new Vector3(a - 0.5f, 0, b - 0.5f) * Foot;
            var lean = (i - (Blades - 1) / 2f + b - 0.5f) * Lean;
            var tip = foot + new Vector3(lean, float.Lerp(Lowest, Highest, c), (a - 0.3f) * 0.2f);
            var half = new Vector3(Width / 2, 0, (c - 0.5f) * 0.02f);
            var shown = Vector3.Lerp(color * 0.9f, color * 1.2f, a);
            chunk.Add(Make(foot - half, Vector3.UnitY, shown * 0.62f, light * 0.8f, 0, 0));
            chunk.Add(Make(tip, Vector3.UnitY, shown, light, 0.7f, 0));
            chunk.Add(Make(foot + half, Vector3.UnitY, shown * 0.62f, light * 0.8f, 0, 0));
        }
    }

    /// <summary>Small flat things that lie about: leaves, pebbles, shells.</summary>
    void AddLitter(Vector2 square, in GroundKind ground)
    {
        const float Contrast = 0.6f;
        var wanted = Land.LitterAt(square, ground) * Side * Side;
        for (var i = 0; i < MostLitter && Noise.Random(square, 60 + i) < wanted - i; i++)
        {
            var place = square + new Vector2(Noise.Random(square, 63 + i) - 0.5f, Noise.Random(square, 66 + i) - 0.5f) * Side;
            if (isIndoors(place))
                continue;

            float turn = Noise.Random(place, 1) * MathF.Tau, size = 0.035f + 0.07f * MathF.Pow(Noise.Random(place, 2), 3);
            var along = new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * size;
            var aside = new Vector2(-along.Y, along.X) * 0.6f;
            var middle = Raise(place, ground.Paving > 0 ? LitterOnPavingHeight : LitterHeight);
            Vector3[] corners = [Beside(along, 0), Beside(-aside, 0.03f), Beside(-along, 0), Beside(aside, 0.01f)];
            var light = shade.At(place);
            var color = Vector3.Lerp(land.ColorAt(place, ground), ground.Bit * (0.75f + 0.5f * Noise.Random(place, 3)), Contrast);
            var chunk = Chunk(place);
            foreach (var corner in Halves)
                chunk.Add(Make(corners[corner], Vector3.UnitY, color * (corner == 3 ? 0.8f : 1), light, 0, 0));

            Vector3 Beside(Vector2 way, float up) => middle + new Vector3(way.X, up, way.Y);
        }
    }

    /// <summary>Mud that has dried into plates, whose edges curl up.</summary>
    void AddPlates()
    {
        const float Radius = 0.95f, Size = 0.6f;
        var count = land.Reach / Size / new Vector2(Radius * 1.5f, Radius * MathF.Sqrt(3));
        for (var column = -(int)count.X; column < count.X; column++)
        {
            for (var row = -(int)count.Y; row < count.Y - 1; row++)
            {
                var cell = new Vector2(column * Radius * 1.5f, (row + (column & 1) * 0.5f) * Radius * MathF.Sqrt(3));
                var ground = land.At(cell * Size);
                if (ground.Cracks < 0.45f + 0.3f * Noise.Random(cell, 54) || map.IsOnRoad(cell * Size, -0.3f))
                    continue;

                Vector2[] edge = [.. Slab.Select(corner => Loosen(cell + corner * Radius) * Size)];
                var middle = edge.Aggregate((a, b) => a + b) / edge.Length;
                Vector3[] corners = [.. edge.Select(corner => Raise(corner + Vector2.Normalize(middle - corner) * CrackAt(corner), PlateHeight))];
                Vector3[] colors = [.. edge.Select(corner => land.ColorAt(corner, ground))];
                var normal = Vector3.Normalize(Vector3.Cross(corners[4] - corners[0], corners[2] - corners[0]));
                var chunk = Chunk(middle);
                foreach (var i in (int[])[0, 2, 1, 0, 4, 2, 2, 4, 3, 0, 5, 4])
                    chunk.Add(Make(corners[i], normal, colors[i] * (i % 3 == 0 ? 1.03f : 0.98f), shade.At(edge[i]), 0, 0));
            }
        }
    }

    /// <summary>Cracks gape and close again; even ones would look like paving.</summary>
    static float CrackAt(Vector2 place) => 0.011f + 0.05f * Noise.Step(0.4f, 0.8f, Land.Noise(place, 1.6f, 8));

    /// <summary>
    /// Irregular slabs with cracks between them; some at the edges are gone. Where the road comes to an earlier one it ends a little below its edge:
    /// in the same plane the two would flicker.
    /// </summary>
    void AddSlabs(Road road, List<Road> earlier)
    {
        const float Radius = 0.95f, Below = 0.015f;
        var length = road.Length;
        for (var column = 0; column * Radius * 1.5f < length; column++)
        {
            for (var row = -6; row <= 6; row++)
            {
                var middle = new Vector2(column * Radius * 1.5f, (row + (column & 1) * 0.5f) * Radius * MathF.Sqrt(3));
                var depth = road.Width / 2 - MathF.Abs(middle.Y);
                if (depth < 0.2f || depth < Radius && Noise.Random(middle, 50) < Crumbling || Crosses(middle))
                    continue;

                AddSlab(road, middle, [.. Slab.Select(corner => Loosen(middle + corner * Radius))], SlabHeight - (earlier.Count > 0 ? Below : 0));
            }
        }

        if (road.Line is { } color)
        {
            for (var along = 1f; along < length - 1; along += DashDistance)
            {
                if (!Crosses(new Vector2(along + DashLength / 2, 0)))
                    AddDash(road, along, color);
            }
        }

        bool Crosses(Vector2 place) => earlier.Exists(other => other.DistanceTo(road.PlaceAt(place.X, place.Y)) < other.Width / 2 - Radius / 2);
    }

    /// <summary>Moves a corner that three slabs share, the same way for all of them.</summary>
    static Vector2 Loosen(Vector2 corner)
    {
        var key = Vector2.Round(corner * 8);
        return corner + (new Vector2(Noise.Random(key, 51), Noise.Random(key, 52)) - new Vector2(0.5f)) * Unevenness;
    }

    void AddSlab(Road road, Vector2 middle, Vector2[] corners, float above)
    {
        const float Crack = 0.04f;
        var color = road.Color * (0.98f + 0.3f * Noise.Random(middle, 53));
        var center = corners.Aggregate((a, b) => a + b) / corners.Length;
        var inner = corners.Select(corner => corner + Vector2.Normalize(center - corner) * Crack).ToArray();
        for (var i = 0; i < inner.Length; i++)
            AddFlat(road, center, inner[i], inner[(i + 1) % inner.Length], color, above);
    }

    void AddDash(Road road, float along, Vector3 color)
    {
        var end = along + DashLength;
        var aside = DashWidth / 2;
        Vector2 a = new(along, -aside), b = new(along, aside), c = new(end, aside), d = new(end, -aside);
        AddFlat(road, a, d, c, color, DashHeight);
        AddFlat(road, a, c, b, color, DashHeight);
    }

    /// <summary>A triangle on a road, whose corners are told along it and to its right.</summary>
    void AddFlat(Road road, Vector2 a, Vector2 b, Vector2 c, Vector3 color, float above)
    {
        var places = new[] { a, b, c }.Select(corner => road.PlaceAt(corner.X, corner.Y)).ToArray();
        var corners = places.Select(place => Raise(place, above)).ToArray();
        if (Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]).Y < 0)
            (corners[1], corners[2]) = (corners[2], corners[1]);
        var chunk = Chunk(places[0]);
        foreach (var corner in corners)
            chunk.Add(Make(corner, Vector3.UnitY, color, shade.At(new Vector2(corner.X, corner.Z)), 0, 0.1f));
    }
}
