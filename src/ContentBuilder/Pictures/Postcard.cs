using System.Numerics;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Pictures;

/// <summary>A faded view of a place: sky, a low sun, hills in the haze, ground, and the outlines of what stands there.</summary>
sealed class Postcard
{
    const int Width = 320;
    const int Height = 180;
    const int Margin = 6;

    static readonly Vector3 paper = new(0.86f, 0.81f, 0.68f);

    readonly string name;
    readonly Vector3 sky, glow, ground;
    readonly float horizon, sun;
    readonly int seed;
    readonly List<(Icon Icon, float X, float Y, float Size, Vector3 Color)> things = [];

    public Postcard(TextLine line)
    {
        name = line.Word("the name");
        sky = ReadColor(line.Word("the colour of the sky"));
        glow = ReadColor(line.Word("the colour above the horizon"));
        ground = ReadColor(line.Word("the colour of the ground"));
        horizon = line.Option("horizon", 0.62f) * Height;
        sun = line.Option("sun", 0.7f) * Width;
        seed = (int)line.Option("seed", name.Length * 13f + name[^1]);
    }

    /// <summary>"stands willow-tree .2 .8 90 5e6b5a": where its foot is, as parts of the card, its size and colour.</summary>
    public void Add(TextLine line, IReadOnlyDictionary<string, Icon> icons)
    {
        var outline = line.Word("the icon");
        if (!icons.TryGetValue(outline, out var icon))
            throw new LineException($"there is no icon \"{outline}\"");

        things.Add((icon, line.Float("the place across"), line.Float("the place down"), line.Float("the size"), ReadColor(line.Word("the colour"))));
    }

    public Picture Draw()
    {
        var card = new Picture(name, Width, Height);
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
                card[x, y] = new Vector4(View(x, y), 1);
        }

        foreach (var (icon, x, y, size, color) in things.OrderBy(thing => thing.Y))
            Stand(card, icon.DrawShape(name, (int)size), (int)(x * Width - size / 2), (int)(y * Height - size * 0.94f), color);
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
                card[x, y] = Printed(card[x, y].AsVector3(), x, y);
        }

        return card;
    }

    static Vector3 ReadColor(string text) =>
        Color.TryParse(text, out var color) ? ((Vector4)color).AsVector3() : throw new LineException($"\"{text}\" is no colour such as 8fa08c");

    Vector3 View(int x, int y)
    {
        var color = Vector3.Lerp(sky, glow, MathF.Pow(Math.Clamp(y / horizon, 0, 1), 1.6f));
        float fromSunX = (x - sun) / 26, fromSunY = (y - horizon + 34) / 26, fromSun = fromSunX * fromSunX + fromSunY * fromSunY;
        color = Vector3.Lerp(color, new Vector3(1, 0.93f, 0.76f), fromSun < 0.3f ? 0.85f : MathF.Exp(-fromSun * 0.5f) * 0.5f);
        for (var hill = 0; hill < 3; hill++)
        {
            var top = horizon - (18 - hill * 6) * Noise.At(x + hill * 90, 3, 640, 5 + hill * 3, 3, seed + hill);
            color = Vector3.Lerp(color, Vector3.Lerp(glow, ground, 0.3f + hill * 0.2f), Math.Clamp(y - top, 0, 1));
        }

        var near = Math.Clamp((y - horizon) / (Height - horizon), 0, 1);
        var rough = Noise.At(x, y * (3 - near), 640, 40, 3, seed + 9, 1, 2);
        return y < horizon ? color : Vector3.Lerp(color, ground * (0.75f + rough * 0.5f - near * 0.18f), Math.Clamp((y - horizon) / 3, 0, 1));
    }

    static void Stand(Picture card, Picture shape, int left, int top, Vector3 color)
    {
        for (var y = 0; y < shape.Height; y++)
        {
            for (var x = 0; x < shape.Width; x++)
            {
                if ((uint)(left + x) < Width && (uint)(top + y) < Height)
                    card[left + x, top + y] = Vector4.Lerp(card[left + x, top + y], new Vector4(color * (1.12f - 0.3f * y / shape.Height), 1), shape[x, y].W);
            }
        }
    }

    /// <summary>Old ink on card, with a margin and rounded corners.</summary>
    Vector4 Printed(Vector3 color, int x, int y)
    {
        float toSide = Math.Min(x, Width - 1 - x), toEnd = Math.Min(y, Height - 1 - y);
        var grain = Noise.At(x, y, 640, 200, 2, seed + 20) - 0.5f;
        var spots = Noise.Step(0.62f, 0.8f, Noise.At(x, y, 640, 12, 4, seed + 30));
        color = Vector3.Lerp(color, new Vector3(Vector3.Dot(color, new Vector3(0.3f, 0.59f, 0.11f))) * new Vector3(1.1f, 1, 0.82f), 0.22f) * (1 + grain * 0.16f);
        color = Vector3.Lerp(color, paper * (1 + grain * 0.1f), Math.Clamp(Margin - Math.Min(toSide, toEnd), 0, 1));
        color = Vector3.Lerp(color, color * new Vector3(0.72f, 0.6f, 0.42f), spots * 0.5f);
        return new Vector4(color, Math.Clamp(toSide + toEnd - 2, 0, 1));
    }
}
