using Engine;
using SkiaSharp;

namespace ContentBuilder.Sheets;

/// <summary>Shows all pictures of the interface with their names.</summary>
static class PictureSheet
{
    const int CellWidth = 128;
    const int CellHeight = 124;
    const int Columns = 15;
    const int Room = 100;

    static readonly SKColor ground = new(0xff2a2724);

    public static void Save(SpriteSheet sheet, string file)
    {
        var texture = sheet.Texture;
        var images = sheet.Images.OrderBy(image => image.Name, StringComparer.Ordinal).ToArray();
        var rows = (images.Length + Columns - 1) / Columns;
        using var source = PictureFile.FromPixels(texture.Pixels!, texture.Width, texture.Height);
        PictureFile.Save(file, Columns * CellWidth, rows * CellHeight, ground, canvas =>
        {
            for (var i = 0; i < images.Length; i++)
                Draw(canvas, source, images[i], i % Columns * CellWidth, i / Columns * CellHeight);
        });
    }

    static void Draw(SKCanvas canvas, SKImage source, SpriteImage image, float x, float y)
    {
        var scale = Math.Min(1, Math.Min((CellWidth - 8f) / image.Width, (float)Room / image.Height));
        float width = image.Width * scale, height = image.Height * scale;
        var target = SKRect.Create(x + (CellWidth - width) / 2, y + (Room - height) / 2 + 4, width, height);
        canvas.DrawImage(
            source, SKRect.Create(image.X, image.Y, image.Width, image.Height), target, new SKSamplingOptions(SKCubicResampler.Mitchell));
        Caption.Draw(canvas, image.Name[(image.Name.LastIndexOf('/') + 1)..], x + CellWidth / 2f, y + CellHeight - 6);
    }
}
