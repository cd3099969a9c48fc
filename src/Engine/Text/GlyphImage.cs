namespace Engine;

/// <summary>
/// Where a drawn letter stands in the glyph sheet, and how it lies to the point of the base line where the letter begins; y down.
/// </summary>
public readonly record struct GlyphImage(short X, short Y, short Width, short Height, short Left, short Top);
