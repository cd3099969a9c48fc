namespace Engine;

/// <summary>A character's shape in a font and how far the next one stands from it.</summary>
/// <param name="Glyph">The number of the shape; 0 stands for a missing one.</param>
/// <param name="Width">The way to the next letter in parts of <see cref="Em"/>, one more, so that 0 is a letter not looked up yet.</param>
public readonly record struct Letter(ushort Glyph, ushort Width)
{
    public const int Em = 4096;

    public bool IsKnown => Width != 0;

    /// <summary>The way to the next letter in parts of the em.</summary>
    public float Advance => (Width - 1) / (float)Em;
}
