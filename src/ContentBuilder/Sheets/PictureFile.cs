using SkiaSharp;

namespace ContentBuilder.Sheets;

/// <summary>Saves pictures for people to look at.</summary>
static class PictureFile
{
    /// <summary>Draws on a ground of one colour and saves the result as PNG.</summary>
    public static void Save(string file, int width, int height, SKColor ground, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(ground);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// <summary>Four bytes a pixel, opacity not multiplied in.</summary>
    public static SKImage FromPixels(byte[] pixels, int width, int height) =>
        SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels);
}
