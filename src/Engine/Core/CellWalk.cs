using System.Numerics;

namespace Engine;

/// <summary>Goes through the square cells that a straight line crosses on the ground, in order.</summary>
struct CellWalk
{
    readonly int stepX;
    readonly int stepZ;
    readonly float acrossX;
    readonly float acrossZ;
    float nextX;
    float nextZ;

    /// <param name="start">Where the line begins, counted from the low corner of cell (0, 0).</param>
    /// <param name="direction">Where it leads; distances are counted in lengths of this vector.</param>
    /// <param name="cellSize">The side of a cell.</param>
    public CellWalk(Vector3 start, Vector3 direction, float cellSize)
    {
        X = (int)MathF.Floor(start.X / cellSize);
        Z = (int)MathF.Floor(start.Z / cellSize);
        (stepX, acrossX, nextX) = Axis(start.X, direction.X, X, cellSize);
        (stepZ, acrossZ, nextZ) = Axis(start.Z, direction.Z, Z, cellSize);
    }

    public int X { get; private set; }

    public int Z { get; private set; }

    /// <summary>How far along the line the next cell begins.</summary>
    public readonly float Next => MathF.Min(nextX, nextZ);

    /// <summary>The line leaves the cell exactly through a corner.</summary>
    public readonly bool IsAtCorner => MathF.Abs(nextX - nextZ) <= 1e-5f * MathF.Max(acrossX, acrossZ);

    public readonly int StepX => nextX <= nextZ || IsAtCorner ? stepX : 0;

    public readonly int StepZ => nextZ < nextX || IsAtCorner ? stepZ : 0;

    /// <summary>Goes on to the next cell and tells how far along the line it begins.</summary>
    public float Step()
    {
        var x = StepX;
        var z = StepZ;
        var reached = Next;
        if (x != 0)
            nextX += acrossX;
        if (z != 0)
            nextZ += acrossZ;
        X += x;
        Z += z;
        return reached;
    }

    /// <summary>The line moves away from a field of cells, or runs beside it for ever.</summary>
    public readonly bool HasLeft(int cellsX, int cellsZ) =>
        (X < 0 && stepX <= 0) || (X >= cellsX && stepX >= 0) || (Z < 0 && stepZ <= 0) || (Z >= cellsZ && stepZ >= 0);

    static (int Step, float Across, float Next) Axis(float start, float direction, int cell, float size)
    {
        if (direction == 0)
            return (0, 0, float.PositiveInfinity);

        var across = size / MathF.Abs(direction);
        var inside = start / size - cell;
        return direction > 0 ? (1, across, (1 - inside) * across) : (-1, across, inside * across);
    }
}
