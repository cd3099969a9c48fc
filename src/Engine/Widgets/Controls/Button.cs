using System.Numerics;

namespace Engine;

/// <summary>
/// Tells others what the pointer does to an object. Handlers can be added, read and replaced. In a template it comes with a sprite and a
/// touch box of the same size.
/// </summary>
[Element("Button", typeof(Sprite), typeof(BoxCollider))]
public sealed class Button : PointerListener
{
    public const string UsualSound = "Sound/UI_click";

    const float PressTime = 0.08f;

    /// <summary>Shrinks the object and lets it grow back.</summary>
    [NotCopied] TweenScale? sizing;
    Vector3 fullScale;
    bool isDown;
    bool isHovered;
    bool isPointedAt;
    bool isShrunk;

    public Action? Clicked { get; set; }

    public Action? DoubleClicked { get; set; }

    /// <summary>The right mouse button was clicked here.</summary>
    public Action? RightClicked { get; set; }

    /// <summary>The pointer went down on the object, or was lifted again wherever it was. Hiding the object lets go of it too.</summary>
    public Action<bool>? Pressed { get; set; }

    /// <summary>The pointer was held still for half a second; false when it was lifted after that.</summary>
    public Action<bool>? LongPressed { get; set; }

    /// <summary>The mouse came over the object, or left it. Hiding the object counts as leaving.</summary>
    public Action<bool>? Hovered { get; set; }

    /// <summary>
    /// The player points at the object, or no longer does. An object that has come under a mouse at rest is pointed at only when that has moved.
    /// </summary>
    public Action<bool>? PointedAt { get; set; }

    /// <summary>True when the mouse has rested here long enough for a note, false when that is to go.</summary>
    public Action<bool>? Rested { get; set; }

    public Action? DragStarted { get; set; }

    /// <summary>Tells the way in pixels since the last frame, y up.</summary>
    public Action<Vector2>? Dragged { get; set; }

    public Action? DragEnded { get; set; }

    public Action? DraggedOut { get; set; }

    public Action<SceneObject>? Dropped { get; set; }

    /// <summary>What is heard when the pointer goes down; nothing for an empty path.</summary>
    [Names("sound")]
    public string Sound { get; set; } = UsualSound;

    /// <summary>The size to which the object shrinks while it is pressed; 1 for none.</summary>
    public float PressedScale { get; set; } = 1;

    /// <summary>
    /// It counts as a click of its own when the second of two quick ones meets it, though the first one was for something else: the two take
    /// turns in one place and do the same.
    /// </summary>
    public bool CountsEveryClick { get; set; }

    protected internal override bool TakesDrags => Dragged is not null || DragStarted is not null;

    /// <summary>It does something when it is clicked. What only keeps clicks from the game behind it has no sound.</summary>
    internal bool DoesSomething => Sound.Length > 0 && (Clicked ?? (Delegate?)Pressed) is not null;

    protected internal override void OnPress(bool down)
    {
        if (down && DoesSomething)
            Pointer.Current.PlaySound?.Invoke(Sound);
        isDown = down;
        Shrink(down);
        Pressed?.Invoke(down);
    }

    protected internal override void OnClick() => Clicked?.Invoke();

    protected internal override void OnDoubleClick() => DoubleClicked?.Invoke();

    protected internal override void OnRightClick() => RightClicked?.Invoke();

    protected internal override void OnLongPress(bool begins) => LongPressed?.Invoke(begins);

    protected internal override void OnHover(bool over)
    {
        isHovered = over;
        Object.Get<Widget>()?.IsLit = over && DoesSomething;
        Hovered?.Invoke(over);
        Point(over && Pointer.Current.IsMoving);
    }

    protected internal override void OnTooltip(bool shows)
    {
        Rested?.Invoke(shows);
        Point(isPointedAt || shows);
    }

    protected internal override void OnDragStart() => DragStarted?.Invoke();

    protected internal override void OnDrag(Vector2 delta) => Dragged?.Invoke(delta);

    protected internal override void OnDragEnd() => DragEnded?.Invoke();

    protected internal override void OnDragOut() => DraggedOut?.Invoke();

    protected internal override void OnDrop(SceneObject dragged) => Dropped?.Invoke(dragged);

    protected override void OnHidden()
    {
        if (isDown)
            OnPress(false);
        if (isHovered)
            OnHover(false);
        if (sizing is not { Enabled: true })
            return;

        sizing.Enabled = false;
        Transform.LocalScale = fullScale;
    }

    void Point(bool isAtIt)
    {
        if (isPointedAt == isAtIt)
            return;

        isPointedAt = isAtIt;
        PointedAt?.Invoke(isAtIt);
    }

    void Shrink(bool down)
    {
        if (PressedScale == 1 || down == isShrunk)
            return;

        // Who presses it again at once finds it smaller than it is.
        isShrunk = down;
        if (down && sizing is not { Enabled: true })
            fullScale = Transform.LocalScale;
        sizing ??= Object.GetOrAdd<TweenScale>();
        sizing.PlayTo(down ? fullScale * PressedScale : fullScale, PressTime);
    }
}
