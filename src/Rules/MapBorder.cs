namespace Rules;

/// <summary>The outermost cells of a map's ground, from which the player leaves it.</summary>
public static class MapBorder
{
    /// <summary>How many cells wide it is, less one.</summary>
    public const int Cells = 6;
}
