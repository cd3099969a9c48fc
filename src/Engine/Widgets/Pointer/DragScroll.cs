using System.Numerics;

namespace Engine;

/// <summary>Lets a scroll view be dragged by this object, together with whatever else a drag does to it.</summary>
[Element("DragScroll")]
public sealed class DragScroll : PointerListener
{
    /// <summary>The view that moves; none for the nearest one around the object.</summary>
    public ScrollView? View { get; set; }

    protected internal override bool TakesDrags => true;

    ScrollView? Found => View.OrNull() ?? Object.GetAbove<ScrollView>();

    protected internal override void OnDragStart() => Found?.Press(true);

    protected internal override void OnDrag(Vector2 delta) => Found?.Drag(delta);

    protected internal override void OnDragEnd() => Found?.Press(false);
}
