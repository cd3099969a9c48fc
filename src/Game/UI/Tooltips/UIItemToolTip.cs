using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Tells what an item or a value is. A small sign marks what nobody can lose to others.</summary>
public sealed class UIItemToolTip : HeadedTooltip
{
    /// <summary>The height of the headline's band.</summary>
    const float HeaderHeight = 62;

    const float Gap = 20;

    /// <summary>Where the sign stands: from the top, and beyond the text's edge.</summary>
    const float SignDepth = -29, SignMargin = 7;

    Vector2 clear;
    bool mbShowPvp;
    Sprite? HeaderBg;
    Sprite? PvpIcon;

    public static void Show(string text, Vector3 screenPos, bool autoHide, float showTime, int itemId, Vector2 clear = default)
    {
        if (Current is not UIItemToolTip tip)
            return;

        tip.mbShowPvp = LocalData.Instance.ItemAll.TryGetValue(itemId, out var item) && item.iMultiplayerDrop == 0;
        tip.clear = clear;
        tip.Open(text, screenPos, autoHide ? showTime : null);
        tip.RefreshPvoIcon(tip.mbShowPvp ? 1 : 0);
    }

    public void RefreshPvoIcon(float alpha) => PvpIcon?.Alpha = alpha;

    protected override Vector3 Arrange(Label body, Sprite ground, Vector2 size, Vector3 pos)
    {
        body.Transform.LocalPosition = new Vector3(0, -HeaderHeight, 0);
        ground.Size = size with { Y = MathF.Round(ground.Border.Bottom + HeaderHeight + size.Y) };
        HeaderBg?.Width = size.X;
        PvpIcon?.Transform.LocalPosition = new Vector3(size.X / 2 + SignMargin, SignDepth, 0);
        return Place(ground.Size * TooltipPlace.Scale, pos);
    }

    protected override void OnStarted()
    {
        HeaderBg = Object.Find<Sprite>("bg_top");
        PvpIcon = Object.Find<Sprite>("pvp");
        base.OnStarted();
    }

    protected override void SetAlpha(float value)
    {
        foreach (var widget in Widgets)
            widget.Alpha = widget == PvpIcon && !mbShowPvp ? 0 : value;
    }

    protected override void HideItem()
    {
        base.HideItem();
        mbShowPvp = false;
        RefreshPvoIcon(0);
    }

    /// <summary>Right of the point, or left of it where the screen ends, and always within it.</summary>
    Vector3 Place(Vector2 size, Vector3 point)
    {
        var screen = Screen.Current;
        var half = size / 2;
        var x = point.X + clear.Y + Gap + half.X;
        if (x + half.X + Gap >= screen.Width)
            x = point.X - clear.X - Gap - half.X;
        var y = point.Y + half.Y;
        if (y >= screen.Height)
            y = screen.Height - Gap;
        if (y - size.Y < 0)
            y = size.Y + Gap;
        return new Vector3(x, y, point.Z);
    }
}
