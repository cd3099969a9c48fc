using System.Numerics;

namespace Engine;

/// <summary>Shows the letters of a label, on whole pixels where it can; some of them, or all when the number is below 0.</summary>
readonly ref struct TextDrawing(Painter painter, Label label, int most)
{
    const uint DarkEdge = 0xa0000000;
    const uint LightEdge = 0x30ffffff;
    const float DarkInk = 0.35f;

    static readonly Vector2[] Around = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0), new(1, -1), new(1, 1), new(-1, 1), new(-1, -1)];
    static readonly Color PatchColor = new(0.05f, 0.045f, 0.04f, 0.88f);
    static readonly Vector2 PatchMargin = new(3, 0);

    public void Show(Color color, LabelEffect effect)
    {
        var ink = color.WithAlpha(1).ToBytes();
        var edge = color.R + color.G + color.B < DarkInk * 3 ? LightEdge : DarkEdge;
        if (effect == LabelEffect.Patch)
            ShowPatch();
        if (effect == LabelEffect.Shadow)
            Show(ink, edge, new Vector2(0, -1));
        foreach (var side in effect == LabelEffect.Outline ? Around : [])
            Show(ink, edge, side);
        Show(ink, 0, default);
    }

    void ShowPatch()
    {
        var layout = label.Arranged;
        for (var line = 0; line < layout.LineWidths.Length; line++)
        {
            var low = new Vector2(label.LineLeft(line), label.TextCorner.Y - (line + 1) * layout.LineHeight);
            var high = low + new Vector2(layout.LineWidths[line], layout.LineHeight);
            painter.Show(null, low - PatchMargin, high + PatchMargin, default, default, PatchColor);
        }
    }

    /// <param name="ink">The colour of letters that have none of their own.</param>
    /// <param name="over">A colour for all letters; 0 for their own.</param>
    /// <param name="shift">How far all letters stand from their places.</param>
    void Show(uint ink, uint over, Vector2 shift)
    {
        var layout = label.Arranged;
        var letters = layout.Letters;
        if (most >= 0)
            letters = letters[..Math.Min(most, letters.Length)];
        var sheet = World.Current.Get<PanelList>().Letters;
        var em = layout.Em * painter.Scale;
        var line = -1;
        Vector2 start = default, pixel = default;
        foreach (ref readonly var letter in letters)
        {
            if (letter.Line != line)
            {
                line = letter.Line;
                start = LineStart(line) + shift;
                pixel = painter.ToPixels(start);
                pixel = new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y));
            }

            var color = over != 0 ? over : letter.Color != 0 ? letter.Color : ink;
            if (!painter.IsSharp)
            {
                painter.ShowLetterAt(sheet.Find(letter.Face, letter.Glyph, em, 0), start + new Vector2(letter.X, 0), color);
                continue;
            }

            var quarters = (int)MathF.Round((pixel.X + letter.X * painter.Scale) * 4);
            painter.ShowLetter(sheet.Find(letter.Face, letter.Glyph, em, quarters & 3), new Vector2(quarters >> 2, pixel.Y), color);
        }
    }

    /// <summary>The point of the base line where a line begins.</summary>
    Vector2 LineStart(int line)
    {
        var layout = label.Arranged;
        return new Vector2(label.LineLeft(line), label.TextCorner.Y - line * layout.LineHeight - label.Font.Ascent * layout.Em);
    }
}
