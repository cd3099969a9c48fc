using Engine;

namespace Zell.Scene;

/// <summary>Counts the buildings on each cell of the walkers' grid, so that a cell opens only when the last of them has gone.</summary>
public sealed class HomeObstacles
{
    readonly Dictionary<(GridCell Cell, bool IsWall), int> counts = [];

    public static HomeObstacles Current => World.Current.Get<HomeObstacles>();

    /// <summary>The map itself closes the cell, and no building may open it.</summary>
    public bool IsShutByTerrain(GridCell cell) => cell.IsBlocked && !counts.ContainsKey((cell, true));

    public void Add(GridCell cell, bool isWall) => counts[(cell, isWall)] = counts.GetValueOrDefault((cell, isWall)) + 1;

    /// <summary>Tells whether that was the last of its kind.</summary>
    public bool Remove(GridCell cell, bool isWall) => --counts[(cell, isWall)] == 0 && counts.Remove((cell, isWall));
}
