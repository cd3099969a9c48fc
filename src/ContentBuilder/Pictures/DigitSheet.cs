using System.Numerics;
using Engine;

namespace ContentBuilder.Pictures;

/// <summary>
/// Draws the signs of the numbers that rise over who is hurt: bold, with a dark outline, a row of digits for each colour.
/// </summary>
static class DigitSheet
{
    const int Size = 512;
    const int RowHeight = 84;
    const int BaseLine = 71;
    const int Gap = 2;
    const int Outline = 5;
    const float Em = 76;

    static readonly Vector3 dark = new(0.09f, 0.07f, 0.05f);

    /// <param name="styles">At most five. Plus and "exp" take the colour of "green", minus that of "bio".</param>
    public static SpriteSheet Draw(IReadOnlyDictionary<string, Color> styles)
    {
        List<Picture[]> rows =
            [.. styles.Select(style => "0123456789".Select(digit => Sign($"{style.Key}{digit}", $"{digit}", style.Value)).ToArray())];
        var green = styles.GetValueOrDefault("green", Color.White);
        var bio = styles.GetValueOrDefault("bio", Color.White);
        rows.Add([Sign("plus", "+", green), Sign("exp", "XP", green), Sign("minus", "-", bio)]);

        var pixels = new byte[Size * Size * 4];
        var texture = new Texture(Size, Size, pixels);
        List<SpriteImage> images = [];
        foreach (var (row, signs) in rows.Index())
        {
            var left = Gap;
            foreach (var sign in signs)
            {
                sign.CopyTo(pixels, left, row * RowHeight, Size);
                images.Add(new SpriteImage(texture, left, row * RowHeight, sign.Width, sign.Height) { Name = sign.Name });
                left += sign.Width + Gap;
            }
        }

        return new SpriteSheet(texture, images);
    }

    static Picture Sign(string name, string text, Color color)
    {
        var (cover, width) = Cover(text);
        var picture = new Picture($"number_{name}", width, RowHeight);
        for (var y = 0; y < RowHeight; y++)
        {
            var ink = ((Vector4)color).AsVector3() * (1.1f - 0.25f * y / RowHeight);
            for (var x = 0; x < width; x++)
                picture[x, y] =
                    new Vector4(Vector3.Lerp(dark, Vector3.Min(ink, Vector3.One), cover[y * width + x] / 255f), Around(cover, width, x, y));
        }

        return picture;
    }

    /// <summary>How much of each pixel the letters cover, with room for the outline at both sides.</summary>
    static (byte[] Cover, int Width) Cover(string text)
    {
        var letters = text.Select(character => (Face: Font.Bold.Find(character, out var letter), Letter: letter)).ToArray();
        var width = (int)letters.Sum(one => one.Letter.Advance * Em) + Outline + Gap;
        var cover = new byte[width * RowHeight];
        var pen = (Outline + Gap) / 2;
        foreach (var (face, letter) in letters)
        {
            var box = face.Box(letter.Glyph, Em, 0);
            face.Draw(letter.Glyph, Em, 0, cover.AsSpan((BaseLine + box.Y) * width + pen + box.X), box.Width, box.Height, width);
            pen += (int)(letter.Advance * Em);
        }

        return (cover, width);
    }

    /// <summary>How much of a pixel the letters cover once they are grown by the outline.</summary>
    static float Around(byte[] cover, int width, int x, int y)
    {
        var most = 0f;
        for (var row = Math.Max(y - Outline, 0); row <= Math.Min(y + Outline, RowHeight - 1); row++)
        {
            for (var column = Math.Max(x - Outline, 0); column <= Math.Min(x + Outline, width - 1); column++)
            {
                var reach = Math.Clamp(Outline + 1 - new Vector2(column - x, row - y).Length(), 0, 1);
                most = MathF.Max(most, reach * cover[row * width + column] / 255);
            }
        }

        return most;
    }
}
