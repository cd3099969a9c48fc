using System.Numerics;

namespace Engine;

/// <summary>A cell of a grid, or none.</summary>
public readonly record struct GridCell(PathGrid Grid, int Index)
{
    public bool Exists => Grid is not null;

    public int X => Index % Grid.SizeX;

    public int Z => Index / Grid.SizeX;

    /// <summary>The middle of the cell on the ground.</summary>
    public Vector3 Position => Grid.PositionOf(Index);

    /// <summary>Nobody ever passes.</summary>
    public bool IsBlocked => Grid.IsBlocked(Index);

    /// <summary>Only things that can be run over close the cell.</summary>
    public bool IsFrail => Grid.IsFrail(Index);

    /// <summary>What could be run over here has been.</summary>
    public void Clear() => Grid.Clear(Index);

    public void SetBlocked(bool blocked) => Grid.SetBlocked(Index, blocked);

    public void SetBlockMask(int mask) => Grid.SetMask(Index, mask);

    /// <summary>Whether somebody with these attribute bits may stand here; 0 stands for nobody in particular.</summary>
    public bool IsWalkable(int attributes) => Grid.IsWalkable(Index, attributes);

    /// <summary>Whether the unit may stand here and, where the grid minds it, has room all around.</summary>
    public bool HasRoom(IPathUnit unit) => Grid.HasRoom(Index, Grid.PassageFor(unit));

    /// <summary>Whether the unit can step from here onto a neighbour, which has to exist.</summary>
    public bool CanStep(int dx, int dz, IPathUnit unit) => Grid.CanStep(X, Z, dx, dz, Grid.PassageFor(unit));

    /// <summary>Whether the unit may stand here and can bear the climb from another cell.</summary>
    public bool IsWalkableFrom(GridCell other, IPathUnit unit) => HasRoom(unit) && Grid.PassageFor(unit).CanClimb(other.Position, Position);

    /// <summary>The cell so many columns and rows away, or none outside the grid.</summary>
    public GridCell Neighbour(int dx, int dz) => Grid.CellAt(X + dx, Z + dz);

    /// <summary>The cells at a distance, counted in columns or rows: the upper row first, then clockwise.</summary>
    public GridRing Ring(int distance) => new(this, distance);

    /// <summary>Puts an obstacle here and tells whether that closed the cell to anybody.</summary>
    public bool AddObstacle(IGridObstacle obstacle) => Grid.AddObstacle(Index, obstacle);

    /// <summary>Takes an obstacle away and tells whether that opened the cell to anybody.</summary>
    public bool RemoveObstacle(IGridObstacle obstacle) => Grid.RemoveObstacle(Index, obstacle);
}
