/*
 * Cuts the connection at named points of the login and checks whether the player is brought back,
 * told, or asked. Drops maps a point's name to an action that arms the local server for one loss;
 * a test arms it, lets time pass and then compares the server's players with the messages the
 * interface got. Two further tests keep the way blocked until the client gives up, then open it
 * and call RestReConnect as the player's answer.
 */
using Game.ServerCore.pb;
using Server;
using Zell.GameData;
using Zell.Messages;

namespace Game.Tests.Net;

public class ReconnectTests
{
    /// <summary>
    /// Points where a call is turned away use TurnsAway on the listening side, and the others name
    /// the message at which the link is dropped. The actions only arm the server; the loss itself
    /// comes when the client gets there.
    /// </summary>
    static readonly Dictionary<string, Action<LocalServer>> Drops = new()
    {
        ["lobby call"] = server => server.Lobby.TurnsAway = 1,
        ["version"] = server => server.Switches.DropAt<ProtoVersionConfirmRequest>(),
        ["version answer"] = server => server.Switches.DropAt<ProtoVersionConfirmResponse>(),
        ["ticket request"] = server => server.Switches.DropAt<ProtoLoginTicketRequest>(),
        ["ticket"] = server => server.Switches.DropAt<ProtoLoginTicketResponse>(),
        ["turn"] = server => server.Switches.DropAt<ProtoTurnToLoginResponse>(),
        ["login"] = server => server.Switches.DropAt<ProtoLoginRequest>(),
        ["login answer"] = server => server.Switches.DropAt<ProtoLoginResponse>(),
        ["enter game"] = server => server.Switches.DropAt<ProtoEnterGameRequest>(),
        ["enter game answer"] = server => server.Switches.DropAt<ProtoEnterGameResponse>(),
        ["logic call"] = server => server.Logic.TurnsAway = 1,
        ["enter map"] = server => server.Switches.DropAt<ProtoEnterMapRequest>(),
        ["enter map answer"] = server => server.Switches.DropAt<ProtoEnterMapResponse>(),
        ["logic ping"] = server => server.Switches.DropAt<ProtoLogicPingRequest>(),
        ["lobby ping"] = server => server.Switches.DropAt<ProtoLobbyPingRequest>(),
    };

    /// <summary>
    /// The theory gets the keys and not the actions, so that each case is a plain text with a
    /// readable name. It has to be public and static for MemberData to find it.
    /// </summary>
    public static TheoryData<string> DropPoints => [.. Drops.Keys];

    /// <summary>The connection of a player in the game is lost, and lost again at some point of the way back.</summary>
    [GameTheory]
    [MemberData(nameof(DropPoints))]
    public void APlayerComesBackWhereverTheLinkIsLost(string point)
    {
        using var game = new ServedGame();
        game.EnterGame();
        game.Messages.Clear();

        // The first loss starts the way back, and the second is armed before any frame runs, so
        // that the client can't get past the point beforehand.
        game.Server.Logic.Clients[0].Dispose();
        Drops[point](game.Server);
        // A fixed 200 seconds instead of a condition: the ping points are reached only some time
        // after the player is back, and the return from that loss has to fit in as well.
        game.Run(200, 0.05f);

        Assert.All(game.Server.Players.All, player => Assert.True(player is { IsPlaying: true, Lobby: not null }));
        Assert.Equal((NetLoginInfo.State.None, 0, "edda"),
            (ServedGame.Login.CurState, ServedGame.Login.TryCount, ServedGame.Login.AccName));
        Assert.False(game.Has(UIMsg.MsgCode.NetMessage));
        // Last fails when there is no such message, so the notice must have appeared, and its
        // final word must be that reconnecting is over.
        Assert.Equal(false, game.Messages.Last(message => message.Code == UIMsg.MsgCode.ShowMapReconnecting).Data);
    }

    [GameTheory]
    [InlineData("no map")]
    [InlineData("no home")]
    [InlineData("closed port")]
    public void AWayInThatLeadsNowhereIsTriedAgainAndThenGivenUp(string fault)
    {
        using var game = new ServedGame();
        // The login itself still works with the block in place, because only the way from the
        // lobby to the map is shut; the client gets stuck after the role is created.
        Block(true);
        game.LogIn();
        game.Until(() => game.Has(UIMsg.MsgCode.OnLoginScene), "the invitation to create a role");
        ServedGame.CreateRole();
        game.Until(() => game.Has(UIMsg.MsgCode.NetReconnectFail), "the question whether to try again", 150, 0.05f);

        Block(false);
        // The way must be open before the player's answer is given, or the new tries would run
        // into the same fault.
        ServedGame.Login.RestReConnect();
        game.Until(() => ServedGame.Login.CurState == NetLoginInfo.State.None && game.Scene == Zell.Scene.LoadingConfig.homeland,
            "the home");
        // The tries before and after the question have to lead to the one role; a repeated
        // creation would show up here as a second player.
        Assert.Single(game.Server.Players.Of("edda"));

        // Sets the three obstacles anew each time, so a call with false lifts whichever was set.
        // For "no home" and true, the map request is let through, the home request is refused and
        // no call is turned away.
        void Block(bool isBlocked)
        {
            game.Server.Switches.Refuse<ProtoEnterMapRequest>(isBlocked && fault == "no map");
            game.Server.Switches.Refuse<ProtoPlayerHomeLandRequest>(isBlocked && fault == "no home");
            game.Server.Logic.TurnsAway = isBlocked && fault == "closed port" ? int.MaxValue : 0;
        }
    }

    /// <summary>A player who hasn't logged in yet is told at once; one who has sent the login is taken back into it.</summary>
    [GameTheory]
    [InlineData("lobby call", false)]
    [InlineData("version", false)]
    [InlineData("ticket request", false)]
    [InlineData("ticket", false)]
    [InlineData("login", true)]
    [InlineData("login answer", true)]
    [InlineData("enter game", true)]
    [InlineData("logic call", true)]
    [InlineData("enter map", true)]
    public void AFirstLoginThatIsCutOffIsToldOrTakenUpAgain(string point, bool comesBack)
    {
        // The first entry creates the role, so that the second login runs through to the map
        // without stopping at the choice of a role. LogIn makes a new NetLoginInfo, which has the
        // client start over as one who hasn't logged in.
        using var game = new ServedGame();
        game.EnterGame();
        game.Messages.Clear();

        Drops[point](game.Server);
        game.LogIn();
        game.Run(30, 0.05f);

        Assert.Equal(comesBack, game.Server.Players.All.Single().IsPlaying);
        // The two outcomes exclude each other: whoever is brought back gets no message, and
        // whoever isn't gets exactly one.
        Assert.Equal(comesBack ? 0 : 1, game.Messages.Count(message => message.Code == UIMsg.MsgCode.NetMessage));
    }

    [GameFact]
    public void AfterSixTriesThePlayerDecides()
    {
        using var game = new ServedGame();
        game.EnterGame();
        game.Messages.Clear();

        game.StopServer();
        game.Until(() => game.Has(UIMsg.MsgCode.NetReconnectFail), "the end of the tries", frameTime: 0.05f);
        // Only notices carrying true are counted, one for each try; those with false, which end
        // the notice, would spoil the number.
        Assert.Equal(6, game.Messages.Count(message => message is { Code: UIMsg.MsgCode.ShowMapReconnecting, Data: true }));

        // The restart also hands the client the lobby's current port, so it has to come before the
        // new try.
        game.RestartServer();
        ServedGame.Login.RestReConnect();
        game.Until(() => game.Server.Players.All.Single().IsPlaying, "the player on the map");
    }
}
