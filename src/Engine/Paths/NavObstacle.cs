using System.Numerics;

namespace Engine;

/// <summary>A round thing that ways lead around while it carves.</summary>
[Element("NavObstacle")]
public sealed class NavObstacle : Component, IGridObstacle
{
    [NotCopied] readonly List<GridCell> cells = [];
    [NotCopied] int version;
    float radius = 0.5f;
    bool carving;

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            Carve();
        }
    }

    public bool Carving
    {
        get => carving;
        set
        {
            carving = value;
            Carve();
        }
    }

    int IGridObstacle.Exceptions => 0;

    protected override void OnShown() => Carve();

    protected override void OnFrame()
    {
        if (version != Transform.Version)
            Carve();
    }

    protected override void OnHidden() => Leave();

    void Carve()
    {
        Leave();
        version = Transform.Version;
        if (!carving || !IsRunning || Grids.Current.GetGrid(Transform.Position) is not { } grid)
            return;

        var place = Transform.Position;
        grid.GetCells(new Bounds(place, new Vector3(radius)), cells);
        cells.RemoveAll(cell => Vector2.Distance(new Vector2(cell.Position.X, cell.Position.Z), new Vector2(place.X, place.Z)) > radius);
        foreach (var cell in cells)
            cell.AddObstacle(this);
    }

    void Leave()
    {
        foreach (var cell in cells)
            cell.RemoveObstacle(this);
        cells.Clear();
    }
}
