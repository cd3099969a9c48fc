using System.Reflection;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Wyx.Services;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.UI;

namespace Stage.Steps;

/// <summary>How a script starts and ends games, prepares players, and treats server and links.</summary>
static class GameSteps
{
    /// <summary>Seconds in which the game takes what it was just told.</summary>
    const double Settling = 0.2;

    [Step("as", IsOutside = true)]
    static void As(Play play, Line line) => play.Account = line.Text(0);

    [Step("enter")]
    static void Enter(Play play, Line line)
    {
        play.Game.Enter((int)line.Number(0, 1));
        play.Game.Run(1);
    }

    [Step("quit", IsOutside = true)]
    static void Quit(Play play, Line line)
    {
        play.Quit(play.Account);
        play.Host.Advance(Settling);
    }

    /// <summary>Everybody quits, the server stops and starts, and everybody comes back.</summary>
    [Step("restart", IsOutside = true)]
    static void Restart(Play play, Line line)
    {
        var current = play.Account;
        var accounts = play.Accounts.ToArray();
        if (line.Count > 0 && line[0] == "crash")
            play.Host.Stop(crashes: true);
        foreach (var account in accounts)
            play.Quit(account);
        play.Host.Advance(Settling);
        play.Host.Start();
        foreach (var account in accounts)
        {
            play.Account = account;
            play.Run("enter");
        }

        play.Account = current;
    }

    /// <summary>The disk fails in the save that holds a gift in a clan: when that is "drafted", or when all is "marked" as whole.</summary>
    [Step("cut", IsOutside = true)]
    static void Cut(Play play, Line line)
    {
        var server = play.Host.Local;
        var isLate = line[0] == "marked";
        var folder = Path.Combine(play.Host.Folder, "players");
        server.Players.Flush();
        var isOff = false;
        server.Players.Disk.Stepped = () =>
        {
            var draft = Path.Combine(folder, "valley.state.new");
            isOff |= File.Exists(draft) && File.ReadAllText(draft).Contains("IsCollected", StringComparison.Ordinal)
                && isLate == File.Exists(Path.Combine(folder, "commit"));
            if (isOff)
                throw new IOException("The power is off");
        };
    }

    /// <summary>The server's clock leaps.</summary>
    [Step("skip", IsOutside = true)]
    static void Skip(Play play, Line line)
    {
        play.Host.Local.Clock.Advance(line.Seconds(0));
        play.Host.Advance(1);
    }

    [Step("gm")]
    static void Gm(Play play, Line line)
    {
        try
        {
            var words = line.ToString().Split(':').Select(word => word.StartsWith('$') ? $"{new Values(play).Read(word)}" : word);
            play.Host.Local.Feature<GmLines>().Run(play.Game.Player, string.Join(':', words));
        }
        catch (GmException refusal)
        {
            throw new StageException($"Refused: {refusal.Message}");
        }

        play.Game.Run(Settling);
        play.Game.Until(() => !LoadingSceneComponent.isLoading, "the end of the loading");
    }

    /// <summary>Posts a code of the interface, with a value if one is given.</summary>
    [Step("open")]
    static void Open(Play play, Line line)
    {
        var data = line.Count > 1 ? new Values(play).Read(line[1]) : null;
        WyxGameService.messageBus.Post(new UIMsg(line.Choice<UIMsg.MsgCode>(0), data is double number ? (int)number : data));
        play.Game.Run(0.5);
    }

    /// <summary>Gives the game what "--dev" gives it.</summary>
    [Step("dev")]
    static void Dev(Play play, Line line) => DebugOverlay.Install();

    [Step("drop")]
    static void Drop(Play play, Line line)
    {
        var player = play.Game.Player;
        Client? link = line.Choice<ESocketCode>(0) switch
        {
            ESocketCode.Lobby => player.Lobby,
            ESocketCode.Logic => player.Logic,
            _ => player.Battle
        };
        (link ?? throw new StageException("That link isn't open")).Dispose();
    }

    [Step("server", IsOutside = true)]
    static void Treat(Play play, Line line)
    {
        var switches = play.Host.Local.Switches;
        Action deed = line[0] switch
        {
            "stop" => () => play.Host.Stop(),
            "crash" => () => play.Host.Stop(crashes: true),
            "start" => play.Host.Start,
            "keeps" => () => play.Host.Keep(line.Text(1)),
            "resumes" => () => play.Host.Resume(line.Text(1)),
            "delay" => () => switches.Delay = line.Seconds(1),
            "queues" => () => switches.QueueAhead = (int)line.Number(1),
            "guides" => () => switches.SkipsGuide = false,
            "neighbours" => play.Host.Local.Feature<Neighbours>().MoveIn,
            "seed" => () => play.Host.Local.Dice = new Random((int)line.Number(1)),
            "ignores" => () => For(nameof(switches.Refuse), line[1]).Invoke(switches, [true]),
            "answers" => () => For(nameof(switches.Refuse), line[1]).Invoke(switches, [false]),
            "drops" => () => For(nameof(switches.DropAt), line[1]).Invoke(switches, null),
            _ => throw new StageException(
                "The server knows stop, crash, start, keeps, resumes, delay, queues, guides, neighbours, seed, ignores, answers and drops"),
        };
        deed();
    }

    static MethodInfo For(string method, string message) => typeof(TestSwitches).GetMethod(method)!.MakeGenericMethod(
        typeof(ProtoMessage).Assembly.GetTypes().FirstOrDefault(type => type.Name == message)
            ?? throw new StageException($"{message} is no message"));
}
