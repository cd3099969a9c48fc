using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Takes orders for what is sold for money, and delivers it when the payment platform says that it is paid.</summary>
public sealed class Payments : Feature
{
    const int ForMoney = 2;
    const int Hundredths = 100;
    const int NumberLength = 12;
    const int MostOrders = 20;

    /// <summary>Known to the payment platform and to nobody else.</summary>
    readonly byte[] key = RandomNumberGenerator.GetBytes(32);

    /// <summary>What the platform calls when an order is paid. Answers false for an order that isn't signed or is delivered already.</summary>
    public bool Confirm(string order, string sign)
    {
        var player = Server.Players.All.FirstOrDefault(player => player.Get<ShopState>().Orders.ContainsKey(order));
        if (player is null || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Sign(player, order)), Encoding.UTF8.GetBytes(sign)))
            return false;

        player.Get<ShopState>().Orders.Remove(order, out var product);
        Deliver(player, product);
        player.Send(new ProtoRechargeOrderResultResponse { payForId = product });
        return true;
    }

    protected override void Listen() => OnLobby<ProtoRechargeOrderRequest>((player, request) =>
    {
        if (PriceOf(request.payForId) is not { } price)
        {
            player.Tell("txt_server_not_for_sale");
            return;
        }

        var number = Convert.ToHexString(RandomNumberGenerator.GetBytes(NumberLength));
        var orders = player.Get<ShopState>().Orders;
        if (orders.Count >= MostOrders)
            orders.Clear();
        orders.Add(number, request.payForId);
        player.Lobby?.Send(new ProtoRechargeOrderResponse
        {
            order = new ProtoRechargeOrder
            {
                orderId = number,
                playerId = player.Id,
                appTime = Server.Clock.Now,
                payForId = request.payForId,
                rechargeVlue = price * Hundredths,
                extr = "",
                backUrl = "",
                sign = Sign(player, number),
            },
        });
    });

    /// <summary>Null for what can't be ordered.</summary>
    int? PriceOf(int product) =>
        Server.Tables.CSVRecharge.Find(row => row.iRechargeID == product)?.iPrice
        ?? Server.Tables.CSVGift.Find(row => row.iGiftID == product)?.iGiftPrce
        ?? Server.Tables.CSVCashStore.Find(row => row.iGiftPackID == product && row.iPayType == ForMoney)?.iPrice;

    string Sign(Player player, string order)
    {
        var product = player.Get<ShopState>().Orders[order];
        var text = string.Create(CultureInfo.InvariantCulture, $"{player.Id} {order} {product}");
        return Convert.ToHexString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text)));
    }

    void Deliver(Player player, int product)
    {
        if (Server.Tables.CSVRecharge.Find(row => row.iRechargeID == product) is { } gold)
        {
            player.AddGold(gold.iGetGold + gold.iAddGold);
            return;
        }

        var gift = Server.Tables.CSVGift.Find(row => row.iGiftID == product);
        var pack = Server.Tables.CSVCashStore.Find(row => row.iGiftPackID == product);
        PostOffice.Deliver(Server, player, gift?.sGiftName ?? pack!.sName, Server.Text("txt_server_thanks"), [.. ItemTexts.Read(gift?.sGiftItem ?? pack!.sPackItem)]);
    }
}
