namespace Engine;

/// <summary>A stretch of a sprite along one axis: from where to where it reaches, and which pixels of the picture it shows.</summary>
readonly record struct SpriteBand(float Low, float High, float From, float To)
{
    public float Length => High - Low;

    /// <summary>One of the three parts of an axis: the first border, the middle, or the last border.</summary>
    /// <param name="number">0, 1 or 2.</param>
    /// <param name="low">Where the sprite begins.</param>
    /// <param name="high">Where it ends.</param>
    /// <param name="borders">The pixels of both borders.</param>
    /// <param name="pixels">The pixels of the whole picture.</param>
    /// <param name="perPixel">The length of a pixel in the borders.</param>
    public static SpriteBand Of(int number, float low, float high, (float First, float Last) borders, float pixels, float perPixel)
    {
        float inner = low + borders.First * perPixel, outer = high - borders.Last * perPixel;
        return number switch
        {
            0 => new SpriteBand(low, inner, 0, borders.First),
            1 => new SpriteBand(inner, outer, borders.First, pixels - borders.Last),
            _ => new SpriteBand(outer, high, pixels - borders.Last, pixels),
        };
    }
}
