/*
 * Keeps two separate lists, one of grids and one of their components, and finds an entry by
 * position or by box. A lookup by position goes through its list in order of registration and
 * returns the first grid that holds the point well inside, or null. Registering twice has no
 * further effect.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>The grids that only tell heights. A point near the edge of a grid doesn't belong to it.</summary>
public sealed class QxGridManager
{
    const int Margin = 3;

    /// <summary>
    /// Each thread gets its own manager on first use, so what one thread registers is unknown to
    /// the others.
    /// </summary>
    [ThreadStatic] static QxGridManager? _instance;

    readonly List<PathGrid> _grids = [];
    readonly List<GridComponent> _gridComponents = [];

    public static QxGridManager instance => _instance ??= new QxGridManager();

    public IEnumerable<PathGrid> grids => _grids;

    public void RegisterGrid(PathGrid grid)
    {
        if (!_grids.Contains(grid))
            _grids.Add(grid);
    }

    public void UnregisterGrid(PathGrid grid) => _grids.Remove(grid);

    public PathGrid? GetGrid(Vector3 pos)
    {
        foreach (var grid in _grids)
        {
            if (IsWellInside(grid, pos))
                return grid;
        }

        return null;
    }

    public void RegisterGridComponent(GridComponent grid)
    {
        if (!_gridComponents.Contains(grid))
            _gridComponents.Add(grid);
    }

    public void UnregisterGridComponent(GridComponent grid) => _gridComponents.Remove(grid);

    public GridComponent? GetGridComponent(Vector3 pos)
    {
        foreach (var component in _gridComponents)
        {
            if (component.Grid is { } grid && IsWellInside(grid, pos))
                return component;
        }

        return null;
    }

    /// <summary>The components whose bounds touch a box, read from the live list while it is walked.</summary>
    public IEnumerable<GridComponent> GetGridComponents(Bounds b)
    {
        // Walks by index because a foreach would throw if the list changed between two results.
        for (var i = 0; i < _gridComponents.Count; i++)
        {
            if (_gridComponents[i].Bounds.Touches(b))
                yield return _gridComponents[i];
        }
    }

    /// <summary>
    /// With 10 cells along x, only cells 3 to 6 count; a grid with 6 cells or fewer on a side holds
    /// no point at all.
    /// </summary>
    static bool IsWellInside(PathGrid grid, Vector3 pos)
    {
        var cell = grid.GetCell(pos);
        return cell.Exists && cell.X >= Margin && cell.X < grid.SizeX - Margin && cell.Z >= Margin && cell.Z < grid.SizeZ - Margin;
    }
}
