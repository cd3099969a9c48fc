using Game.ServerCore.pb;
using Rules;
using SDK;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnGetShopInfoResponse(PBCMD code, GetShopInfoResponse ret)
    {
        State.NetStoreData?.RefreshNumData(ret.mallList);
        OpenOrRefreshStore(ret);
    }

    protected override void OnRefreshShopPriceResponse(PBCMD code, RefreshShopPriceResponse ret)
    {
        State.NetStoreData?.RefreshPriceData(ret.mallList);
        OpenOrRefreshStore(ret);
    }

    protected override void OnPurchaseMallResponse(PBCMD code, PurchaseMallResponse ret)
    {
        EndWait();
        var id = ret.mallInfo.mallId;
        if (Tables.StoreCsvData.TryGetValue(id, out var goods))
            TellGot(goods.sItemName, goods.iNum);
        else if (Tables.CashStore.TryGetValue(id, out var pack))
            TellContent(pack.sPackItem);
        State.NetStoreData?.RefreshNumData([ret.mallInfo]);
        Post(UIMsg.MsgCode.RefreshGoodsMessage);
    }

    protected override void OnTriggerGiftResponse(PBCMD code, TriggerGiftResponse ret)
    {
        if (!ret.isSuccess)
            return;

        (State.NetAllTimeLimitGiftStateData ??= new([])).OnTriggerGiftResponse(ret);
        Post(UIMsg.MsgCode.RefreshGiftBtnShowState);
    }

    protected override void OnPurchaseGiftResponse(PBCMD code, PurchaseGiftResponse ret)
    {
        if (State.NetAllTimeLimitGiftStateData is not { } gifts)
            return;

        gifts.RefreshBuyState(ret.giftId);
        Post(UIMsg.MsgCode.RefreshGiftBuyState, ret.giftId);
        Post(UIMsg.MsgCode.RefreshGiftBtnShowState);
    }

    protected override void OnRefreshShopSupplyBoxInfoResponse(PBCMD code, RefreshShopSupplyBoxInfoResponse ret)
    {
        if (State.SuplyBox is { } boxes)
            boxes.ResetInfo(ret);
        else
            State.SuplyBox = new NetStoreSupplyBox(ret);
        Post(UIMsg.MsgCode.RefreshSupplyBox);
    }

    protected override void OnOpenSupplyBoxResponse(PBCMD code, OpenSupplyBoxResponse ret)
    {
        RunAwaiting(ret);
        if (!ret.isSuccess)
        {
            ShowTip("txt_OpenSupplyBox_Failed");
            return;
        }

        State.SuplyBox?.OnOpenSupplyBoxResponse(ret);
        Post(UIMsg.MsgCode.OpenSupplyBoxSuccess, ret);
    }

    protected override void OnReceiveSupplyBoxRewardResponse(PBCMD code, ReceiveSupplyBoxRewardResponse ret)
    {
        EndWait();
        State.SuplyBox?.OnReceiveSupplyBoxRewardResponse(ret);
        Post(UIMsg.MsgCode.RefreshSupplyBox);
    }

    /// <summary>What was ordered is paid and delivered.</summary>
    protected override void OnProtoRechargeOrderResultResponse(PBCMD code, ProtoRechargeOrderResultResponse ret)
    {
        var id = ret.payForId;
        if (Tables.StoreRecharge.TryGetValue(id, out var gold))
            ShowTip("txt_added_gold", gold.iGetGold);
        else if (Tables.TimeLimitGiftDict.TryGetValue(id, out var gift))
            TellContent(gift.sGiftItem);
        else if (Tables.CashStore.TryGetValue(id, out var pack))
            TellContent(pack.sPackItem);
        else if (Tables.MonthCards.TryGetValue(id, out var card))
        {
            TellGot(card.sName);
            if (Activities?.mMonthCard?.iID == id)
            {
                Activities.BuyMonthCardSuccess();
                Post(UIMsg.MsgCode.BuyMonthCardSuccess);
            }
        }

        Post(UIMsg.MsgCode.RefreshStoreGiftBag);

        // The result doesn't tell how many of a pack are left.
        NetworkManager.Instance.MapProxy?.GetShopInfoRequest(new());
    }

    protected override void OnS2CGetAdvertisementReward(PBCMD code, S2CGetAdvertisementReward ret)
    {
        ToBidSdkMgr.Instance.SetRewardVideoAdCount(ret.id, ret.count);
        if (ret.result)
            RunAwaiting(ret);
    }

    static void TellGot(string name, int count = 1) => ShowTip("txt_get_goods_tips", name, count);

    /// <param name="items">What a pack holds, as in its table.</param>
    static void TellContent(string items) => ShowTip("txt_got_content", Tables.ListItems(HomeRules.ParseItems(items)));

    static void OpenOrRefreshStore(ProtoMessage answer) =>
        Post(State.NetStoreData?.CountAnswer(answer) == true ? UIMsg.MsgCode.HaveGetAllInfoByServer : UIMsg.MsgCode.RefreshGoodsMessage);
}
