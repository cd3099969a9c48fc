using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Ends the program with a plain word where the system gives no window that can draw. The window library says so, and then crashes.
/// </summary>
static unsafe class WindowTrouble
{
    const int Warning = (int)TraceLogLevel.Warning;

    /// <summary>The library's codes for a system without OpenGL, with one that is too old, and with none for this screen.</summary>
    static readonly string[] codes = ["65542", "65543", "65545"];

    /// <summary>To be called around the opening of a window.</summary>
    public static void Expect(bool isExpected) => Raylib.SetTraceLogCallback(isExpected ? &Hear : null);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* format, sbyte* values)
    {
        if (level < Warning)
            return;

        var text = Logging.GetLogMessage((nint)format, (nint)values);
        Console.Error.WriteLine(text);
        if (!codes.Any(text.Contains))
            return;

        Console.Error.WriteLine("The game needs OpenGL 3.3, which this display doesn't have. A newer graphics driver may help.");
        Environment.Exit(1);
    }
}
