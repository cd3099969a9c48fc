using System.Numerics;

namespace Engine;

/// <summary>Turns what mouse and fingers do into presses, clicks and drags of the objects under them.</summary>
public sealed class Pointer
{
    const float LongPressTime = 0.5f;

    /// <summary>The seconds from one click to the next that make a double click, also for a slow hand.</summary>
    const float DoubleClickTime = 0.5f;

    /// <summary>Seconds within which a second click isn't meant for what has come up in the place of the first.</summary>
    const float HasteTime = 0.35f;

    /// <summary>Seconds after a click in which the hand hasn't turned to anything else.</summary>
    const float HandTime = 1.5f;

    /// <summary>How far the pointer may slip before a press becomes a drag, in interface units.</summary>
    const float DragThreshold = 8;

    /// <summary>The same for a hand that clicks a button once more from habit.</summary>
    const float HabitThreshold = 24;

    readonly PointerTarget target = new();
    readonly List<PointerTouch> touches = [];
    readonly Input input = Input.Current;
    readonly GoneButtons gone = new();
    SceneObject? lastClicked;
    Vector2? lastClickPlace;
    double lastClickTime = double.NegativeInfinity;

    /// <summary>The last click has closed something.</summary>
    bool hasClosed;

    /// <summary>Where and when a click last went into the world.</summary>
    (Vector2 Place, double Time) worldClick = (Vector2.Zero, double.NegativeInfinity);

    double tooltipTime;
    bool hasTooltip;

    public Pointer()
    {
        World.Current.AddStep(FrameStage.Input, Update);

        // A button that is remembered would keep its whole panel in memory.
        World.Current.Scenes.Changed += _ =>
        {
            lastClicked = null;
            CurrentTouch = null;
            Selected = Selected.OrNull();
        };
    }

    public static Pointer Current => World.Current.Get<Pointer>();

    /// <summary>Plays a sound of the interface by its path.</summary>
    public Action<string>? PlaySound { get; set; }

    /// <summary>Asked before a click is told to its object. One that isn't accepted hasn't happened.</summary>
    public Func<PointerClick, bool>? Accepts { get; set; }

    /// <summary>The click whose listeners hear of it right now.</summary>
    public PointerClick? CurrentClick { get; private set; }

    /// <summary>Seconds for which the mouse rests on an object before that is asked for its note.</summary>
    public float TooltipDelay { get; set; } = 1;

    /// <summary>A note stays while the mouse moves within its object.</summary>
    public bool StickyTooltip { get; set; } = true;

    /// <summary>Where the pointer was last, in pixels from the lower left corner.</summary>
    public Vector2 LastPosition { get; private set; }

    /// <summary>The mouse moves. Otherwise whatever it is over has come to it, and the player hasn't pointed at anything.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>When it last did.</summary>
    public double LastMoved { get; private set; }

    /// <summary>The camera that shows what was last under the pointer.</summary>
    public Camera? EventCamera { get; private set; }

    /// <summary>The touch whose doings the listeners hear of right now, or that of the last time.</summary>
    public PointerTouch? CurrentTouch { get; private set; }

    /// <summary>The hand is still on what it has clicked.</summary>
    public bool HasJustClicked => lastClickPlace is not null && Time.Real - lastClickTime < HandTime;

    /// <summary>The object under the mouse.</summary>
    public SceneObject? Hovered { get; private set; }

    /// <summary>The object for which the keys are meant.</summary>
    public SceneObject? Selected { get; private set; }

    /// <summary>The topmost object at a place of the screen that can be touched.</summary>
    public SceneObject? FindAt(Vector2 position) => target.Find(position, out _);

    /// <summary>Whether one piece of the interface keeps the player from the whole screen, as the mask behind a box does.</summary>
    public bool IsScreenCovered() => FindMask() is not null;

    /// <summary>Keeps of some objects those that no mask over the whole screen dims or hides.</summary>
    public void RemoveCovered(List<SceneObject> items)
    {
        if (FindMask() is { } mask && Dims(mask))
            items.RemoveAll(item => !PointerTarget.IsOver(item, mask));
    }

    /// <summary>
    /// A click would reach the object or a part of it: in its middle or, as with a mask behind a box, in its lower left corner. What lies
    /// beyond the edge of the screen is within reach unless something covers the screen and it.
    /// </summary>
    public bool Reaches(SceneObject item)
    {
        var (low, high) = item.Get<Widget>() is { } area ? (area.Low, area.High) : default;
        return IsAt((low + high) / 2) || IsAt(low + new Vector2(2));

        bool IsAt(Vector2 point)
        {
            var screen = Screen.Current;
            var pixel = PixelView.Current.ToPixels(item.Transform.ToWorld(new Vector3(point, 0)));
            var isOnScreen = pixel.X >= 0 && pixel.X < screen.Width && pixel.Y >= 0 && pixel.Y < screen.Height;
            return FindAt(pixel with { Y = screen.Height - pixel.Y }) is { } hit && (hit == item || hit.IsBelow(item))
                && (isOnScreen || FindMask() is not { } mask || PointerTarget.IsOver(item, mask));
        }
    }

    /// <summary>
    /// Whether a click would be told to its object now. Both halves of a double click are meant for one thing: a box that opens with the
    /// first half must not be closed or answered by the second, also when that was a click into the world.
    /// </summary>
    public bool Counts(PointerClick click) =>
        !(((IsSecondHalf(click, HasteTime) && lastClicked is not null && lastClicked != click.Item) || IsMeantForWorld(click))
            && click.Item.Get<Button>()?.CountsEveryClick != true)
        && !(hasClosed && IsSecondHalf(click, DoubleClickTime) && !Closes(click.Item))
        && !gone.AreMeantAt(click.Place, Closes(click.Item))
        && Accepts?.Invoke(click) != false;

    /// <summary>
    /// Whether a press into the world was meant for a piece of the interface that has gone: it has been clicked there just before, or its panel has
    /// closed by itself.
    /// </summary>
    public bool ComesTooLate(Vector2 place) => gone.AreMeantAt(place)
        || (Time.Real - lastClickTime < DoubleClickTime
            && (lastClicked.OrNull()?.Layer ?? Layers.UI) == Layers.UI
            && (place - lastClickPlace)?.Length() < HabitThreshold * PixelView.Current.Scale);

    /// <summary>A panel is about to close by itself, while the player may be about to click in it.</summary>
    public void NoteClosing(SceneObject panel) => gone.Note(panel);

    public void Select(SceneObject? item)
    {
        if (Selected == item)
            return;

        var before = Selected;
        Selected = item;
        Tell(before, listener => listener.OnSelect(false));
        Tell(item, listener => listener.OnSelect(true));
    }

    /// <summary>Presses an object for a key. When the key goes up, the object is clicked unless that no longer counts.</summary>
    internal void Press(SceneObject item, bool down, bool clicks)
    {
        Tell(item, listener => listener.OnPress(down));
        if (!down && clicks)
            Click(new PointerClick(item, null));
    }

    /// <summary>Two quick clicks at different places, as in a text, are no double click.</summary>
    bool IsSecondHalf(PointerClick click, float time) => Time.Real - lastClickTime < time
        && (click.Place - lastClickPlace)?.Length() < DragThreshold * PixelView.Current.Scale;

    bool IsMeantForWorld(PointerClick click) => Time.Real - worldClick.Time < HasteTime
        && (click.Place - worldClick.Place)?.Length() < DragThreshold * PixelView.Current.Scale;

    SceneObject? FindMask() =>
        FindAt(Vector2.One) is { Layer: Layers.UI } mask && FindAt(new Vector2(1, Screen.Current.Height - 1)) == mask
        && mask.Get<GivesWay>() is not { LetsWalk: true } ? mask : null;

    /// <summary>A mask that isn't seen only takes the clicks for the world behind it.</summary>
    static bool Dims(SceneObject mask) => mask.Get<Sprite>() is { IsPlain: true } or { Image: not "" };

    static bool Closes(SceneObject item) => item.Get<BackKey>() is { Opens: false };

    static void Tell(SceneObject? item, Action<PointerListener> step)
    {
        for (var i = 0; item.Exists() && i < item.Components.Count; i++)
        {
            if (item.Components[i] is PointerListener { IsRunning: true } listener)
                Lifecycle.Guard(listener, component => step((PointerListener)component));
        }
    }

    void Update()
    {
        Hover();
        foreach (var touch in input.Touches)
        {
            LastPosition = touch.Position;
            if (touch.Phase == TouchPhase.Began)
                Begin(touch);
            else if (touches.Find(known => known.Id == touch.Id) is { } known)
                Go(known, touch);
        }

        if (input.RightClicked && Hovered is { } item)
            ClickRight(new PointerClick(item, input.Pointer));
        if (input.Wheel != 0)
            (ScrollView.FindFor(Hovered.OrNull(), Vector2.UnitY) ?? FindOnlyList())?.Scroll(input.Wheel);
    }

    /// <summary>
    /// The list that an open panel scrolls, for a wheel that is turned beside it; null when it has none or several. Without a panel over the screen
    /// the wheel is the camera's.
    /// </summary>
    ScrollView? FindOnlyList()
    {
        if (FindMask() is not { } mask || !Dims(mask))
            return null;

        var root = mask;
        while (root.Parent is { } parent)
            root = parent;
        var lists = root.GetAllBelow<ScrollView>(false);
        lists.RemoveAll(list => !list.IsRunning || !list.CanMoveVertically || !PointerTarget.IsOver(list.Object, mask));
        return lists is [var only] ? only : null;
    }

    void Hover()
    {
        if (input.Touches.Count > 0)
            return;

        IsMoving = LastPosition != input.Pointer;
        if (IsMoving)
            LastMoved = Time.Now;
        LastPosition = input.Pointer;
        gone.Follow(input.Pointer, IsMoving);
        var over = target.Find(input.Pointer, out var camera);
        EventCamera = camera;
        if (over != Hovered || IsMoving && !(hasTooltip && StickyTooltip))
        {
            tooltipTime = IsMoving || Tooltip.IsShown ? Time.Real + TooltipDelay : double.PositiveInfinity;
            TellTooltip(false);
        }
        else if (Time.Real >= tooltipTime)
        {
            TellTooltip(true);
        }

        if (over == Hovered)
            return;

        var before = Hovered;
        Hovered = over;

        // What is gone can no longer take its own note away.
        if (before is not null && before.Missing())
            Tooltip.HideCurrent();
        Tell(before, listener => listener.OnHover(false));
        Tell(over, listener => listener.OnHover(true));
    }

    void TellTooltip(bool shows)
    {
        if (hasTooltip == shows)
            return;

        hasTooltip = shows;
        Tell(Hovered, shows ? listener => listener.OnTooltip(true) : listener => listener.OnTooltip(false));
    }

    void Begin(Touch touch)
    {
        var top = target.Find(touch.Position, out var camera);

        // What has come up under a double click gives way to nobody who hasn't seen it.
        var pressed = ComesTooLate(touch.Position) ? top : GivesWay.ToPress(top, () => target.Find(touch.Position, out camera));
        EventCamera = camera;
        CurrentTouch = new PointerTouch(touch.Id, touch.Position, pressed, Time.Real) { HasClearedWay = pressed != top };
        touches.Add(CurrentTouch);
        Select(pressed);
        Tell(pressed, listener => listener.OnPress(true));
    }

    void Go(PointerTouch known, Touch touch)
    {
        CurrentTouch = known;
        known.Position = touch.Position;
        known.Delta = touch.Delta;
        known.TotalDelta += touch.Delta;
        if (touch.Delta != Vector2.Zero || touch.Phase == TouchPhase.Ended)
            Move(known);
        if (!known.IsLong && !known.IsDragging && known.CanClick && Time.Real - known.Time >= LongPressTime)
        {
            known.IsLong = true;
            Tell(known.Pressed, listener => listener.OnLongPress(true));
        }

        if (touch.Phase == TouchPhase.Ended)
            End(known);
    }

    void Move(PointerTouch touch)
    {
        var under = target.Find(touch.Position, out var camera);
        EventCamera = camera;
        if (touch.Under == touch.Pressed && under != touch.Pressed)
        {
            touch.CanClick = false;
            Tell(touch.Pressed, listener => listener.OnDragOut());
        }

        touch.Under = under;
        var slip = DragThreshold * PixelView.Current.Scale;
        if (!touch.IsDragging && touch.TotalDelta.LengthSquared() > slip * slip)
            StartDrag(touch);
        else if (touch.IsDragging && touch.Delta != Vector2.Zero)
            Drag(touch, touch.Delta);
    }

    void StartDrag(PointerTouch touch)
    {
        touch.IsDragging = true;
        touch.CanClick = false;
        if (!Takes(touch.Pressed))
            touch.Scrolled = ScrollView.FindFor(touch.Pressed, touch.TotalDelta);
        touch.Scrolled?.Press(true);
        Tell(touch.Pressed, listener => listener.OnDragStart());
        Drag(touch, touch.TotalDelta);
    }

    static void Drag(PointerTouch touch, Vector2 delta)
    {
        touch.Scrolled.OrNull()?.Drag(delta);
        Tell(touch.Pressed, listener => listener.OnDrag(delta));
    }

    void End(PointerTouch touch)
    {
        touches.Remove(touch);
        touch.IsOver = true;
        if (touch.IsLong)
            Tell(touch.Pressed, listener => listener.OnLongPress(false));
        if (touch.IsDragging)
        {
            touch.Scrolled.OrNull()?.Press(false);
            Tell(touch.Pressed, listener => listener.OnDragEnd());
        }

        Tell(touch.Pressed, listener => listener.OnPress(false));
        if (touch.IsDragging && touch.Pressed is { } dragged && touch.Under != dragged)
            Tell(touch.Under, listener => listener.OnDrop(dragged));
        if (touch.CanClick && touch.Under == touch.Pressed && touch.Pressed.Exists())
            Click(new PointerClick(touch.Pressed, touch.Position));
        else if (!touch.IsDragging && touch.Pressed.OrNull()?.Layer != Layers.UI)
            worldClick = (touch.Position, Time.Real);
    }

    void Click(PointerClick click)
    {
        if (!Counts(click))
            return;

        var item = click.Item;
        CurrentClick = click;
        hasClosed = Closes(item);
        var isSecond = item == lastClicked && IsSecondHalf(click, DoubleClickTime);
        lastClickPlace = click.Place;
        (lastClicked, lastClickTime) = isSecond ? (null, double.NegativeInfinity) : (item, Time.Real);
        Tell(item, listener => listener.OnClick());
        if (isSecond)
            Tell(item, listener => listener.OnDoubleClick());
        CurrentClick = null;
    }

    void ClickRight(PointerClick click)
    {
        if (Accepts?.Invoke(click) == false)
            return;

        CurrentClick = click;
        Tell(click.Item, listener => listener.OnRightClick());
        CurrentClick = null;
    }

    static bool Takes(SceneObject? item)
    {
        for (var i = 0; item is not null && i < item.Components.Count; i++)
        {
            if (item.Components[i] is PointerListener { IsRunning: true, TakesDrags: true })
                return true;
        }

        return false;
    }
}
