using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

partial class UIPopUpMessage
{
    const float CollectTipTime = 1;
    const float LongestCollectTime = 2;
    const float CollectSlideTime = 0.5f;

    /// <summary>From the beginning of the text to the middle of the icon before it.</summary>
    const float IconDistance = 28;

    /// <summary>A note begins so far beside the player, who stands in the middle, and ends before the signs on the right.</summary>
    const float BesidePlayer = 50, BeforeSigns = 425;

    /// <summary>A short note of what was gathered, which slides aside, rests and is gone.</summary>
    /// <param name="uiRoot">The scene's interface.</param>
    /// <param name="displayPos">Where it comes from.</param>
    /// <param name="text">What it says.</param>
    /// <param name="offset">How far it slides.</param>
    /// <param name="isRefusal">Whether it says why nothing was gathered, and rests until somebody has read that.</param>
    /// <param name="icon">The path of the picture of what was gathered.</param>
    public static SceneObject ShowCollectTipMsg(
        SceneObject uiRoot, Vector3 displayPos, string text, Vector3 offset, bool isRefusal, string? icon = null)
    {
        var tip = UIUtiliy.Make(PathDef.CommonGroup.MapCollectTip, uiRoot);
        var label = tip.Find<Label>("txt_content");
        var begin = BesidePlayer + (icon is null ? 0 : IconDistance + tip.Find<Sprite>("Icon").Width / 2);
        label.Width = BeforeSigns - begin;
        label.Text = text;
        label.BalanceLines();

        // One line stands beside the middle of the icon, and so do two.
        label.Height = label.PrintedSize.Y;
        displayPos.X = Math.Max(displayPos.X, begin + label.PrintedSize.X / 2 - offset.X);
        var slide = tip.Find<TweenPosition>("");
        slide.From = displayPos;
        slide.To = displayPos + offset;
        slide.Duration = CollectSlideTime;
        var showTime = isRefusal ? TimeToRead(text) : Math.Clamp(text.Length / ReadingPace, CollectTipTime, LongestCollectTime);
        var fade = tip.Find<TweenAlpha>("");
        fade.Duration = showTime;
        fade.Sample(0);
        tip.Destroy(fade.Delay + showTime);
        slide.Sample(0);
        slide.PlayForward();
        if (icon is not null)
        {
            var picture = tip.Find<Sprite>("Icon");
            picture.Image = icon;
            picture.Transform.LocalPosition = new Vector3(-label.PrintedSize.X / 2 - IconDistance, 0, 0);
            picture.Object.SetActive(true);
        }

        return tip;
    }
}
