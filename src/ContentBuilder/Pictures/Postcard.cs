/*
 * Prints a photograph on a card of fixed size. The constructor looks for the photograph while the
 * line is read, so a missing one is reported there, and Draw paints later. It stretches the
 * photograph over the whole card, then passes each pixel through Printed, which covers the border
 * with paper and clears the corners.
 */
using System.Numerics;
using ContentBuilder.Models;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>"postcard NAME quarry": a photograph of the folder "photos", printed on card with a margin and clipped corners.</summary>
sealed class Postcard
{
    const int Width = 448;
    const int Height = 252;
    const int Margin = 7;

    static readonly Vector3 paper = new(0.86f, 0.81f, 0.68f);

    readonly string name;

    public Postcard(TextLine line)
    {
        name = line.Word("the name");
        Photo = FindPhoto(line);
    }

    public string Photo { get; }

    /// <summary>The path of the photograph that the next word names.</summary>
    public static string FindPhoto(TextLine line)
    {
        var path = Path.Combine(Path.GetDirectoryName(line.File)!, "photos", line.Word("the photograph") + ".jpg");
        // The codec is opened only as a test: Create gives null for a file that is missing or
        // cannot be decoded.
        using var codec = SKCodec.Create(path) ?? throw new LineException($"there is no photograph \"{Path.GetFileName(path)}\"");
        return path;
    }

    public Picture Draw()
    {
        using var photo = SKImage.FromEncodedData(Photo);
        var card = Picture.Draw(name, Width, Height, canvas =>
            canvas.DrawImage(photo, SKRect.Create(Width, Height), new SKSamplingOptions(SKFilterMode.Linear)));
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
                card[x, y] = Printed(card[x, y].AsVector3(), x, y);
        }

        return card;
    }

    static Vector4 Printed(Vector3 color, int x, int y)
    {
        float toSide = Math.Min(x, Width - 1 - x), toEnd = Math.Min(y, Height - 1 - y);
        if (Math.Min(toSide, toEnd) < Margin)
            color = paper * (0.95f + 0.1f * Noise.At(x, y, 640, 200, 2, 20));
        // Only pixels whose distances to both edges add up to 2 or less become clear, which takes
        // six from each corner: at (1, 1) the sum is 2 and the opacity 0, at (1, 2) it is 1.
        return new Vector4(color, Math.Clamp(toSide + toEnd - 2, 0, 1));
    }
}
