using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Sells goods and packs for gold, and swaps things for copper and copper for things.</summary>
[After(typeof(Payments))]
sealed class ShopSales : Feature
{
    const int AMorning = 2;
    const int AWeek = 3;

    /// <summary>For a pack that costs no gold, in place of a morning: it comes with the stamps.</summary>
    const int ADay = 4;

    const int HandIn = 1;
    const int TakeOut = 2;

    /// <summary>By this number the diary's tasks call the shop. The client tells of it only while one of them is open.</summary>
    const int Panel = 99999;

    /// <summary>Weeks begin on Monday, and the days are counted from a Thursday.</summary>
    const int DaysBeforeThursday = 3;

    /// <summary>What a morning can do to a price, in percent. Of so many prices each happens to one, and the others stay as they are.</summary>
    static readonly int[] Swings = [-25, 20];
    const int Prices = 24;

    /// <summary>What costs more than that is never dearer, or it would need a question.</summary>
    const int Dear = 24;

    /// <summary>Of everything that the shop sells.</summary>
    IEnumerable<(int Id, int Kind)> Limits => Server.Tables.CSVStoreGoods.Select(row => (row.iID, row.iLimitedType))
        .Concat(Server.Tables.CSVCompound.Select(row => (row.iID, row.iLimitedType)))
        .Concat(Server.Tables.CSVCashStore.Select(
            row => (row.iGiftPackID, row is { iLimitType: AMorning, iPayType: not ShopRows.ForGold } ? ADay : row.iLimitType)));

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        player.Get<ShopState>().PricesMorning = 0;
        BeginMorning(player);
    }

    protected internal override void OnNewDay(Player player)
    {
        var state = player.Get<ShopState>();
        Restock(state, ADay);
        if ((state.Day + DaysBeforeThursday) / 7 != (Server.Today + DaysBeforeThursday) / 7)
            Restock(state, AWeek);
        state.Day = Server.Today;
    }

    /// <summary>What stands in an open shop is no longer yesterday's.</summary>
    protected internal override void OnMidnight(Player player)
    {
        BeginMorning(player);
        TellBought(player);
    }

    protected internal override void OnSecond(Player player)
    {
        if (BeginMorning(player))
            TellBought(player);
    }

    protected override void Listen()
    {
        OnLogic<GetShopInfoRequest>((player, _) => TellBought(player));
        OnLogic<RefreshShopPriceRequest>((player, _) => TellPrices(player));
        OnLogic<PurchaseMallRequest>(Sell);
        OnLogic<C2SConversion>(Swap);
        OnWord("copper", (player, words) => AddCopper(player, words.Int(0) - player.Get<Purse>().Copper));
    }

    /// <summary>The same for everybody on the same morning; that of the table before a player has been told any.</summary>
    static int PriceOf(CSVStoreGoods row, long morning)
    {
        var mixed = (ulong)(morning * 7919 + row.iID) * 0x9E3779B97F4A7C15 >> 40;
        var swing = morning == 0 ? 0 : Swings.ElementAtOrDefault((int)(mixed % Prices));
        return swing > 0 && row.iPrice > Dear ? row.iPrice : (row.iPrice * (100 + swing) + 50) / 100;
    }

    static void AddCopper(Player player, long amount) => player.Send(new S2CConversion { num = player.Get<Purse>().Copper += amount });

    void Restock(ShopState state, int kind)
    {
        foreach (var (id, _) in Limits.Where(offer => offer.Kind == kind))
            state.Bought.Remove(id);
    }

    /// <summary>
    /// What gold and copper buy is back on the shelves as soon as the player's sun has risen again, also when he has slept until then. Answers
    /// whether it has.
    /// </summary>
    bool BeginMorning(Player player)
    {
        var state = player.Get<ShopState>();
        var morning = Server.Feature<Waves>().MorningsOf(player);
        if (state.Morning == morning)
            return false;

        Restock(state, AMorning);
        state.Morning = morning;
        return true;
    }

    /// <summary>Limited goods are always named, so that a new day's counts replace yesterday's.</summary>
    void TellBought(Player player)
    {
        var state = player.Get<ShopState>();
        var answer = new GetShopInfoResponse();
        answer.mallList.AddRange(Limits.Where(offer => offer.Kind > 0)
            .Select(offer => new PbShopMallInfo { mallId = offer.Id, restrictNum = state.Bought.GetValueOrDefault(offer.Id) }));
        answer.mallList.Add(new() { mallId = CouponRules.CountId, restrictNum = state.Coupons });
        player.Send(answer);
    }

    /// <summary>A player pays what he was told last, also when the sun has risen since.</summary>
    void TellPrices(Player player)
    {
        var state = player.Get<ShopState>();
        state.PricesMorning = state.Morning;
        var answer = new RefreshShopPriceResponse();
        foreach (var row in Server.Tables.CSVStoreGoods.Where(row => row.iPrice > 0))
        {
            var price = PriceOf(row, state.PricesMorning);
            answer.mallList.Add(new() { mallId = row.iID, unitPrice = price, restrictNum = 100f * (price - row.iPrice) / row.iPrice });
        }

        player.Send(answer);
    }

    void Sell(Player player, PurchaseMallRequest request)
    {
        var state = player.Get<ShopState>();
        var bags = new Bags(Server, player);
        if ((GoodOf(player, request.mallId) ?? PackOf(player, request.mallId)) is not { Price: > 0 } offer)
            player.Tell("txt_server_not_for_sale");
        else if (!state.MayBuy(request.mallId, offer.LimitType, offer.Most))
            player.Tell("txt_server_limit_reached");
        else if (offer.Items.TrueForAll(IsBreath) && player.Get<VitalState>().Stamina >= new Vitals(Server, player).MostStamina)
            player.Tell("txt_server_stamina_full");
        else if (player.Get<Purse>().Gold < offer.Price)
            player.Tell("txt_server_no_gold");
        else if (!bags.GiveAll(offer.Items))
            bags.TellRoomFor(offer.Items);
        else
        {
            player.SpendGold(offer.Price);
            bags.Tell();
            player.Send(new PurchaseMallResponse { mallInfo = state.Count(request.mallId) });
            Server.Raise(new Opened(player, Panel));
        }
    }

    /// <summary>It works as soon as it is paid, and can't be kept for later.</summary>
    bool IsBreath(ProtoBaseItem item) => Server.Tables.Item(item.itemId)?.iItemType == (int)ItemTypes.Strength_1;

    void Swap(Player player, C2SConversion request)
    {
        var row = Server.Tables.CSVCompound.Find(row => row.iID == request.shopId && Server.Offers(row));
        if (request is { type: HandIn, num: > 0 } && row is { ivalue: > 0 })
            TakeForCopper(player, row, request.num);
        else if (request is { type: TakeOut, num: 1 } && row is { iPrice: > 0 })
            SellForCopper(player, row);
        else
            player.Tell("txt_server_not_for_sale");
    }

    void TakeForCopper(Player player, CSVCompound row, int count)
    {
        var bags = new Bags(Server, player);
        if (!bags.Take(row.iItemId, count))
        {
            player.Tell("txt_server_too_few_to_swap");
            return;
        }

        bags.Tell();
        AddCopper(player, (long)row.ivalue * count);
        player.Remark("txt_server_copper_got", (long)row.ivalue * count);
    }

    void SellForCopper(Player player, CSVCompound row)
    {
        var state = player.Get<ShopState>();
        var bags = new Bags(Server, player);
        if (!state.MayBuy(row.iID, row.iLimitedType, row.iLimitedNum))
            player.Tell("txt_server_limit_reached");
        else if (player.Get<Purse>().Copper < row.iPrice)
            player.Tell("txt_server_no_copper");
        else if (!bags.GiveAll([new() { itemId = row.iItemId, itemCount = row.iNum }]))
            player.Tell("txt_server_bags_full");
        else
        {
            state.Count(row.iID);
            bags.Tell();
            AddCopper(player, -row.iPrice);
            player.Remark("txt_get_goods_tips", row.sItemName, row.iNum);
        }
    }

    Offer? GoodOf(Player player, int id) => Server.Tables.CSVStoreGoods.Find(row => row.iID == id) is { } row && Server.Offers(player, row)
        ? new Offer(
            PriceOf(row, player.Get<ShopState>().PricesMorning), row.iLimitedType, row.iLimitedNum,
            [new() { itemId = row.iItemId, itemCount = row.iNum }])
        : null;

    Offer? PackOf(Player player, int id) =>
        Server.Tables.CSVCashStore.Find(row => row.iGiftPackID == id) is { iPayType: ShopRows.ForGold } row && Server.Offers(player, row)
            ? new Offer(row.iGmoney, row.iLimitType, row.iLimitParameter, ItemTexts.Read(row.sPackItem))
            : null;

    sealed record Offer(int Price, int LimitType, int Most, List<ProtoBaseItem> Items);
}
