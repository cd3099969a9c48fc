using Stage.Driving;
using Stage.Scripts;
using Zell.GameData;

namespace Stage.Steps;

/// <summary>
/// Lets everybody in the game play at random while links drop and the server restarts. No game is ever started anew, so that whatever
/// piles up in one stays there.
/// </summary>
sealed class FidgetSteps(Play play, int seed, bool tellsAll)
{
    const int RememberedDeeds = 24;

    /// <summary>Seconds between looks at whether the screen can be left.</summary>
    const int Round = 60;

    /// <summary>
    /// What the game rightly warns of: a model came after its unit had gone, a load had to wait for another, somebody was set down where
    /// a thing then appeared. No error is ever excused.
    /// </summary>
    static readonly string[] Warnings = ["资源的请求者不存在", "Warning: 加载还未结束", "Warning: 当前位置不可走"];

    static readonly string[] Links = ["lobby", "logic", "battle"];

    /// <summary>What chance alone would hardly ever bring about. "next" hands over to the next player, whose name and id are NAME and ID.</summary>
    static readonly string[][] Situations =
    [
        ["gm map:101", "walk Chariot 3.3", "key F"],
        ["gm map:102", "gm wear:2025", "monster 102 5 1", "monster 103 -3 -5"],
        ["gm wear:2045", "monster 108 6 0 2", "monster 106 -6 -2"],
        ["gm stand:411", "gm raidOffer:411:0:99010", "click MapCell/EnterBtn"],
        ["gm stand:411", "gm raidOffer:411:0:ID", "click MapCell/EnterBtn"],
        [
            "gm stand:801", "click TeamEnterBtn", "click creatTeamBtn", "click CreatBtn", "next",
            "gm stand:801", "click TeamEnterBtn", "click TeamPanel/addBtn", "next", "click btnEnterMap",
        ],
        [
            "next", "gm map:90", "next", "gm stand:101", "gm friend:NAME", "click MainMenuFriend", "click FriendScrollView/\"=NAME\"",
            "click VisitBtn",
        ],
    ];

    readonly Random dice = new(seed);
    readonly Fidget fidget = new(new Random(seed + 1));
    readonly string[] accounts = [.. play.Accounts];
    readonly Queue<string> deeds = [];

    /// <summary>What went wrong, with the deeds before its first time.</summary>
    readonly Dictionary<string, string> faults = [];

    /// <summary>It goes on after a fault, and tells all of them at the end.</summary>
    [Step("fidget", IsOutside = true)]
    static void Run(Play play, Line line) => new FidgetSteps(play, play.Dice.Next(), line.Count > 1).Run(line.Seconds(0));

    void Run(double seconds)
    {
        var first = play.Account;
        play.Allowed.AddRange(Warnings);
        for (var round = 0; round < seconds / Round; round++)
        {
            Try(Befall);
            var calm = Round * dice.NextDouble();
            Act(calm);
            Try(Upset);
            Act(Round - calm);
            play.Everybody(() => Try(Recover));
        }

        play.Account = first;
        play.Output.WriteLine(fidget.Reach);
        if (faults.Count > 0)
            throw new StageException(string.Join("\n\n", faults.Select(fault => $"{fault.Key}\n  after {fault.Value}")));
    }

    void Act(double seconds)
    {
        for (var end = play.Host.Local.Clock.Now + seconds * 1000; play.Host.Local.Clock.Now < end;)
        {
            play.Account = dice.Any(accounts);
            Try(() => play.Seat.Run(Act));
        }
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

    /// <summary>Every screen must lead back to the map or to the login. From there, and after a fault, the player logs in again.</summary>
    void Recover() => play.Seat.Run(() =>
    {
        var game = play.Game;
        if (fidget.Leave(game) is { } hindrances)
            faults.TryAdd($"In {game.Scene} {hindrances}", $"{string.Join("; ", deeds)}\n{play.Describe()}");
        else if (game.IsInGame && NetData.Instance.LoginInfo?.AccName == game.Account)
            return;

        Note("logs in again");
        game.LogOut();
        game.Enter();
    });

    /// <summary>Something goes wrong with a link or the server, in the middle of whatever the players do.</summary>
    void Upset()
    {
        play.Account = dice.Any(accounts);
        switch (dice.Next(10))
        {
            case < 3:
                Do($"drop {dice.Any(Links)}");
                break;
            case 3:
                Do(dice.Next(2) == 0 ? "server stop" : "server crash");
                Act(dice.Next(20));
                Do("server start");
                break;
            case < 6:
                Do($"server delay {(dice.Next(2) == 0 ? "0" : "0.4")}");
                break;
        }
    }

    /// <summary>Leads a player to what chance alone would seldom reach.</summary>
    void Befall()
    {
        var tables = play.Host.Tables;
        var map = dice.Any(tables.CSVMapConfig).iMapID;
        var goal = tables.CSVMapCopy.Exists(copy => copy.iMapID == map) ? $"gm map:{map}" : $"gm stand:{map}";
        play.Account = dice.Any(accounts);
        Do($"gm addItem:{dice.Any(tables.CSVItemAll).iItemID}");
        Do(dice.Any<string>(
        [
            "skip 3h", "skip 1d", "gm wave:1", "gm health:0", "gm exp:2000", "gm gold:500", "gm gold:0", "gm mail:Gale:1000",
            "gm announce:Rain", "gm offerGifts", "gm stranger:701", "gm raidOffer:411", "gm passingMap:201:40", "gm played:3h",
            "gm car:1", "gm hurtHero:1:500", "gm contribution:500", "gm wave:1:1m", "gm task:107",
        ]));
        switch (dice.Next(12))
        {
            case 0:
                play.Everybody(() => Do(goal));
                break;
            case < 3:
                Do(goal);
                break;
            case 3:
                play.Everybody(() => Do($"gm stand:{map}"));
                break;
            case < 8:
                BringAbout(dice.Any(Situations));
                break;
            default:
                Do($"gm map:{LocalData.DefaultHomeMapId}");
                break;
        }

        // On a slow link the leap is still on its way. A player who went in by himself meanwhile would be sent a map that he hasn't asked for.
        Do("wait 1");
    }

    /// <summary>Somebody who is already busy, or elsewhere, doesn't get there; that is no fault.</summary>
    void BringAbout(string[] situation)
    {
        try
        {
            foreach (var step in situation)
            {
                var next = accounts[(Array.IndexOf(accounts, play.Account) + 1) % accounts.Length];
                if (step == "next")
                    play.Account = next;
                else
                    Do(step.Replace("NAME", next, StringComparison.Ordinal).Replace("ID", IdOf(next), StringComparison.Ordinal));
                if (step.StartsWith("gm", StringComparison.Ordinal))
                    play.Seat.Run(() => fidget.Leave(play.Game));
            }
        }
        catch (StageException hindrance) when (hindrance is not LoggedException)
        {
            Note("in vain");
        }
    }

    string IdOf(string account) => $"{play.Host.Local.Players.Of(account).First().Id}";

    void Do(string step)
    {
        Note(step);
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
        if (tellsAll)
            play.Output.WriteLine($"{play.Account} in {play.Game.Scene}: {deed}");
        if (deeds.Count > RememberedDeeds)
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
            Note("FAULT");
        }
    }
}
