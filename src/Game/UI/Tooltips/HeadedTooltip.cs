using System.Numerics;
using Engine;

namespace Zell.UI;

/// <summary>A note with a headline and a text. It may be opened before its first frame.</summary>
public abstract class HeadedTooltip : Tooltip
{
    Label? HeaderLabel;
    Label? text;
    Sprite? background;
    string mTargetTex = "";
    Vector3 mTargetPos;
    double hideTime = double.PositiveInfinity;

    /// <param name="tooltipText">The headline and, after ";", the text. Nothing hides the note.</param>
    /// <param name="pos">The place in pixels beside which it stands.</param>
    public void SetText(string tooltipText, Vector3 pos)
    {
        mTargetTex = tooltipText;
        mTargetPos = pos;
        if (tooltipText.Length == 0)
        {
            HideItem();
            return;
        }

        Target = Object;
        TargetAlpha = 1;
        if (HeaderLabel is null || text is null || background is null)
            return;

        var parts = tooltipText.Split(';');
        HeaderLabel.Text = parts[0];
        text.Text = parts.ElementAtOrDefault(1) ?? "";
        TooltipPlace.Put(Object, Arrange(text, background, TooltipPlace.Fit(text, HeaderLabel), pos));
    }

    /// <param name="tooltipText">As for <see cref="SetText"/>.</param>
    /// <param name="pos">The place in pixels.</param>
    /// <param name="showTime">Seconds until the note goes by itself; null for never.</param>
    protected void Open(string tooltipText, Vector3 pos, float? showTime)
    {
        hideTime = Time.Real + (showTime ?? double.PositiveInfinity);
        SetText(tooltipText, pos);
    }

    /// <summary>Sizes the ground around a text, and answers the pixel at which the note stands.</summary>
    protected abstract Vector3 Arrange(Label body, Sprite ground, Vector2 size, Vector3 pos);

    protected override void OnStarted()
    {
        base.OnStarted();
        HeaderLabel = Object.Find<Label>("txt_header");
        text = Object.Find<Label>("txt_content");
        background = Object.Find<Sprite>("Bg");
        background.Transform.LocalPosition = Vector3.Zero;
        if (TargetAlpha > 0)
            SetText(mTargetTex, mTargetPos);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Time.Real > hideTime)
            HideItem();
    }

    protected override void HideItem()
    {
        base.HideItem();
        hideTime = double.PositiveInfinity;
    }
}
