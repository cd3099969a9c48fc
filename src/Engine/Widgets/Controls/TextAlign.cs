namespace Engine;

/// <summary>Where the lines of a text stand between left and right.</summary>
public enum TextAlign
{
    Left,
    Center,
    Right,
}
