/*
 * Paints a metal panel or disc pixel by pixel from the options of one line. Read takes all values
 * at once, so a bad line fails there, and returns Draw for later. Draw asks Pixel for each point,
 * which layers paint, bevel light, sunken shade, dark contour and screws in that order. Depth, the
 * distance inside the outline, drives nearly all of these. Lengths are in interface units and
 * become pixels only through Density.
 */
using System.Numerics;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Pictures;

/// <summary>
/// A sheet of painted metal with cut corners, worn along its edges. Its middle can be tiled, so it fits panels of any size.
/// Round ones are discs of one size.
/// </summary>
sealed class Frame
{
    /// <summary>Pixels for a unit of the interface, so that edges stay sharp on large screens.</summary>
    const int Density = 2;

    const float ScrewPlace = 13;
    const float ScrewSize = 4.8f;

    static readonly Vector3 dark = new(0.03f, 0.028f, 0.025f);
    static readonly Vector3 sheen = new(1, 0.95f, 0.85f);

    readonly string name;
    readonly Vector3 paint, bare, rust;
    readonly float bevel, wear, grime, cut;
    readonly int border, middle, blobs, seed;
    readonly bool isSunk, hasScrews, isRound;

    Frame(TextLine line)
    {
        // Options may stand anywhere, but words are taken in order: the name, then "round", "sunk"
        // and "screws". A flag out of this order stays unread, and TextLine.End rejects it.
        name = line.Word("the name");
        paint = ReadColor(line, "paint", "4a4640");
        bare = ReadColor(line, "bare", "8d8577");
        rust = ReadColor(line, "rust", "4a2a17");
        bevel = line.Option("bevel", 2f);
        wear = line.Option("wear", 0.5f);
        grime = line.Option("grime", 0.35f);
        cut = line.Option("cut", 6f);
        isRound = line.Flag("round");
        border = (int)line.Option("border", isRound ? 0f : 16f);
        middle = (int)line.Option("middle", 128f);
        blobs = (int)line.Option("blobs", 3f);
        seed = (int)line.Option("seed", 1f);
        isSunk = line.Flag("sunk");
        hasScrews = line.Flag("screws");
    }

    /// <summary>
    /// With the defaults 128 + 2 * 16 = 160 units, thus 320 pixels; a round one has no border by
    /// default and gets 256.
    /// </summary>
    int Size => middle + 2 * border;

    /// <summary>Takes the looks from a line; what it returns draws the frame.</summary>
    public static Func<Picture> Read(TextLine line) => new Frame(line).Draw;

    static Vector3 ReadColor(TextLine line, string option, string otherwise) =>
        Color.TryParse(line.Option(option) ?? otherwise, out var color)
            ? ((Vector4)color).AsVector3()
            : throw new LineException($"{option} needs a colour such as 4a4640");

    Picture Draw()
    {
        var picture = new Picture(name, Size * Density, Size * Density)
        {
            Border = new SpriteBorder(border * Density),
            IsTiled = !isRound,
            Density = Density,
        };
        for (var y = 0; y < picture.Height; y++)
        {
            // Samples the middle of each pixel: pixel 0 lies at 0.25 units, pixel 1 at 0.75.
            for (var x = 0; x < picture.Width; x++)
                picture[x, y] = Pixel((x + 0.5f) / Density, (y + 0.5f) / Density);
        }

        return picture;
    }

    Vector4 Pixel(float x, float y)
    {
        var depth = Depth(x, y);
        if (depth <= 0)
            return default;

        // Shifted by the border, so that the noise counts from the corner of the middle and is
        // negative in the left and top border.
        var color = Painted(x - border, y - border, depth);
        color = Lit(color, x, y, depth);
        if (isSunk)
            color = Vector3.Lerp(color, Vector3.Zero, MathF.Exp(-depth / 7) * 0.55f);
        color = Vector3.Lerp(color, dark, Noise.Step(1.6f, 0.4f, depth) * 0.85f);
        if (hasScrews)
            color = Screwed(color, x, y);
        // Opacity rises over the first half unit, which is one pixel, and so smooths the outline.
        return new Vector4(color, Math.Min(depth * Density, 1));
    }

    /// <summary>How far a point lies inside the outline.</summary>
    float Depth(float x, float y)
    {
        if (isRound)
            return Size / 2f - new Vector2(x - Size / 2f, y - Size / 2f).Length();

        float toSide = Math.Min(x, Size - x), toEnd = Math.Min(y, Size - y);
        // The last term is the distance to the diagonal that cuts the corner; 0.7071 is 1/√2. With
        // cut 6, the point (2, 2) gets -1.4 and is outside, while (4, 4) gets 1.4.
        return Math.Min(Math.Min(toSide, toEnd), (toSide + toEnd - cut) * 0.7071f);
    }

    /// <summary>The paint with its dirt, scratches and the places near the edge where it has come off.</summary>
    Vector3 Painted(float x, float y, float depth)
    {
        var broad = Noise.At(x, y, middle, blobs, 4, seed);
        var fine = Noise.At(x, y, middle, middle / 8, 3, seed + 50);
        var streaks = Noise.At(x, y, middle, Math.Max(2, middle / 64), 3, seed + 90, 0.5f, 32);
        var color = paint * (1 + (broad - 0.5f) * grime * 1.6f + (fine - 0.5f) * 0.1f + (streaks - 0.5f) * 0.12f);

        var edge = MathF.Exp(-Math.Max(0, depth - 1) / 3.2f);
        var worn = edge * 0.84f * wear + fine * 0.55f;
        // Rust and bare metal follow the same sum, but rust sets in at 0.5 and metal at 0.6. Metal
        // is laid over it, so rust is left as a rim. With wear 0 neither shows.
        color = Vector3.Lerp(color, rust, Math.Min(1, Noise.Step(0.5f, 0.64f, worn + broad * 0.25f * wear) * wear * 1.05f));
        return Vector3.Lerp(
            color, bare * (0.65f + fine * 0.6f), Noise.Step(0.6f, 0.66f, worn + broad * 0.25f * wear) * Math.Min(1, wear * 1.5f));
    }

    /// <summary>Light falls on the bevel from above, a little from the left.</summary>
    Vector3 Lit(Vector3 color, float x, float y, float depth)
    {
        const float Near = 0.9f;
        var slopeX = Depth(x + Near, y) - Depth(x - Near, y);
        var slopeY = Depth(x, y + Near) - Depth(x, y - Near);
        // The slopes are differences of Depth across 1.8 units. Depth keeps rising beyond the
        // bevel, so the step must confine the light to the edge. A straight top edge gives 1.8 *
        // 0.95 * 0.5 = 0.855 before it, a bottom edge the negative.
        var light = (slopeX * 0.35f + slopeY * 0.95f) * 0.5f * Noise.Step(bevel + 1.2f, bevel * 0.4f, depth);
        if (isSunk)
            light *= -0.9f;
        return light > 0 ? Vector3.Lerp(color, sheen, light * 0.42f) : Vector3.Lerp(color, Vector3.Zero, -light * 0.75f);
    }

    Vector3 Screwed(Vector3 color, float x, float y)
    {
        // Folds the four corners onto one, so a single distance serves all four screws.
        float fromX = Math.Min(x, Size - x) - ScrewPlace, fromY = Math.Min(y, Size - y) - ScrewPlace;
        var distance = MathF.Sqrt(fromX * fromX + fromY * fromY);
        color = Vector3.Lerp(color, dark, Noise.Step(ScrewSize + 2.7f, ScrewSize - 0.6f, distance) * 0.7f);
        if (distance >= ScrewSize)
            return color;

        // Undoes the folding, so that light and slot point the same way on every screw.
        float right = x < Size / 2f ? fromX : -fromX, down = y < Size / 2f ? fromY : -fromY;
        var light = Math.Clamp(-(right * 0.4f + down) / ScrewSize, -1, 1);
        var head = Vector3.Lerp(new Vector3(0.42f, 0.39f, 0.34f),
            light > 0 ? new Vector3(0.85f, 0.8f, 0.7f) : new Vector3(0.08f, 0.07f, 0.06f), MathF.Abs(light) * 0.8f);
        if (MathF.Abs(right + down) < 1.1f)
            head *= 0.3f;
        return Vector3.Lerp(color, head, Noise.Step(ScrewSize, ScrewSize - 0.8f, distance));
    }
}
