using System.Globalization;
using System.Security.Cryptography;
using CSV;
using Rules;
using Zell.Network;

namespace Server;

/// <summary>The whole game server for players on one machine: three ports, the players' state and all features.</summary>
public sealed partial class LocalServer : IDisposable
{
    const int HoursOfADay = 24;

    readonly Dictionary<string, string> texts = [];
    double sinceSecond;
    double sinceSave;
    bool isStopped;

    /// <param name="folder">Keeps the players' files.</param>
    /// <param name="wires">Where clients come from.</param>
    /// <param name="reportError">Told of everything that goes wrong; the console is told when nobody else is.</param>
    public LocalServer(string folder, TableSet tables, Wires wires, Action<string, Exception?>? reportError = null)
    {
        ReportError = reportError ?? ((text, error) => Console.Error.WriteLine($"Server: {text} {error}"));
        Tables = tables;
        MakingLevels = new(tables);
        foreach (var text in tables.CSVstringtable)
            texts[text.sID] = text.sValue;
        Players = new PlayerStore(folder, this);
        Lobby = new Gate<LobbyClient, IToLobby>(this, wires.Listen(), wire => new LobbyClient(this, wire));
        Logic = new Gate<NodeClient, IToNode>(this, wires.Listen(), wire => new NodeClient(this, wire));
        Battle = new Gate<NodeClient, IToNode>(this, wires.Listen(), wire => new NodeClient(this, wire));
        JoinFeatures();
    }

    public string Address => "127.0.0.1";

    public TableSet Tables { get; }

    internal MakingLevels MakingLevels { get; }

    public ServerClock Clock { get; } = new();

    /// <summary>The day of the players' calendar. It never goes back, whatever the clock does.</summary>
    internal long Today => Math.Max(Get<Calendar>().Day, (Clock.Now / Hour + Clock.TimeZone) / HoursOfADay);

    public PlayerStore Players { get; }

    public Gate<LobbyClient, IToLobby> Lobby { get; }

    public Gate<NodeClient, IToNode> Logic { get; }

    public Gate<NodeClient, IToNode> Battle { get; }

    /// <summary>Where clients come in, in the order in which the server opened the ports.</summary>
    public IEnumerable<int> Ports => [Lobby.Port, Logic.Port, Battle.Port];

    public TestSwitches Switches { get; } = new();

    /// <summary>Decides what chance decides. Tests seed it.</summary>
    public Random Dice { get; set; } = new(RandomNumberGenerator.GetInt32(int.MaxValue));

    internal Action<string, Exception?> ReportError { get; }

    /// <summary>What one feature keeps for all players: a class marked <see cref="SavedAttribute"/>, saved together with them.</summary>
    public T Get<T>() where T : class, new() => Players.Shared.Get<T>();

    /// <summary>Saves at the end of this step: goods have changed hands.</summary>
    public void SaveSoon() => sinceSave = PlayerStore.SaveInterval;

    /// <summary>The text of a key, with values in its gaps.</summary>
    public string Text(string key, params object[] values) =>
        !texts.TryGetValue(key, out var text) ? key : values.Length == 0 ? text : string.Format(CultureInfo.InvariantCulture, text, values);

    /// <summary>Moves the server on: answers what has come and lets its clocks run.</summary>
    public void Advance(double seconds)
    {
        Clock.Advance(seconds);
        Lobby.Update();
        Logic.Update();
        Battle.Update();
        TellAll(static feature => feature.OnStep());
        for (sinceSecond += seconds; sinceSecond >= 1; sinceSecond--)
            PassSecond();

        sinceSave += seconds;
        if (sinceSave < PlayerStore.SaveInterval)
            return;

        sinceSave = 0;
        Players.Save();
    }

    public void Dispose() => Stop(saves: true);

    /// <summary>Ends as in a crash: what was not saved before is lost.</summary>
    public void Kill() => Stop(saves: false);

    void Stop(bool saves)
    {
        if (isStopped)
            return;

        isStopped = true;
        StopThread();
        Lobby.Dispose();
        Logic.Dispose();
        Battle.Dispose();
        foreach (var feature in features)
            feature.Dispose();
        if (saves)
            Players.Save(looksAtAll: true);
        Players.Flush();
        if (saves && Players.Failure is { } failure)
            ReportError("The game can't be saved", failure);
    }
}
