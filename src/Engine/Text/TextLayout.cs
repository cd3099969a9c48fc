using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>
/// Puts the letters of a text in their places and tells its size. It can be used again for other texts and then allocates nothing. Text is
/// measured in interface units, whatever the size of the window.
/// </summary>
public sealed class TextLayout
{
    const int DeepestColor = 31;
    const string NeverFirst = "，。！？；：、）》」』】”’,.!?;:)]}%";
    const string NeverLast = "（《「『【“‘([{";

    readonly uint[] colors = new uint[DeepestColor + 1];
    PlacedLetter[] letters = new PlacedLetter[32];
    float[] lineWidths = new float[4];
    int count;
    int lines;
    int lineStart;
    int breakAt;
    float breakWidth;
    float x;

    public ReadOnlySpan<PlacedLetter> Letters => letters.AsSpan(0, count);

    /// <summary>The width of each line without the blanks at its end.</summary>
    public ReadOnlySpan<float> LineWidths => lineWidths.AsSpan(0, lines);

    /// <summary>The size of the printed text, in whole units.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The size of the em in units.</summary>
    public float Em { get; private set; }

    /// <summary>The way from one line to the next.</summary>
    public float LineHeight { get; private set; }

    /// <param name="font">The typeface.</param>
    /// <param name="text">The text; "\n" begins a line.</param>
    /// <param name="size">The height of a line.</param>
    /// <param name="wrap">The width at which lines are broken; 0 for never.</param>
    /// <param name="markup">Colour codes colour the text instead of being shown.</param>
    /// <param name="spacing">Room between two lines.</param>
    public void Arrange(Font font, ReadOnlySpan<char> text, float size, float wrap = 0, bool markup = true, float spacing = 0)
    {
        Em = MathF.Max(1, MathF.Round(size * font.EmPerLine));
        LineHeight = size + spacing;
        count = 0;
        lines = 0;
        x = 0;
        BeginLine();
        var depth = 0;
        FontFace? lastFace = null;
        int lastGlyph = 0, last = ' ';
        for (var i = 0; i < text.Length;)
        {
            if (markup && text[i] == '[' && Markup.Read(text[i..], out var color) is > 0 and var length)
            {
                i += length;
                if (length == Markup.EndLength)
                    depth = Math.Max(depth - 1, 0);
                else if (depth < DeepestColor)
                    colors[++depth] = color;
                continue;
            }

            Rune.DecodeFromUtf16(text[i..], out var rune, out var used);
            var index = i;
            i += used;
            var character = rune.Value == '\t' ? ' ' : rune.Value;
            if (character == '\n')
            {
                EndLine(x);
                x = 0;
                BeginLine();
                lastFace = null;
                continue;
            }

            if (character is < ' ' or Markup.Guard)
                continue;

            var face = font.Find(character, out var letter);
            var advance = MathF.Round(letter.Advance * Em);
            if (face == lastFace)
                x += MathF.Round(face.Kern(lastGlyph, letter.Glyph) * Em);
            if (count > lineStart && CanBreak(last, character))
            {
                breakAt = count;
                breakWidth = last == ' ' ? breakWidth : x;
            }
            if (character == ' ' && last != ' ')
                breakWidth = x;
            if (wrap > 0 && x + advance > wrap && character != ' ' && count > lineStart)
                Wrap();
            Add(new PlacedLetter(face, letter.Glyph, x, advance, lines, index, depth == 0 ? 0 : colors[depth]));
            x += advance;
            lastFace = face;
            lastGlyph = letter.Glyph;
            last = character;
        }

        EndLine(x);
        var width = 0f;
        foreach (var line in LineWidths)
            width = MathF.Max(width, line);
        Size = new Vector2(MathF.Ceiling(width), lines * LineHeight - spacing);
    }

    static bool CanBreak(int last, int next) =>
        next != ' ' && (last == ' ' || ((IsIdeograph(last) || IsIdeograph(next)) && !Holds(NeverFirst, next) && !Holds(NeverLast, last)));

    static bool Holds(string characters, int character) => character <= char.MaxValue && characters.Contains((char)character);

    static bool IsIdeograph(int character) =>
        character is >= 0x2E80 and < 0xA000 or >= 0xAC00 and < 0xD7B0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000;

    /// <summary>
    /// Ends the line at the last place where it can be broken, or else here, and takes what stands behind along to the next.
    /// </summary>
    void Wrap()
    {
        var from = breakAt > lineStart ? breakAt : count;
        EndLine(breakAt > lineStart ? breakWidth : x);
        BeginLine();
        lineStart = from;
        var left = from < count ? letters[from].X : x;
        for (var i = from; i < count; i++)
            letters[i] = letters[i] with { X = letters[i].X - left, Line = lines };
        x -= left;
    }

    void BeginLine()
    {
        lineStart = count;
        breakAt = 0;
        breakWidth = 0;
    }

    void EndLine(float width)
    {
        if (lines == lineWidths.Length)
            Array.Resize(ref lineWidths, lines * 2);
        lineWidths[lines++] = width;
    }

    void Add(in PlacedLetter letter)
    {
        if (count == letters.Length)
            Array.Resize(ref letters, count * 2);
        letters[count++] = letter;
    }
}
