using System.Numerics;
using Engine;

namespace Stage.Driving;

/// <summary>Works mouse and keys as a player would. Places are pixels from the lower left corner.</summary>
/// <param name="frame">Runs one frame.</param>
public sealed class Hands(Action frame)
{
    const int DragFrames = 8;

    /// <summary>Seconds for which a button of the mouse is down, and then up in a double click.</summary>
    const double ClickTime = 0.07;

    /// <summary>The middle of a widget, or of a thing of the world as the main camera sees it.</summary>
    public static Vector2 PixelOf(SceneObject item)
    {
        if (!IsWidget(item))
            return PixelOf(item.Get<BoxCollider>()?.Bounds.Center ?? item.Transform.Position);

        var middle = item.Get<Widget>() is { } area ? (area.Low + area.High) / 2 : Vector2.Zero;
        var pixel = PixelView.Current.ToPixels(item.Transform.ToWorld(new Vector3(middle, 0)));
        return pixel with { Y = Screen.Current.Height - pixel.Y };
    }

    public static Vector2 PixelOf(Vector3 place) => Camera.Main?.ToScreen(place) is { } pixel ? new Vector2(pixel.X, pixel.Y) : default;

    public static bool IsWidget(SceneObject item) => item.GetAbove<UIRoot>() is not null;

    public static bool IsOnScreen(Vector2 pixel) =>
        pixel is { X: >= 0, Y: >= 0 } && pixel.X <= Screen.Current.Width && pixel.Y <= Screen.Current.Height;

    /// <summary>A click in the middle of the object reaches it, the button that it lies in, or a part of it.</summary>
    public static bool CanTouch(SceneObject item)
    {
        var pixel = PixelOf(item);
        if (!IsOnScreen(pixel))
            return false;

        var hit = Pointer.Current.FindAt(pixel);
        if (hit is null)
            return !IsWidget(item);

        var button = item;
        while (button is not null && button.Get<PointerListener>() is null)
            button = button.Parent;
        return hit == item || hit == button || hit.IsBelow(item);
    }

    /// <summary>A click as a hand does it. It comes when the button counts clicks again, if that rests.</summary>
    public void Click(Vector2 pixel)
    {
        while (Rests(pixel))
            frame();
        Touch(pixel);
    }

    public void DoubleClick(Vector2 pixel)
    {
        Click(pixel);
        Wait(ClickTime);
        Touch(pixel);
    }

    /// <summary>A click, whether or not it counts.</summary>
    public void Touch(Vector2 pixel)
    {
        Input.Current.Press(pixel);
        Wait(ClickTime);
        Input.Current.Release();
        frame();
    }

    public void Hover(Vector2 pixel)
    {
        Input.Current.Move(pixel);
        frame();
    }

    /// <summary>Moves the pointer in several frames, whether or not its button is down.</summary>
    public void Slide(Vector2 to)
    {
        var from = Input.Current.Pointer;
        for (var step = 1; step <= DragFrames; step++)
            Hover(Vector2.Lerp(from, to, step / (float)DragFrames));
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        Input.Current.Press(from);
        frame();
        Slide(to);
        Input.Current.Release();
        frame();
    }

    public void Type(string text)
    {
        Input.Current.Type(text);
        frame();
    }

    public void Press(Key key)
    {
        Input.Current.KeyDown(key);
        frame();
        Input.Current.KeyUp(key);
        frame();
    }

    static bool Rests(Vector2 pixel) =>
        Pointer.Current.FindAt(pixel) is { } item && !Pointer.Current.Counts(new PointerClick(item, pixel));

    /// <summary>At least a frame, whatever the frame rate.</summary>
    void Wait(double seconds)
    {
        var end = Time.Real + seconds;
        do
            frame();
        while (Time.Real < end);
    }
}
