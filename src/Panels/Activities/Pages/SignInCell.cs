/*
 * Draws one sign-in day and leaves the source of its state, the test for today and the click to
 * the subclass. The constructor fills in what doesn't change. UpdateContent must follow to read
 * the state, and ShowTodayEffect after it, because that relies on mState and because UpdateContent
 * hides the frame of an unsigned day. PlayTween runs the stamp's tweens, but UpdateContent decides
 * whether the stamp is seen.
 */
using System.Numerics;
using CSV;
using Engine;
using Zell.Utils;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>One day of a sign-in: its reward, a stamp once it is signed, and a frame that pulses today.</summary>
public abstract class SignInCell
{
    const float Faded = 0.5f;

    readonly Sprite mSpriteIcon;
    readonly SceneObject mSign;
    readonly SceneObject mCanReceive;
    readonly TweenScale CanReceiveScale;

    /// <summary>
    /// Doesn't call UpdateContent: that is virtual, and what a subclass sets in its own constructor
    /// is still empty here.
    /// </summary>
    protected SignInCell(SceneObject root, int day, int itemId, string stampLabel)
    {
        myRoot = root;
        DayIndex = day;
        mSpriteIcon = root.Find<Sprite>("Icon");
        mSign = root.Find("Sign")!;
        mCanReceive = root.Find("CanReceive")!;
        CanReceiveScale = root.Find<TweenScale>("CanReceive");
        mSign.Find<Label>(stampLabel).Text = Tables.GetString("txt_clan_donate_get_item");
        Item = Tables.ItemAll.GetValueOrDefault(itemId);
        // The icon and the whole cell have separate buttons, so both get the same click and the
        // same tip.
        foreach (var button in new[] { root.Find<Button>("Icon"), root.GetOrAdd<Button>() })
        {
            button.Clicked = SignInBtnClick;
            button.PointedAt = isOver => ItemTip.Show(root, isOver ? Item : null);
        }
        mSpriteIcon.Image = Item?.sIconPath ?? "";
    }

    public int DayIndex { get; }

    /// <summary>What the day brings.</summary>
    protected CSVItemAll? Item { get; }

    protected SceneObject myRoot { get; }

    /// <summary>As it was read last.</summary>
    protected int mState { get; private set; }

    protected abstract bool IsToday { get; }

    public virtual void UpdateContent()
    {
        // A null reading keeps the last known state, so a gap in the data doesn't reset the cell.
        mState = ReadState() ?? mState;
        var isSigned = mState == GameData.NetActivitySignInData.SignInState_ReceiveAward;
        mSpriteIcon.Alpha = isSigned || mState == GameData.NetActivitySignInData.SignInState_NoSignIn ? Faded : 1;
        mSign.SetActive(isSigned);
        mCanReceive.SetActive(isSigned && IsToday);
    }

    public void ShowTodayEffect()
    {
        if (!IsToday)
            return;

        var isSigned = mState == GameData.NetActivitySignInData.SignInState_ReceiveAward;
        // Today's icon is drawn full even in the NoSignIn state, where UpdateContent fades it.
        mSpriteIcon.Alpha = isSigned ? Faded : 1;
        mCanReceive.SetActive(true);
        CanReceiveScale.Enabled = true;
        if (isSigned)
            StopPulse();
    }

    /// <summary>Stamps the day.</summary>
    public void PlayTween()
    {
        foreach (var tween in mSign.GetAllBelow<Tween>())
            tween.PlayForward();
    }

    /// <summary>Null while the activities aren't known.</summary>
    protected abstract int? ReadState();

    protected abstract void SignInBtnClick();

    protected void StopPulse()
    {
        CanReceiveScale.Enabled = false;
        // Without this the frame would stay at whatever size the pulse had reached.
        CanReceiveScale.Value = Vector3.One;
    }
}
