using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Starts the offers that last for a while, when the client asks and the player has really earned them.</summary>
sealed class TimedGifts : Feature
{
    const int Repeats = 2;
    const int Level = 1;
    const int Building = 3;
    const int Starved = 4;
    const int Killed = 5;
    const int Visited = 6;

    /// <summary>Why a gift can't be bought now; null when it can.</summary>
    public string? Refusal(Player player, CSVGift row) => OfferOf(player, row) switch
    {
        { isPurchase: true } => "txt_gift_haveBuy",
        { } offer when Age(offer) <= (long)row.iDuration * Second && Server.IsInSeason(row.sActDuration) =>
            PostOffice.Refusal(Server, player, ItemTexts.Read(row.sGiftItem)),
        _ => "txt_gift_invalid",
    };

    public void Deliver(Player player, CSVGift row)
    {
        OfferOf(player, row)!.isPurchase = true;
        PostOffice.Give(Server, player, row.sGiftName, ItemTexts.Read(row.sGiftItem));
        player.Send(new PurchaseGiftResponse { giftId = row.iGiftID });
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.giftInfoList.AddRange(player.Get<ShopState>().Gifts);

    protected override void Listen()
    {
        OnLogic<TriggerGiftRequest>(Start);
        On<Died>(death => death.Player.Get<ShopState>().HasDied = true);
        OnWord("offerGifts", (_, _) => Server.Switches.HoldsGiftsBack = false);
    }

    static ProtoGiftInfo? OfferOf(Player player, CSVGift row) => player.Get<ShopState>().Gifts.Find(offer => offer.giftId == row.iGiftID);

    /// <param name="since">When the offer was made the last time: it takes another visit to earn it again.</param>
    static bool Holds(Player player, int condition, int value, long since = 0) => condition switch
    {
        Level => player.Get<RoleState>().Level >= value,
        Building => player.Get<HomeState>().Buildings.Exists(building => building.buildId == value),
        Starved or Killed => player.Get<ShopState>().HasDied,
        Visited => player.Get<RaidState>().Records.Exists(record => IsLoss(record.Info) && record.Info.destructionTime > since),
        _ => false,
    };

    static bool IsLoss(PbAttackHomeInfo raid) => raid.attackType != RaidLog.Wave && !raid.isVictory;

    long Age(ProtoGiftInfo offer) => Server.Clock.Now - offer.triggerTime;

    void Start(Player player, TriggerGiftRequest request)
    {
        var row = Server.Tables.CSVGift.Find(row => row.iGiftID == request.giftId);
        var starts = row is not null && !Server.Switches.HoldsGiftsBack && IsEarned(player, row);
        if (starts)
        {
            var state = player.Get<ShopState>();
            state.HasDied &= row!.iTriggeringconditions is not (Starved or Killed);
            state.Gifts.RemoveAll(offer => offer.giftId == request.giftId);
            state.Gifts.Add(new() { giftId = request.giftId, triggerTime = Server.Clock.Now });
        }

        player.Send(new TriggerGiftResponse { isSuccess = starts, giftId = request.giftId, triggerTime = Server.Clock.Now });
    }

    bool IsEarned(Player player, CSVGift row)
    {
        var before = OfferOf(player, row);
        var needed = Numbers.IntOrZero(row.sTriggeringParam.Split(';')[0]);
        return Server.IsInSeason(row.sActDuration)
            && Server.CanMake(player, row.sGiftItem)
            && (row.iConfigID == 0 || row.iConfigID == player.Get<RoleState>().Type)
            && (before is null || (row.iGiftType == Repeats && Age(before) > (long)row.iResetTime * Second))
            && !(row.iEndCondition is Level or Building && Holds(player, row.iEndCondition, row.iEndParam))
            && Holds(player, row.iTriggeringconditions, needed, before?.triggerTime ?? 0);
    }
}
