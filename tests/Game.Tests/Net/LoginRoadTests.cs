/*
 * Plays the login against a server run by the test, and checks what the interface is told and what
 * the client keeps. Most tests build a ServedGame, start LogIn or EnterGame, then let frames pass
 * with Run for a fixed time or Until for a condition, and look at the collected messages, the
 * server's players and NetData. Where a message counts as proof, the list is cleared first, since
 * it also holds what earlier steps caused. The last test needs no game: it compares the writable
 * properties of NetData with a list of names.
 */
using System.Reflection;
using Game.ServerCore.pb;
using SDK;
using Zell;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.Net;

public class LoginRoadTests
{
    [GameFact]
    public void ANewPlayerCreatesARoleAndFindsItAgain()
    {
        // The role's id is remembered from the first login, so that the second can be tied to the
        // same role and not just to some player who is playing.
        using var game = new ServedGame();
        game.EnterGame();
        var role = NetData.Instance.AccountData!.CurSelectedCharacter;
        Assert.True(role > 0);

        game.RestartServer();
        // The first login has left an OnLoginScene in the list; without this the check below, that
        // nobody is invited to create a role again, would fail.
        game.Messages.Clear();
        game.LogIn();
        game.Until(() => game.Server.Players.Find(role) is { IsPlaying: true }, "the same role on the map");
        Assert.False(game.Has(UIMsg.MsgCode.OnLoginScene));
        Assert.Equal(NetLoginInfo.State.None, ServedGame.Login.CurState);
        Assert.Equal("edda", ServedGame.Login.AccName);
    }

    [GameFact]
    public void ALongQueueIsShownAndAskedAfterUntilItIsThePlayersTurn()
    {
        using var game = new ServedGame();
        game.Server.Switches.QueueAhead = 20;
        game.LogIn();
        // Seven seconds bring the ticket but no update, and two more bring the update, so the
        // first question after the queue has to fall between the seventh and the ninth second.
        game.Run(7);
        Assert.True(game.Has(UIMsg.MsgCode.OnLoginTicketRecv));
        Assert.False(game.Has(UIMsg.MsgCode.OnLoginTicketUpdate));
        game.Run(2);
        Assert.True(game.Has(UIMsg.MsgCode.OnLoginTicketUpdate));

        // A ticket that the server has forgotten is replaced by a new one.
        game.Messages.Clear();
        game.Server.Lobby.Clients[0].Ticket = null;
        game.Until(() => game.Has(UIMsg.MsgCode.OnLoginTicketRecv), "a new ticket");

        // With nobody ahead any more, the waiting client gets on by itself; the test doesn't log
        // in again.
        game.Server.Switches.QueueAhead = 0;
        game.Until(() => game.Has(UIMsg.MsgCode.OnLoginScene), "the login");
    }

    [GameFact]
    public void AnotherVersionOfTheProtocolIsToldAndGoesNoFurther()
    {
        using var game = new ServedGame();
        game.LogIn();
        game.Until(() => game.Server.Lobby.Clients.Count > 0, "the call");
        // An empty answer is sent by hand once the client has called, and the server is then told
        // to refuse the client's own request, so that its regular answer doesn't settle the
        // matter.
        game.Server.Lobby.Clients[0].Send(new ProtoVersionConfirmResponse());
        game.Server.Switches.Refuse<ProtoVersionConfirmRequest>();
        // Forty seconds in steps of 0.05 are about 800 frames. The time is fixed because the test
        // must also see that no second message and no new call follow; Single fails on none as
        // well as on two.
        game.Run(40, 0.05f);
        Assert.Empty(game.Server.Lobby.Clients);
        var box = Assert.IsType<UINetMsgData>(game.Messages.Single(message => message.Code == UIMsg.MsgCode.NetMessage).Data);
        Assert.Equal((UINetMsgData.code_incorrect_protocol, "msg_box_invalid_version"), (box.NetMsgCode, box.sContent));
        Assert.Null(NetData.Instance.LoginInfo);
    }

    [GameFact]
    public void APlatformThatKnowsNobodyIsAskedToLogInFirst()
    {
        using var game = new ServedGame();
        var platform = new FakePlatform();
        SdkMgr.Instance.Sdk = platform;
        GameDefine.LoginSDK = true;
        // The empty name leaves the client without an account, so it has to turn to the platform:
        // one login is asked for there and the state stays Normal.
        game.LogIn("");
        game.Run(1);
        Assert.Equal(1, platform.Logins);
        Assert.Equal(NetLoginInfo.State.Normal, ServedGame.Login.CurState);

        var request = new ProtoSDKLoginRequest();
        ServedGame.Login.GetDeviceModel(ref request);
        // The order counts as well as the content, because the two sequences are compared item by
        // item.
        Assert.Equal([1, 3, 5, 6, 2, 4, 13], request.infos.Select(info => info.type));
    }

    [GameFact]
    public void ANewRoleIsReportedToThePlatform()
    {
        using var game = new ServedGame();
        game.LogIn();
        game.Until(() => game.Has(UIMsg.MsgCode.OnLoginScene), "the invitation to create a role");
        var host = new Host();
        game.World.World.Get<ApplicationHost>().CurrentActivity = host;
        // The platform is switched on only after the login by name has reached the choice of a
        // role, so that login doesn't go through it. The host is in place before Init, and the
        // role is created last, so that its report finds them ready.
        GameDefine.LoginSDK = true;
        SdkMgr.Instance.ChannelId = "shop";
        SdkMgr.Instance.Sdk = new AndroidSDK();
        SdkMgr.Instance.Sdk.Init();
        ServedGame.CreateRole();
        game.Until(() => host.Calls.Contains("onEventRegister shop,True"), "the report");
        game.Until(() => host.Calls.Exists(call => call.Contains("\"EventType\":\"create\"")), "what the platform keeps about the role");
        game.World.Expect("submit");
    }

    [GameFact]
    public void TheLoginScreenBeginsWithoutTheLastPlayer()
    {
        using var game = new ServedGame();
        game.EnterGame();
        game.Until(() => NetData.Instance.MainPlayerData is not null, "the player's state");
        // This flag lives in ClansManager and not in NetData, so the check below also shows that
        // clearing the cache reaches beyond the class itself.
        ClansManager.Instance.NewDonate = true;
        NetData.Instance.ClearAllCache();
        var data = NetData.Instance;
        Assert.Equal((null, null, null, false), (data.MainPlayerData, data.AccountData, data.Mails, ClansManager.Instance.NewDonate));
        Assert.True(data is { ServerTime: not null, HeroData: not null, Options: not null, LoginInfo: not null });
    }

    /// <summary>New state has to take a side: it is marked as the player's own, or named here.</summary>
    [Fact]
    public void OnlyWhatTheNextLoginReplacesOutlastsAPlayer()
    {
        // CanWrite is also true for a property whose setter isn't public, so such state has to
        // take a side too. The mark is looked up by the name of its type.
        var lasting = typeof(NetData).GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(state => state.CanWrite && state.CustomAttributes.All(mark => mark.AttributeType.Name != "PlayersOwnAttribute"));
        // The names are sorted without regard to case, which puts mPlayerRoleHairBody between
        // LoginInfo and NetAchieveData. A new name must be entered at its sorted place, or the
        // texts differ.
        Assert.Equal(
            "ActivitySignInData ArsenalData DeadType_BeforeRelive FirstNotiMapChest HeroData LoginInfo mPlayerRoleHairBody NetAchieveData "
            + "NetStoreData Options RoleCreatedTime ServerTime",
            string.Join(' ', lasting.Select(state => state.Name).Order(StringComparer.OrdinalIgnoreCase)));
    }

    sealed class Host : IApplicationSide
    {
        public List<string> Calls { get; } = [];

        /// <summary>
        /// A call becomes the method, a space and the arguments joined by commas: onEventRegister
        /// with "shop" and true is kept as "onEventRegister shop,True", which is the text the test
        /// looks for.
        /// </summary>
        public void Call(string method, params object[] arguments) => Calls.Add($"{method} {string.Join(',', arguments)}");

        public T? CallStatic<T>(string method) => default;
    }
}
