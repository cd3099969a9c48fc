using Stage.Driving;
using Stage.Scripts;
using Zell.GameData;
using Zell.Scene;

namespace Stage.Steps;

/// <summary>Lets everybody in the game play at random while links drop and the server restarts.</summary>
sealed class FidgetSteps(Play play, int seed)
{
    const int RememberedDeeds = 6;

    /// <summary>Seconds between looks at whether the screen can be left.</summary>
    const int Round = 60;

    /// <summary>
    /// What the game rightly logs when it is treated so: somebody was set down inside a building, a figure came after its panel had closed,
    /// a load had to wait for another, an advert lost its scene.
    /// </summary>
    static readonly string[] Expected = ["当前位置不可走", "资源的请求者不存在", "加载还未结束", "PlayFailed"];

    readonly Random dice = new(seed);
    readonly Fidget fidget = new(new Random(seed));
    readonly Queue<string> deeds = [];

    /// <summary>What went wrong, with the deeds before its first time.</summary>
    readonly Dictionary<string, string> faults = [];

    long Now => play.Host.Local.Clock.Now;

    /// <summary>It goes on after a fault, and tells all of them at the end.</summary>
    [Step("fidget", IsOutside = true)]
    static void Run(Play play, Line line) => new FidgetSteps(play, (int)line.Number(1)).Run(line.Seconds(0));

    void Run(double seconds)
    {
        var (first, accounts) = (play.Account, play.Accounts.ToArray());
        play.Allowed.AddRange(Expected);
        for (var round = 0; round < seconds / Round; round++)
        {
            for (var next = Now + Round * 1000; Now < next;)
            {
                play.Account = accounts[dice.Next(accounts.Length)];
                Try(() => play.Seat.Run(Act));
            }

            foreach (var account in accounts)
            {
                play.Account = account;
                Try(Recover);
            }

            Try(Upset);
        }

        play.Account = first;
        play.Output.WriteLine($"{fidget.Reached} kinds of buttons were pressed");
        if (faults.Count > 0)
            throw new StageException(string.Join("\n\n", faults.Select(fault => $"{fault.Key}\n  after {fault.Value}")));
    }

    void Act()
    {
        try
        {
            fidget.Act(play.Game);
        }
        finally
        {
            Note(fidget.Deed);
        }

        if (ScreenText.FindUnfinished() is { } label && !Fidget.MayHaveTyped(label.Text))
            throw new StageException($"{label.Object.Name} shows {label.Text}");
    }

    /// <summary>Whoever has logged out, has come back as somebody else or is stuck starts his game anew.</summary>
    void Recover()
    {
        var (isFree, isOut, screen) = (false, false, "");
        play.Seat.Run(() =>
        {
            isFree = fidget.Leave(play.Game);
            isOut = play.Game.Scene is LoadingConfig.login or LoadingConfig.selectRole
                || (!play.Game.Player.IsPlaying && play.Game.Seen("MapReconecting") is null);
            screen = string.Join(
                ' ', NodePath.Screens().SelectMany(root => root.Children).Where(item => item.ActiveSelf).Select(NodePath.ShortName));
        });
        if (isFree)
            return;

        if (!isOut)
            faults.TryAdd($"This screen of {play.Game.Scene} can't be left: {screen}", $"{string.Join("; ", deeds)}\n{play.Describe()}");
        Do("quit");
        Do("enter");
    }

    /// <summary>Something befalls the last player.</summary>
    void Upset()
    {
        var tables = play.Host.Tables;
        var map = tables.CSVMapConfig[dice.Next(tables.CSVMapConfig.Count)].iMapID;
        play.Account = play.Accounts.Order().ElementAt(dice.Next(play.Accounts.Count()));
        Do(dice.Next(12) switch
        {
            0 => "drop logic",
            1 => "drop lobby",
            2 => dice.Next(2) == 0 ? "restart" : "restart crash",
            3 => $"server delay {(dice.Next(2) == 0 ? "0" : "0.4")}",
            4 => "skip 3h",
            5 => $"gm stand:{map}",
            6 or 7 when tables.CSVMapCopy.Exists(copy => copy.iMapID == map) => $"gm map:{map}",
            8 or 9 => $"gm addItem:{tables.CSVItemAll[dice.Next(tables.CSVItemAll.Count)].iItemID}",
            _ => $"gm map:{LocalData.DefaultHomeMapId}",
        });
    }

    void Do(string step)
    {
        Note(step);
        play.Output.WriteLine($"{play.Account}: {step}");
        try
        {
            play.Run(step);
        }
        catch (StageException refusal) when (refusal.Message.Split(':')[0] is "Refused" or "That link isn't open")
        {
            Note("refused");
        }
    }

    void Note(string deed)
    {
        deeds.Enqueue($"{play.Account}: {deed}");
        if (deeds.Count > RememberedDeeds * play.Accounts.Count())
            deeds.Dequeue();
    }

    void Try(Action deed)
    {
        try
        {
            deed();
        }
        catch (StageException fault)
        {
            faults.TryAdd(fault.Message, string.Join("; ", deeds));
        }
    }
}
