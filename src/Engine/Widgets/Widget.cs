using System.Numerics;

namespace Engine;

/// <summary>
/// An area of the interface in units of which the screen is 720 high, x to the right and y up. On its own it shows nothing and gives
/// what is below it something to be placed in.
/// </summary>
[Element("Area")]
public partial class Widget : Component
{
    /// <summary>The screen for which templates are written.</summary>
    public static readonly Vector2 ReferenceSize = new(1280, 720);

    Vector2 size;
    Vector2 pivot = new(0.5f);
    Placement placement;
    Vector2 placedIn;
    bool isPlaced;

    public float Width
    {
        get => size.X;
        set => Resize(size with { X = value });
    }

    public float Height
    {
        get => size.Y;
        set => Resize(size with { Y = value });
    }

    public Vector2 Size
    {
        get => size;
        set => Resize(value);
    }

    /// <summary>
    /// The point of the area that lies at the object's place: 0,0 the lower left corner, 1,1 the upper right one. Changing
    /// it leaves the area where it is.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;

            Transform.LocalPosition += new Vector3((value - pivot) * size, 0);
            pivot = value;
            FitTouchBox();
            OnChanged();
        }
    }

    /// <summary>The lower left corner as the object itself sees it.</summary>
    public Vector2 Low => -pivot * size;

    /// <summary>The upper right corner as the object itself sees it.</summary>
    public Vector2 High => size - pivot * size;

    /// <summary>The corners of what the widget shows, which may reach beyond its area.</summary>
    public virtual (Vector2 Low, Vector2 High) Extent => (Low, High);

    Widget? Above => Object.Parent?.GetAbove<Widget>();

    /// <summary>Places and sizes the widget within the area above it, and ties it to that area's edges from then on.</summary>
    public void Place(Placement place)
    {
        var above = Above;
        placement = place;
        isPlaced = true;
        placedIn = above?.size ?? ReferenceSize;
        var low = place.Low * placedIn + place.LowOffset;
        Size = place.High * placedIn + place.HighOffset - low;
        var corner = low - (above?.pivot ?? new Vector2(0.5f)) * placedIn;
        Transform.LocalPosition = new Vector3(corner + pivot * size, Transform.LocalPosition.Z);
    }

    protected internal override void OnParentChanged() => Follow(Above);

    /// <summary>Something about the widget's looks is different now.</summary>
    protected virtual void OnChanged() => Touch();

    protected virtual void OnResized()
    {
    }

    void Resize(Vector2 value)
    {
        value = Vector2.Max(value, Vector2.Zero);
        if (size == value)
            return;

        size = value;
        FitTouchBox();
        OnResized();
        OnChanged();
        FollowBelow(Object);
    }

    void FitTouchBox()
    {
        if (Object.Get<BoxCollider>() is not { } box)
            return;

        box.Center = new Vector3((Low + High) / 2, 0);
        box.Size = new Vector3(size, 1);
    }

    void FollowBelow(SceneObject item)
    {
        for (var i = 0; i < item.ChildCount; i++)
        {
            if (item[i].Get<Widget>() is { } widget)
                widget.Follow(this);
            else
                FollowBelow(item[i]);
        }
    }

    /// <summary>
    /// Moves with the edges to which the widget is tied, by as much as the area above has grown: what code has moved stays moved.
    /// </summary>
    void Follow(Widget? above)
    {
        if (!isPlaced || above is null || above.size == placedIn)
            return;

        var grown = above.size - placedIn;
        placedIn = above.size;
        var low = (placement.Low - above.pivot) * grown;
        var wider = (placement.High - placement.Low) * grown;
        Transform.LocalPosition += new Vector3(low + pivot * wider, 0);
        Size = size + wider;
    }
}
