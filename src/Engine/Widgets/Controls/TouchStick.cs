using System.Numerics;

namespace Engine;

/// <summary>
/// A stick that appears under a finger which goes down beside the interface, in the left part of the screen. W A S D and the arrows push it
/// too. Positions are pixels from the lower left corner.
/// </summary>
[Element("TouchStick")]
public sealed class TouchStick : Component
{
    const int NoFinger = int.MinValue;

    /// <summary>A finger that rests pushes no farther than this.</summary>
    const float DeadZone = 0.1f;

    /// <summary>The part of the screen's width and height in which the stick can appear.</summary>
    static readonly Vector2 Area = new(0.45f, 0.75f);

    int finger = NoFinger;
    bool isMoving;

    public event Action<TouchStick>? MoveStarted;

    /// <summary>Raised in every frame in which the stick is pushed.</summary>
    public event Action<TouchStick>? Moved;

    public event Action<TouchStick>? MoveEnded;

    /// <summary>The way from the middle to the edge in interface units.</summary>
    public float Radius { get; set; } = 62;

    /// <summary>The middle follows a finger that leaves the edge behind.</summary>
    public bool FollowsFinger { get; set; }

    /// <summary>The stick appears only in its part of the screen.</summary>
    public bool IsRestricted { get; set; } = true;

    /// <summary>Tells of a place whether the mouse holds the stick there as a finger does; null for nowhere.</summary>
    public Func<Vector2, bool>? TakesMouse { get; set; }

    /// <summary>A finger holds the stick.</summary>
    public bool IsHeld => finger != NoFinger;

    /// <summary>Where the finger went down.</summary>
    public Vector2 Center { get; private set; }

    /// <summary>Where the knob is: under the finger, but not beyond the edge.</summary>
    public Vector2 Knob { get; private set; }

    /// <summary>Where something else leads while neither finger nor key pushes the stick; zero for nowhere.</summary>
    public Vector2 Lead { get; set; }

    /// <summary>How far the stick is pushed, x to the right and y upwards, at most 1 long.</summary>
    public Vector2 Axis { get; private set; }

    /// <summary>Where the stick points in degrees, clockwise from straight up.</summary>
    public float Angle => MathF.Atan2(Axis.X, Axis.Y) / Rotation.ToRadians;

    static Vector2 Keys
    {
        get
        {
            if (InputField.IsAnySelected)
                return Vector2.Zero;

            var push = new Vector2(Push(Key.D, Key.Right) - Push(Key.A, Key.Left), Push(Key.W, Key.Up) - Push(Key.S, Key.Down));
            return push == Vector2.Zero || Pointer.Current.IsScreenCovered() ? Vector2.Zero : push.Normalized();
        }
    }

    protected override void OnFrame()
    {
        Hold();
        var keys = Keys;
        Axis = IsHeld ? (Knob - Center) / (Radius * PixelView.Current.Scale) : keys != Vector2.Zero ? keys : Lead;
        if (Axis.Length() < DeadZone)
            Axis = Vector2.Zero;
        var moves = Axis != Vector2.Zero;
        if (moves && !isMoving)
            MoveStarted?.Invoke(this);
        if (moves)
            Moved?.Invoke(this);
        else if (isMoving)
            MoveEnded?.Invoke(this);
        isMoving = moves;
    }

    /// <summary>Whether a touch is for the stick and nothing else.</summary>
    public bool Takes(Touch touch) => touch.Id == finger
        || (IsRunning && !IsHeld && touch.Phase == TouchPhase.Began && (touch.Id != Input.MouseId || TakesMouse?.Invoke(touch.Position) == true)
            && IsFree(touch.Position));

    /// <summary>Code that switches the stick off tells the others itself that the move is over.</summary>
    protected override void OnHidden()
    {
        finger = NoFinger;
        Axis = Lead = Vector2.Zero;
        isMoving = false;
    }

    static int Push(Key key, Key other) => Input.Current.IsHeld(key) || Input.Current.IsHeld(other) ? 1 : 0;

    void Hold()
    {
        if (IsHeld && Pointer.Current.IsScreenCovered())
            finger = NoFinger;
        foreach (var touch in Input.Current.Touches)
        {
            if (!IsHeld && Takes(touch))
            {
                finger = touch.Id;
                Center = touch.Position;
            }
            if (touch.Id != finger)
                continue;

            if (touch.Phase == TouchPhase.Ended)
                finger = NoFinger;
            else
                Follow(touch.Position);
        }
    }

    void Follow(Vector2 position)
    {
        var way = position - Center;
        var edge = Radius * PixelView.Current.Scale;
        var inside = way.Length() > edge ? way.Normalized() * edge : way;
        if (FollowsFinger)
            Center = position - inside;
        Knob = Center + inside;
    }

    bool IsFree(Vector2 position)
    {
        var screen = Screen.Current;
        var isInArea = !IsRestricted || (position.X < screen.Width * Area.X && position.Y < screen.Height * Area.Y);
        return isInArea && Pointer.Current.FindAt(position)?.Layer != Layers.UI;
    }
}
