namespace Engine;

/// <summary>From where a sprite is filled.</summary>
public enum FillStyle
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Round the middle, clockwise from the top.</summary>
    Clock,
}
