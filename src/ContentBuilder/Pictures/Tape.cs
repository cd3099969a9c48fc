/*
 * Paints a strip of tape from noise alone, so the same line gives the same strip. Read parses the
 * line and hands back Draw for later. For each pixel, Pixel works out how much paper and shadow
 * cover it, and Surface gives the paper its colour.
 */
using System.Numerics;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Pictures;

/// <summary>A torn strip of crêpe tape to write titles on.</summary>
sealed class Tape
{
    const float Shadow = 0.5f;

    static readonly Vector3 dirt = new(0.3f, 0.21f, 0.11f);

    readonly string name;
    readonly Vector3 color;
    readonly int width, height, seed;

    Tape(TextLine line)
    {
        name = line.Word("the name");
        width = (int)line.Float("the width");
        height = (int)line.Float("the height");
        if (!Color.TryParse(line.Option("paint") ?? "d9c08a", out var paint))
            throw new LineException("paint needs a colour such as d9c08a");

        color = ((Vector4)paint).AsVector3();
        seed = (int)line.Option("seed", 7f);
    }

    public static Func<Picture> Read(TextLine line) => new Tape(line).Draw;

    Picture Draw()
    {
        var picture = new Picture(name, width, height);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                picture[x, y] = Pixel(x, y);
        }

        return picture;
    }

    Vector4 Pixel(int x, int y)
    {
        // The tear lies 4 to 14.5 pixels in: up to 9 come from noise that changes with the row,
        // and 1.5 more in every other group of three rows, which makes it jagged.
        var left = 4 + Noise.At(3, y, 64, 16, 2, seed) * 9 + y / 3 % 2 * 1.5f;
        var right = width - 4 - Noise.At(9, y + 31, 64, 16, 2, seed + 5) * 9 - (y / 3 + 1) % 2 * 1.5f;
        var top = 1.5f + Noise.At(x, 5, 256, 6, 2, seed + 9) * 2.5f;
        var bottom = height - 5 - Noise.At(x, 55, 256, 6, 2, seed + 19) * 2.5f;
        var paper = Inside(x - left) * Inside(right - x) * Inside(y - top) * Inside(bottom - y);
        // Dividing by 3 or 4 spreads the edge over as many pixels, so the shadow is soft. It
        // reaches down to the picture's end, past the paper's lower edge.
        var shadow = Inside((x - left) / 3) * Inside((right + 1 - x) / 3) * Inside((y - 4) / 3f) * Inside((height - y) / 4f) * Shadow;
        var opacity = paper + shadow * (1 - paper);
        // The shadow is black and adds only opacity. Pictures keep colour apart from opacity,
        // hence the division: half paper over a shadow of 0.5 gives an opacity of 0.75 and two
        // thirds of the colour.
        return opacity > 0 ? new Vector4(Surface(x, y, y - top, bottom - y) * paper / opacity, opacity * 0.98f) : default;
    }

    Vector3 Surface(int x, int y, float fromTop, float fromBottom)
    {
        var wrinkles = Noise.At(x, y, 256, 10, 4, seed + 33, 1, 0.4f);
        // The small upward stretch draws the noise out into upright creases: 170 cells across but
        // only 6 up in 512 pixels.
        var crepe = Noise.At(x, y, 512, 170, 2, seed + 200, 1, 0.04f);
        var broad = Noise.At(x, y, 512, 7, 3, seed + 210);
        // Each noise is centred on 0 first, so the shade stays between 0.65 and 1.11.
        var shade = 0.88f + (wrinkles - 0.5f) * 0.1f + (crepe - 0.5f) * 0.2f + (broad - 0.5f) * 0.16f;
        var surface = Vector3.Lerp(color * shade, dirt, Noise.Step(0.6f, 0.84f, Noise.At(x + 40, y, 512, 14, 5, seed + 45)) * 0.42f);
        if (fromTop < 2)
            surface = Vector3.Lerp(surface, new Vector3(1, 1, 0.9f), 0.16f);
        return fromBottom < 2 ? surface * 0.7f : surface;
    }

    static float Inside(float distance) => Math.Clamp(distance, 0, 1);
}
