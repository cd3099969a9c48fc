using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a long list with few objects: what leaves the region of the scroll view at one end comes back at the other and is filled anew.
/// </summary>
[Element("WrapList")]
public class WrapList : Component
{
    /// <summary>The way from one object to the next.</summary>
    public float itemSize { get; set; } = 100;

    /// <summary>Hides objects that lie wholly outside the region.</summary>
    public bool cullContent { get; set; } = true;

    /// <summary>
    /// The first and last place that may be shown, counted upwards or to the right from the list's origin; the same for any.
    /// </summary>
    public int minIndex { get; set; }

    public int maxIndex { get; set; }

    /// <summary>Leaves out objects that are switched off when the list is put in order.</summary>
    public bool hideInactive { get; set; }

    /// <summary>Fills an object: the object, its number among the objects, and the place that it shows.</summary>
    public Action<SceneObject, int, int>? onInitializeItem { get; set; }

    protected List<SceneObject> mChildren { get; } = [];

    protected ScrollView? View { get; private set; }

    protected Panel? Panel => View.OrNull()?.Panel;

    protected bool mHorizontal => View?.Direction == ScrollDirection.Horizontal;

    [field: NotCopied]
    protected bool mFirstTime { get; private set; } = true;

    /// <summary>How far the objects reach together.</summary>
    protected virtual float Length => itemSize * mChildren.Count;

    /// <summary>The way along the list from one place to the next.</summary>
    protected virtual float Step => itemSize;

    /// <summary>Takes the objects in the order of their places and puts them in a row.</summary>
    public virtual void SortBasedOnScrollMovement()
    {
        if (!FindView())
            return;

        CollectChildren();
        mChildren.Sort((a, b) => mHorizontal
            ? a.Transform.LocalPosition.X.CompareTo(b.Transform.LocalPosition.X)
            : b.Transform.LocalPosition.Y.CompareTo(a.Transform.LocalPosition.Y));
        ResetChildPositions();
    }

    public virtual void ResetChildPositions()
    {
        for (var i = 0; i < mChildren.Count; i++)
        {
            mChildren[i].Transform.LocalPosition = mHorizontal ? new Vector3(i * itemSize, 0, 0) : new Vector3(0, -i * itemSize, 0);
            UpdateItem(mChildren[i], i);
        }
    }

    /// <summary>Moves the objects that have left the region to the other end.</summary>
    public virtual void WrapContent()
    {
        if (Panel is not { } panel || mChildren.Count == 0)
            return;

        var (low, high) = RegionSpan(panel);
        var reach = Length / 2;
        var allInside = true;
        for (var i = 0; i < mChildren.Count; i++)
        {
            var place = PlaceOf(mChildren[i]);
            var wrapped = Wrapped(place - (low + high) / 2, reach) + place;
            if (wrapped == place)
            {
                if (mFirstTime)
                    UpdateItem(mChildren[i], i);
            }
            else if (IsAllowed((int)MathF.Round(wrapped / Step)))
            {
                MoveTo(mChildren[i], place = wrapped);
                UpdateItem(mChildren[i], i);
            }
            else
            {
                allInside = false;
            }

            if (cullContent && !IsPressed(mChildren[i]))
                mChildren[i].SetActive(place > low - Step && place < high + Step);
        }

        View!.KeepsInside = !allInside;
    }

    public virtual void UpdateItem(SceneObject item, int index) =>
        onInitializeItem?.Invoke(item, index, (int)MathF.Round(PlaceOf(item) / itemSize));

    protected override void OnStarted()
    {
        SortBasedOnScrollMovement();
        WrapContent();
        mFirstTime = false;
    }

    protected override void OnDestroyed()
    {
        if (View.Exists())
            View.Moved -= WrapContent;
    }

    /// <summary>Finds the scroll view around the list; false when there is none.</summary>
    protected bool FindView()
    {
        if (View.Exists())
            return true;

        View = Object.GetAbove<ScrollView>();
        if (View is not null)
            View.Moved += WrapContent;
        return View is not null;
    }

    protected void CollectChildren()
    {
        mChildren.Clear();
        for (var i = 0; i < Object.ChildCount; i++)
        {
            if (!hideInactive || Object[i].ActiveSelf)
                mChildren.Add(Object[i]);
        }
    }

    /// <summary>How far an object has to move that lies further than the reach from the middle.</summary>
    static float Wrapped(float fromMiddle, float reach) => fromMiddle < -reach ? reach * 2 : fromMiddle > reach ? -reach * 2 : 0;

    static bool IsPressed(SceneObject item) =>
        Pointer.Current.CurrentTouch is { IsOver: false, Pressed: { } pressed } && pressed.IsBelow(item);

    bool IsAllowed(int place) => minIndex == maxIndex || (place >= minIndex && place <= maxIndex);

    float PlaceOf(SceneObject item) => mHorizontal ? item.Transform.LocalPosition.X : item.Transform.LocalPosition.Y;

    void MoveTo(SceneObject item, float place)
    {
        var old = item.Transform.LocalPosition;
        item.Transform.LocalPosition = mHorizontal ? old with { X = place } : old with { Y = place };
    }

    /// <summary>From where to where the region reaches along the list, as the list sees it.</summary>
    (float Low, float High) RegionSpan(Panel panel)
    {
        Vector3 low = Transform.ToLocal(panel.Transform.ToWorld(new Vector3(panel.Low, 0)));
        Vector3 high = Transform.ToLocal(panel.Transform.ToWorld(new Vector3(panel.High, 0)));
        return mHorizontal ? (low.X, high.X) : (low.Y, high.Y);
    }
}
