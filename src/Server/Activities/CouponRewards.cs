using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>What comes of spending coupons: thanks at certain sums, gold back once in a round, and the month card.</summary>
sealed class CouponRewards : Activity
{
    const int GoldBackForACoupon = 2;

    /// <summary>Only a card that ran until now has news: today's tin, or its end.</summary>
    protected internal override void OnMidnight(Player player)
    {
        TellRebate(player);
        if (player.Get<ActivityState>().CardEnd >= Server.Today)
            TellCard(player);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        snapshot.activity.rechargeAwardGift = Thanks(player);
        snapshot.activity.monthCard = Card(player);
    }

    protected override void Listen()
    {
        OnLogic<PBRechargeAwardGiftActivityInfoRequest>((player, _) =>
            player.Send(new PBRechargeAwardGiftActivityInfoResponse { activity = Thanks(player) }));
        OnLogic<PBRechargeAwardGiftActivityAchiveRequest>((player, request) => TakeThanks(player, request.giftId));
        OnLogic<C2SRechargeBackRequest>((player, _) => TellRebate(player));
        OnLogic<C2SGetRechargeBackRequest>((player, _) => TakeRebate(player));
        OnLogic<PBMonthCardActivityInfoRequest>((player, _) => TellCard(player));
        OnLogic<PBMonthCardActivityAwardRequest>((player, _) => UseCard(player));
        On<Ordering>(RefuseSecondCard);
        On<CouponsSpent>(Count);
    }

    void Count(CouponsSpent deed)
    {
        var state = deed.Player.Get<ActivityState>();
        var round = ThisRound(deed.Player);
        if (Server.Tables.CSVMonthCard.Find(row => row.iID == deed.ProductId) is { } card)
        {
            state.CardId = card.iID;
            state.CardEnd = Server.Today + card.iContinueTime;
            state.CardUsed = 0;
        }
        if (!round.HasRebate)
            round.Coupons += deed.Coupons;
        TellRebate(deed.Player);
    }

    PBRechargeAwardGiftActivity Thanks(Player player)
    {
        var spent = player.Get<ShopState>().CouponsSpent;
        var taken = player.Get<ActivityState>().ThanksTaken;
        var thanks = new PBRechargeAwardGiftActivity { rechargeValue = spent };
        thanks.gifts.AddRange(
            from row in Server.Tables.CSVRechargeGift
            select new PBRechargeAwardGift { giftId = row.iID, state = StateOf(spent >= row.iNeedCost, taken.Contains(row.iID)) });
        return thanks;
    }

    void TakeThanks(Player player, int id)
    {
        var row = Server.Tables.CSVRechargeGift.Find(row => row.iID == id);
        var answer = new PBRechargeAwardGiftActivityAchiveResponse { giftId = id };
        answer.items.AddRange(ItemTexts.Read(row?.PackOf(player.Get<RoleState>().Type).Given ?? ""));
        if (GiveOnce(player, player.Get<ShopState>().CouponsSpent >= row?.iNeedCost,
            player.Get<ActivityState>().ThanksTaken, id, answer.items))
            player.Send(answer);
    }

    void TellRebate(Player player)
    {
        var round = ThisRound(player);
        player.Send(
            new S2CRechargeBackResponse { sum = round.Coupons, backGold = round.Coupons * GoldBackForACoupon, recive = round.HasRebate });
    }

    void TakeRebate(Player player)
    {
        if (ThisRound(player) is { HasRebate: false, Coupons: > 0 } round)
        {
            round.HasRebate = true;
            player.AddGold(round.Coupons * GoldBackForACoupon);
            player.Tell("txt_added_gold", round.Coupons * GoldBackForACoupon);
        }

        TellRebate(player);
    }

    PBMonthCardActivity Card(Player player)
    {
        var state = player.Get<ActivityState>();
        return state.CardEnd <= Server.Today ? new() : new()
        {
            cardId = state.CardId,
            lastDays = (int)(state.CardEnd - Server.Today),
            awardState = state.CardUsed == Server.Today ? Taken : Ready,
        };
    }

    void TellCard(Player player) => player.Send(new PBMonthCardActivityInfoResponse { activity = Card(player) });

    void RefuseSecondCard(Ordering order)
    {
        if (Card(order.Player).lastDays > 0 && Server.Tables.CSVMonthCard.Exists(row => row.iID == order.ProductId))
            order.Refusal = "txt_server_card_runs";
    }

    void UseCard(Player player)
    {
        var card = Card(player);
        var answer = new PBMonthCardActivityAwardResponse();
        answer.items.AddRange(ItemTexts.Read(Server.Tables.CSVMonthCard.Find(row => row.iID == card.cardId)?.sPackItem ?? ""));
        if (!Give(player, card.awardState, answer.items))
            return;

        player.Get<ActivityState>().CardUsed = Server.Today;
        player.Send(answer);
    }
}
