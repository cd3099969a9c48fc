using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Tells what an item or a value is. A small sign marks what nobody can lose to others.</summary>
public sealed class UIItemToolTip : Tooltip
{
    /// <summary>The height of the headline's band.</summary>
    const float HeaderHeight = 62;

    const float Gap = 20;

    [ThreadStatic] static double _ClickTooltipTime;
    [ThreadStatic] static bool _IsTipsOpen;
    [ThreadStatic] static string? mTargetTex;
    [ThreadStatic] static Vector3 mTargetPos;
    [ThreadStatic] static bool mHaveShow;
    [ThreadStatic] static bool mbShowPvp;
    [ThreadStatic] static float mShowTime;
    [ThreadStatic] static bool mAutoHide;

    Label? HeaderLabel;
    Label? text;
    Sprite? HeaderBg;
    Sprite? background;
    Sprite? PvpIcon;

    public static void Show(string text, Vector3 screenPos, bool autoHide, float showTime, int itemId)
    {
        mHaveShow = false;
        if (Current is not UIItemToolTip tip)
            return;

        (_ClickTooltipTime, _IsTipsOpen) = (Time.Real, true);
        (mTargetTex, mTargetPos, mShowTime, mAutoHide) = (text, screenPos, showTime, autoHide);
        mbShowPvp = LocalData.Instance.ItemAll.TryGetValue(itemId, out var item) && item.iMultiplayerDrop == 0;
        if (tip.text is null)
            return;

        tip.SetText(text, screenPos);
        tip.RefreshPvoIcon(mbShowPvp ? 1 : 0);
    }

    public void RefreshPvoIcon(float alpha) => PvpIcon?.Alpha = alpha;

    public void SetText(string tooltipText, Vector3 pos)
    {
        if (mHaveShow)
            return;

        mHaveShow = true;
        var parts = tooltipText.Split(';');
        HeaderLabel?.Text = parts[0];
        if (text is null || tooltipText.Length == 0)
        {
            mbShowPvp = false;
            (Target, TargetAlpha) = (null, 0);
            return;
        }

        (Target, TargetAlpha) = (Object, 1);
        text.Text = parts.ElementAtOrDefault(1) ?? "";
        text.Transform.LocalPosition = new Vector3(0, -HeaderHeight, 0);
        var size = TooltipPlace.Fit(text, HeaderLabel);
        if (background is null)
            return;

        var rest = HeaderHeight - background.Border.Bottom;
        background.Size = size with { Y = size.Y > rest ? MathF.Round(background.Border.Bottom + HeaderHeight + size.Y) : size.Y };
        HeaderBg?.Width = size.X;
        TooltipPlace.Put(Object, Place(background.Size * TooltipPlace.Scale, pos));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        HeaderLabel = Object.Find<Label>("txt_header");
        HeaderBg = Object.Find<Sprite>("bg_top");
        PvpIcon = Object.Find<Sprite>("pvp");
        text = Object.Find<Label>("txt_content");
        background = Object.Find<Sprite>("Bg");
        background.Transform.LocalPosition = Vector3.Zero;
        if (_IsTipsOpen)
            SetText(mTargetTex ?? "", mTargetPos);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!_IsTipsOpen || !mAutoHide || Time.Real - _ClickTooltipTime <= mShowTime)
            return;

        (_IsTipsOpen, mHaveShow, mbShowPvp) = (false, false, false);
        HideCurrent();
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
    static Vector3 Place(Vector2 size, Vector3 point)
    {
        var screen = Screen.Current;
        var half = size / 2;
        var x = point.X + half.X + Gap;
        if (x + half.X >= screen.Width)
            x -= (half.X + Gap) * 2;
        var y = point.Y + half.Y;
        if (y >= screen.Height)
            y = screen.Height - Gap;
        if (y - size.Y < 0)
            y = size.Y + Gap;
        return new Vector3(x, y, point.Z);
    }
}
