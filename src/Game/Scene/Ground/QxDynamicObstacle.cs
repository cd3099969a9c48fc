/*
 * Enters itself as an obstacle in the grid cells under a box and takes itself out again. The two
 * lists hold what is covered now; while they are null the obstacle isn't ready, and blocking does
 * nothing. Starting, showing or a grid's status message creates them when a grid lies under the
 * position; hiding, or the loss of that grid, frees the cells and drops them. Switching on frees
 * the old box before it takes the new one.
 */
using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Stands on the cells of one box at a time while it is switched on, and lets some units through.</summary>
[Element("QxDynamicObstacle")]
public class QxDynamicObstacle : Component, IGridObstacle
{
    const string NoGrid = "It appears automatic grid initialization is disabled, "
        + "in which case dynamic obstacles should have their 'supportDynamicGrids' set to true.";

    [NotCopied] IMovingObject? _mover;
    [NotCopied] List<GridCell>? _coveredCells;
    [NotCopied] List<GridSection>? _affectedSections;
    /// <summary>
    /// Showing does nothing until the first start, which does the same work itself; later showings
    /// then set the obstacle up again.
    /// </summary>
    [NotCopied] bool isStarted;
    int _exceptionsMask;

    /// <summary>Waits for grids that come or go while the scene runs.</summary>
    public bool supportDynamicGrids { get; set; }

    /// <summary>The attribute bits of the units that pass the obstacle.</summary>
    public virtual int exceptionsMask
    {
        get => _exceptionsMask;
        set => _exceptionsMask = value;
    }

    public virtual Vector3 position => Transform.Position;

    /// <summary>
    /// True only while cells are covered, so a ready obstacle that is switched off gives false.
    /// </summary>
    public bool IsBlocking => _coveredCells is { Count: > 0 };

    int IGridObstacle.Exceptions => exceptionsMask;

    /// <summary>Makes the obstacle ready once there is a grid under it.</summary>
    public void InitializeState()
    {
        if (Grids.Current.GetGrid(position) is not null)
        {
            // Lists that exist are kept, so a repeated call doesn't lose the cells that are
            // covered and must still be freed.
            _coveredCells = _coveredCells ?? [];
            _affectedSections = _affectedSections ?? [];
        }
        else if (!supportDynamicGrids)
            MyLog.LogWarning(NoGrid);
    }

    public void EnableInternal() => InitializeState();

    public void DisableInternal()
    {
        // The cells must be freed first: without the list nobody could find them again, and they
        // would keep the obstacle.
        UnblockCells();
        _coveredCells = null;
        _affectedSections = null;
    }

    public virtual void ActivateUpdates(float? interval, bool repeat) => InitializeState();

    /// <summary>Switches the obstacle on for the box of its own collider, or off.</summary>
    public virtual void Toggle(bool active) => ToggleRange(active, OwnBounds(new Bounds(position, Vector3.Zero)));

    public void ToggleRange(bool active, Bounds bound)
    {
        UnblockCells();
        if (active)
            BlockCells(bound);
    }

    public void BlockCells(Bounds bound)
    {
        GetCoveredCellsAndSections(bound);
        if (_coveredCells is null)
            return;

        var changed = false;
        // The operator doesn't short-circuit, so the obstacle is added to every cell even after
        // one has reported a change.
        foreach (var cell in _coveredCells)
            changed |= cell.AddObstacle(this);
        TouchSections(changed);
    }

    public void UnblockCells()
    {
        if (_coveredCells is not { Count: > 0 })
            return;

        var changed = false;
        foreach (var cell in _coveredCells)
            changed |= cell.RemoveObstacle(this);
        // Comes before the lists are cleared, since it walks the sections that were gathered when
        // the cells were blocked.
        TouchSections(changed);
        _coveredCells.Clear();
        _affectedSections?.Clear();
    }

    /// <summary>
    /// The velocities of the mover and of the rigid body are added; whichever is missing counts as
    /// zero.
    /// </summary>
    public Vector3 GetVelocity() => (_mover?.Velocity ?? Vector3.Zero) + (Object.Get<RigidBody>()?.Velocity ?? Vector3.Zero);

    /// <summary>The obstacle is a box that is given each time, and keeps no hull.</summary>
    public void RefreshHull()
    {
    }

    protected virtual void OnStartAndEnable()
    {
        if (supportDynamicGrids)
            Grids.Current.StatusChanged += Handle;
        InitializeState();
    }

    protected override void OnCreated() => _mover = Object.Get<IMovingObject>();

    protected override void OnStarted()
    {
        isStarted = true;
        OnStartAndEnable();
    }

    protected override void OnShown()
    {
        if (isStarted)
            OnStartAndEnable();
    }

    protected override void OnHidden()
    {
        // Taking off a handler that was never added does nothing, so this needs no look at
        // supportDynamicGrids.
        Grids.Current.StatusChanged -= Handle;
        DisableInternal();
    }

    protected virtual void Handle(GridStatusMessage message)
    {
        // Only a grid whose bounds hold the obstacle's position matters; news of others must not
        // free its cells.
        if (!message.GridBounds.Contains(position))
            return;

        if (message.Status == GridStatus.Disabled)
            DisableInternal();
        else if (Enabled)
            InitializeState();
    }

    void GetCoveredCellsAndSections(Bounds bound)
    {
        if (_coveredCells is null || _affectedSections is null || Grids.Current.GetGrid(position) is not { } grid)
            return;

        // The lists must be empty before they are filled, or cells of an earlier box would mix
        // with those of the new one.
        if (_coveredCells.Count > 0)
        {
            MyLog.LogError("覆盖的障碍格未清空");
            UnblockCells();
        }

        grid.GetCells(bound, _coveredCells);
        grid.GetSections(OwnBounds(bound), _affectedSections);
    }

    Bounds OwnBounds(Bounds otherwise) => Object.Get<Collider>()?.Bounds ?? otherwise;

    void TouchSections(bool changed)
    {
        // Sections are touched only if at least one cell reported a change.
        if (!changed || _affectedSections is null)
            return;

        foreach (var section in _affectedSections)
            section.Touch();
    }
}
