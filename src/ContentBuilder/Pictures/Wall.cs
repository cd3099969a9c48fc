using System.Numerics;
using ContentBuilder.Models;

namespace ContentBuilder.Pictures;

/// <summary>The dark wall of metal sheets behind a panel that fills the screen, with a lamp somewhere above it.</summary>
static class Wall
{
    const int SheetWidth = 320;

    public static Func<Picture> Read(TextLine line)
    {
        var picture = new Picture(line.Word("the name"), (int)line.Float("the width"), (int)line.Float("the height"));
        return () => Draw(picture);
    }

    static Picture Draw(Picture picture)
    {
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < picture.Width; x++)
                picture[x, y] = new Vector4(Pixel(x, y, picture.Width, picture.Height), 1);
        }

        return picture;
    }

    static Vector3 Pixel(int x, int y, int width, int height)
    {
        var broad = Noise.At(x, y, 1280, 5, 6, 500);
        var fine = Noise.At(x, y, 1280, 40, 3, 520);
        var streaks = Noise.At(x, y, 1280, 20, 3, 540, 4, 0.25f);
        var shade = (0.075f + broad * 0.075f + (fine - 0.5f) * 0.02f) * (0.82f + 0.34f * streaks);
        float side = (x - width / 2f) / (width * 0.6f), down = (y - height * 0.35f) / (height * 0.78f);
        shade *= 1.25f - 0.75f * Math.Min(1, side * side + down * down);

        float fromLampX = (x - width / 2f) / (width * 0.33f), fromLampY = (y + height * 0.055f) / (height * 0.32f);
        var lamp = MathF.Exp(-fromLampX * fromLampX - fromLampY * fromLampY);
        var color = new Vector3(1.03f, 0.98f, 0.92f) * shade + new Vector3(0.1f, 0.062f, 0.022f) * lamp;
        var toJoint = Math.Min(x % SheetWidth, SheetWidth - x % SheetWidth);
        return toJoint < 1.5f ? color * 0.55f : toJoint < 2.6f ? Vector3.Lerp(color, new Vector3(1, 0.95f, 0.85f), 0.05f) : color;
    }
}
