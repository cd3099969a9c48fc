using Engine;

namespace Zell.UI;

/// <summary>
/// The colours of a button that is coloured by code: the plain way, the way that costs something, and the way that is shut.
/// </summary>
public static class MoveColors
{
    public static readonly Color _GrayBgColor = Of(62, 61, 60);
    public static readonly Color _GrayTextColor = Of(223, 208, 184).WithAlpha(0.6f);
    public static readonly Color _OrangeBgColor = Of(176, 85, 30);
    public static readonly Color _OrangeTextColor = Of(223, 208, 184);
    public static readonly Color _BrownBgColor = Of(140, 110, 84);
    public static readonly Color _BrownTextColor = Of(223, 208, 184);

    static Color Of(float red, float green, float blue) => new(red / 255, green / 255, blue / 255);
}
