using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a long list with few objects: what leaves the region of the scroll view at one end comes back at the other and is filled anew.
/// </summary>
[Element("WrapList")]
public class WrapList : Component
{
    protected List<SceneObject> Entries { get; } = [];

    /// <summary>The way from one object to the next.</summary>
    public float ItemSize { get; set; } = 100;

    /// <summary>Hides objects that lie wholly outside the region.</summary>
    public bool CullsContent { get; set; } = true;

    /// <summary>The first and last place that may be shown, counted upwards or to the right from the list's origin; both 0 for any.</summary>
    public int MinIndex { get; set; }

    public int MaxIndex { get; set; }

    public bool HidesInactive { get; set; }

    /// <summary>Fills an object: the object, its number among the objects, and the place that it shows.</summary>
    public Action<SceneObject, int, int>? Filled { get; set; }

    protected ScrollView? View { get; private set; }

    protected Panel? Panel { get; private set; }

    protected bool IsHorizontal => View?.Direction == ScrollDirection.Horizontal;

    protected bool IsFirstTime { get; set; } = true;

    /// <summary>Takes the objects as they stand in the tree and puts them in their places.</summary>
    public virtual void SortBasedOnScrollMovement()
    {
        if (!FindView())
            return;

        CollectEntries();
        Entries.Sort((a, b) => IsHorizontal
            ? a.Transform.LocalPosition.X.CompareTo(b.Transform.LocalPosition.X)
            : b.Transform.LocalPosition.Y.CompareTo(a.Transform.LocalPosition.Y));
        ResetChildPositions();
    }

    /// <summary>Moves the objects that have left the region to the other end.</summary>
    public virtual void Wrap()
    {
        if (Panel is null || Entries.Count == 0)
            return;

        var (low, high) = RegionSpan();
        var middle = (low + high) / 2;
        var reach = ItemSize * Entries.Count / 2;
        var allInside = true;
        for (var i = 0; i < Entries.Count; i++)
        {
            var place = PlaceOf(Entries[i]);
            var wrapped = Wrapped(place, middle, reach);
            if (wrapped != place)
            {
                if (IsAllowed(RealIndex(wrapped)))
                    MoveTo(Entries[i], place = wrapped, i);
                else
                    allInside = false;
            }
            else if (IsFirstTime)
            {
                UpdateItem(Entries[i], i);
            }

            if (CullsContent)
                Cull(Entries[i], place > low - ItemSize && place < high + ItemSize);
        }

        if (View is not null)
            View.KeepsInside = !allInside;
        IsFirstTime = false;
    }

    protected virtual void ResetChildPositions()
    {
        for (var i = 0; i < Entries.Count; i++)
        {
            Entries[i].Transform.LocalPosition = IsHorizontal ? new Vector3(i * ItemSize, 0, 0) : new Vector3(0, -i * ItemSize, 0);
            UpdateItem(Entries[i], i);
        }
    }

    protected virtual void UpdateItem(SceneObject item, int index) => Filled?.Invoke(item, index, RealIndex(PlaceOf(item)));

    protected override void OnStarted()
    {
        SortBasedOnScrollMovement();
        Wrap();
    }

    protected override void OnDestroyed()
    {
        if (View.Exists())
            View.Moved -= Wrap;
    }

    protected bool FindView()
    {
        if (View.Exists())
            return true;

        View = Object.GetAbove<ScrollView>();
        Panel = View?.Panel;
        if (View is not null)
            View.Moved += Wrap;
        return View is not null;
    }

    protected void CollectEntries()
    {
        Entries.Clear();
        for (var i = 0; i < Object.ChildCount; i++)
        {
            if (!HidesInactive || Object[i].ActiveSelf)
                Entries.Add(Object[i]);
        }
    }

    protected bool IsAllowed(int realIndex) => MinIndex == MaxIndex || (realIndex >= MinIndex && realIndex <= MaxIndex);

    /// <summary>From where to where the region reaches along the list, as the list sees it.</summary>
    protected (float Low, float High) RegionSpan()
    {
        var corners = Panel!.GetCorners();
        Vector3 low = Transform.ToLocal(corners[0]), high = Transform.ToLocal(corners[2]);
        return IsHorizontal ? (low.X, high.X) : (low.Y, high.Y);
    }

    protected float PlaceOf(SceneObject item) => IsHorizontal ? item.Transform.LocalPosition.X : item.Transform.LocalPosition.Y;

    /// <summary>The same place moved by the length of all objects when it lies further than half of that from the middle.</summary>
    protected static float Wrapped(float place, float middle, float reach) =>
        place - middle < -reach ? place + reach * 2 : place - middle > reach ? place - reach * 2 : place;

    /// <summary>Hides or shows an object, but never the one under the finger.</summary>
    protected static void Cull(SceneObject item, bool visible)
    {
        if (Pointer.Current.CurrentTouch is { IsOver: false, Pressed: { } pressed } && pressed.IsBelow(item))
            return;

        item.SetActive(visible);
    }

    int RealIndex(float place) => (int)MathF.Round(place / ItemSize);

    void MoveTo(SceneObject item, float place, int index)
    {
        var old = item.Transform.LocalPosition;
        item.Transform.LocalPosition = IsHorizontal ? old with { X = place } : old with { Y = place };
        UpdateItem(item, index);
    }
}
