namespace Engine;

/// <summary>The thickness of a picture's frame, in pixels of the picture.</summary>
public readonly record struct SpriteBorder(float Left, float Bottom, float Right, float Top)
{
    public SpriteBorder(float all) : this(all, all, all, all)
    {
    }

    public bool IsNone => Left == 0 && Bottom == 0 && Right == 0 && Top == 0;
}
