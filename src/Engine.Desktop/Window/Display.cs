using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Asks beforehand whether a window can be opened, since the window library crashes where it can't.</summary>
public static class Display
{
    const string X11 = "libX11.so.6";

    public static bool Exists
    {
        get
        {
            if (!OperatingSystem.IsLinux())
                return true;
            if (!NativeLibrary.TryLoad(X11, out _) || XOpenDisplay(0) is not (not 0 and var display))
                return false;

            _ = XCloseDisplay(display);
            return true;
        }
    }

    [DllImport(X11)]
    static extern nint XOpenDisplay(nint name);

    [DllImport(X11)]
    static extern int XCloseDisplay(nint display);
}
