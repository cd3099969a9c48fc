using System.Numerics;

namespace Engine;

/// <summary>Lays a baked grid over the ground around its object, before anything else of the scene wakes.</summary>
[Element("GridComponent")]
[StepOrder(-1000)]
public class GridComponent : Component
{
    public GridData? Data { get; set; }

    /// <summary>The grid is built and can be walked on as soon as the component runs.</summary>
    public bool AutomaticInitialization { get; set; } = true;

    /// <summary>Portals lead to the neighbouring grids as soon as this one is ready.</summary>
    public bool AutomaticConnection { get; set; }

    /// <summary>How deep the portals to neighbouring grids reach; 0 for one cell.</summary>
    public float PortalWidth { get; set; }

    /// <summary>The built grid, or null.</summary>
    [field: NotCopied]
    public PathGrid? Grid { get; private set; }

    public int SizeX => Data?.SizeX ?? 0;

    public int SizeZ => Data?.SizeZ ?? 0;

    public float CellSize => Data?.CellSize ?? 0;

    public Bounds Bounds => Grid?.Bounds ?? new Bounds(Transform.Position, new Vector3(SizeX, 0, SizeZ) * CellSize / 2);

    public bool Contains(Vector3 position)
    {
        var way = Vector3.Abs(position - Transform.Position) * 2;
        return way.X <= SizeX * CellSize && way.Z <= SizeZ * CellSize;
    }

    /// <summary>Builds the grid and lets units walk on it.</summary>
    public void Initialize()
    {
        if (EnsureGrid() is not { } grid)
            return;

        Grids.Current.Add(grid);
        if (AutomaticConnection)
            GridConnector.ConnectAll(this);
    }

    /// <summary>Takes the grid away from the units.</summary>
    public void Disable()
    {
        if (Grid is { } grid)
            Grids.Current.Remove(grid);
    }

    /// <summary>Builds the grid from its data unless that is done; null without data.</summary>
    protected PathGrid? EnsureGrid() => Grid ??= Data.Exists() ? new PathGrid(Data, Transform.Position) : null;

    protected override void OnCreated()
    {
        Grids.Current.Add(this);
        if (AutomaticInitialization && IsRunning)
            Initialize();
    }

    protected override void OnShown()
    {
        if (AutomaticInitialization)
            Initialize();
    }

    protected override void OnHidden() => Disable();

    protected override void OnDestroyed()
    {
        Disable();
        Grids.Current.Remove(this);
    }
}
