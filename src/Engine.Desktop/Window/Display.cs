using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>What the window library doesn't tell of the display, or doesn't do to it.</summary>
public static class Display
{
    const string X11 = "libX11.so.6";
    const uint DisplayRequired = 2;

    /// <summary>Asked beforehand, since the window library crashes where it can open no window.</summary>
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

    /// <summary>Lets the time after which the screen goes dark begin anew.</summary>
    public static void KeepAwake()
    {
        if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(DisplayRequired);
        if (!OperatingSystem.IsLinux() || XOpenDisplay(0) is not (not 0 and var display))
            return;

        _ = XResetScreenSaver(display);
        _ = XCloseDisplay(display);
    }

    [DllImport("kernel32")]
    static extern uint SetThreadExecutionState(uint flags);

    [DllImport(X11)]
    static extern int XResetScreenSaver(nint display);

    [DllImport(X11)]
    static extern nint XOpenDisplay(nint name);

    [DllImport(X11)]
    static extern int XCloseDisplay(nint display);
}
