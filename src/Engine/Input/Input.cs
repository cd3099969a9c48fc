using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>
/// What the player does with pointer, keys and text, for one frame at a time. The window or a test feeds it; the game only reads.
/// Positions are pixels from the lower left corner.
/// </summary>
public sealed class Input
{
    /// <summary>The id of the touch that the left mouse button makes.</summary>
    public const int MouseId = -1;

    readonly HashSet<Key> held = [];

    /// <summary>The keys that the game holds for the player. When it lets go of one, he may hold it himself by then.</summary>
    readonly HashSet<Key> lent = [];
    readonly HashSet<Key> pressed = [];
    readonly HashSet<Key> released = [];
    readonly List<Touch> touches = [];
    readonly List<(int Id, Vector2 Position, TouchPhase Phase)> fed = [];
    readonly List<(Key Key, bool Down, bool IsLent)> fedKeys = [];
    readonly StringBuilder typed = new();
    float fedWheel;
    Vector2 fedRightDrag;
    bool fedRightClick;

    public Input() => World.Current.AddStep(FrameStage.Input, TakeFrame);

    public static Input Current => World.Current.Get<Input>();

    /// <summary>Where the mouse is, whether or not a button is down.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>The touches of this frame; a touch that ended is in the list for one more frame.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>Steps that the mouse wheel turned in this frame, away from the player above zero.</summary>
    public float Wheel { get; private set; }

    /// <summary>The pixels that the mouse went in this frame with its right button down.</summary>
    public Vector2 RightDrag { get; private set; }

    /// <summary>The right mouse button was pressed and let go in one place.</summary>
    public bool RightClicked { get; private set; }

    /// <summary>The characters typed in this frame.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>Reads and writes the system's clipboard; the window replaces it.</summary>
    public IClipboard Clipboard { get; set; } = new MemoryClipboard();

    /// <summary>When a key, a button or a finger was down for the last time.</summary>
    public double LastUsed { get; private set; }

    /// <summary>When a key, a button or a finger last went down.</summary>
    public double LastPressed { get; private set; }

    public bool IsHeld(Key key) => held.Contains(key) || lent.Contains(key);

    /// <summary>Whether the player himself holds a key once all that was fed in this frame has been taken.</summary>
    public bool StaysHeld(Key key)
    {
        var last = fedKeys.FindLastIndex(fed => fed.Key == key && !fed.IsLent);
        return last < 0 ? held.Contains(key) : fedKeys[last].Down;
    }

    public bool WentDown(Key key) => pressed.Contains(key);

    public bool WentUp(Key key) => released.Contains(key);

    public void Move(Vector2 position)
    {
        Pointer = position;
        if (touches.Exists(touch => touch.Id == MouseId && touch.Phase != TouchPhase.Ended) || fed.Exists(touch => touch.Id == MouseId))
            Feed(MouseId, position, TouchPhase.Moved);
    }

    /// <summary>Presses the left mouse button at a place.</summary>
    public void Press(Vector2 position)
    {
        Pointer = position;
        Feed(MouseId, position, TouchPhase.Began);
    }

    public void Release() => Feed(MouseId, Pointer, TouchPhase.Ended);

    /// <summary>Tells what a finger does. Ids of fingers count from 0.</summary>
    public void Feed(int id, Vector2 position, TouchPhase phase) => fed.Add((id, position, phase));

    public void Scroll(float steps) => fedWheel += steps;

    public void DragRight(Vector2 way) => fedRightDrag += way;

    public void ClickRight() => fedRightClick = true;

    public void Type(string text) => typed.Append(text);

    public void KeyDown(Key key) => fedKeys.Add((key, true, false));

    public void KeyUp(Key key) => fedKeys.Add((key, false, false));

    /// <summary>Holds a key for the player, or lets go of it.</summary>
    public void Lend(Key key, bool isDown) => fedKeys.Add((key, isDown, true));

    void TakeFrame()
    {
        pressed.Clear();
        released.Clear();
        foreach (var (key, down, isLent) in fedKeys)
        {
            var wasHeld = IsHeld(key);
            var keys = isLent ? lent : held;
            if (down)
                keys.Add(key);
            else
                keys.Remove(key);
            if (IsHeld(key) != wasHeld)
                (down ? pressed : released).Add(key);
        }

        fedKeys.Clear();
        Wheel = fedWheel;
        fedWheel = 0;
        RightDrag = fedRightDrag;
        fedRightDrag = Vector2.Zero;
        RightClicked = fedRightClick;
        fedRightClick = false;
        Typed = typed.Length == 0 ? "" : typed.ToString();
        typed.Clear();
        TakeTouches();
        if (held.Count > 0 || lent.Count > 0 || pressed.Count > 0 || touches.Count > 0)
            LastUsed = Time.Now;
        if (pressed.Count > 0 || RightClicked || touches.Exists(static touch => touch.Phase == TouchPhase.Began))
            LastPressed = Time.Now;
    }

    /// <summary>One phase a touch and frame: what came after a beginning or an end waits for the next frame.</summary>
    void TakeTouches()
    {
        touches.RemoveAll(touch => touch.Phase == TouchPhase.Ended);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };

        for (var i = 0; i < fed.Count; i++)
        {
            var (id, position, phase) = fed[i];
            var known = touches.FindIndex(touch => touch.Id == id);
            if (known < 0)
            {
                if (phase == TouchPhase.Began)
                    touches.Add(new Touch(id, position, Vector2.Zero, phase));
                fed.RemoveAt(i--);
                continue;
            }

            var touch = touches[known];
            if (touch.Phase is TouchPhase.Began or TouchPhase.Ended)
                continue;

            var delta = touch.Delta + position - touch.Position;
            touches[known] = new Touch(id, position, delta, phase == TouchPhase.Began ? TouchPhase.Moved : phase);
            fed.RemoveAt(i--);
        }
    }
}
