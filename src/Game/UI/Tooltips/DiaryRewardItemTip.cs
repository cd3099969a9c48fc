using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>Tells what a reward of the diary is.</summary>
public sealed class DiaryRewardItemTip : Tooltip
{
    const float BaseOffset_Width = 40;
    const float BaseOffset_Height = 110;
    const float ShowTime = 2;
    const float Gap = 10;

    [ThreadStatic] static double _ClickTooltipTime;
    [ThreadStatic] static bool _IsTipsOpen;
    [ThreadStatic] static string? mTargetTex;
    [ThreadStatic] static Vector3 mTargetPos;
    [ThreadStatic] static bool mHaveShow;

    Label? HeaderLabel;
    Label? text;
    Sprite? background;

    public static void ShowTips(string text, Vector3 screenPos)
    {
        mHaveShow = false;
        if (Current is not DiaryRewardItemTip tip)
            return;

        (_ClickTooltipTime, _IsTipsOpen, mTargetTex, mTargetPos) = (Time.Real, true, text, screenPos);
        if (tip.text is not null)
            tip.SetText(text, screenPos);
    }

    public void SetText(string tooltipText, Vector3 pos)
    {
        if (mHaveShow)
            return;

        mHaveShow = true;
        var parts = tooltipText.Split(';');
        HeaderLabel?.Text = parts[0];
        if (text is null || background is null || tooltipText.Length == 0)
        {
            (Target, TargetAlpha) = (null, 0);
            return;
        }

        (Target, TargetAlpha) = (Object, 1);
        text.Text = parts.ElementAtOrDefault(1) ?? "";
        var size = TooltipPlace.Fit(text, HeaderLabel);
        var lines = MathF.Ceiling(size.Y / text.FontSize);
        background.Size = new Vector2(size.X + BaseOffset_Width, text.FontSize * (lines - 1) + BaseOffset_Height);
        var half = background.Width / 2 * TooltipPlace.Scale;
        var x = pos.X + half >= Screen.Current.Width ? Screen.Current.Width - half - Gap : MathF.Max(pos.X, half + Gap);
        TooltipPlace.Put(Object, new Vector3(x, pos.Y + size.Y / 2, pos.Z));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        HeaderLabel = Object.Find<Label>("txt_header");
        text = Object.Find<Label>("txt_content");
        background = Object.Find<Sprite>("Bg");
        background.Transform.LocalPosition = Vector3.Zero;
        if (_IsTipsOpen)
            SetText(mTargetTex ?? "", mTargetPos);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!_IsTipsOpen || Time.Real - _ClickTooltipTime <= ShowTime)
            return;

        (_IsTipsOpen, mHaveShow) = (false, false);
        HideCurrent();
    }
}
