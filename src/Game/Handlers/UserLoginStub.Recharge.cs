/*
 * Turns a recharge order from the server into a payment for the platform's SDK. FindProduct finds
 * the goods in the local tables, the order supplies number, price and signature, and the result
 * goes to the SDK as JSON.
 */
using System.Globalization;
using System.Text.Json;
using Game.ServerCore.pb;
using SDK;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Network;

partial class UserLoginStub
{
    /// <summary>
    /// Kept as a decimal so that the division is exact: 1234 becomes "12.34", 650 "6.5" and 600
    /// "6". The invariant culture keeps the point from turning into a comma.
    /// </summary>
    const decimal Hundredths = 100;

    protected override void OnProtoRechargeOrderResponse(PBCMD code, ProtoRechargeOrderResponse ret)
    {
        WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
        var order = ret.order;
        // A product with a null or empty platform id counts as not found, since the platform
        // couldn't be told what to sell. The wait has ended by then.
        if (NetData.Instance.MainPlayerData is not { } player || FindProduct(order.payForId) is not { Id.Length: > 0 } product)
        {
            MyLog.LogError($"充值道具不存在 ： {order.payForId}");
            return;
        }

        // Null where no platform SDK is present; the payment is then built but not handed to
        // anyone.
        var platform = SdkMgr.Instance.Sdk;
        platform?.PayUpload();
        var payment = new PayData
        {
            ProductOrderNo = order.orderId,
            OrderGoodsId = order.ordergoodsId,
            Amount = (order.rechargeVlue / Hundredths).ToString("0.##", CultureInfo.InvariantCulture),
            OrderSubject = product.Name,
            RoleName = player.Name,
            ExtrasParams = order.extr,
            PaySign = order.sign,
            ServerName = LocalData.Instance.DefaultSvrName ?? "",
            RoleLevel = player.Level,
            Type = product.Table,
        };
        ShuShuSDKMgr.Instance.TimeEvent("pay_order_pop");
        platform?.Pay(JsonSerializer.Serialize(payment));
    }

    /// <summary>
    /// The tables are searched in a fixed order and the first hit wins, so an id found in two of
    /// them is sold as the earlier kind. The last argument becomes the payment's Type.
    /// </summary>
    static Product? FindProduct(int id)
    {
        var tables = LocalData.Instance;
        if (tables.StoreRecharge.TryGetValue(id, out var recharge))
            return new Product(recharge.sProductID, recharge.sNmae, "recharge");
        if (tables.TimeLimitGiftDict.TryGetValue(id, out var gift))
            return new Product(gift.sProductID, gift.sGiftName, "gift");
        if (tables.CashStore.TryGetValue(id, out var pack))
            return new Product(pack.sProductID, pack.sName, "cashStore");
        // Month cards count only once the sign-in data has been loaded; before that their ids are
        // treated as unknown.
        return NetData.Instance.ActivitySignInData is not null && tables.MonthCards.TryGetValue(id, out var card)
            ? new Product(card.sProductID, card.sName, "monthCard")
            : null;
    }

    /// <param name="Id">The platform's name of the product.</param>
    sealed record Product(string Id, string Name, string Table);
}
