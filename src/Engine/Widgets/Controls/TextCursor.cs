using System.Numerics;

namespace Engine;

/// <summary>Shows where in a label the next character goes, and what is selected.</summary>
sealed class TextCursor : Widget
{
    const float BlinkTime = 0.5f;
    const float Thickness = 1.5f;

    static readonly Color Selection = new(0.95f, 0.7f, 0.25f, 0.35f);

    int anchor;
    int place;
    bool isOn;
    double since;
    bool isLit;

    public Label? Owner { get; set; }

    /// <summary>The gap between characters that is nearest to a point of the label.</summary>
    public int IndexAt(Vector2 point)
    {
        var label = Owner!;
        var layout = label.Arranged;
        var line = Math.Clamp((int)((label.TextCorner.Y - point.Y) / layout.LineHeight), 0, layout.LineWidths.Length - 1);
        var x = point.X - label.LineLeft(line);
        var after = 0;
        foreach (ref readonly var letter in layout.Letters)
        {
            if (letter.Line > line)
                break;
            if (letter.Line == line && x < letter.X + letter.Advance / 2)
                return letter.Index;

            after = letter.Index + (char.IsHighSurrogate(label.Text[letter.Index]) ? 2 : 1);
        }

        return after;
    }

    public void Set(int from, int to, bool on)
    {
        anchor = from;
        place = to;
        isOn = on;
        since = Time.Real;
        isLit = on;
        OnChanged();
    }

    /// <summary>The way by which the text has to move through the label so that the cursor is seen, from where it is now.</summary>
    public Vector2 Follow(Vector2 now)
    {
        var (x, line) = PlaceOf(place);
        var height = Owner!.Arranged.LineHeight;
        var last = Owner.Arranged.Size + new Vector2(Thickness, 0) - Owner.Size;
        var down = Owner.Wraps ? Keep(now.Y, line * height, height, Owner.Height, last.Y) : 0;
        return new Vector2(Keep(now.X, x, Thickness, Owner.Width, last.X), down);
    }

    protected internal override void Draw(Painter painter)
    {
        if (!isOn)
            return;

        painter.CutTo(Owner!.Low, Owner.High);
        var layout = Owner.Arranged;
        var (fromX, fromLine) = PlaceOf(Math.Min(anchor, place));
        var (toX, toLine) = PlaceOf(Math.Max(anchor, place));
        for (var line = fromLine; line <= toLine && anchor != place; line++)
            Mark(painter, line, line == fromLine ? fromX : 0, line == toLine ? toX : layout.LineWidths[line], Selection);
        var (x, cursorLine) = PlaceOf(place);
        if (isLit)
            Mark(painter, cursorLine, x, x + Thickness, Owner.Color);
    }

    protected override void OnFrame()
    {
        var lit = isOn && (Time.Real - since) % (BlinkTime * 2) < BlinkTime;
        if (lit != isLit)
            Set(ref isLit, lit);
    }

    /// <summary>Where the gap before a character stands: behind the letter before it, or at the beginning of a line.</summary>
    (float X, int Line) PlaceOf(int index)
    {
        var x = 0f;
        var line = 0;
        var next = 0;
        foreach (ref readonly var letter in Owner!.Arranged.Letters)
        {
            if (letter.Index >= index)
                break;

            x = letter.X + letter.Advance;
            line = letter.Line;
            next = letter.Index + 1;
        }

        for (; next < index; next++)
        {
            if (Owner.Text[next] == '\n')
            {
                x = 0;
                line = line + 1;
            }
        }

        return (x, line);
    }

    /// <summary>Moves a window no further than needed to hold a stretch, and never beyond the end.</summary>
    static float Keep(float window, float from, float length, float size, float last) =>
        MathF.Max(MathF.Min(Math.Clamp(window, from + length - size, MathF.Max(from, from + length - size)), last), 0);

    void Mark(Painter painter, int line, float from, float to, Color color)
    {
        var corner = new Vector2(Owner!.LineLeft(line), Owner.TextCorner.Y - line * Owner.Arranged.LineHeight);
        painter.Show(null, corner + new Vector2(from, -Owner.FontSize), corner + new Vector2(to, 0), default, default, color);
    }
}
