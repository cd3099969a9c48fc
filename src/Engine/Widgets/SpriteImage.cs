namespace Engine;

/// <summary>A picture that sprites show: a part of a texture, or all of one.</summary>
/// <param name="Texture">The texture that holds the picture.</param>
/// <param name="X">The left edge in pixels.</param>
/// <param name="Y">The upper edge in pixels from the top of the texture.</param>
/// <param name="PixelWidth">The width in pixels.</param>
/// <param name="PixelHeight">The height in pixels.</param>
/// <param name="Density">Pixels for each interface unit.</param>
/// <param name="Border">The frame that is not stretched.</param>
/// <param name="IsTiled">Edges and middle repeat instead of being stretched.</param>
public sealed record SpriteImage(
    Texture Texture, int X, int Y, int PixelWidth, int PixelHeight, float Density = 1, SpriteBorder Border = default, bool IsTiled = false)
{
    public SpriteImage(Texture whole) : this(whole, 0, 0, whole.Width, whole.Height)
    {
    }

    /// <summary>The width at which the picture is as sharp as it was drawn.</summary>
    public float Width => PixelWidth / Density;

    public float Height => PixelHeight / Density;
}
