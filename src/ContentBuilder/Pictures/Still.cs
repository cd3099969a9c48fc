/*
 * Makes a dim, blurred backdrop from a photograph. The constructor reads the settings and finds
 * the photograph through Postcard; Draw stretches and blurs it in one step, then darkens it pixel
 * by pixel and makes it opaque.
 */
using System.Numerics;
using ContentBuilder.Models;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// "still room shore light=.55 blur=2": a photograph of the folder "photos" that lies behind a panel, out of focus and darker towards its
/// edges.
/// </summary>
sealed class Still
{
    const int Width = 1280;
    const int Height = 540;

    readonly string name;
    readonly float light;
    readonly float blur;

    public Still(TextLine line)
    {
        name = line.Word("the name");
        Photo = Postcard.FindPhoto(line);
        light = line.Option("light", 0.55f);
        blur = line.Option("blur", 2f);
    }

    public string Photo { get; }

    public Picture Draw()
    {
        using var photo = SKImage.FromEncodedData(Photo);
        // Clamp continues the outermost pixels, so the blur finds colour beyond the photograph's
        // border.
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur, SKShaderTileMode.Clamp) };
        var still = Picture.Draw(name, Width, Height, canvas =>
            canvas.DrawImage(photo, SKRect.Create(Width, Height), new SKSamplingOptions(SKFilterMode.Linear), soft));
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                var fromMiddle = new Vector2(x * 2f / Width - 1, y * 2f / Height - 1);
                // The squared distance is 0 in the middle and 2 in a corner, so with a light of
                // 0.55 the factor falls from 0.55 to 0.33.
                still[x, y] = new Vector4(still[x, y].AsVector3() * light * (1 - 0.2f * fromMiddle.LengthSquared()), 1);
            }
        }

        return still;
    }
}
