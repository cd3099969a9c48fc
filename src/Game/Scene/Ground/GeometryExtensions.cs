using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>
/// Answers everything about the ground: its height, who can walk where, how far a move gets, and where the next free place is.
/// </summary>
public static partial class GeometryExtensions
{
    /// <summary>The height of the ground under a position, which may lie up to two units below it.</summary>
    public static float GetGroundHeight(Vector3 pos)
    {
        const float Above = 2;
        if (!FieldSceneComponent.RealTimeGroundHeight && Grids.Current.HasHeightMaps)
            return SampleHeightExtension(pos with { Y = 0 });

        var ray = new Ray(pos + Vector3.UnitY * Above, -Vector3.UnitY);
        return Physics.Current.Cast(ray, out var hit, mask: 1 << Layers.Terrain) ? hit.Point.Y : pos.Y;
    }

    /// <summary>The height that the grid's cells give a position; the position's own where there is no grid.</summary>
    public static float SampleHeightExtension(Vector3 pos)
    {
        var grid = QxGridManager.instance.GetGrid(pos) ?? Grids.Current.GetGrid(pos);
        return grid is not null && grid.TrySampleHeight(pos, out var height) ? height : pos.Y;
    }

    public static Vector3 OnGround(Vector3 pos) => pos with { Y = GetGroundHeight(pos) };

    public static bool IsWalkable(Vector3 pos, int attr = 0) => CellAt(pos) is { Exists: true } cell && cell.IsWalkable(attr);

    /// <summary>The column and the row of the cell at a position; zeros without one.</summary>
    public static void GetCoordinate(Vector3 pos, out int x, out int z)
    {
        var cell = CellAt(pos);
        (x, z) = cell.Exists ? (cell.X, cell.Z) : (0, 0);
    }

    public static bool IsWalkableToAll(GridCell cell) => cell.IsWalkable(0);

    public static bool IsWalkableToAny(GridCell cell) => cell.IsWalkable(-1);

    public static float SampleHeight(PathGrid grid, Vector3 position)
    {
        TrySampleHeight(grid, position, out var height);
        return height;
    }

    public static bool TrySampleHeight(PathGrid grid, Vector3 position, out float height)
    {
        ArgumentNullException.ThrowIfNull(grid);
        return grid.TrySampleHeight(position, out height);
    }

    public static GridCell CellAt(Vector3 pos) => Grids.Current.GetGrid(pos)?.GetCell(pos) ?? default;
}
