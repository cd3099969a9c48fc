using System.Diagnostics;
using System.Numerics;

namespace Engine;

/// <summary>Makes the data of a grid from the colliders of a scene: heights from the ground, closed cells from what stands on it.</summary>
public static class GridBaker
{
    const float Above = 500;

    /// <summary>How high above the ground a cell has to be free.</summary>
    const float Headroom = 1.5f;

    /// <summary>What lies lower than this doesn't block.</summary>
    const float Threshold = 0.1f;

    const int Ground = 1 << Layers.Terrain;
    const int Obstacles = 1 << Layers.Obstacles;

    /// <param name="origin">The middle of the grid.</param>
    /// <param name="sizeX">The number of cells along x.</param>
    /// <param name="sizeZ">The number of cells along z.</param>
    /// <param name="cellSize">The side of a cell.</param>
    public static GridData Bake(Vector3 origin, int sizeX, int sizeZ, float cellSize)
    {
        var data = new GridData(sizeX, sizeZ, cellSize, new float[sizeX * sizeZ]);
        List<Collider> found = [];
        for (var i = 0; i < data.Blocked.Length; i++)
        {
            var (z, x) = Math.DivRem(i, sizeX);
            var place = origin + new Vector3(x + 0.5f - sizeX / 2f, 0, z + 0.5f - sizeZ / 2f) * cellSize;
            data.Blocked[i] = !IsFree(ref place, cellSize, found);
            data.Heights![i] = place.Y - origin.Y;
        }

        return data;
    }

    /// <summary>Looks at the colliders again in all cells that a box covers, for some time a frame or all at once.</summary>
    internal static IEnumerator<IWaitable?> Update(Bounds extent, int millisecondsPerFrame, bool blocks, Action? done)
    {
        List<GridCell> cells = [];
        List<Collider> found = [];
        foreach (var grid in Grids.Current.All)
            grid.GetCells(extent, cells);
        var started = Stopwatch.GetTimestamp();
        foreach (var cell in cells)
        {
            var place = cell.Position;
            var isFree = IsFree(ref place, cell.Grid.CellSize, found);
            cell.Grid.SetGround(cell.Index, !isFree, place.Y);
            if (blocks || Stopwatch.GetElapsedTime(started).TotalMilliseconds < Background.Budget(millisecondsPerFrame))
                continue;

            yield return null;
            started = Stopwatch.GetTimestamp();
        }

        done?.Invoke();
    }

    /// <summary>Puts a place on the ground and tells whether somebody can stand there.</summary>
    static bool IsFree(ref Vector3 place, float cellSize, List<Collider> found)
    {
        if (!Physics.Current.Cast(new Ray(place + Vector3.UnitY * Above, -Vector3.UnitY), out var ground, Above * 2, Ground))
            return false;

        place.Y = ground.Point.Y;
        var room = new Vector3(cellSize * 0.98f, Headroom, cellSize * 0.98f) / 2;
        Physics.Current.FindTouching(new Bounds(place + Vector3.UnitY * (Headroom / 2 + Threshold), room), found, Obstacles);
        return found.Count == 0;
    }
}
