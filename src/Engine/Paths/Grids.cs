using System.Numerics;

namespace Engine;

/// <summary>Knows the grids of the scene, the portals between them and the height maps.</summary>
public sealed class Grids
{
    readonly List<PathGrid> grids = [];
    readonly List<GridComponent> components = [];
    readonly List<GridPortal> portals = [];
    readonly List<IHeightMap> heightMaps = [];

    public static Grids Current => World.Current.Get<Grids>();

    public event Action<GridStatusMessage>? StatusChanged;

    public IReadOnlyList<PathGrid> All => grids;

    public IReadOnlyList<GridPortal> Portals => portals;

    public bool HasHeightMaps => heightMaps.Count > 0;

    /// <summary>What paths lead round although its cells are open; null for nothing.</summary>
    public Roadblock? Roadblock
    {
        get;
        set
        {
            Changes += field == value ? 0 : 1;
            field = value;
        }
    }

    /// <summary>Grows when a grid or portal comes or goes, so that running searches start anew.</summary>
    internal int Version { get; private set; }

    /// <summary>Grows with every cell that opens, closes or rises, and with every new version.</summary>
    internal int Changes { get; set; }

    internal int NodeCount { get; private set; }

    /// <summary>The first grid with a cell under or above a place, or null.</summary>
    public PathGrid? GetGrid(Vector3 position)
    {
        foreach (var grid in grids)
        {
            if (grid.Contains(position))
                return grid;
        }

        return null;
    }

    public void GetGrids(Bounds box, List<PathGrid> into)
    {
        foreach (var grid in grids)
        {
            if (grid.Bounds.Touches(box))
                into.Add(grid);
        }
    }

    public GridComponent? GetComponent(Vector3 position)
    {
        foreach (var component in components)
        {
            if (component.Contains(position))
                return component;
        }

        return null;
    }

    /// <summary>The height map at a place: the one of a grid before others, or null.</summary>
    public IHeightMap? GetHeightMap(Vector3 position) => FindHeightMap(position, true) ?? FindHeightMap(position, false);

    public void Add(IHeightMap map)
    {
        if (!heightMaps.Contains(map))
            heightMaps.Add(map);
    }

    public void Remove(IHeightMap map) => heightMaps.Remove(map);

    /// <summary>Lets units walk on a grid.</summary>
    public void Add(PathGrid grid)
    {
        if (grids.Contains(grid))
            return;

        grids.Add(grid);
        if (grid.HasHeights)
            Add((IHeightMap)grid);
        Refresh();
        StatusChanged?.Invoke(new GridStatusMessage(grid.Bounds, GridStatus.Initialized));
    }

    public void Remove(PathGrid grid)
    {
        if (!grids.Remove(grid))
            return;

        Remove((IHeightMap)grid);
        Refresh();
        StatusChanged?.Invoke(new GridStatusMessage(grid.Bounds, GridStatus.Disabled));
    }

    /// <summary>Fits the cells in a box to the colliders that are there now.</summary>
    /// <param name="extent">The box; its height doesn't matter.</param>
    /// <param name="millisecondsPerFrame">The time that this may take in a frame.</param>
    /// <param name="blocks">Does everything before the call returns.</param>
    /// <param name="done">Is called when all cells are up to date.</param>
    public void Update(Bounds extent, int millisecondsPerFrame, bool blocks, Action? done = null) =>
        World.Current.Tasks.Start(GridBaker.Update(extent, millisecondsPerFrame, blocks, done));

    /// <summary>The cell that path searches give a number.</summary>
    internal GridCell CellOf(int node)
    {
        foreach (var grid in grids)
        {
            if ((uint)(node - grid.FirstNode) < (uint)grid.CellCount)
                return new GridCell(grid, node - grid.FirstNode);
        }

        return default;
    }

    internal void Add(GridComponent component)
    {
        if (!components.Contains(component))
            components.Add(component);
    }

    internal void Remove(GridComponent component) => components.Remove(component);

    internal void Add(GridPortal portal)
    {
        portals.Add(portal);
        Refresh();
    }

    internal void Remove(GridPortal portal)
    {
        portals.Remove(portal);
        Refresh();
    }

    /// <summary>Numbers all cells through and hands each grid its portals.</summary>
    internal void Refresh()
    {
        Version++;
        Changes++;
        NodeCount = 0;
        foreach (var grid in grids)
        {
            grid.FirstNode = NodeCount;
            NodeCount += grid.CellCount;
            grid.Portals.Clear();
            grid.Portals.AddRange(portals.Where(portal => portal.FirstGrid == grid || portal.SecondGrid == grid));
        }
    }

    IHeightMap? FindHeightMap(Vector3 position, bool isOnGrid)
    {
        foreach (var map in heightMaps)
        {
            if (map.IsOnGrid == isOnGrid && map.Bounds.Contains(position))
                return map;
        }

        return null;
    }
}
