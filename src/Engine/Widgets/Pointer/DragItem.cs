using System.Numerics;

namespace Engine;

/// <summary>
/// An object that is carried with the pointer and dropped on others. It goes back to where it came from, unless it is dropped on a
/// <see cref="DropArea"/>. A disabled one can't be dragged.
/// </summary>
public class DragItem : PointerListener
{
    SceneObject? home;
    bool isCarried;

    protected internal override bool TakesDrags => true;

    /// <summary>Whether a drag that began with this way, in pixels, carries the object.</summary>
    protected virtual bool CanStart(Vector2 way) => true;

    /// <summary>The drag begins. The object no longer hides from the pointer what it is dropped on.</summary>
    protected virtual void StartDrag()
    {
        home = Object.Parent;
        if (Object.Get<BoxCollider>() is { } box)
            box.Enabled = false;
    }

    /// <summary>The object was let go.</summary>
    /// <param name="surface">The topmost object under the pointer; none where there is nothing.</param>
    protected virtual void Drop(SceneObject? surface)
    {
        var area = surface.OrNull()?.GetAbove<DropArea>();
        Object.SetParent(area?.Target.OrNull() ?? area?.Object ?? home.OrNull() ?? Object.Parent);
        EndDrag();
    }

    /// <summary>The drag is over, wherever the object was dropped.</summary>
    protected virtual void EndDrag()
    {
        if (Object.Get<BoxCollider>() is { } box)
            box.Enabled = true;
    }

    protected internal override void OnDragStart()
    {
        if (Pointer.Current.CurrentTouch is not { } touch || !CanStart(touch.TotalDelta))
            return;

        isCarried = true;
        StartDrag();
    }

    protected internal override void OnDrag(Vector2 delta)
    {
        if (isCarried)
            Transform.Position += new Vector3(delta / PixelView.Current.Scale, 0);
    }

    protected internal override void OnDragEnd()
    {
        if (!isCarried)
            return;

        isCarried = false;
        Drop(Pointer.Current.FindAt(Pointer.Current.LastPosition));
    }

    protected override void OnHidden()
    {
        if (!isCarried)
            return;

        isCarried = false;
        EndDrag();
    }
}
