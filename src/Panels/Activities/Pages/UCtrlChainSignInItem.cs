/*
 * Shows one award for a number of signed days and claims it when its state allows. UpdateContent
 * derives the icon, stamp, highlight and caption from the state; the constructor runs it once, and
 * it must run again when State changes. A click sends DayIndex and leaves the display alone.
 */
using System.Numerics;
using CSV;
using Engine;
using static Zell.GameData.NetActivitySignInData;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>The extra award for a number of signed days.</summary>
public sealed class UCtrlChainSignInItem
{
    static readonly Color ChieveColor = Color.FromBytes(253, 221, 145);
    static readonly Vector3 TakenPlace = new(-54, -2.5f, 0);

    readonly ItemCell cell;
    readonly Label mDuce;
    int mState;

    public UCtrlChainSignInItem(SceneObject slot, CSVChainSignInAward row)
    {
        DayIndex = row.iDays;
        cell = new ItemCell(slot, "Icon", "Num");
        mDuce = slot.Find<Label>("Duce");
        cell.Show(row.iItemId, row.iItemNum);
        slot.Find<Label>("Sign/Label").Text = Tables.GetString("txt_clan_donate_get_item");
        slot.GetOrAdd<Button>().Clicked = SignInBtnClick;
        UpdateContent();
    }

    /// <summary>The days that it asks for.</summary>
    public int DayIndex { get; }

    public void UpdateContent()
    {
        // While State is unknown the last state stands.
        mState = State?.GetChainSignInState(DayIndex) ?? mState;
        var isTaken = mState == SignInState_ReceiveAward;
        cell.Root.Find<Sprite>("Icon").Alpha = mState == SignInState_NoSignIn ? 0.5f : 1;
        cell.Root.Find("Sign")!.SetActive(isTaken);
        cell.Root.Find("ChooseBg")!.SetActive(mState == SignInState_CanSignIn);
        mDuce.Text = isTaken ? Tables.GetString("txt_dog_gift_geted") : Tables.Format("txt_LongSignInWidget_SignIn_lable", DayIndex);
        // The colour here and the place below are set but not put back, so the slot relies on its
        // state not returning to an earlier one.
        if (mState != SignInState_NoSignIn)
            mDuce.Color = ChieveColor;
        if (isTaken)
            mDuce.Transform.LocalPosition = TakenPlace;
    }

    void SignInBtnClick()
    {
        if (DayIndex < 1)
            return;

        // Locked and taken awards open the item's tip, so HasRoom is asked just for an award that
        // can be claimed.
        if (mState != SignInState_CanSignIn)
            ItemTip.Show(cell.Root, cell.Row, autoHide: true);
        else if (HasRoom(cell.Row))
            Server?.PBThirtySignInDailyActivityAddUpAwardRequest(new() { days = DayIndex });
    }
}
