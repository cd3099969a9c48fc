using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class GeometryExtensions
{
    static readonly (int X, int Z)[] Straight = [(0, 1), (0, -1), (1, 0), (-1, 0)];

    /// <summary>The slanting neighbours, each with the places of its two straight ones in the list above.</summary>
    static readonly (int X, int Z, int First, int Second)[] Slanting = [(1, 1, 0, 2), (1, -1, 2, 1), (-1, -1, 1, 3), (-1, 1, 3, 0)];

    /// <summary>
    /// The neighbours that a unit can step on. A slanting one needs both straight ones beside it, or one where corners may be cut.
    /// </summary>
    public static IEnumerable<GridCell> GetWalkableNeighbours(PathGrid grid, GridCell c, IPathUnit unitProps, bool excludeCornerCutting)
    {
        var open = new bool[Straight.Length];
        for (var i = 0; i < open.Length; i++)
        {
            var (dx, dz) = Straight[i];
            open[i] = c.CanStep(dx, dz, unitProps);
            if (open[i])
                yield return c.Neighbour(dx, dz);
        }

        foreach (var (dx, dz, first, second) in Slanting)
        {
            var isFree = excludeCornerCutting ? open[first] && open[second] : open[first] || open[second];
            if (isFree && c.CanStep(dx, dz, unitProps))
                yield return c.Neighbour(dx, dz);
        }
    }

    /// <summary>Fits the cells in a box to what stands in the scene now.</summary>
    public static void Update(Bounds extent, int maxMillisecondsUsedPerFrame, bool blockWhileUpdating, Action? callback) =>
        Grids.Current.Update(extent, maxMillisecondsUsedPerFrame, blockWhileUpdating, callback);

    /// <summary>The grid beside another one, in a direction along the axes.</summary>
    public static GridComponent? GetNeighbourGrid(PathGrid grid, Vector3 direction) =>
        GetNeighbourGrid(Grids.Current, grid.Bounds, direction);

    public static GridComponent? GetNeighbourGrid(GridComponent grid, Vector3 direction) =>
        GetNeighbourGrid(Grids.Current, grid.Bounds, direction);

    public static GridComponent? GetNeighbourGrid(Grids mgr, Vector3 position, Vector3 direction) =>
        mgr.GetComponent(position) is { } grid ? GetNeighbourGrid(mgr, grid.Bounds, direction) : null;

    /// <summary>Joins a grid with its neighbours on one side.</summary>
    public static List<GridPortal> Connect(GridComponent grid, int pos) => GridConnector.Connect(grid, (GridSide)pos);

    /// <summary>The strip along one side of a grid.</summary>
    public static Bounds GetEdge(PathGrid grid, int pos, float width) => GridConnector.GetEdge(grid, (GridSide)pos, width);

    static GridComponent? GetNeighbourGrid(Grids mgr, Bounds bounds, Vector3 direction) =>
        mgr.GetComponent(bounds.Center + (bounds.Extents + Vector3.One) * direction);
}
