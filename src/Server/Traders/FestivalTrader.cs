/*
 * Keeps a count per player of the trader's swaps and answers two requests: one for the current
 * counts, one for a swap. Both reach the counts through UsedBy, which empties them once the
 * round's number has changed, so no timer is needed. Swap makes its checks first and changes
 * belongings only afterwards; its answer is either a text key, which Listen tells the player, or
 * null once it has sent the response itself.
 */
using Game.ServerCore.pb;

namespace Server;

/// <summary>How often a player has used each of the festival trader's offers in one round.</summary>
[Saved("festivalTrader")]
public sealed class FestivalTraderState
{
    public long Round { get; set; }

    public Dictionary<int, int> Used { get; set; } = [];
}

/// <summary>Lets the festival trader swap materials for goods, a few times in each round. He sends somebody to the crates.</summary>
sealed class FestivalTrader : Feature
{
    const int Activity = 2;

    /// <summary>
    /// Taken from the first row of the exchange table, 0 if that is empty. Swap accepts only offers
    /// that carry the same number.
    /// </summary>
    int TraderId => Server.Tables.CSVMaterialExchange.FirstOrDefault()?.iConfigID ?? 0;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        (snapshot.activity ??= new()).festivalmarketeer = Describe(player);

    protected override void Listen()
    {
        OnLogic<ProtoFestivalmarketeerInfoRequest>((player, _) =>
            player.Send(new ProtoFestivalmarketeerInfoResponse { marketeer = Describe(player) }));
        OnLogic<ProtoFestivalmarketeerExchangeRequest>((player, request) =>
        {
            if (Swap(player, request) is { } refusal)
                player.Tell(refusal);
        });
    }

    /// <summary>
    /// Hands out the saved dictionary itself, not a copy, so what Swap writes into it is kept in
    /// the player's state.
    /// </summary>
    Dictionary<int, int> UsedBy(Player player)
    {
        var state = player.Get<FestivalTraderState>();
        var round = Round.Of(Server, player).Number;
        if (state.Round != round)
        {
            state.Round = round;
            state.Used = [];
        }
        return state.Used;
    }

    ProtoFestivalmarketeer Describe(Player player)
    {
        var trader = new ProtoFestivalmarketeer { id = TraderId };
        foreach (var (id, count) in UsedBy(player))
            trader.items.Add(new() { configId = id, exchangeNum = count });
        return trader;
    }

    /// <summary>Answers the key of a refusal, or null.</summary>
    string? Swap(Player player, ProtoFestivalmarketeerExchangeRequest request)
    {
        if (request.activityId != Activity || Server.Tables.CSVTimeLimitActivity.Find(row => row.iID == Activity) is not { } fair
            || !Server.IsInSeason(fair.sActDuration)
            || Server.Tables.CSVMaterialExchange.Find(row => row.iFormulaID == request.exchgangeId && row.iConfigID == TraderId)
                is not { } offer)
            return "txt_NPCtask_overed";

        var used = UsedBy(player);
        var stock = new Materials(Server, player, withBelt: true);
        // With a maximum of 3, a count of 2 still passes and becomes 3; the next request is
        // refused.
        if (used.GetValueOrDefault(offer.iFormulaID) >= offer.iExchangeMax)
            return "txt_NPCtask_can_not_task";
        if (Drops.HasAllHeMayBuild(Server, player, offer.iProductID))
            return "txt_NPCtask_has_enough";

        List<(int Id, int Count)> price =
        [
            (offer.iMaterialID1, offer.iMaterailCount1),
            (offer.iMaterialID2, offer.iMaterailCount2),
            (offer.iMaterialID3, offer.iMaterailCount3),
        ];
        // Money is counted and taken in the bags alone, whereas goods go through the stock, which
        // was opened with the belt.
        var money = price.FindAll(need => stock.Bags.IsMoney(need.Id));
        var goods = price.FindAll(need => !stock.Bags.IsMoney(need.Id));
        if (!stock.Has(goods) || money.Exists(need => stock.Bags.CountOf(need.Id) < need.Count))
            return "txt_NPCtask_Materias_not_enough";
        // This is the last step that can refuse, so it comes before the payment: a player without
        // room loses nothing. Space that the payment would free doesn't count yet.
        if (!stock.Bags.GiveAll([new() { itemId = offer.iProductID, itemCount = offer.iProductCount }]))
            return "txt_server_bags_full";

        money.ForEach(need => stock.Bags.Take(need.Id, need.Count));
        stock.Take(goods);
        stock.Tell();
        var count = used[offer.iFormulaID] = used.GetValueOrDefault(offer.iFormulaID) + 1;
        player.Send(
            new ProtoFestivalmarketeerExchangeResponse { activityId = Activity, exchgangeId = offer.iFormulaID, exchgangeNum = count });
        Server.SaveSoon();
        return null;
    }
}
