using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Sells goods and packs for gold.</summary>
sealed class ShopSales : Feature
{
    const int ForGold = 1;
    const int ADay = 2;

    protected override void Listen()
    {
        OnLogic<GetShopInfoRequest>((player, _) => TellBought(player));
        OnLogic<RefreshShopPriceRequest>((player, _) => TellPrices(player));
        OnLogic<PurchaseMallRequest>(Sell);
    }

    /// <summary>Daily limits begin anew with each day of the players' calendar.</summary>
    ShopState StateOf(Player player)
    {
        var state = player.Get<ShopState>();
        if (state.Day == Server.Today)
            return state;

        state.Day = Server.Today;
        foreach (var good in Server.Tables.CSVStoreGoods.Where(row => row.iLimitedType == ADay))
            state.Bought.Remove(good.iID);
        return state;
    }

    void TellBought(Player player)
    {
        var answer = new GetShopInfoResponse();
        answer.mallList.AddRange(StateOf(player).Bought.Select(pair => new PbShopMallInfo { mallId = pair.Key, restrictNum = pair.Value }));
        player.Send(answer);
    }

    void TellPrices(Player player)
    {
        var answer = new RefreshShopPriceResponse();
        foreach (var row in Server.Tables.CSVStoreGoods)
            answer.mallList.Add(new PbShopSalesVolumesInfo { mallId = row.iID, unitPrice = row.iPrice });
        player.Send(answer);
    }

    void Sell(Player player, PurchaseMallRequest request)
    {
        if ((OfferOf(player, request.mallId) ?? PackOf(request.mallId)) is not { Price: > 0 } offer)
        {
            player.Tell("txt_server_not_for_sale");
            return;
        }

        var bought = StateOf(player).Bought;
        var bags = new Bags(Server, player);
        if (offer.Most > 0 && bought.GetValueOrDefault(request.mallId) >= offer.Most)
            player.Tell("txt_server_limit_reached");
        else if (player.Get<Purse>().Gold < offer.Price)
            player.Tell("txt_server_no_gold");
        else if (!bags.GiveAll(offer.Items))
            player.Tell("txt_server_bags_full");
        else
        {
            player.SpendGold(offer.Price);
            var count = bought[request.mallId] = bought.GetValueOrDefault(request.mallId) + 1;
            bags.Tell();
            player.Send(new PurchaseMallResponse { mallInfo = new PbShopMallInfo { mallId = request.mallId, restrictNum = count } });
        }
    }

    Offer? OfferOf(Player player, int id)
    {
        if (Server.Tables.CSVStoreGoods.Find(row => row.iID == id) is not { iOnSale: 1 } row)
            return null;

        var levels = ConfigText.ToV2(row.sLevelCondition, ';');
        var level = player.Get<RoleState>().Level;
        var item = new ProtoBaseItem { itemId = row.iItemId, itemCount = row.iNum };
        return level >= levels.X && level <= levels.Y ? new Offer(row.iPrice, row.iLimitedType > 0 ? row.iLimitedNum : 0, [item]) : null;
    }

    Offer? PackOf(int id) => Server.Tables.CSVCashStore.Find(row => row.iGiftPackID == id) is { iSellable: > 0, iPayType: ForGold } row
        ? new Offer(row.iGmoney, row.iLimitType > 0 ? row.iLimitParameter : 0, ItemTexts.Read(row.sPackItem))
        : null;

    sealed record Offer(int Price, int Most, List<ProtoBaseItem> Items);
}
