using System.Numerics;
using Engine;

namespace Stage.Scenes;

/// <summary>The ground of the demonstration camp: uneven triangles of grass and earth with a road across.</summary>
static class CampGround
{
    const int Cells = 130;
    const float CellSize = 0.6f;

    static readonly Vector3 Grass = new(0.37f, 0.41f, 0.28f);
    static readonly Vector3 Dry = new(0.53f, 0.48f, 0.33f);
    static readonly Vector3 Earth = new(0.43f, 0.36f, 0.31f);
    static readonly Vector3 Tar = new(0.34f, 0.32f, 0.31f);

    /// <summary>The ground's mesh, darker round the things that stand on it.</summary>
    /// <param name="things">Where things stand, each with its radius.</param>
    public static Mesh Make(IReadOnlyList<Vector3> things)
    {
        var corners = new List<Vertex>();
        for (var x = 0; x < Cells; x++)
        {
            for (var z = 0; z < Cells; z++)
            {
                Vector3 a = Point(x, z), b = Point(x, z + 1), c = Point(x + 1, z + 1), d = Point(x + 1, z);
                Add(corners, things, a, b, c);
                Add(corners, things, a, c, d);
            }
        }

        return new Mesh([.. corners]);
    }

    public static float ToRoad(float x, float z) => MathF.Abs(z + 3.6f + MathF.Sin(x * 0.12f) * 1.2f);

    /// <summary>Whether no grass grows at a place.</summary>
    public static bool IsBare(float x, float z) => Smooth(x * 0.22f, z * 0.22f) > 0.5f;

    static Vector3 Point(int x, int z) =>
        new((x - Cells / 2 + Noise(x, z) * 0.7f) * CellSize, 0, (z - Cells / 2 + 14 + Noise(z, x + 99) * 0.7f) * CellSize);

    static void Add(List<Vertex> corners, IReadOnlyList<Vector3> things, Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        var onRoad = ToRoad(middle.X, middle.Z) < 1.9f;
        var light = 0.95f + Noise((int)(middle.X * 91), (int)(middle.Z * 87)) * 0.1f;
        foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
        {
            var color = (onRoad ? Tar : ColorAt(corner)) * light;
            corners.Add(new Vertex(corner, Vector3.UnitY, new Color(color.X, color.Y, color.Z, Open(things, corner)).ToBytes(), 0));
        }
    }

    static Vector3 ColorAt(Vector3 p)
    {
        var meadow = Vector3.Lerp(Dry, Grass, Smooth(p.X * 0.6f + 40, p.Z * 0.6f));
        var yard = Math.Clamp(1.7f - new Vector2((p.X - 0.8f) / 3, (p.Z - 0.4f) / 2.4f).Length(), 0, 1);
        var bare = Math.Max(yard, Math.Clamp(3 - ToRoad(p.X, p.Z), 0, 1));
        return Vector3.Lerp(meadow, Earth, Math.Max(bare, Math.Clamp(Smooth(p.X * 0.22f, p.Z * 0.22f) * 4 - 2, 0, 1)));
    }

    /// <summary>How much of the sky a place sees between the things.</summary>
    static float Open(IReadOnlyList<Vector3> things, Vector3 place)
    {
        var open = 1f;
        foreach (var thing in things)
        {
            var way = new Vector2(thing.X - place.X, thing.Z - place.Z).LengthSquared() / (thing.Y * thing.Y);
            if (way < 5)
                open *= 1 - 0.5f * MathF.Exp(-way * 1.1f);
        }

        return open;
    }

    static float Smooth(float x, float z)
    {
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(z);
        float u = x - left, v = z - low;
        u *= u * (3 - 2 * u);
        v *= v * (3 - 2 * v);
        var near = float.Lerp(Noise(left, low), Noise(left + 1, low), u);
        return float.Lerp(near, float.Lerp(Noise(left, low + 1), Noise(left + 1, low + 1), u), v);
    }

    static float Noise(int x, int z)
    {
        var mixed = (uint)(x * 374761393 + z * 668265263);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        return ((mixed ^ mixed >> 16) & 0xffff) / 65535f;
    }
}
