using System.Numerics;
using CSV;
using Engine;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// The hand and the words beside the widget that the guide shows. On a panel, where they would cover what can be clicked, they stand over the
/// widget, or under it.
/// </summary>
public sealed class NGuideTalk
{
    const int ArrowOnLeft = 1;
    const int ArrowOnRight = 2;
    const float Margin = 8;

    /// <summary>How far the tip reaches out of the words, and how near it comes to their corners.</summary>
    const float Tip = 8, TipInSide = 6, TipMargin = 22;

    /// <summary>Longer words stand in several lines.</summary>
    const float LongestLine = 330;

    /// <summary>How much larger the ground of a single line is.</summary>
    static readonly Vector2 Rim = new(32, 22);

    /// <summary>So far the words go from the widget to find room, and in such steps.</summary>
    const float MostWay = 96, Step = 12;

    /// <summary>Seconds from one look for room to the next: a panel fills its lists as it opens.</summary>
    const double Look = 0.25;

    readonly SceneObject myRoot;
    readonly UIRoot mScreen;
    readonly Sprite mArrowL;
    readonly Sprite mArrowR;
    readonly Sprite mBg;
    readonly Quaternion turnOnLeft;
    readonly CSVUIGuideAction mData;

    /// <summary>How far from the widget's middle the words stand over it, or under it; 0 beside it.</summary>
    float rise;

    /// <summary>Something else lies between the widget and the words.</summary>
    bool isApart;
    double nextLook;

    public NGuideTalk(SceneObject uiroot, CSVUIGuideAction data)
    {
        mData = data;
        myRoot = UIUtiliy.Make(PathDef.CommonGroup.GuideTalk, uiroot);
        mScreen = myRoot.GetAbove<UIRoot>()!;
        mArrowL = myRoot.Find<Sprite>("leftArrow");
        mArrowR = myRoot.Find<Sprite>("rightArrow");
        turnOnLeft = mArrowL.Transform.LocalRotation;
        mBg = myRoot.Find<Sprite>("bg");
        mBg.FlipX = data.iUIArrowDirection == ArrowOnRight;
        mBg.Object.SetActive(data.sGuideDesc != "");
        Fit(myRoot.Find<Label>("Label"), data.sGuideDesc);
        Point(0);
    }

    /// <param name="dockPos">The middle of the widget.</param>
    /// <param name="target_offset">From there to its edge.</param>
    /// <param name="halfHeight">From there to its upper edge; 0 where nothing lies around it.</param>
    public void OnDelayUpdate(Vector3 dockPos, float target_offset, float halfHeight = 0)
    {
        var aside = mArrowL.Width + mBg.Width / 2 + target_offset;
        var highest = (mScreen.ActiveHeight - mBg.Height) / 2 - Margin;
        var beside = new Vector3(
            dockPos.X + (mData.iUIArrowDirection == ArrowOnLeft ? aside : -aside), MathF.Min(dockPos.Y, highest), 1);
        if (halfHeight > 0 && Time.Now >= nextLook)
        {
            nextLook = Time.Now + Look;
            rise = FindRoom(beside, dockPos, halfHeight);
        }

        myRoot.Transform.LocalPosition = rise == 0 ? beside : Over(dockPos, rise);
        Point(dockPos.X - myRoot.Transform.LocalPosition.X);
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

    /// <summary>The part of a button that an area covers.</summary>
    static float Covered(Vector2 middle, Vector2 half, (Vector2 Low, Vector2 High) button)
    {
        var size = Vector2.Min(middle + half, button.High) - Vector2.Max(middle - half, button.Low);
        var whole = button.High - button.Low;
        return size is { X: > 0, Y: > 0 } ? size.X * size.Y / (whole.X * whole.Y) : 0;
    }

    /// <summary>What can be said in a line takes no more room than that.</summary>
    void Fit(Label label, string text)
    {
        var width = label.Width;
        label.Width = LongestLine;
        label.Text = text;
        if (text != "" && label.PrintedSize.Y < 2 * label.FontSize)
        {
            label.Width = label.PrintedSize.X + 1;
            mBg.Size = label.PrintedSize + Rim;
        }
        else
        {
            label.Width = width;
        }
    }

    Vector3 Over(Vector3 dockPos, float way)
    {
        var most = (mScreen.ActiveWidth - mBg.Width) / 2 - Margin;
        return new Vector3(Math.Clamp(dockPos.X, -most, most), dockPos.Y + way, 1);
    }

    /// <summary>The first place at which nothing is covered, or the one where it is least.</summary>
    float FindRoom(Vector3 beside, Vector3 dockPos, float halfHeight)
    {
        var buttons = ListButtons(dockPos.AsVector2());
        var half = mBg.Size / 2;
        var best = 0f;
        isApart = false;
        var least = CoveredAt(beside);
        var nearest = halfHeight + half.Y + Tip;
        for (var way = nearest; way < nearest + MostWay && least > 0; way += Step)
        {
            Try(way);
            Try(-way);
        }

        return best;

        float CoveredAt(Vector3 place) => buttons.Sum(button => Covered(place.AsVector2(), half, button));

        void Try(float way)
        {
            if (MathF.Abs(dockPos.Y + way) + half.Y > mScreen.ActiveHeight / 2 || CoveredAt(Over(dockPos, way)) is var covered && covered >= least)
                return;

            least = covered;
            best = way;
            isApart = MathF.Abs(way) > nearest + Step;
        }
    }

    /// <summary>The corners of all that can be clicked, but for what lies under the widget itself.</summary>
    List<(Vector2 Low, Vector2 High)> ListButtons(Vector2 dockPos)
    {
        var corners = new List<(Vector2 Low, Vector2 High)>();
        var ground = myRoot.Parent!;
        foreach (var button in mScreen.Object.GetAllBelow<Button>())
        {
            if (!button.IsRunning || button.Object.Get<Widget>() is not { } area || button.Object.IsBelow(ground))
                continue;

            var low = ground.Transform.ToLocal(area.Transform.ToWorld(new Vector3(area.Low, 0))).AsVector2();
            var high = ground.Transform.ToLocal(area.Transform.ToWorld(new Vector3(area.High, 0))).AsVector2();
            if (Covered(dockPos, Vector2.One, (low, high)) == 0)
                corners.Add((low, high));
        }

        return corners;
    }

    /// <summary>The tip stands on the side of the widget.</summary>
    /// <param name="across">From the middle of the words to that of the widget.</param>
    void Point(float across)
    {
        mArrowL.Object.SetActive(rise != 0 ? !isApart : mData.iUIArrowDirection == ArrowOnLeft);
        mArrowR.Object.SetActive(rise == 0 && mData.iUIArrowDirection == ArrowOnRight);
        if (rise == 0)
        {
            var side = Vector3.UnitX * (mBg.Width / 2 + TipInSide);
            mArrowL.Transform.LocalPosition = -side;
            mArrowR.Transform.LocalPosition = side;
            mArrowL.Transform.LocalRotation = turnOnLeft;
            return;
        }

        var most = MathF.Max(0, mBg.Width / 2 - TipMargin);
        mArrowL.Transform.LocalPosition = new Vector3(Math.Clamp(across, -most, most), -MathF.Sign(rise) * (mBg.Height / 2 + Tip), 0);
        mArrowL.Transform.LocalRotation = rise > 0 ? Quaternion.Identity : Rotation.Euler(0, 0, 180);
    }
}
