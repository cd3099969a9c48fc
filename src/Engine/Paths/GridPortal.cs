using System.Numerics;

namespace Engine;

/// <summary>A way between two grids: from a cell in one box units step to the nearest cell in the other.</summary>
public sealed class GridPortal : Component
{
    public PortalKind Kind { get; set; }

    public Bounds First { get; set; }

    public Bounds Second { get; set; }

    internal PathGrid? FirstGrid => Grids.Current.GetGrid(First.Center);

    internal PathGrid? SecondGrid => Grids.Current.GetGrid(Second.Center);

    public bool Connects(PathGrid a, PathGrid b) =>
        (FirstGrid == a && SecondGrid == b) || (FirstGrid == b && SecondGrid == a);

    /// <summary>The cell on the other side of the portal, or none when the place isn't in it.</summary>
    internal GridCell Pass(PathGrid from, Vector3 position)
    {
        var (near, far, grid) = FirstGrid == from ? (First, Second, SecondGrid) : (Second, First, FirstGrid);
        var isInside = position.X >= near.Min.X && position.X <= near.Max.X && position.Z >= near.Min.Z && position.Z <= near.Max.Z;
        return isInside && grid is not null ? grid.GetCell(Vector3.Clamp(position, far.Min, far.Max)) : default;
    }

    protected override void OnShown() => Grids.Current.Add(this);

    protected override void OnHidden() => Grids.Current.Remove(this);
}
