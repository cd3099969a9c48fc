namespace Zell.Character;

/// <summary>The way that a character goes as its face sees it.</summary>
public enum MoveOrientation
{
    Forward = 0,
    Left = 1,
    Right = 2,
    Backward = 3,
}
