namespace Engine;

public enum ScreenOrientation
{
    Portrait,
    PortraitUpsideDown,
    LandscapeLeft,
    LandscapeRight,
}

/// <summary>The window's picture: its size in pixels, how often it is drawn and how it is held.</summary>
public sealed class Screen
{
    public static Screen Current => World.Current.Get<Screen>();

    public event Action? Resized;

    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public float Aspect => (float)Width / Height;

    /// <summary>The pictures a second that the window is to draw at most.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>How a phone is held. A window on a desktop is always landscape.</summary>
    public ScreenOrientation Orientation { get; set; } = ScreenOrientation.LandscapeLeft;

    /// <summary>The system is kept from darkening the screen while nobody touches anything.</summary>
    public bool StaysOn { get; set; }

    public void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height))
            return;

        Width = width;
        Height = height;
        Resized?.Invoke();
    }

    /// <summary>Turns a picture that stands upright back to landscape.</summary>
    public void KeepLandscape()
    {
        if (Orientation is ScreenOrientation.Portrait or ScreenOrientation.PortraitUpsideDown)
            Orientation = ScreenOrientation.LandscapeLeft;
    }
}
