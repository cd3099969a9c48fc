/*
 * Checks the pings between client and server: the clock and delay taken from them, the notice for
 * a slow link, and what follows when answers stop. The constructor enters the game and clears the
 * messages, so counts start from nothing. Tests slow down or silence the server through its
 * Switches, let game time run, and read NetworkManager, the server time or the collected messages.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Game.Tests.Net;

public sealed class HeartbeatTests : IDisposable
{
    readonly ServedGame game = new();

    public HeartbeatTests()
    {
        game.EnterGame();
        game.Run(1);
        game.Messages.Clear();
    }

    public void Dispose() => game.Dispose();

    [GameFact]
    public void TheClockFollowsTheServerAndTheDelayIsMeasured()
    {
        game.Server.Switches.Delay = 0.2;
        game.Run(11);
        Assert.InRange(NetworkManager.Instance.SignalTime, 0.2f, 0.25f);
        // The client's clock runs behind the server's by about the delay of 200 milliseconds.
        Assert.InRange(game.Server.Clock.Now - NetData.Instance.ServerTime!.currentTimeMillis, 190, 260);
        Assert.Empty(game.Messages);

        // At a delay of 3 seconds the signal time reads 0.46, not 3.
        game.Server.Switches.Delay = 3;
        game.Run(11);
        Assert.Equal(0.46f, NetworkManager.Instance.SignalTime);
    }

    [GameFact]
    public void AServerThatRepeatsTheClientsTimeDoesNotHoldTheClockBack()
    {
        var clock = NetData.Instance.ServerTime!;
        // A socket made by hand, so the test decides which time comes back in the answer.
        var link = new NetworkManager.InnerSocket();
        var sent = clock.currentTimeMillis;
        link.PostPingSent(sent);
        game.Run(0.5);
        // The answer repeats the time at which the ping was sent half a second ago. The clock must
        // keep that half second and not jump back.
        link.OnHeartbeatBack(0, sent);
        Assert.InRange(clock.currentTimeMillis - sent, 400, 600);
        // A time ahead of the clock is taken over exactly.
        link.OnHeartbeatBack(0, sent + 9000);
        Assert.Equal(sent + 9000, clock.currentTimeMillis);
    }

    [GameFact]
    public void AnUnstableLinkIsShownUntilItAnswers()
    {
        game.Server.Switches.Delay = 7;
        game.Run(11);
        Assert.Equal("txt_network_unstable", Notices().Single());
        // The first answer that comes in time posts the notice again with null, which takes it off
        // the screen.
        game.Server.Switches.Delay = 0;
        game.Run(20);
        Assert.Null(Notices().Last());
    }

    [GameTheory]
    [InlineData(ESocketCode.Lobby)]
    [InlineData(ESocketCode.Logic)]
    public void ADeafServerIsLeftAfterTwoMinutes(ESocketCode link)
    {
        if (link == ESocketCode.Lobby)
            game.Server.Switches.Refuse<ProtoLobbyPingRequest>();
        else
            game.Server.Switches.Refuse<ProtoLogicPingRequest>();
        // Either link is kept for 124 seconds and given up within the next 10. The server counts
        // the player as playing throughout.
        game.Run(124, 0.05f);
        Assert.False(game.Has(UIMsg.MsgCode.ShowMapReconnecting));
        game.Run(10, 0.05f);
        Assert.True(game.Has(UIMsg.MsgCode.ShowMapReconnecting));
        Assert.True(game.Server.Players.All.Single().IsPlaying);
    }

    [GameFact]
    public void ALinkThatStaysBrokenIsReportedOnce()
    {
        game.Server.Switches.Refuse<ProtoLogicPingRequest>();
        // Without the login data the link stays broken. The run of 200 seconds goes well past the
        // limit of two minutes, so a second report would be seen.
        NetData.Instance.LoginInfo = null;
        game.Run(200, 0.05f);
        Assert.Equal(1, game.Messages.Count(message => message.Code == UIMsg.MsgCode.NetMessage));
    }

    [GameFact]
    public void APauseTakesTheNoticeAway()
    {
        NetworkManager.Instance.OnGamePause(true);
        NetworkManager.Instance.OnGamePause(false);
        game.Run(1);
        Assert.Equal([null], Notices());
    }

    /// <summary>
    /// The query is lazy and is run anew at each use, so it covers the messages up to that moment.
    /// </summary>
    IEnumerable<object?> Notices() =>
        game.Messages.Where(message => message.Code == UIMsg.MsgCode.ShowTipMsgAlways).Select(message => message.Data);
}
