using Engine;
using SkiaSharp;

namespace ContentBuilder.Models.Pictures;

/// <summary>Paints many figures side by side with their names, so that one look shows whether one hand made them.</summary>
sealed class ContactSheet(int columns, int cell)
{
    /// <summary>Writes a picture of all figures. All have the same scale, or with a shown size of 0 each fills its cell.</summary>
    public void Save(string file, IReadOnlyList<Figure> figures, float shown, float? yaw, float pitch)
    {
        var rows = (figures.Count + columns - 1) / columns;
        using var bitmap = new SKBitmap(Math.Min(columns, figures.Count) * cell, rows * cell);
        using var canvas = new SKCanvas(bitmap);
        for (var i = 0; i < figures.Count; i++)
        {
            var painter = new Painter(figures[i], yaw ?? figures[i].Yaw, pitch);
            using var picture = ToBitmap(painter.Paint(cell, shown > 0 ? shown : painter.Reach));
            if (i == 0)
                canvas.Clear(picture.GetPixel(0, 0));
            canvas.DrawBitmap(picture, i % columns * cell, i / columns * cell);
            Label(canvas, figures[i].Name, i % columns * cell + 6, i / columns * cell + cell - 8);
        }

        using var stream = File.Create(file);
        bitmap.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    static void Label(SKCanvas canvas, string text, float x, float y)
    {
        using var font = new SKFont(SKTypeface.Default, 13);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawText(text, x, y, font, ink);
    }

    SKBitmap ToBitmap(Color[] colors)
    {
        var bitmap = new SKBitmap(cell, cell, SKColorType.Rgba8888, SKAlphaType.Opaque);
        for (var i = 0; i < colors.Length; i++)
        {
            var bytes = colors[i].ToBytes();
            bitmap.SetPixel(i % cell, i / cell, new SKColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16)));
        }

        return bitmap;
    }
}
