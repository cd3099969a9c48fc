/*
 * Registers its component with the height grids from creation to destruction, but its grid and
 * height map only while shown. Showing does this only with automatic initialization and once a
 * grid can be had.
 */
using Engine;

namespace Zell.Scene;

/// <summary>A grid that only tells heights: nobody finds ways on it, and it has no neighbours.</summary>
[Element("SubGridComponent")]
public sealed class SubGridComponent : GridComponent
{
    protected override void OnCreated()
    {
        QxInit();
        if (IsRunning)
            OnShown();
    }

    protected override void OnShown()
    {
        if (AutomaticInitialization && EnsureGrid() is not null)
            QxRegisterWithManagers();
    }

    protected override void OnHidden()
    {
        if (Grid is not { } grid)
            return;

        // Needs no check for heights, since removing a map that was never registered does nothing.
        QxGridManager.instance.UnregisterGrid(grid);
        QxHeightMapManager.instance.UnregisterMap(grid);
    }

    protected override void OnDestroyed()
    {
        QxGridManager.instance.UnregisterGridComponent(this);
        Disable();
    }

    void QxInit() => QxGridManager.instance.RegisterGridComponent(this);

    void QxRegisterWithManagers()
    {
        if (Grid is not { } grid)
            return;

        QxGridManager.instance.RegisterGrid(grid);
        // A grid without heights can still be found by position, but offers no height map.
        if (grid.HasHeights)
            QxHeightMapManager.instance.RegisterMap(grid);
    }
}
