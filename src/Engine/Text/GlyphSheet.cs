using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// All letters on the screen, drawn at the screen's own scale as they are needed, with one byte of cover a pixel. When it is
/// full it begins anew and tells so.
/// </summary>
public sealed class GlyphSheet
{
    public const int Width = 2048;
    public const int Height = 2048;

    /// <summary>A point of the sheet that is fully covered, for plain colours.</summary>
    public static readonly Vector2 Full = new(FullSize / 2f);

    /// <summary>The corners of a disc that fades out towards its edge, for particles.</summary>
    public static readonly (Vector2 From, Vector2 To) Disc = (new Vector2(FullSize + 1, 0), new Vector2(FullSize + 1 + DiscSize, DiscSize));

    const int FullSize = 4;
    const int DiscSize = 64;

    // Letters drawn a little heavier than they cover are easier to read in light colours on dark ground.
    const double Gamma = 0.78;

    static readonly byte[] Cover = [.. Enumerable.Range(0, 256).Select(value => (byte)Math.Round(Math.Pow(value / 255.0, Gamma) * 255))];

    readonly Dictionary<(FontFace Face, int Glyph, int Em, int Shift), GlyphImage> images = [];
    int x;
    int y;
    int rowHeight;

    public GlyphSheet() => Clear();

    public byte[] Pixels { get; } = new byte[Width * Height];

    /// <summary>Grows when the sheet was emptied: whatever shows letters has to take them anew.</summary>
    public int Version { get; private set; }

    /// <summary>The first and last row that changed since the drawing device took the pixels.</summary>
    public (int First, int Last) Changed { get; private set; } = (0, Height - 1);

    public void TakeChanges() => Changed = (int.MaxValue, -1);

    /// <param name="face">The typeface.</param>
    /// <param name="glyph">The number of the letter's shape.</param>
    /// <param name="em">The size of the em in pixels.</param>
    /// <param name="quarter">How many quarters of a pixel the letter stands to the right of a whole one.</param>
    public GlyphImage Find(FontFace face, int glyph, float em, int quarter)
    {
        var key = (face, glyph, (int)MathF.Round(em * 16), quarter);
        ref var image = ref CollectionsMarshal.GetValueRefOrAddDefault(images, key, out var known);
        if (known)
            return image;

        var box = face.Box(glyph, em, quarter / 4f);
        if (box.Width <= 0 || box.Height <= 0 || box.Width > Width - 2 || box.Height > Height - 2)
            return image = default;

        if (x + box.Width + 1 > Width)
        {
            x = 1;
            y = y + rowHeight + 1;
            rowHeight = 0;
        }
        if (y + box.Height + 1 > Height)
        {
            Clear();
            return Find(face, glyph, em, quarter);
        }

        image = new GlyphImage((short)x, (short)y, (short)box.Width, (short)box.Height, (short)box.X, (short)box.Y);
        Draw(face, glyph, em, quarter / 4f, image);
        x += box.Width + 1;
        rowHeight = Math.Max(rowHeight, box.Height);
        Changed = (Math.Min(Changed.First, image.Y), Math.Max(Changed.Last, image.Y + image.Height - 1));
        return image;
    }

    /// <summary>Forgets all letters, as when the screen's scale has changed.</summary>
    public void Clear()
    {
        images.Clear();
        Array.Clear(Pixels);
        for (var row = 0; row < FullSize; row++)
            Pixels.AsSpan(row * Width, FullSize).Fill(255);
        DrawDisc();
        x = FullSize + DiscSize + 2;
        y = 0;
        rowHeight = DiscSize;
        Changed = (0, Height - 1);
        Version++;
    }

    void DrawDisc()
    {
        for (var row = 0; row < DiscSize; row++)
        {
            for (var column = 0; column < DiscSize; column++)
            {
                var away = (new Vector2(column, row) + new Vector2(0.5f)) / (DiscSize / 2f) - Vector2.One;
                var cover = MathF.Max(1 - away.Length(), 0);
                Pixels[row * Width + (int)Disc.From.X + column] = (byte)(cover * cover * (3 - 2 * cover) * 255);
            }
        }
    }

    void Draw(FontFace face, int glyph, float em, float shift, GlyphImage image)
    {
        var start = image.Y * Width + image.X;
        face.Draw(glyph, em, shift, Pixels.AsSpan(start), image.Width, image.Height, Width);
        for (var row = 0; row < image.Height; row++)
        {
            foreach (ref var pixel in Pixels.AsSpan(start + row * Width, image.Width))
                pixel = Cover[pixel];
        }
    }
}
