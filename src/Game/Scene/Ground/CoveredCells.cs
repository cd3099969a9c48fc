using Engine;

namespace Zell.Scene;

/// <summary>The cells under a thing of the map. Nobody walks there, but looks and blows pass over what is lower than a wall.</summary>
public sealed class CoveredCells : IGridObstacle
{
    /// <summary>The least height behind which a fighter is safe from blows.</summary>
    const float WallHeight = 1.5f;

    readonly List<GridCell> cells = [];
    bool isLow;

    int IGridObstacle.Exceptions => isLow ? ~(int)AttributeExtType.Attack_Entity : 0;

    public void Close(PathGrid grid, List<BoxCollider> boxes)
    {
        Open();
        isLow = boxes.TrueForAll(static box => box.Bounds.Size.Y < WallHeight);
        foreach (var box in boxes)
            grid.GetCells(box.Bounds, cells);
        foreach (var cell in cells)
            cell.AddObstacle(this);
    }

    public void Open()
    {
        foreach (var cell in cells)
            cell.RemoveObstacle(this);
        cells.Clear();
    }

    public bool Contains(GridCell cell) => cells.Contains(cell);
}
