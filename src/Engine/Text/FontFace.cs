using System.Runtime.InteropServices;
using static StbTrueTypeSharp.StbTrueType;

namespace Engine;

/// <summary>
/// One font file. It knows the shapes and widths of its letters and can be used by many threads: what it remembers is the same for all.
/// </summary>
public sealed unsafe class FontFace
{
    const int PageSize = 256;

    readonly stbtt_fontinfo info = new();
    readonly Letter[]?[] pages = new Letter[0x110000 / PageSize][];
    readonly bool hasKerning;

    /// <param name="data">The font file, which must stay where it is.</param>
    public FontFace(byte* data)
    {
        if (stbtt_InitFont(info, data, stbtt_GetFontOffsetForIndex(data, 0)) == 0)
            throw new InvalidDataException("This is no font.");

        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        Scale = stbtt_ScaleForMappingEmToPixels(info, 1);
        Ascent = ascent * Scale;
        Descent = -descent * Scale;
        hasKerning = info.kern != 0 || info.gpos != 0;
    }

    /// <summary>How far letters reach above the base line, in parts of the em.</summary>
    public float Ascent { get; }

    /// <summary>How far letters reach below the base line, in parts of the em.</summary>
    public float Descent { get; }

    /// <summary>The em in the font's own units, turned round.</summary>
    float Scale { get; }

    /// <summary>A font that comes with the program.</summary>
    public static FontFace BuiltIn(string file)
    {
        var stream = (UnmanagedMemoryStream?)typeof(FontFace).Assembly.GetManifestResourceStream($"Fonts/{file}");
        return new FontFace(stream is null ? throw new FileNotFoundException(file) : stream.PositionPointer);
    }

    /// <summary>The shape of a character; number 0 when the font lacks it.</summary>
    public Letter Find(int character)
    {
        var page = pages[character / PageSize] ??= new Letter[PageSize];
        ref var letter = ref page[character % PageSize];
        if (!letter.IsKnown)
        {
            var glyph = stbtt_FindGlyphIndex(info, character);
            int advance, bearing;
            stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
            letter = new Letter((ushort)glyph, (ushort)Math.Clamp(advance * Scale * Letter.Em + 1.5f, 1, ushort.MaxValue));
        }

        return letter;
    }

    /// <summary>How much nearer than usual the second letter stands to the first, in parts of the em; below 0 for nearer.</summary>
    public float Kern(int first, int second) => hasKerning ? stbtt_GetGlyphKernAdvance(info, first, second) * Scale : 0;

    /// <summary>The box of pixels that a letter covers, from the point of the base line where it begins, y down.</summary>
    public (int X, int Y, int Width, int Height) Box(int glyph, float em, float shift)
    {
        int x0, y0, x1, y1;
        stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, em * Scale, em * Scale, shift, 0, &x0, &y0, &x1, &y1);
        return (x0, y0, x1 - x0, y1 - y0);
    }

    /// <summary>Draws a letter as one byte of cover for each pixel.</summary>
    public void Draw(int glyph, float em, float shift, Span<byte> target, int width, int height, int stride)
    {
        fixed (byte* pixels = &MemoryMarshal.GetReference(target))
            stbtt_MakeGlyphBitmapSubpixel(info, pixels, width, height, stride, em * Scale, em * Scale, shift, 0, glyph);
    }
}
