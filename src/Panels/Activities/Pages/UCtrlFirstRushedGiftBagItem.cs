/*
 * Shows one gift tier and turns its button into a claim, a way to the store or a dead end.
 * InitContent writes once what the table row fixes, while UpdateContent compares the sum paid with
 * iNeedCost and stores the outcome in mState, which the click then follows. It must run again
 * after the sum or the taken gifts change.
 */
using CSV;
using Engine;
using SDK;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;
using static Zell.GameData.NetActivitySignInData;
using static Zell.UI.ActivityWidget;

namespace Zell.UI;

/// <summary>The gift for one sum. While the sum is short, its button leads to the store.</summary>
public sealed class UCtrlFirstRushedGiftBagItem
{
    const string LableColor = "F03131FF";
    const string WriteColor = "5DCC67FF";

    readonly SceneObject myRoot;
    readonly CSVRechargeGift mData;
    int mState;

    public UCtrlFirstRushedGiftBagItem(SceneObject table, CSVRechargeGift row)
    {
        myRoot = UIUtiliy.Make(PathDef.Activity.FirstRushedGiftBagItem, table);
        mData = row;
        InitContent(row);
        myRoot.Find<Button>("CollectBtn").Clicked = OnAwardBtnClick;
        UpdateContent();
    }

    public int GetFirstGiftId => mData.iID;

    public void UpdateContent()
    {
        if (State is not { } state)
            return;

        // An equal sum is enough: with a cost of 30, 29 falls short and 30 reaches it. A gift
        // already taken overrides this below and greys the button whatever the sum.
        var isReached = state.mCurRecharge >= mData.iNeedCost;
        // An iIsShowNum of 0 blanks the line. Otherwise the format takes the colour first, then
        // the sum paid and the sum needed.
        myRoot.Find<Label>("RechargeLab").Text = mData.iIsShowNum == 0 ? "" : ConfigText.StringLF(
            Tables.Format("txt_FirstRecharge_Value1", isReached ? WriteColor : LableColor, state.mCurRecharge, mData.iNeedCost));
        (mState, var caption) = state.IsReceiveRechargeGift(mData.iID) ? (RechargeGiftState_Receive, "txt_dog_gift_geted")
            : isReached ? (RechargeGiftState_CanReceive, "txt_dog_gift_get")
            : (RechargeGiftState_NotEnough, "txt_store_buy_gold");
        myRoot.Find<Label>("CollectBtn/Label").Text = Tables.GetString(caption);
        myRoot.Find<Sprite>("CollectBtn").SetGrey(mState == RechargeGiftState_Receive);
    }

    void InitContent(CSVRechargeGift row)
    {
        // The gifts and the icon depend on the player's role.
        var (_, gifts, icon) = row.PackOf(RoleType);
        myRoot.Find<Label>("GiftBagName").Text = row.sName;
        myRoot.Find<Label>("Price").Text = row.sValueDesc;
        myRoot.Find<Label>("Duce").Text = row.sGiftDesc;
        myRoot.Find<Sprite>("GiftIcon").Image = icon;
        foreach (var (index, gift) in GetGifts(gifts).Index())
        {
            // Slots count from 1, so the gift at index 0 goes to GiftItem1. Gifts beyond the last
            // slot aren't shown.
            if (myRoot.Find($"GiftItemTable/GiftItem{index + 1}") is { } slot)
                CtrlGiftItem.Show(slot, gift);
        }

        myRoot.Find<Table>("GiftItemTable").Reposition();
    }

    void OnAwardBtnClick()
    {
        if (mData.iID == 0)
            return;

        // A taken gift matches neither branch, so its click does nothing. With too small a sum,
        // the click opens the store and is tracked under the gift's id, such as
        // first_pay_btn_click_3.
        if (mState == RechargeGiftState_CanReceive)
        {
            Server?.PBRechargeAwardGiftActivityAchiveRequest(new() { giftId = mData.iID });
        }
        else if (mState == RechargeGiftState_NotEnough)
        {
            StoreOpening.Ask(NetStoreTabs.TabRecharge);
            ShuShuSDKMgr.Instance.Track($"first_pay_btn_click_{mData.iID}");
        }
    }
}
