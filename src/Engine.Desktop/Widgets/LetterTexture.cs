using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The sheet of letters on the drawing device, which takes only the rows that have changed.</summary>
sealed unsafe class LetterTexture : IDisposable
{
    readonly uint id = Rlgl.LoadTexture(null, GlyphSheet.Width, GlyphSheet.Height, PixelFormat.UncompressedGrayscale, 1);

    public LetterTexture()
    {
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    public void Use(GlyphSheet sheet, int slot)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(id);
        var (first, last) = sheet.Changed;
        if (last >= first)
        {
            fixed (byte* row = &sheet.Pixels[first * GlyphSheet.Width])
                Rlgl.UpdateTexture(id, 0, first, GlyphSheet.Width, last - first + 1, PixelFormat.UncompressedGrayscale, row);
            sheet.TakeChanges();
        }

        // A picture that is loaded next takes the active slot for a moment.
        Rlgl.ActiveTextureSlot(0);
    }

    public void Dispose() => Rlgl.UnloadTexture(id);
}
