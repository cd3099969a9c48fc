/*
 * Tracks what the player gets for paying: gifts for reaching a total, the month card, a rebate by
 * tiers, and gold paid back, along with whether the opening gift is taken. Init and Receive
 * methods copy the server's messages into fields, which the tab and red dot checks then read. The
 * month card runs from InitMonthCardData through BuyMonthCardSuccess to ReceiveMonthCard, which
 * moves its state from receivable to received.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

partial class NetActivitySignInData
{
    public const int RechargeGiftState_NotEnough = 0;
    public const int RechargeGiftState_CanReceive = 1;
    public const int RechargeGiftState_Receive = 2;
    public const int MonthCardState_CanReceiveCard = 1;
    public const int MonthCardState_ReceiveCard = 2;
    public const int RechargeRebateState_NotReceive = 0;
    public const int RechargeRebateState_CanReceive = 1;
    public const int RechargeRebateState_Receive = 2;

    /// <summary>
    /// Each id must stand here only once, because the red dot compares this list's count with the
    /// number of rows in the gift table.
    /// </summary>
    readonly List<int> mReceiveRechargeGift = [];
    readonly List<int> mRechargeRebateReceives = [];
    readonly List<int> mRechargeRebateCanReceives = [];
    bool mMonthCardFinish = true;
    bool mRechargeRebateFinish = true;

    /// <summary>All that the player has ever paid.</summary>
    public int mCurRecharge { get; private set; }

    public bool IsShowRechargeRedSign { get; set; }

    /// <summary>The player's card, or else the one that is for sale.</summary>
    public CSVMonthCard? mMonthCard { get; private set; }

    public int mMonthCardLeftDays { get; private set; }

    public int mMonthCardState { get; private set; }

    public bool mMonthCardViewed { get; set; }

    /// <summary>
    /// Also true when the player has no card, since InitMonthCardData then sets 0 days.
    /// </summary>
    public bool IsMonthCardExpired => mMonthCardLeftDays < 1;

    /// <summary>No message sets it: the rebate by tiers has given way to the one that pays gold back.</summary>
    public TimeLimitPeriod? mRechargeRebateTimePeriod { get; set; }

    /// <summary>What was paid in the rebate's time, the gold that comes back for it, and whether that is taken.</summary>
    public int SumMoney { get; set; }

    public int RechargeGold { get; set; }

    public bool RechargeBackReceive { get; set; }

    /// <summary>The opening gift is taken.</summary>
    public bool TapGoldReceive { get; set; }

    /// <summary>
    /// With costs of 10, 50 and 100 and 60 paid, this gives 2. News carries the number, so reaching
    /// another gift changes its entry.
    /// </summary>
    int ThanksReached => CSVRechargeGift.DataList.Count(row => row.iNeedCost <= mCurRecharge);

    public void InitRechargeGift(PBRechargeAwardGiftActivity? thanks)
    {
        if (thanks is null)
            return;

        IsShowRechargeRedSign = true;
        mCurRecharge = thanks.rechargeValue;
        // Only gifts already taken are recorded. Ids from an earlier message stay, as nothing
        // clears the list.
        foreach (var gift in thanks.gifts.Where(gift => gift.state == RechargeGiftState_Receive))
            ReceiveRechargeGift(gift.giftId);
    }

    public void ReceiveRechargeGift(int giftId) => AddOnce(mReceiveRechargeGift, giftId);

    public bool IsReceiveRechargeGift(int giftId) => mReceiveRechargeGift.Contains(giftId);

    public void FirstOpenRechargeCloseRedSign() => IsShowRechargeRedSign = false;

    public void InitMonthCardData(PBMonthCardActivity? card)
    {
        if (card is null)
            return;

        // Even a message without a card opens the tab, so that a card can be offered for sale.
        mMonthCardFinish = false;
        if (card.cardId > 0)
        {
            // A card id that the table lacks keeps the former card, though the days and the state
            // are still taken from the message.
            mMonthCard = CSVMonthCard.DataList.Find(row => row.iID == card.cardId) ?? mMonthCard;
            mMonthCardLeftDays = card.lastDays;
            mMonthCardState = card.awardState;
            return;
        }

        // No card is held: 0 days marks it as expired, and the table's first row becomes the one
        // on offer. The state isn't touched, because the red dot ignores it while the card is
        // expired.
        mMonthCardLeftDays = 0;
        if (CSVMonthCard.DataList is [var first, ..])
            mMonthCard = first;
        else
            MyLog.LogWarning("CSVMonthCard表中没有数据");
    }

    public void BuyMonthCardSuccess()
    {
        // The card's full time replaces the days left and isn't added to them. Without a card row
        // the result is 0 days, which still counts as expired.
        mMonthCardLeftDays = mMonthCard?.iContinueTime ?? 0;
        mMonthCardState = MonthCardState_CanReceiveCard;
    }

    public void ReceiveMonthCard() => mMonthCardState = MonthCardState_ReceiveCard;

    /// <summary>Nothing shows the rebate by tiers, so nothing of it is kept.</summary>
    public void InitRechargeRebateData(ProtoRechargeRebateActivity? rebate)
    {
    }

    public void ReceiveRechargeRebateData(int rebateId)
    {
        // A missing period is treated like one that has ended.
        if (mRechargeRebateTimePeriod is not { IsOn: true } || mRechargeRebateReceives.Contains(rebateId))
        {
            MyLog.Log($"ReceiveRecharge活动时间结束或已经领取此奖励，rebateId={rebateId}");
            return;
        }

        mRechargeRebateReceives.Add(rebateId);
        mRechargeRebateCanReceives.Remove(rebateId);
    }

    public int GetRechargeRebateState(int rebateId)
    {
        // Received takes precedence over receivable, and an id of 0 or less is never either.
        if (rebateId > 0 && mRechargeRebateReceives.Contains(rebateId))
            return RechargeRebateState_Receive;

        var isReady = rebateId > 0 && mRechargeRebateCanReceives.Contains(rebateId);
        return isReady ? RechargeRebateState_CanReceive : RechargeRebateState_NotReceive;
    }

    public void ReceiveNewRechargeInfo(S2CRechargeBackResponse info)
    {
        SumMoney = info.sum;
        RechargeGold = info.backGold;
        RechargeBackReceive = info.recive;
        // Having paid nothing hides the tab. A sum of 60 lets it show, even after the gold is
        // taken, for RechargeBackReceive affects only the red dot.
        mRechargeRebateFinish = info.sum == 0;
    }

    public void ReceiveTaptapGift(S2CTapGoldResponse gift) => TapGoldReceive = gift.result;
}
