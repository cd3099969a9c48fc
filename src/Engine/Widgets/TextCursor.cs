/*
 * Draws the blinking cursor and the selection of the label in Owner, and turns a point of that
 * label into a character index. The state is a pair of indices into the label's text, handed over
 * through Set; Draw converts them to a line and an x by way of PlaceOf. Owner has to be set before
 * IndexAt, or before a Draw while the cursor is on.
 */
using System.Numerics;

namespace Engine;

/// <summary>Shows where in a label the next character goes, and what is selected.</summary>
sealed class TextCursor : Widget
{
    const float BlinkTime = 0.5f;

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
            // Left of a letter's middle means the gap before it: with X 10 and Advance 8, x 13
            // gives this letter, x 15 goes on.
            if (letter.Line == line && x < letter.X + letter.Advance / 2)
                return letter.Index;

            // A surrogate pair takes two chars, so the index never lands inside it.
            after = letter.Index + (char.IsHighSurrogate(label.Text[letter.Index]) ? 2 : 1);
        }

        return after;
    }

    public void Set(int from, int to, bool on)
    {
        (anchor, place, isOn) = (from, to, on);
        // Restarts the blinking, so the cursor is lit for the first half second after each move.
        since = Time.Real;
        isLit = on;
        OnChanged();
    }

    protected internal override void Draw(Painter painter)
    {
        if (!isOn)
            return;

        var layout = Owner!.Arranged;
        // The anchor may lie behind the place when the selection runs backwards.
        var (fromX, fromLine) = PlaceOf(Math.Min(anchor, place));
        var (toX, toLine) = PlaceOf(Math.Max(anchor, place));
        for (var line = fromLine; line <= toLine && anchor != place; line++)
            Mark(painter, line, line == fromLine ? fromX : 0, line == toLine ? toX : layout.LineWidths[line], Selection);
        var (x, cursorLine) = PlaceOf(place);
        if (isLit)
            Mark(painter, cursorLine, x, x + 1.5f, Owner.Color);
    }

    protected override void OnFrame()
    {
        // At 0.7 seconds the cursor is dark, at 1.2 lit again.
        var lit = isOn && (Time.Real - since) % (BlinkTime * 2) < BlinkTime;
        if (lit != isLit)
            Set(ref isLit, lit);
    }

    /// <summary>Where the gap before a character stands: behind the letter before it, or at the beginning of a line.</summary>
    (float X, int Line) PlaceOf(int index)
    {
        var (x, line, next) = (0f, 0, 0);
        foreach (ref readonly var letter in Owner!.Arranged.Letters)
        {
            if (letter.Index >= index)
                break;

            (x, line, next) = (letter.X + letter.Advance, letter.Line, letter.Index + 1);
        }

        // Steps over characters without a letter in the layout; a line break among them leads to
        // the start of the next line.
        for (; next < index; next++)
        {
            if (Owner.Text[next] == '\n')
                (x, line) = (0, line + 1);
        }

        return (x, line);
    }

    void Mark(Painter painter, int line, float from, float to, Color color)
    {
        var corner = new Vector2(Owner!.LineLeft(line), Owner.TextCorner.Y - line * Owner.Arranged.LineHeight);
        painter.Show(null, corner + new Vector2(from, -Owner.FontSize), corner + new Vector2(to, 0), default, default, color);
    }
}
