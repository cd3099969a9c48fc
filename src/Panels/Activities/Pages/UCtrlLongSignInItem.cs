/*
 * Adds the price of a missed day to the common sign-in cell. Its maker must call UpdateContent
 * after construction, since neither constructor reads the state. A click claims an open day
 * directly, but asks first about a missed one and sends a different request once the player
 * agrees.
 */
using CSV;
using Engine;
using Zell.Utils;
using static Zell.GameData.NetActivitySignInData;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>One of the thirty days. A missed one can be made up for gold.</summary>
public sealed class UCtrlLongSignInItem : SignInCell
{
    readonly SceneObject mRetroactive;
    readonly SceneObject TransPo;
    readonly int cost;

    /// <param name="page">Where the question about the gold opens.</param>
    public UCtrlLongSignInItem(SceneObject grid, CSVMonthSignIn row, SceneObject page)
        : base(UIUtiliy.Make(PathDef.Activity.LongSignInItem, grid), row.iDays, row.iItemId, "ReceivedLab")
    {
        mRetroactive = myRoot.Find("Retroactive")!;
        TransPo = page;
        cost = row.iReplenishCost;
        myRoot.Find<Label>("Day").Text = $"{DayIndex}";
        // The no-break space keeps the x and the number on one line.
        myRoot.Find<Label>("Num").Text = TextFormat.Fill("{0} x\u00A0{1}", Tables.ItemName(row.iItemId), row.iItemNum);
        mRetroactive.Find<Label>("RetroactiveLab").Text = Tables.GetString("txt_LongSignInItem_RetroactiveLab");
        mRetroactive.Find<Label>("GoldNum").Text = $"{cost}";
    }

    /// <summary>
    /// Day 0 is ruled out so that it can't match a current day of 0, and an unknown State matches
    /// no day.
    /// </summary>
    protected override bool IsToday => DayIndex > 0 && DayIndex == State?.mMonthCurSignInDay;

    public override void UpdateContent()
    {
        // The base class goes first because it refreshes mState, which the next line reads.
        base.UpdateContent();
        mRetroactive.SetActive(mState == SignInState_ReSignIn);
    }

    protected override int? ReadState() => State?.GetMonthSignInState(DayIndex);

    protected override void SignInBtnClick()
    {
        // Other days stop before the question of room. Today's cell passes in any state, but if it
        // is neither open nor missed, nothing follows the room check.
        if (DayIndex < 1 || !(mState is SignInState_CanSignIn or SignInState_ReSignIn || IsToday) || !HasRoom(Item))
            return;

        if (mState == SignInState_ReSignIn)
        {
            UIPopUpMessage.ShowMsgYesNo(TransPo, Tables.Format("txt_limitgrid_retroactive_Gold", cost), ConfirmBuy);
        }
        else if (mState == SignInState_CanSignIn)
        {
            StopPulse();
            Server?.PBThirtySignInDailyActivityAchiveRequest(new() { days = DayIndex });
        }
    }

    void ConfirmBuy() => Server?.PBThirtySignInDailyActivityReplenishRequest(new() { days = DayIndex });
}
