using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Tells what a reward of the diary is.</summary>
public sealed class DiaryRewardItemTip : HeadedTooltip
{
    const float BaseOffset_Width = 40;
    const float BaseOffset_Height = 110;
    const float ShowTime = 2;
    const float Gap = 10;

    public static void ShowTips(string text, Vector3 screenPos) => (Current as DiaryRewardItemTip)?.Open(text, screenPos, ShowTime);

    protected override Vector3 Arrange(Label body, Sprite ground, Vector2 size, Vector3 pos)
    {
        var lines = MathF.Ceiling(size.Y / body.FontSize);
        ground.Size = new Vector2(size.X + BaseOffset_Width, body.FontSize * (lines - 1) + BaseOffset_Height);
        var half = ground.Width / 2 * TooltipPlace.Scale;
        var x = pos.X + half >= Screen.Current.Width ? Screen.Current.Width - half - Gap : MathF.Max(pos.X, half + Gap);
        return new Vector3(x, pos.Y + size.Y / 2, pos.Z);
    }
}
