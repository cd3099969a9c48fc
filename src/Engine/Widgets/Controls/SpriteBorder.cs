namespace Engine;

/// <summary>The thickness of a picture's frame, in pixels of the picture.</summary>
public readonly record struct SpriteBorder(float Left, float Bottom, float Right, float Top)
{
    public SpriteBorder(float all) : this(all, all, all, all)
    {
    }

    /// <summary>Reads one thickness for all sides, or left, bottom, right and top between commas.</summary>
    public static bool TryParse(string text, out SpriteBorder border)
    {
        var sides = ValueReader.Numbers(text, 4);
        border = sides is null ? default : new SpriteBorder(sides[0], sides[1], sides[2], sides[3]);
        return sides is not null;
    }

    public bool IsNone => Left == 0 && Bottom == 0 && Right == 0 && Top == 0;
}
