using Engine;

namespace Zell.UI;

/// <summary>The colours of the player's states.</summary>
public static class UIColor
{
    const float RedLevel = 0.3f;
    const float YellowLevel = 0.6f;

    public static readonly Color RedColor = new(0.58f, 0.14f, 0.14f);
    public static readonly Color YellowColor = new(0.95f, 0.65f, 0.14f);
    public static readonly Color LittleYellowColor = new(0.95f, 0.82f, 0.72f);

    /// <summary>The colour of something of which a part from 0 to 1 is left.</summary>
    public static Color Of(float percent) => percent < RedLevel ? RedColor : percent < YellowLevel ? YellowColor : LittleYellowColor;
}
