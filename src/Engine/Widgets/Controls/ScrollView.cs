using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a part of its content, which is everything below it, and lets it be dragged, thrown and turned with the wheel. It moves its object
/// and leaves the panel's region where it is.
/// </summary>
[Element("ScrollView", typeof(Widget), typeof(Panel), typeof(BoxCollider))]
public sealed class ScrollView : Component
{
    const float ReturnStrength = 13;
    const float MomentumStrength = 4;
    const float LeastOffset = 0.1f;

    Vector2 speed;
    Vector2 pulled;
    Vector2? springTarget;
    float springStrength;
    Action? springDone;
    bool isPressed;

    /// <summary>Runs each time the content has moved.</summary>
    public Action? Moved { get; set; }

    /// <summary>Runs when the content is let go after a drag.</summary>
    public Action? DragFinished { get; set; }

    /// <summary>
    /// Runs when the wheel is turned past the upper or lower end, with the move that takes that back; above 0 at the upper.
    /// </summary>
    public Action<float>? ScrolledPastEnd { get; set; }

    public ScrollDirection Direction { get; set; }

    public ScrollEffect Effect { get; set; } = ScrollEffect.Spring;

    /// <summary>Brings the content back when it has left the region.</summary>
    public bool KeepsInside { get; set; } = true;

    /// <summary>Stays still while the whole content is seen.</summary>
    public bool StaysWhenFitting { get; set; } = true;

    /// <summary>
    /// The point of the content that <see cref="ResetPosition"/> brings to the same point of the region: 0,1 for upper left.
    /// </summary>
    public Vector2 ContentPivot { get; set; } = new(0, 1);

    /// <summary>Comes to rest with an entry of the list in the middle of the region, so that the ends can get there too.</summary>
    public bool CentersEntries { get; set; }

    /// <summary>How far a step of the wheel moves the content.</summary>
    public float WheelStep { get; set; } = 60;

    /// <summary>Makes the next <see cref="ResetPosition"/> go to the end of the content instead.</summary>
    public bool isNeedMoveToBottom { get; set; }

    public Panel Panel => Object.GetOrAdd<Panel>();

    /// <summary>The lower left and upper right corner of all that is shown below the view, as its object sees them.</summary>
    public (Vector2 Low, Vector2 High) ContentBounds => WidgetBounds.Below(Object);

    /// <summary>The move that would bring the content back into the region; 0 where the view doesn't scroll.</summary>
    public Vector2 ConstrainOffset
    {
        get
        {
            var (low, high) = ContentBounds;
            return Allowed(Panel.ConstrainOffset(low, high));
        }
    }

    public bool CanMoveHorizontally => Direction != ScrollDirection.Vertical && !(StaysWhenFitting && Fits.X);

    public bool CanMoveVertically => Direction != ScrollDirection.Horizontal && !(StaysWhenFitting && Fits.Y);

    (bool X, bool Y) Fits
    {
        get
        {
            var (low, high) = ContentBounds;
            var view = Panel.ViewSize + Vector2.One;
            return (high.X - low.X <= view.X, high.Y - low.Y <= view.Y);
        }
    }

    /// <summary>The nearest view around an object that scrolls the way in which it is dragged.</summary>
    public static ScrollView? FindFor(SceneObject? item, Vector2 way)
    {
        var wanted = MathF.Abs(way.X) > MathF.Abs(way.Y) ? ScrollDirection.Horizontal : ScrollDirection.Vertical;
        ScrollView? nearest = null;
        for (; item is not null; item = item.Parent)
        {
            if (item.Get<ScrollView>() is not { IsRunning: true } view)
                continue;

            nearest ??= view;
            if (view.Direction == wanted || view.Direction == ScrollDirection.Both)
                return view;
        }

        return nearest;
    }

    /// <summary>Goes back to the beginning of the content.</summary>
    public void ResetPosition()
    {
        Stop();
        var (low, high) = ContentBounds;
        if (high == low)
            return;

        var panel = Panel;
        var pivot = isNeedMoveToBottom ? new Vector2(0.5f, 0) : ContentPivot;
        isNeedMoveToBottom = false;
        MoveRelative(Allowed(panel.Low - low + pivot * (panel.ViewSize - (high - low))));
    }

    /// <summary>Moves the content within the region.</summary>
    public void MoveRelative(Vector2 way)
    {
        if (way == Vector2.Zero)
            return;

        Transform.LocalPosition += new Vector3(way, 0);
        var panel = Panel;
        panel.ClipOffset -= way;
        if (Object.Get<BoxCollider>() is { } box)
            box.Center = new Vector3((panel.Low + panel.High) / 2, box.Center.Z);
        Moved?.Invoke();
    }

    /// <summary>Brings the content back into the region, at once or with a swing; false when it is inside already.</summary>
    public bool RestrictWithinBounds(bool instant)
    {
        var offset = ConstrainOffset;
        if (offset.LengthSquared() <= LeastOffset)
            return false;

        if (instant || Effect != ScrollEffect.Spring)
            MoveRelative(offset);
        else
            SpringTo(Place + offset, ReturnStrength);
        return true;
    }

    /// <summary>Lets the object swing to a local position.</summary>
    public void SpringTo(Vector2 place, float strength, Action? done = null)
    {
        speed = Vector2.Zero;
        springTarget = place;
        springStrength = strength;
        springDone = done;
    }

    /// <summary>Ends any movement where it is.</summary>
    public void Stop()
    {
        speed = Vector2.Zero;
        pulled = Vector2.Zero;
        springTarget = null;
    }

    /// <summary>Holds the content, or lets it go after a drag.</summary>
    public void Press(bool down)
    {
        if (!IsRunning || isPressed == down)
            return;

        isPressed = down;
        if (down)
        {
            Stop();
            return;
        }

        if (CentersEntries)
            CenterNearest(speed / MomentumStrength);
        else if (KeepsInside && RestrictWithinBounds(false))
            speed = Vector2.Zero;
        DragFinished?.Invoke();
    }

    /// <param name="delta">The way of the pointer in pixels.</param>
    public void Drag(Vector2 delta)
    {
        if (!IsRunning || !isPressed)
            return;

        var way = delta / PixelView.Current.Scale;
        way = new Vector2(CanMoveHorizontally ? way.X : 0, CanMoveVertically ? way.Y : 0);
        if (KeepsInside && !CentersEntries && Effect == ScrollEffect.Spring && ConstrainOffset.LengthSquared() > LeastOffset)
            way /= 2;
        pulled += way;
        MoveRelative(way);
        if (KeepsInside && !CentersEntries && Effect != ScrollEffect.Spring)
            RestrictWithinBounds(true);
    }

    /// <summary>Moves the content by steps of the wheel; above 0 towards its beginning.</summary>
    public void Scroll(float steps)
    {
        if (!IsRunning)
            return;

        var way = Direction == ScrollDirection.Horizontal
            ? new Vector2(CanMoveHorizontally ? steps : 0, 0)
            : new Vector2(0, CanMoveVertically ? -steps : 0);
        var (low, high) = ContentBounds;
        var target = (springTarget ?? Place) + way * WheelStep;
        var moved = target - Place;
        if (CentersEntries)
        {
            CenterNearest(moved);
            return;
        }

        var back = Allowed(Panel.ConstrainOffset(low + moved, high + moved));
        SpringTo(target + back, ReturnStrength);
        if (way.Y != 0 && back.Y != 0)
            ScrolledPastEnd?.Invoke(back.Y);
    }

    protected override void OnCreated()
    {
        if (Panel.Clip == PanelClip.None)
            Panel.Clip = PanelClip.Cut;
    }

    protected override void OnHidden() => Press(false);

    protected override void OnLateFrame()
    {
        var seconds = World.Current.Clock.RealDeltaTime;
        if (isPressed)
        {
            if (seconds > 0)
                speed = Vector2.Lerp(speed, pulled / seconds, 0.5f);
            pulled = Vector2.Zero;
        }
        else if (springTarget is { } target)
        {
            SwingTo(target, seconds);
        }
        else if (speed.LengthSquared() > 1 && Effect != ScrollEffect.None)
        {
            MoveRelative(Spring.Slow(ref speed, MomentumStrength, seconds));
            if (KeepsInside && RestrictWithinBounds(false))
                speed = Vector2.Zero;
        }
    }

    Vector2 Place => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);

    void SwingTo(Vector2 target, float seconds)
    {
        var next = Spring.Towards(Place, target, springStrength, seconds);
        if ((target - next).LengthSquared() > 0.01f)
        {
            MoveRelative(next - Place);
            return;
        }

        springTarget = null;
        MoveRelative(target - Place);
        var done = springDone;
        springDone = null;
        done?.Invoke();
    }

    /// <summary>Swings the entry to the middle that would be nearest to it when the content had moved on by so much.</summary>
    void CenterNearest(Vector2 ahead)
    {
        if (Object.GetBelow<Layout>() is not { } list)
            return;

        var panel = Panel;
        var middle = (panel.Low + panel.High) / 2;
        var end = middle - Allowed(ahead);
        var nearest = Vector2.Zero;
        var distance = float.PositiveInfinity;
        foreach (var entry in list.Object.Children)
        {
            var seen = Transform.ToLocal(entry.Transform.Position);
            var place = new Vector2(seen.X, seen.Y);
            var away = Allowed(place - end).LengthSquared();
            if (entry.ActiveSelf && away < distance)
            {
                nearest = place;
                distance = away;
            }
        }

        if (float.IsFinite(distance))
            SpringTo(Place + Allowed(middle - nearest), ReturnStrength);
    }

    Vector2 Allowed(Vector2 way) =>
        new(Direction == ScrollDirection.Vertical ? 0 : way.X, Direction == ScrollDirection.Horizontal ? 0 : way.Y);
}
