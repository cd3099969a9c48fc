using System.Globalization;
using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Where the window stands and how large it is, from one run to the next.</summary>
public sealed class WindowFrame
{
    const string Key = "window";

    /// <summary>Place and size before the window took the whole screen.</summary>
    int[] windowed = [];

    public bool IsFullScreen
    {
        get;
        set
        {
            if (field == value)
                return;

            windowed = Now;
            field = value;
            Raylib.ToggleBorderlessWindowed();
        }
    }

    int[] Now => IsFullScreen
        ? windowed
        : [(int)Raylib.GetWindowPosition().X, (int)Raylib.GetWindowPosition().Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight()];

    public static unsafe void SetIcon(SpriteImage icon)
    {
        fixed (byte* pixels = icon.CutOut().Pixels)
        {
            Raylib.SetWindowIcon(new Image
            {
                Data = pixels,
                Width = icon.Width,
                Height = icon.Height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
        }
    }

    /// <summary>Puts the window where it was when the last run ended, and notes where it is when this one does.</summary>
    public void Recall(bool keepsSize)
    {
        World.Current.Quitting += Keep;
        var words = Settings.Current.GetText(Key).Split(' ');
        var numbers = Array.ConvertAll(words, word => int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : 0);
        if (keepsSize || numbers is not [var x, var y, > 0 and var width, > 0 and var height, var isFull]
            || !IsOnAScreen(new Vector2(x + width / 2, y)))
            return;

        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition(x, y);
        IsFullScreen = isFull == 1;
    }

    /// <summary>The screen on which the window stood may be gone.</summary>
    static bool IsOnAScreen(Vector2 point) => Enumerable.Range(0, Raylib.GetMonitorCount()).Any(screen =>
        Raylib.CheckCollisionPointRec(
            point, new Rectangle(Raylib.GetMonitorPosition(screen), Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen))));

    void Keep()
    {
        Settings.Current.Set(Key, string.Join(' ', [.. Now, IsFullScreen ? 1 : 0]));
        Settings.Current.Save();
    }
}
