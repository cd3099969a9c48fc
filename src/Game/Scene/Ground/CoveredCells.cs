using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>
/// The cells under a thing of the map. Nobody walks there, but looks and blows pass over what is lower than a wall, and past what only
/// reaches into a cell from the side.
/// </summary>
public sealed class CoveredCells
{
    /// <summary>A look or blow that passes a wall closer than this is stopped, lest others go through the wall's edges.</summary>
    const float Edge = 0.1f;

    /// <summary>Half a cell. A thing that stands askew closes cells beside it that it doesn't reach. Vehicles drive there.</summary>
    const float Reach = 0.25f;

    readonly List<GridCell> cells = [];
    readonly Cover wall = new(0), low = new(GeometryExtensions.OverLowThings), frail = new(GeometryExtensions.OverLowThings, true);

    /// <param name="grid">The ground.</param>
    /// <param name="boxes">The thing's body.</param>
    /// <param name="isFrail">Vehicles run over it, unless it is as high as a wall.</param>
    public void Close(PathGrid grid, List<BoxCollider> boxes, bool isFrail = false)
    {
        Open();
        var isLow = boxes.TrueForAll(static box => box.Bounds.Size.Y < GridData.WallHeight);
        foreach (var box in boxes)
            grid.GetCells(box.Bounds, cells);
        foreach (var cell in cells)
        {
            var isWall = !isLow && boxes.Exists(box => Fills(box, cell, Edge));
            cell.AddObstacle(isWall ? wall : isFrail || !boxes.Exists(box => Fills(box, cell, Reach)) ? frail : low);
        }
    }

    public void Open()
    {
        foreach (var cell in cells)
        {
            cell.RemoveObstacle(wall);
            cell.RemoveObstacle(low);
            cell.RemoveObstacle(frail);
        }

        cells.Clear();
    }

    /// <summary>Whether a box, turned as it is, covers the middle of a cell or ends close by.</summary>
    static bool Fills(BoxCollider box, GridCell cell, float gap)
    {
        var (center, half) = box.LocalBounds;
        var middle = Vector3.Abs(box.Transform.ToLocal(cell.Position) - center);
        return middle.X <= half.X + gap && middle.Z <= half.Z + gap;
    }

    sealed class Cover(int exceptions, bool isFrail = false) : IGridObstacle
    {
        public int Exceptions => exceptions;

        public bool IsFrail => isFrail;
    }
}
