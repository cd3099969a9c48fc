namespace Engine;

/// <summary>The frame of a sprite that keeps its thickness when the sprite is stretched, in interface units.</summary>
public readonly record struct SpriteBorder(float Left, float Bottom, float Right, float Top)
{
    public SpriteBorder(float all) : this(all, all, all, all)
    {
    }

    public bool IsNone => Left == 0 && Bottom == 0 && Right == 0 && Top == 0;
}
