using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>What the window library doesn't tell of the display, or doesn't do to it.</summary>
public static class Display
{
    const string X11 = "libX11.so.6";
    const uint DisplayRequired = 2;

    /// <summary>Stays open, since an X server starts anew when its last client leaves, and refuses the window meanwhile.</summary>
    static readonly nint Link = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(X11, out _) ? XOpenDisplay(0) : 0;

    /// <summary>Asked beforehand, since the window library crashes where it can open no window.</summary>
    public static bool Exists => !OperatingSystem.IsLinux() || Link != 0;

    /// <summary>Lets the time after which the screen goes dark begin anew.</summary>
    public static void KeepAwake()
    {
        if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(DisplayRequired);
        if (Link == 0)
            return;

        _ = XResetScreenSaver(Link);
        _ = XSync(Link, discardsEvents: true);
    }

    [DllImport("kernel32")]
    static extern uint SetThreadExecutionState(uint flags);

    [DllImport(X11)]
    static extern int XResetScreenSaver(nint display);

    [DllImport(X11)]
    static extern nint XOpenDisplay(nint name);

    [DllImport(X11)]
    static extern int XSync(nint display, bool discardsEvents);
}
