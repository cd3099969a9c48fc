using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of what the interface shows: 24 bytes.</summary>
/// <param name="X">Pixels from the left edge of the screen.</param>
/// <param name="Y">Pixels from the upper edge of the screen.</param>
/// <param name="U">Pixels from the left edge of the texture.</param>
/// <param name="V">Pixels from the upper edge of the texture.</param>
/// <param name="Color">Red lowest.</param>
/// <param name="Look">How the corner is drawn.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct WidgetVertex(float X, float Y, float U, float V, uint Color, WidgetLook Look);

[Flags]
public enum WidgetLook : uint
{
    Plain = 0,

    /// <summary>Takes its cover from the sheet of letters instead of a texture.</summary>
    Letter = 0xff,

    /// <summary>Without colour, as what can't be used.</summary>
    Gray = 0xff00,

    /// <summary>Adds its light to what is behind it.</summary>
    Glow = 0xff0000,

    /// <summary>A little brighter, as what lies under the mouse and can be clicked.</summary>
    Lit = 0xff000000,
}
