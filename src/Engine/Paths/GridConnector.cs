using System.Numerics;

namespace Engine;

/// <summary>Joins neighbouring grids with portals along their common edges.</summary>
public static class GridConnector
{
    /// <summary>The probes are a little smaller than the edges, so that grids that only meet at a corner aren't joined.</summary>
    const float Gap = 0.05f;

    static readonly GridSide[] Order = [GridSide.Top, GridSide.Bottom, GridSide.Left, GridSide.Right];

    public static void ConnectAll(GridComponent component)
    {
        foreach (var side in Order)
            Connect(component, side);
    }

    /// <summary>Joins a grid with all grids beside it that it isn't joined with yet, and returns the new portals.</summary>
    public static List<GridPortal> Connect(GridComponent component, GridSide side)
    {
        var grid = component.Grid ?? throw new ArgumentException("Can only connect a grid component that has been initialized.");
        var width = component.PortalWidth > 0 ? component.PortalWidth : grid.CellSize;
        var outward = side.Outward() * width;
        var probe = Shrink(Move(GetEdge(grid, side, width), outward));
        List<GridPortal> made = [];
        List<PathGrid> neighbours = [];
        Grids.Current.GetGrids(probe, neighbours);
        foreach (var other in neighbours)
        {
            if (other == grid || Grids.Current.Portals.Any(portal => portal.Kind == PortalKind.Connector && portal.Connects(grid, other)))
                continue;

            var edge = Shrink(GetEdge(other, side.Opposite(), width));
            var common = Bounds.Between(Vector3.Max(edge.Min, probe.Min), Vector3.Min(edge.Max, probe.Max));
            made.Add(MakePortal(component, Move(common, -outward), common));
        }

        return made;
    }

    /// <summary>The strip of a grid along one of its sides.</summary>
    public static Bounds GetEdge(PathGrid grid, GridSide side, float width)
    {
        var min = grid.Bounds.Min;
        var max = grid.Bounds.Max;
        var outward = side.Outward();
        min.Y = grid.Origin.Y;
        max.Y = MathF.Min(max.Y, 0.1f);
        if (outward.X > 0)
            min.X = max.X - width;
        else if (outward.X < 0)
            max.X = min.X + width;
        else if (outward.Z > 0)
            min.Z = max.Z - width;
        else
            max.Z = min.Z + width;
        return Bounds.Between(Vector3.Min(min, max), Vector3.Max(min, max));
    }

    static GridPortal MakePortal(GridComponent component, Bounds first, Bounds second)
    {
        var portal = component.Object.Add<GridPortal>();
        portal.Kind = PortalKind.Connector;
        portal.First = first;
        portal.Second = second;
        Grids.Current.Refresh();
        return portal;
    }

    static Bounds Move(Bounds box, Vector3 way) => box with { Center = box.Center + way };

    static Bounds Shrink(Bounds box) => box with { Extents = box.Extents - new Vector3(Gap / 2, 0, Gap / 2) };
}
