using System.Numerics;

namespace ContentBuilder.Models.Pictures;

/// <summary>Remembers for each point of a picture which face lies nearest there, and where on the face.</summary>
sealed class DepthImage
{
    readonly float[] depths;
    readonly int[] faces;
    readonly Vector2[] parts;

    public DepthImage(int width, int height)
    {
        Width = width;
        Height = height;
        depths = new float[width * height];
        faces = new int[width * height];
        parts = new Vector2[width * height];
        Array.Fill(depths, float.MaxValue);
        Array.Fill(faces, -1);
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>The nearest face at a point, -1 for none, and how much its second and third corners count there.</summary>
    public (int Face, Vector2 Parts) this[int x, int y] => (faces[y * Width + x], parts[y * Width + x]);

    public float DepthAt(float x, float y) =>
        x < 0 || y < 0 || x >= Width || y >= Height ? float.MaxValue : depths[(int)y * Width + (int)x];

    /// <summary>Draws a face whose corners are given in points from the upper left, with their depths.</summary>
    public void Draw(int face, Vector3 a, Vector3 b, Vector3 c)
    {
        var size = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(size) < 1e-9f)
            return;

        var left = Math.Max(0, (int)MathF.Ceiling(MathF.Min(a.X, MathF.Min(b.X, c.X)) - 0.5f));
        var right = Math.Min(Width - 1, (int)MathF.Floor(MathF.Max(a.X, MathF.Max(b.X, c.X)) - 0.5f));
        var top = Math.Max(0, (int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - 0.5f));
        var bottom = Math.Min(Height - 1, (int)MathF.Floor(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - 0.5f));
        for (var y = top; y <= bottom; y++)
        {
            for (var x = left; x <= right; x++)
            {
                float px = x + 0.5f - a.X, py = y + 0.5f - a.Y;
                var second = (px * (c.Y - a.Y) - py * (c.X - a.X)) / size;
                var third = (py * (b.X - a.X) - px * (b.Y - a.Y)) / size;
                if (second < 0 || third < 0 || second + third > 1)
                    continue;

                var depth = a.Z + second * (b.Z - a.Z) + third * (c.Z - a.Z);
                var index = y * Width + x;
                if (depth >= depths[index])
                    continue;

                depths[index] = depth;
                faces[index] = face;
                parts[index] = new Vector2(second, third);
            }
        }
    }
}
