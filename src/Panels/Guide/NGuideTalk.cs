using System.Numerics;
using CSV;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The hand and the words beside the widget that the guide shows.</summary>
public sealed class NGuideTalk
{
    const int ArrowOnLeft = 1;
    const int ArrowOnRight = 2;
    const float Margin = 8;

    readonly SceneObject myRoot;
    readonly UIRoot mScreen;
    readonly Sprite mArrowL;
    readonly Sprite mBg;
    readonly CSVUIGuideAction mData;

    public NGuideTalk(SceneObject uiroot, CSVUIGuideAction data)
    {
        mData = data;
        myRoot = UIUtiliy.Make(PathDef.CommonGroup.GuideTalk, uiroot);
        mScreen = myRoot.GetAbove<UIRoot>()!;
        mArrowL = myRoot.Find<Sprite>("leftArrow");
        mArrowL.Object.SetActive(data.iUIArrowDirection == ArrowOnLeft);
        myRoot.Find<Sprite>("rightArrow").Object.SetActive(data.iUIArrowDirection == ArrowOnRight);
        mBg = myRoot.Find<Sprite>("bg");
        mBg.FlipX = data.iUIArrowDirection == ArrowOnRight;
        mBg.Object.SetActive(data.sGuideDesc != "");
        myRoot.Find<Label>("Label").Text = data.sGuideDesc;
    }

    /// <param name="dockPos">The middle of the widget.</param>
    /// <param name="target_offset">From there to its edge.</param>
    public void OnDelayUpdate(Vector3 dockPos, float target_offset)
    {
        var aside = mArrowL.Width + mBg.Width / 2 + target_offset;
        var highest = (mScreen.ActiveHeight - mBg.Height) / 2 - Margin;
        myRoot.Transform.LocalPosition = new Vector3(
            dockPos.X + (mData.iUIArrowDirection == ArrowOnLeft ? aside : -aside), MathF.Min(dockPos.Y, highest), 1);
    }

    /// <summary>The middle of something that belongs to the words: under them, or over them at the foot of the screen.</summary>
    /// <param name="height">Of that thing.</param>
    public Vector3 Beside(float height)
    {
        var place = myRoot.Transform.LocalPosition;
        var way = (mBg.Height + height) / 2 + Margin;
        return place with { Y = place.Y - way - height / 2 < -mScreen.ActiveHeight / 2 ? place.Y + way : place.Y - way };
    }

    public void SetActive(bool isShown) => myRoot.SetActive(isShown);
}
