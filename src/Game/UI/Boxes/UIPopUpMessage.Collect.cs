using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

partial class UIPopUpMessage
{
    /// <summary>After so many seconds no note is left that was shown before.</summary>
    public const float LongestCollectTime = 2;

    const float CollectTipTime = 1;
    const float CollectSlideTime = 0.5f;

    /// <summary>A short note of what was gathered, which slides aside, rests and is gone. A sentence rests longer.</summary>
    public static void ShowCollectTipMsg(SceneObject uiRoot, Vector3 displayPos, string text, Vector3 offset)
    {
        var tip = UIUtiliy.Make(PathDef.CommonGroup.MapCollectTip, uiRoot);
        var slide = tip.Find<TweenPosition>("");
        slide.From = displayPos;
        slide.To = displayPos + offset;
        slide.Duration = CollectSlideTime;
        var showTime = Math.Clamp(text.Length / ReadingPace, CollectTipTime, LongestCollectTime);
        tip.Find<TweenAlpha>("").Duration = showTime;
        tip.Destroy(showTime);
        slide.Sample(0);
        slide.PlayForward();
        tip.Find<Label>("txt_content").Text = text;
    }
}
