using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Hands what mouse and keyboard did since the last frame to the engine's input.</summary>
sealed class InputFeeder
{
    readonly List<KeyboardKey> down = [];
    readonly List<KeyboardKey> pressed = [];
    readonly List<Rune> typed = [];
    readonly KeyLetters letters = new();
    Vector2 pointer;
    Vector2 rightStart;
    bool isPressed;
    bool isRightPressed;

    public void Feed(WindowFrame frame)
    {
        var input = Input.Current;
        FeedMouse(input);
        TakeKeys();
        FeedKeys(input, frame);
        foreach (var letter in typed)
            input.Type(letter.ToString());
    }

    static Vector2 ToPixels(Vector2 place) => new Vector2(place.X, Raylib.GetScreenHeight() - place.Y)
        * new Vector2(Screen.Current.Width, Screen.Current.Height) / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    void FeedMouse(Input input)
    {
        var place = ToPixels(Raylib.GetMousePosition());
        var way = place - pointer;

        // An event can be newer than what the window library knows, which would undo it and then click a second time.
        bool isDown = Raylib.IsMouseButtonDown(MouseButton.Left), isRightDown = Raylib.IsMouseButtonDown(MouseButton.Right);
        while (ButtonEvents.TryTake(out var change))
        {
            if (change.IsRight)
                FeedRightButton(input, isRightDown = change.IsDown, ToPixels(change.Place));
            else
                FeedButton(input, isDown = change.IsDown, ToPixels(change.Place));
        }

        FeedRightButton(input, isRightDown, place);
        if (isRightDown)
            input.DragRight(way);
        FeedButton(input, isDown, place);
        if (Raylib.GetMouseWheelMove() is not 0 and var steps)
            input.Scroll(steps);
    }

    /// <summary>A right button that goes up where it went down has clicked; otherwise it has turned the view.</summary>
    void FeedRightButton(Input input, bool isDown, Vector2 place)
    {
        const float Slip = 6;
        if (isDown && !isRightPressed)
            rightStart = place;
        if (!isDown && isRightPressed && Vector2.Distance(place, rightStart) < Slip)
            input.ClickRight();
        isRightPressed = isDown;
    }

    void FeedButton(Input input, bool isDown, Vector2 place)
    {
        if (place != pointer)
        {
            pointer = place;
            input.Move(place);
        }

        if (isDown && !isPressed)
            input.Press(place);
        if (!isDown && isPressed)
            input.Release();
        isPressed = isDown;
    }

    void TakeKeys()
    {
        pressed.Clear();
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
            pressed.Add((KeyboardKey)key);

        typed.Clear();
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(letter))
                typed.Add(new Rune(letter));
        }
    }

    void FeedKeys(Input input, WindowFrame frame)
    {
        Rune? only = pressed.Count == 1 && typed.Count == 1 ? typed[0] : null;
        foreach (var key in pressed)
        {
            if (key == KeyboardKey.F11
                || key == KeyboardKey.Enter && (down.Contains(KeyboardKey.LeftAlt) || down.Contains(KeyboardKey.RightAlt)))
            {
                frame.IsFullScreen = !frame.IsFullScreen;
                continue;
            }

            var meant = letters.Find(key, only);
            if (meant == Key.None || down.Contains(key))
                continue;

            down.Add(key);
            input.KeyDown(meant);
        }

        for (var i = down.Count - 1; i >= 0; i--)
        {
            if (Raylib.IsKeyDown(down[i]))
                continue;

            input.KeyUp(letters.Find(down[i], null));
            down.RemoveAt(i);
        }
    }
}
