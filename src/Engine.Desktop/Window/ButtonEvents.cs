using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Every press and release of the left and the right button, as X tells them. The window library tells only how the button stands after a frame,
/// and so loses a tap that begins and ends within one. On other systems there are none.
/// </summary>
static unsafe class ButtonEvents
{
    const string OpenGl = "libGL.so.1", X11 = "libX11.so.6";

    // Kinds of events, and where the protocol puts their fields.
    const int Press = 4, Release = 5, KindBits = 0x7f;
    const int ButtonAt = 1, XAt = 24, YAt = 26;
    const int Left = 1, Right = 3;

    static readonly ConcurrentQueue<(bool IsRight, bool IsDown, Vector2 Place)> Heard = [];

    /// <summary>Listens in on the connection of the window that has just been opened.</summary>
    public static void Listen()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(OpenGl, out _) || glXGetCurrentDisplay() is not (not 0 and var display))
            return;

        XESetWireToEvent(display, Press, &Hear);
        XESetWireToEvent(display, Release, &Hear);
    }

    /// <summary>The place counts from the window's upper left corner.</summary>
    public static bool TryTake(out (bool IsRight, bool IsDown, Vector2 Place) change) => Heard.TryDequeue(out change);

    [UnmanagedCallersOnly]
    static int Hear(nint display, nint decoded, byte* wire)
    {
        if (wire[ButtonAt] is Left or Right)
            Heard.Enqueue((wire[ButtonAt] == Right, (*wire & KindBits) == Press, new Vector2(*(short*)(wire + XAt), *(short*)(wire + YAt))));
        return Decode(display, decoded, wire);
    }

    [DllImport(OpenGl)]
    static extern nint glXGetCurrentDisplay();

    [DllImport(X11)]
    static extern nint XESetWireToEvent(nint display, int kind, delegate* unmanaged<nint, nint, byte*, int> decoder);

    /// <summary>What decodes these events when nobody listens in.</summary>
    [DllImport(X11, EntryPoint = "_XWireToEvent")]
    static extern int Decode(nint display, nint decoded, byte* wire);
}
