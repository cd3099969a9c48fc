using System.Numerics;

namespace Engine;

/// <summary>A side of a grid, by the number that scenes keep for it.</summary>
public enum GridSide
{
    /// <summary>The side towards low z.</summary>
    Bottom = 2,

    /// <summary>The side towards low x.</summary>
    Left = 8,

    /// <summary>The side towards high x.</summary>
    Right = 32,

    /// <summary>The side towards high z.</summary>
    Top = 128,
}

public static class GridSides
{
    /// <summary>The way out of the grid over this side.</summary>
    public static Vector3 Outward(this GridSide side) => side switch
    {
        GridSide.Bottom => -Vector3.UnitZ,
        GridSide.Left => -Vector3.UnitX,
        GridSide.Right => Vector3.UnitX,
        GridSide.Top => Vector3.UnitZ,
        _ => throw new ArgumentException("Only direct neighbours, i.e. Left, Right, Top or Bottom are supported."),
    };

    public static GridSide Opposite(this GridSide side) => side switch
    {
        GridSide.Bottom => GridSide.Top,
        GridSide.Top => GridSide.Bottom,
        GridSide.Left => GridSide.Right,
        _ => GridSide.Left,
    };
}
