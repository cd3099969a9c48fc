using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Makes the ground under its boxes safe: nobody is attacked there.</summary>
[Element("SafeZone")]
public sealed class SafeZone : Component
{
    [ThreadStatic] static HashSet<int>? mSafeCells;

    public static bool IsInSafeZone(Vector3 position) =>
        GroundAttrs.FocusProvider is not null && mSafeCells is not null && mSafeCells.Contains(IdOf(position));

    protected override void OnStarted()
    {
        var boxes = Object.GetAllBelow<BoxCollider>();
        if (boxes.Count == 0 || Grids.Current.GetGrid(Transform.Position) is not { } grid)
            return;

        mSafeCells ??= [];
        List<GridCell> cells = [];
        foreach (var box in boxes)
            grid.GetCells(box.Bounds, cells);
        foreach (var cell in cells)
            mSafeCells.Add(IdOf(cell.Position));
    }

    /// <summary>The zones of a scene go together, so the first one takes all safe ground along.</summary>
    protected override void OnDestroyed() => mSafeCells = null;

    static int IdOf(Vector3 position)
    {
        GroundAttrs.FormatPos(position, out var x, out var z);
        return CellId.Pack(x, z);
    }
}
