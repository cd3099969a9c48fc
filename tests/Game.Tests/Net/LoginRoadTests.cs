using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace GameTests;

public class LoginRoadTests
{
    [GameFact]
    public void ANewPlayerCreatesARoleAndFindsItAgain()
    {
        using var game = new ServedGame();
        game.EnterGame();
        var role = NetData.Instance.AccountData!.CurSelectedCharacter;
        Assert.True(role > 0);

        game.RestartServer();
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
        game.Run(7);
        Assert.True(game.Has(UIMsg.MsgCode.OnLoginTicketRecv));
        Assert.False(game.Has(UIMsg.MsgCode.OnLoginTicketUpdate));
        game.Run(2);
        Assert.True(game.Has(UIMsg.MsgCode.OnLoginTicketUpdate));

        // A ticket that the server has forgotten is replaced by a new one.
        game.Messages.Clear();
        game.Server.Lobby.Clients[0].Ticket = null;
        game.Until(() => game.Has(UIMsg.MsgCode.OnLoginTicketRecv), "a new ticket");

        game.Server.Switches.QueueAhead = 0;
        game.Until(() => game.Has(UIMsg.MsgCode.OnLoginScene), "the login");
    }

    [GameFact]
    public void AnotherVersionOfTheProtocolIsToldAndGoesNoFurther()
    {
        using var game = new ServedGame();
        game.LogIn();
        game.Until(() => game.Server.Lobby.Clients.Count > 0, "the call");
        game.Server.Lobby.Clients[0].Send(new ProtoVersionConfirmResponse());
        game.Server.Switches.Refuse<ProtoVersionConfirmRequest>();
        game.Run(1);
        var box = Assert.IsType<UINetMsgData>(game.Messages.Single(message => message.Code == UIMsg.MsgCode.NetMessage).Data);
        Assert.Equal((UINetMsgData.code_incorrect_protocol, "msg_box_invalid_version"), (box.NetMsgCode, box.sContent));
        Assert.Null(ServedGame.Login.Ticket);
    }
}
