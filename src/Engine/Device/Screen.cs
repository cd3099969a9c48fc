namespace Engine;

/// <summary>The size of the window's picture in pixels.</summary>
public sealed class Screen
{
    public static Screen Current => World.Current.Get<Screen>();

    public event Action? Resized;

    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public float Aspect => (float)Width / Height;

    public void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height))
            return;

        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
