using System.Numerics;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// Draws icons from the outlines of a file: one icon a line, its name and its paths. As a thing they look like a worn stencil with a dark
/// contour; as a sign they are plain and white, to be coloured where they are shown.
/// </summary>
sealed class Icon
{
    const float OutlineSize = 512;
    const int ThingSize = 96;
    const int SignSize = 40;

    readonly string[] paths;

    Icon(string[] paths) => this.paths = paths;

    public static Dictionary<string, Icon> ReadAll(string file) => File.ReadLines(file)
        .Where(line => line != "" && line[0] != '#')
        .Select(line => line.Split(' ', 2))
        .ToDictionary(parts => parts[0], parts => new Icon(parts[1].Split('|')));

    /// <summary>The white shape alone.</summary>
    public Picture DrawShape(string name, int size) => Picture.Draw(name, size, size, canvas =>
    {
        canvas.Scale(size / OutlineSize);
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        foreach (var text in paths)
        {
            using var path = SKPath.ParseSvgPathData(text);
            canvas.DrawPath(path, white);
        }
    });

    public Picture DrawSign(string name, Vector3 color)
    {
        var picture = DrawShape(name, SignSize);
        foreach (ref var pixel in picture.Pixels.AsSpan())
            pixel = new Vector4(color, pixel.W);
        return picture;
    }

    public Picture DrawThing(string name, Vector3 color)
    {
        var shape = DrawShape(name, ThingSize);
        var picture = new Picture(name, ThingSize, ThingSize);
        var seed = name.Length * 7 + name[0];
        for (var y = 0; y < ThingSize; y++)
        {
            for (var x = 0; x < ThingSize; x++)
                picture[x, y] = Pixel(shape, x, y, color, seed);
        }

        return picture;
    }

    static Vector4 Pixel(Picture shape, int x, int y, Vector3 color, int seed)
    {
        var opacity = shape.OpacityAt(x, y);
        var whole = opacity + shape.ContourAt(x, y) * (1 - opacity);
        if (whole <= 0)
            return default;

        var above = shape.OpacityAt(x, y - 2) + shape.OpacityAt(x - 1, y - 1);
        var below = shape.OpacityAt(x, y + 2) + shape.OpacityAt(x + 1, y + 1);
        var fine = Noise.At(x, y, 96, 12, 3, 600 + seed);
        var broad = Noise.At(x, y, 96, 3, 3, 640 + seed);
        var shade = 1.08f - 0.34f * y / ThingSize + (fine - 0.5f) * 0.16f + (below - above) * 0.11f;
        shade *= 1 - Noise.Step(0.63f, 0.74f, fine * 0.7f + broad * 0.35f) * 0.34f;
        return new Vector4(color * shade * opacity / whole, whole);
    }
}
