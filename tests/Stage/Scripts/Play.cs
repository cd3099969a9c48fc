using System.Collections.Frozen;
using System.Reflection;
using Engine;
using Server;
using Stage.Driving;

namespace Stage.Scripts;

/// <summary>One run of a script: a server, and the games of all who play on it.</summary>
public sealed class Play(TextWriter output, StageWindow? window = null, int luck = 1) : IDisposable
{
    static readonly FrozenDictionary<string, (StepAttribute Mark, Action<Play, Line> Run)> Steps = typeof(Play).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(method => method.IsDefined(typeof(StepAttribute)))
        .Select(method => (Mark: method.GetCustomAttribute<StepAttribute>()!, Run: method.CreateDelegate<Action<Play, Line>>()))
        .ToFrozenDictionary(step => step.Mark.Word);

    readonly Dictionary<string, Seat> seats = [];

    public StageServer Host { get; } = new(luck: luck);

    public TextWriter Output { get; } = output;

    /// <summary>Null when no pictures are taken.</summary>
    public StageWindow? Window { get; } = window;

    /// <summary>The player whose hands the steps move.</summary>
    public string Account { get; set; } = "Edda";

    /// <summary>The game of that player; it is started when it doesn't run.</summary>
    public Seat Seat => seats.GetValueOrDefault(Account) ?? Start(() => new GameDriver(Host, Account));

    public GameDriver Game => Seat.Game;

    public IEnumerable<string> Accounts => seats.Keys;

    /// <summary>What random play begins from.</summary>
    public Random Dice { get; } = new(luck);

    /// <summary>Parts of errors that the script expects.</summary>
    public List<string> Allowed { get; } = [];

    public Dictionary<string, object?> Remembered { get; } = [];

    /// <summary>The folder of the script that runs.</summary>
    public string Folder { get; private set; } = Checkout.Journeys;

    /// <summary>Throws a <see cref="StageException"/> that names file and line when a step fails.</summary>
    public void RunFile(string path)
    {
        var outer = Folder;
        Folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        try
        {
            foreach (var (index, text) in File.ReadLines(path).Index())
                Run(path, index + 1, text);
        }
        finally
        {
            // A step that fails may be begun anew.
            Folder = outer;
        }
    }

    void Run(string path, int number, string text)
    {
        try
        {
            Run(text);
        }
        catch (Exception error)
        {
            throw new StageException(
                $"{Path.GetFileName(path)}:{number}: {text.Trim()}\n{(error is StageException ? error.Message : error)}");
        }
    }

    public void Run(string text)
    {
        var words = NodePath.Split(text.Trim(), ' ').TakeWhile(word => !word.StartsWith('#')).ToList();
        if (words.Count > 0)
            Run(new Line(words));
    }

    public void Run(Line line)
    {
        if (!Steps.TryGetValue(line[0], out var step))
            throw new StageException($"The steps are {string.Join(", ", Steps.Keys.Order())}");

        if (step.Mark.IsOutside)
            step.Run(this, line[1..]);
        else
            Seat.Run(() => step.Run(this, line[1..]));
        CheckLogs();
    }

    /// <summary>Does something as each player in turn.</summary>
    public void Everybody(Action deed)
    {
        var current = Account;
        foreach (var account in Accounts.ToArray())
        {
            Account = account;
            deed();
        }

        Account = current;
    }

    /// <summary>Gives the current player a game. All games take their frames together.</summary>
    public Seat Start(Func<GameDriver> start)
    {
        var seat = seats[Account] = new Seat(start);
        seat.Run(() => Window?.Fit());
        seat.Game.World.World.Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Info)
                Output.WriteLine(entry.Text);
        };
        seat.Game.Stepped = seconds =>
        {
            foreach (var other in seats.Values.Where(other => other != seat))
                other.Run(() => other.Game.OwnFrame(seconds));
            CheckLogs();
        };
        return seat;
    }

    /// <summary>Does something while loading and path searches get no more time in a frame than they do for a player.</summary>
    public void WithBudgets(Action deed)
    {
        var background = Game.World.World.Get<Background>();
        background.LiftsBudgets = false;
        try
        {
            deed();
        }
        finally
        {
            background.LiftsBudgets = true;
        }
    }

    public void Quit(string account)
    {
        if (!seats.Remove(account, out var seat))
            return;

        Window?.Forget(seat);
        seat.Dispose();
    }

    /// <summary>What the current player sees; nothing when no game runs.</summary>
    public string Describe()
    {
        var text = "";
        seats.GetValueOrDefault(Account)?.Run(() => text = $"{Account} in {Game.Scene}:\n{ScreenText.Describe()}");
        return text;
    }

    /// <summary>How the player is: hunger and wounds make steps fail that have nothing to do with them.</summary>
    public string DescribePlayer()
    {
        if (!seats.TryGetValue(Account, out var seat) || seat.Game.Server.Players.Of(Account).FirstOrDefault() is not { } player)
            return "";

        var vitals = player.Get<VitalState>();
        var state = $"health {vitals.Health}, food {vitals.Hunger}, water {vitals.Thirst}, mind {vitals.Mind}";
        var lack = vitals.Hunger == 0 || vitals.Thirst == 0 ? ", which costs health all the time" : "";
        return $"{player.Name} is at level {player.Get<RoleState>().Level}: {state}{lack}.";
    }

    /// <summary>Ends all games in order; what they log on their way out counts too.</summary>
    public void Finish()
    {
        foreach (var account in Accounts.ToArray())
            Quit(account);
        Host.Stop();
        CheckLogs();
    }

    public void Dispose()
    {
        foreach (var seat in seats.Values)
        {
            seat.Run(seat.Game.World.World.Quit);
            seat.Game.World.Forget();
            seat.Dispose();
        }

        Host.Dispose();
    }

    void CheckLogs()
    {
        if (Host.Errors.Count == 0 && seats.Values.All(seat => seat.Game.World.Entries.Count == 0))
            return;

        var faults = Host.Errors.Select(error => $"Server: {error}").ToList();
        Host.Errors.Clear();
        foreach (var world in seats.Values.Select(seat => seat.Game.World))
        {
            faults.AddRange(world.Entries.Where(entry => entry.Level != LogLevel.Info).Select(entry => entry.ToString()));
            world.Forget();
        }

        faults.RemoveAll(fault => Allowed.Exists(fault.Contains));
        if (faults.Count > 0)
            throw new LoggedException(string.Join('\n', faults.Distinct()));
    }
}
