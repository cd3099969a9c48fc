using System.Security.Cryptography;
using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>
/// Takes relief coupons, which are free, for what elsewhere costs money. An order is paid and delivered in one step, whatever a platform
/// says about it afterwards.
/// </summary>
sealed class Payments : Feature
{
    const int CouponsADay = 2;
    const int Hundredths = 100;
    const int NumberLength = 12;

    /// <summary>Milliseconds that the client's own note about the goods is left alone.</summary>
    const int ReceiptDelay = 2000;

    /// <summary>Those of the days on which he didn't play have been put by for him.</summary>
    protected internal override void OnNewDay(Player player)
    {
        var state = player.Get<ShopState>();
        for (var day = state.Day; day > 0 && day < Server.Today && state.Coupons < CouponRules.Most; day++)
            state.Coupons = Math.Min(CouponRules.Most, state.Coupons + CouponsADay);
    }

    protected override void Listen()
    {
        OnLobby<ProtoRechargeOrderRequest>((player, request) => Order(player, request.payForId));
        OnWord("coupons", (player, words) => player.Get<ShopState>().Coupons = words.Int(0));
    }

    void Order(Player player, int id)
    {
        var state = player.Get<ShopState>();
        var product = Find(player, id);
        var ordering = new Ordering(player, id) { Refusal = product is { Price: > 0 } ? product.Refusal : "txt_server_not_for_sale" };
        if (ordering.Refusal is null)
            Server.Raise(ordering);
        if ((ordering.Refusal ?? (state.Coupons < product!.Price ? "txt_server_no_coupons" : null)) is { } refusal)
        {
            player.Tell(refusal, state.Coupons, CouponsADay);
            return;
        }

        state.Coupons -= product!.Price;
        state.CouponsSpent += product.Price;
        player.Lobby?.Send(new ProtoRechargeOrderResponse { order = Describe(player, id, product.Price) });
        product.Deliver();
        player.Send(new ProtoRechargeOrderResultResponse { payForId = id });
        Server.Raise(new CouponsSpent(player, id, product.Price));
        Server.Feature<Remarks>().Say(player, "txt_server_coupons_left", [state.Coupons], ReceiptDelay);
        Server.SaveSoon();
    }

    ProtoRechargeOrder Describe(Player player, int id, int price) => new()
    {
        orderId = Convert.ToHexString(RandomNumberGenerator.GetBytes(NumberLength)),
        playerId = player.Id,
        appTime = Server.Clock.Now,
        payForId = id,
        rechargeVlue = price * Hundredths,
        extr = "",
        backUrl = "",
        sign = "",
    };

    /// <summary>The month card has nothing to deliver here: the activities start it when they hear of the coupons.</summary>
    Product? Find(Player player, int id)
    {
        var tables = Server.Tables;
        if (tables.CSVRecharge.Find(row => row.iRechargeID == id) is { } gold)
            return new(gold.iPrice, null, () => player.AddGold(gold.iGetGold));
        if (tables.CSVGift.Find(row => row.iGiftID == id) is { } gift)
        {
            var gifts = Server.Feature<TimedGifts>();
            return new(gift.iGiftPrce, gifts.Refusal(player, gift), () => gifts.Deliver(player, gift));
        }

        if (tables.CSVCashStore.Find(row => row.iGiftPackID == id) is { iPayType: ShopRows.ForCoupons } pack && Server.Offers(player, pack))
        {
            var refusal = player.Get<ShopState>().MayBuy(id, pack.iLimitType, pack.iLimitParameter)
                ? PostOffice.Refusal(Server, player, ItemTexts.Read(pack.sPackItem))
                : "txt_server_limit_reached";
            return new(pack.iPrice, refusal, () => GivePack(player, pack));
        }

        return tables.CSVMonthCard.Find(row => row.iID == id) is { } card ? new(card.iPrice, null, () => { }) : null;
    }

    /// <summary>Counts a pack as bought and hands it over.</summary>
    internal void GivePack(Player player, CSVCashStore pack)
    {
        player.Get<ShopState>().Count(pack.iGiftPackID);
        PostOffice.Give(Server, player, pack.sName, ItemTexts.Read(pack.sPackItem));
    }

    sealed record Product(int Price, string? Refusal, Action Deliver);
}
