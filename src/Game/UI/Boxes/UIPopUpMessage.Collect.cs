using System.Numerics;
using Engine;
using Zell.Utils;

namespace Zell.UI;

partial class UIPopUpMessage
{
    const float CollectTipTime = 1;
    const float CollectSlideTime = 0.5f;

    /// <summary>A short note of what was gathered, which slides aside, rests and is gone.</summary>
    public static void ShowCollectTipMsg(SceneObject uiRoot, Vector3 displayPos, string text, Vector3 offset)
    {
        var tip = UIUtiliy.Make(PathDef.CommonGroup.MapCollectTip, uiRoot);
        var slide = tip.Find<TweenPosition>("");
        slide.From = displayPos;
        slide.To = displayPos + offset;
        slide.Duration = CollectSlideTime;
        tip.Destroy(CollectTipTime);
        slide.Sample(0);
        slide.PlayForward();
        tip.Find<Label>("txt_content").Text = text;
    }
}
