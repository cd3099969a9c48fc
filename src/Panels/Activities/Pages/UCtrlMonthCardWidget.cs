using CSV;
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Sells the month card, and hands out what it brings each day.</summary>
public sealed class UCtrlMonthCardWidget : ActivityWidget
{
    const string NormalColor = "E1D1B9FF";
    const string GoldColor = "DEC263FF";
    const string StrengthColor = "7DAD45FF";
    const string OtherItemColor = "E58043FF";

    readonly SceneObject button;
    readonly Label mLableReceiveLab;
    CSVMonthCard? monthCardData;

    public UCtrlMonthCardWidget(SceneObject parent) : base(parent, PathDef.Activity.MonthCardWidget)
    {
        button = myRoot.Find("ReceiveBtn")!;
        mLableReceiveLab = button.Find<Label>("ReceiveLab");
        button.GetOrAdd<Button>().Clicked = ReceiveBtnClick;
        StoreCounter.ShowReduction(button, 0, 0);
    }

    public override void OpenSelf()
    {
        Write("Duce", "txt_MonthCardWidget_Duce");
        myRoot.Find("BgTitle")!.SetActive(true);
        Server?.PBMonthCardActivityInfoRequest(new());
        Server?.GetShopInfoRequest(new());
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshMonthCardWeight when State is { mMonthCard: { } card }:
                monthCardData = card;
                ShowPack(card);
                RefreshMonthCardInfo();
                break;
            case UIMsg.MsgCode.RefreshMonthCardBtnState when State is { IsMonthCardExpired: false } state:
                ShowToday(state);
                break;
            case UIMsg.MsgCode.BuyMonthCardSuccess:
                RefreshMonthCardInfo();
                break;
            case UIMsg.MsgCode.RefreshGoodsMessage:
                StoreCounter.ShowCoupons(myRoot.Find<Label>("Title2"));
                break;
        }
    }

    void ShowPack(CSVMonthCard card)
    {
        var table = myRoot.Find<Table>("ScrollView/Table");
        UIUtiliy.ClearEntries(table.Object);
        foreach (var gift in NetActivitySignInData.GetGifts(card.sPackItem))
        {
            var line = UIUtiliy.Make(PathDef.Activity.ReceiveItem, table.Object);
            if (!Tables.ItemAll.TryGetValue(gift.itemId, out var item))
                continue;

            var (color, name) = (ItemTypes)item.iItemType switch
            {
                ItemTypes.GoldCoinBox => (GoldColor, card.sGoldDesc),
                ItemTypes.Strength => (StrengthColor, card.sPowerDesc),
                _ => (OtherItemColor, item.sItemName),
            };
            line.Find<Label>("ReceiveLabItem").Text = TextFormat.Fill(
                "[{0}]{1}[-][{2}] {3}[-]",
                NormalColor, Tables.GetString("txt_MonthCardWidget_Receive"), color,
                Tables.LanguageParseData.GetStringFromNowLanguage(name));
            CtrlGiftItem.Show(line.Find("Gift")!, gift);
        }

        table.Reposition();
    }

    void RefreshMonthCardInfo()
    {
        if (monthCardData is not { } card || State is not { } state)
            return;

        if (state.IsMonthCardExpired)
        {
            StoreCounter.ShowReduction(button, card.iDisplayPrice, card.iDiscount);
            mLableReceiveLab.Text = $"{Tables.GetString("txt_moneySign")}{card.iPrice}";
        }
        else
        {
            StoreCounter.ShowReduction(button, 0, 0);
            ShowToday(state);
        }

        button.Find<Label>("TimeLabel").Text =
            state.mMonthCardLeftDays == 0 ? "" : Tables.Format("txt_MonthCardWidget_ReceiveBtn_TimeRemaining ", state.mMonthCardLeftDays);
    }

    void ShowToday(NetActivitySignInData state)
    {
        var isTaken = state.mMonthCardState == NetActivitySignInData.MonthCardState_ReceiveCard;
        mLableReceiveLab.Text = Tables.GetString(isTaken ? "txt_dog_gift_geted" : "txt_dog_gift_get");
        button.Get<Sprite>()?.SetGrey(isTaken);
    }

    void ReceiveBtnClick()
    {
        if (State is { IsMonthCardExpired: false })
        {
            Server?.PBMonthCardActivityAwardRequest(new());
        }
        else if (State is { mMonthCard: { } card })
        {
            monthCardData = card;
            var price = StoreCounter.CouponPrice(card.iPrice);
            var question = Tables.Format("txt_limitgrid_recharge", price, Tables.GetString("txt_ActivityType_MonthCard_Lab"));
            UIPopUpMessage.ShowMsgYesNo(Screen, question, ConfirmBuy);
        }
    }

    void ConfirmBuy()
    {
        NetworkManager.Instance.LoginProxy?.ProtoRechargeOrderRequest(new() { payForId = monthCardData!.iID });
        StartWait();
    }
}
