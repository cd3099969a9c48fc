using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

partial class UIPopUpMessage
{
    const float CollectTipTime = 1;
    const float LongestCollectTime = 2;
    const float CollectSlideTime = 0.5f;

    /// <summary>A short note of what was gathered, which slides aside, rests and is gone.</summary>
    /// <param name="uiRoot">The scene's interface.</param>
    /// <param name="displayPos">Where it comes from.</param>
    /// <param name="text">What it says.</param>
    /// <param name="offset">How far it slides.</param>
    /// <param name="isRefusal">Whether it says why nothing was gathered, and rests until somebody has read that.</param>
    public static SceneObject ShowCollectTipMsg(SceneObject uiRoot, Vector3 displayPos, string text, Vector3 offset, bool isRefusal)
    {
        var tip = UIUtiliy.Make(PathDef.CommonGroup.MapCollectTip, uiRoot);
        var slide = tip.Find<TweenPosition>("");
        slide.From = displayPos;
        slide.To = displayPos + offset;
        slide.Duration = CollectSlideTime;
        var showTime = isRefusal ? TimeToRead(text) : Math.Clamp(text.Length / ReadingPace, CollectTipTime, LongestCollectTime);
        tip.Find<TweenAlpha>("").Duration = showTime;
        tip.Destroy(showTime);
        slide.Sample(0);
        slide.PlayForward();
        tip.Find<Label>("txt_content").Text = text;
        return tip;
    }
}
