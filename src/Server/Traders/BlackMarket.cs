using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>What the merchant wants on her present visit; null before her first.</summary>
[Saved("blackMarket")]
public sealed class BlackMarketState
{
    public ProtoBlackmarketeer? Visit { get; set; }

    /// <summary>How many pieces of gear she has taken on it.</summary>
    public int GearTaken { get; set; }
}

/// <summary>
/// Lets the merchant who visits the home buy a few lots of goods for gold, other ones on each visit, and what weapons and clothes the player can
/// spare.
/// </summary>
sealed class BlackMarket : Feature
{
    const int MerchantPoint = 1;
    const int VisitTime = 7200;
    const int Lots = 5;

    /// <summary>Less than what the shop takes for anything, or one could live on carrying its goods to her.</summary>
    const float WorthOfGold = 12;

    /// <summary>The part by which a lot may be worth more or less than what she pays: all of them pay alike.</summary>
    const float Leeway = 0.2f;

    /// <summary>She asks for nothing that is worth more a piece, for each level of the player.</summary>
    const float WorthPerLevel = 3;

    const int Goods = 1;

    /// <summary>What stacks higher is a kind of money.</summary>
    const int LargestStack = 100;

    /// <summary>For less nobody empties his crates; for more he would only gather for her.</summary>
    const int LeastGold = 3, MostGold = 7;

    /// <summary>Somebody can bring so many along in passing.</summary>
    const int LargestLot = 12;

    /// <summary>
    /// She takes so many pieces of gear each time that the player comes home, and so many on one visit, or he would make some for her. Nor does she
    /// take what is nearly worthless.
    /// </summary>
    const int Spares = 3, MostSpares = 6, LeastWorth = 24;

    /// <summary>Gear has been worn.</summary>
    const float WorthOfGoldInGear = 15;

    /// <summary>Guests see the merchant too, but she trades with the host alone.</summary>
    internal ProtoBlackmarketeer? SeenAt(Player host) =>
        Present(host) is { } visit ? new() { appearanceTime = visit.appearanceTime, keepTime = visit.keepTime } : null;

    protected override void Listen()
    {
        On<HomeShown>(Visit);
        OnLogic<ProtoBackBlackmarkItemRequest>(Buy);
    }

    ProtoBlackmarketeer? Present(Player player) => player.Get<BlackMarketState>().Visit is { } visit
        && Server.Clock.Now < visit.appearanceTime + visit.keepTime * TimeSpan.MillisecondsPerSecond ? visit : null;

    void Visit(HomeShown shown)
    {
        var level = shown.Owner.Get<RoleState>().Level;
        if (Server.Tables.CSVHomeFixedFunc.Find(row => row.iType == MerchantPoint && row.iOpenLevel <= level) is not { } point)
            return;
        if (Alibis.FindInTrouble(Server, shown.Owner, point.iNPCID) is { } elsewhere)
        {
            Server.Feature<Remarks>().Say(shown.Owner, "txt_server_merchant_held_up", [elsewhere.sMapName]);
            return;
        }

        var state = shown.Owner.Get<BlackMarketState>();
        if (Present(shown.Owner) is not { } visit)
        {
            state.Visit = visit = Arrive(level);
            state.GearTaken = 0;
        }

        shown.Answer.blackmarketeer = visit;
        visit.backItems.RemoveAll(lot => Server.Tables.IsGear(lot.itemId));
        visit.backItems.AddRange(SparesOf(shown.Owner).Take(MostSpares - state.GearTaken));
    }

    IEnumerable<ProtoBlackMarketItem> SparesOf(Player player)
    {
        var bags = new Bags(Server, player);
        return bags.Pocket.Items.Concat(bags.ExtraBag.Items)
            .Where(own => Server.Tables.IsGear(own.itemId) && Server.Feature<Equipment>().CanSpare(player, own))
            .Select(own => Server.Tables.Item(own.itemId)).OfType<CSVItemAll>().Distinct().Where(static row => row.fItemValue >= LeastWorth)
            .OrderBy(static row => row.fItemValue).Take(Spares)
            .Select(static row => new ProtoBlackMarketItem
            {
                itemId = row.iItemID,
                itemNum = 1,
                price = Math.Max(1, (int)MathF.Round(row.fItemValue / WorthOfGoldInGear)),
            });
    }

    ProtoBlackmarketeer Arrive(int level)
    {
        var visit = new ProtoBlackmarketeer { appearanceTime = Server.Clock.Now, keepTime = VisitTime };
        var goods = Server.Tables.CSVItemAll
            .Where(row => row is { iItemType: Goods, iMaxCount: <= LargestStack, fItemValue: > 0 } && row.fItemValue <= WorthPerLevel * level
                && Server.MakingLevels.Of(row.iItemID) <= level && LotsOf(row).Any())
            .ToArray();
        Server.Dice.Shuffle(goods);
        foreach (var row in goods.Take(Lots))
        {
            var lots = LotsOf(row).ToArray();
            var (count, gold) = lots[Server.Dice.Next(lots.Length)];
            visit.backItems.Add(new() { itemId = row.iItemID, itemNum = count, price = gold });
        }
        return visit;
    }

    /// <summary>How many of something she may ask for, and what she pays for that.</summary>
    static IEnumerable<(int Count, int Gold)> LotsOf(CSVItemAll item) =>
        from gold in Enumerable.Range(LeastGold, MostGold - LeastGold + 1)
        let count = (int)MathF.Round(gold * WorthOfGold / item.fItemValue)
        where count is > 0 and <= LargestLot && MathF.Abs(count * item.fItemValue / (gold * WorthOfGold) - 1) <= Leeway
        select (count, gold);

    /// <summary>She takes whole lots only, and all that are offered or none. What lies in the player's boxes counts as well.</summary>
    void Buy(Player player, ProtoBackBlackmarkItemRequest request)
    {
        if (Present(player) is not { } visit || !player.Get<LocationState>().IsAtHome(Server.Clock.Now))
        {
            player.Tell("txt_server_merchant_gone");
            return;
        }

        var stock = new Materials(Server, player);
        var offer = request.srl.Zip(request.num, (srl, count) => (Stack: stock.Find(srl)?.Item, Count: count)).ToList();
        var lots = visit.backItems.FindAll(lot => lot.backNum < lot.itemNum
            && offer.Where(part => part.Stack?.itemId == lot.itemId).Sum(part => (long)part.Count) == lot.itemNum);
        if (lots.Count == 0 || request.srl.Distinct().Count() != offer.Count || !offer.TrueForAll(part =>
            part is { Stack: { } stack, Count: > 0 } && part.Count <= stack.itemCount && lots.Exists(lot => lot.itemId == stack.itemId)))
        {
            player.Tell("txt_blackmerchant_speak2");
            return;
        }

        offer.ForEach(part => stock.Find(part.Stack!.itemSrl)!.Value.Holder.Grow(part.Stack, -part.Count));
        var answer = new ProtoBackBlackmarkItemResponse();
        foreach (var lot in lots)
        {
            lot.backNum = lot.itemNum;
            answer.itemId.Add(lot.itemId);
            answer.itemNum.Add(lot.backNum);
        }

        player.Get<BlackMarketState>().GearTaken += lots.Count(lot => Server.Tables.IsGear(lot.itemId));
        stock.Tell();
        player.AddGold(lots.Sum(lot => lot.price));
        player.Send(answer);
        Server.SaveSoon();
    }
}
