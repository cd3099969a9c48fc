using System.Numerics;

namespace Engine;

/// <summary>Lets a key do what a finger would do on its object: only while the object could be touched, and nobody types.</summary>
[Element("HotKey")]
public sealed class HotKey : Component
{
    bool isDown;

    public Key Key { get; set; }

    static bool IsTyping => Pointer.Current.Selected.OrNull()?.Get<InputField>() is { IsRunning: true };

    protected override void OnFrame()
    {
        if (isDown ? !Input.Current.IsHeld(Key) : Input.Current.WentDown(Key) && !IsTyping && IsOpen())
            Press(!isDown);
    }

    protected override void OnHidden()
    {
        if (isDown)
            Press(false);
    }

    void Press(bool down)
    {
        isDown = down;
        Pointer.Current.Press(Object, down, IsRunning);
    }

    /// <summary>Nothing lies over the middle of the object.</summary>
    bool IsOpen()
    {
        var middle = Object.Get<Widget>() is { } area ? (area.Low + area.High) / 2 : Vector2.Zero;
        var pixel = PixelView.Current.ToPixels(Transform.ToWorld(new Vector3(middle, 0)));
        return Pointer.Current.FindAt(pixel with { Y = Screen.Current.Height - pixel.Y }) == Object;
    }
}
