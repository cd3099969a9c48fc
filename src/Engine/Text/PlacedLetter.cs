namespace Engine;

/// <summary>A letter at its place in a text.</summary>
/// <param name="Face">The typeface that has it.</param>
/// <param name="Glyph">The number of its shape there.</param>
/// <param name="X">The way from the line's beginning.</param>
/// <param name="Advance">The way to the next letter.</param>
/// <param name="Line">The number of its line from the top.</param>
/// <param name="Index">Where its character stands in the text.</param>
/// <param name="Color">Its colour with red lowest; 0 for the colour of the whole text.</param>
public readonly record struct PlacedLetter(FontFace Face, int Glyph, float X, float Advance, int Line, int Index, uint Color);
