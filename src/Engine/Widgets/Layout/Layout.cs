using System.Numerics;

namespace Engine;

/// <summary>Puts the children of an object in rows. Inactive ones take no room.</summary>
public abstract class Layout : Component
{
    [NotCopied] List<SceneObject>? shown;
    bool isDue;

    /// <summary>Runs after the children were put in their places.</summary>
    public Action? Repositioned { get; set; }

    /// <summary>How many stand side by side; 0 for any number.</summary>
    public int Columns { get; set; }

    /// <summary>The point of the area at which the rows are gathered: 0,1 for upper left, 0.5,0.5 for the middle.</summary>
    public Vector2 ContentPivot { get; set; } = new(0, 1);

    /// <summary>Orders the children by their names instead of their places in the tree.</summary>
    public bool SortsByName { get; set; }

    /// <summary>The room that the children take together.</summary>
    public Vector2 ContentSize { get; private set; }

    /// <summary>Puts the children in their places now.</summary>
    public void Reposition()
    {
        isDue = false;
        shown ??= [];
        for (var i = 0; i < Object.ChildCount; i++)
        {
            if (Object[i].ActiveSelf)
                shown.Add(Object[i]);
        }

        if (SortsByName)
            shown.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        ContentSize = shown.Count == 0 ? Vector2.Zero : Arrange(shown);
        var area = Object.Get<Widget>();
        var corner = area is null ? Vector2.Zero : area.Low + ContentPivot * area.Size;
        corner += new Vector2(-ContentPivot.X, 1 - ContentPivot.Y) * ContentSize;
        foreach (var child in shown)
            child.Transform.LocalPosition += new Vector3(corner, 0);
        shown.Clear();
        Repositioned?.Invoke();
    }

    /// <summary>Places the children below and to the right of 0 and tells the size of the whole.</summary>
    protected abstract Vector2 Arrange(IReadOnlyList<SceneObject> children);

    protected static void Put(SceneObject child, Vector2 place) =>
        child.Transform.LocalPosition = new Vector3(place, child.Transform.LocalPosition.Z);

    protected override void OnShown() => World.Current.Get<NewLayouts>().Add(this);

    protected override void OnStarted() => Reposition();

    protected override void OnFrame()
    {
        if (isDue)
            Reposition();
    }
}
