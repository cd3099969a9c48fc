using SkiaSharp;

namespace ContentBuilder.Sheets;

/// <summary>Writes the name under a picture.</summary>
static class Caption
{
    public static void Draw(SKCanvas canvas, string text, float x, float y)
    {
        using var font = new SKFont(SKTypeface.Default, 11);
        using var paint = new SKPaint { Color = new SKColor(0xffc9c0ae), IsAntialias = true };
        canvas.DrawText(text, x, y, SKTextAlign.Center, font, paint);
    }
}
