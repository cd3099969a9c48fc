using System.Numerics;

namespace Engine;

/// <summary>
/// A component that hears what the pointer does to the touch box of its object: a collider on the object itself. All
/// listeners of an object hear everything.
/// </summary>
public abstract class PointerListener : Component
{
    /// <summary>Dragging this object does something, so that a scroll view around it stays still.</summary>
    protected internal virtual bool TakesDrags => false;

    protected internal virtual void OnPress(bool down)
    {
    }

    protected internal virtual void OnClick()
    {
    }

    /// <summary>Follows the second of two quick clicks.</summary>
    protected internal virtual void OnDoubleClick()
    {
    }

    /// <summary>The right mouse button was clicked on the object.</summary>
    protected internal virtual void OnRightClick()
    {
    }

    /// <summary>The pointer has been down for half a second without moving; false when it is lifted after that.</summary>
    protected internal virtual void OnLongPress(bool begins)
    {
    }

    /// <summary>The mouse came over the object or left it.</summary>
    protected internal virtual void OnHover(bool over)
    {
    }

    /// <summary>The mouse has rested on the object for a while, or has gone on after that.</summary>
    protected internal virtual void OnTooltip(bool shows)
    {
    }

    protected internal virtual void OnDragStart()
    {
    }

    /// <param name="delta">The way in pixels since the last frame, y up.</param>
    protected internal virtual void OnDrag(Vector2 delta)
    {
    }

    protected internal virtual void OnDragEnd()
    {
    }

    /// <summary>The pointer left the object on which it went down. There will be no click.</summary>
    protected internal virtual void OnDragOut()
    {
    }

    /// <summary>Something that was dragged was let go over this object.</summary>
    protected internal virtual void OnDrop(SceneObject dragged)
    {
    }

    /// <summary>The keys are meant for this object now, or no longer.</summary>
    protected internal virtual void OnSelect(bool selected)
    {
    }
}
