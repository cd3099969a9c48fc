using Engine;

namespace Zell.Scene;

/// <summary>The cells under a thing of the map. Nobody walks there, but looks and blows pass over what is lower than a wall.</summary>
public sealed class CoveredCells : IGridObstacle
{
    readonly List<GridCell> cells = [];
    bool isLow;

    int IGridObstacle.Exceptions => isLow ? GeometryExtensions.OverLowThings : 0;

    public void Close(PathGrid grid, List<BoxCollider> boxes)
    {
        Open();
        isLow = boxes.TrueForAll(static box => box.Bounds.Size.Y < GridData.WallHeight);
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
}
