/*
 * Checks what the client does with news the lobby sends unasked: notices, the message of a login
 * elsewhere, and recharge orders. The constructor enters the game and clears the messages of the
 * entry. Tell then sends one message from the lobby to the client, and the tests read the messages
 * posted to the interface or the orders noted by FakePlatform.
 */
using CSV;
using Game.ServerCore.pb;
using SDK;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Game.Tests.Net;

public sealed class LobbyNewsTests : IDisposable
{
    readonly ServedGame game = new();

    public LobbyNewsTests()
    {
        game.EnterGame();
        game.Run(1);
        game.Messages.Clear();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Values are filled in when the text and its parameters fit. With a stray brace, or with one
    /// value for two places, the text is shown as it came, and an empty text shows nothing.
    /// </summary>
    [GameTheory]
    [InlineData("The dam closes at {0}.", "nine", "The dam closes at nine.")]
    [InlineData("The dam closes {at {0}.", "nine", "The dam closes {at {0}.")]
    [InlineData("{0} and {1}", "one", "{0} and {1}")]
    [InlineData("Rain {tonight}", null, "Rain {tonight}")]
    [InlineData("", null, null)]
    public void NoticesAreShownAsFarAsTheyMakeSense(string content, string? value, string? shown)
    {
        var notice = new ProtoNoticeMessageResponse { content = content };
        if (value is not null)
            notice.contentParams.Add(value);
        Tell(notice);
        Assert.Equal(shown, game.Messages.SingleOrDefault(message => message.Code == UIMsg.MsgCode.ShowTipMsg)?.Data);
    }

    [GameFact]
    public void WhoIsLoggedInElsewhereLeavesForGood()
    {
        Tell(new ProtoNoticeMessageResponse { noticeType = 1, content = "Elsewhere" });
        // Ten seconds give a new connection time to appear. None may, so the lobby has no clients
        // at the end.
        game.Run(10);
        var box = Assert.IsType<UINetMsgData>(game.Messages.Single(message => message.Code == UIMsg.MsgCode.NetMessage).Data);
        Assert.Equal((UINetMsgData.code_logged_in_elsewhere, "Elsewhere"), (box.NetMsgCode, box.sContent));
        Assert.Null(NetData.Instance.LoginInfo);
        Assert.False(NetworkManager.Instance.IsInitialized);
        Assert.Empty(game.Server.Lobby.Clients);
    }

    [GameTheory]
    [InlineData(600, "6")]
    [InlineData(650, "6.5")]
    [InlineData(4999, "49.99")]
    [InlineData(99, "0.99")]
    public void PaymentsCarryTheExactAmount(int hundredths, string amount)
    {
        // The order is looked up by this id, so the row has to be there before the order arrives.
        LocalData.Instance.StoreRecharge[4000] = new CSVRecharge { sProductID = "rings", sNmae = "Rings" };
        var platform = new FakePlatform();
        SdkMgr.Instance.Sdk = platform;
        Tell(Order(4000, hundredths));
        // The amount is the hundredths divided by 100 without trailing zeros: 650 becomes 6.5 and
        // 600 becomes 6.
        Assert.Contains($"\"Amount\":\"{amount}\"", Assert.Single(platform.Payments));

        // Product 4001 has no row, so nothing is paid and the one payment noted is still the
        // first.
        Tell(Order(4001, hundredths));
        Assert.Single(platform.Payments);
        game.World.Expect("充值道具不存在 ： 4001");
    }

    static ProtoRechargeOrderResponse Order(int product, int hundredths) => new()
    {
        order = new() { orderId = "7", payForId = product, rechargeVlue = hundredths, extr = "", backUrl = "" },
    };

    void Tell<T>(T message) where T : ProtoMessage, IFromLobby
    {
        game.Server.Lobby.Clients[0].Send(message);
        // Lets the message travel to the client and be handled before the test looks at the
        // outcome.
        game.Run(0.1);
    }
}
