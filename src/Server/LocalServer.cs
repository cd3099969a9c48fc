using System.Security.Cryptography;
using CSV;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>The whole game server for players on one machine: three ports, the players' state and all features.</summary>
public sealed partial class LocalServer : IDisposable
{
    const long MillisecondsOfAnHour = 3_600_000;
    const int HoursOfADay = 24;

    readonly List<Feature> features = [];
    double sinceSecond;
    double sinceSave;

    /// <param name="folder">Keeps the players' files.</param>
    /// <param name="wires">Where clients come from.</param>
    /// <param name="reportError">Told of everything that goes wrong; the console is told when nobody else is.</param>
    public LocalServer(string folder, TableSet tables, Wires wires, Action<string, Exception?>? reportError = null)
    {
        ReportError = reportError ?? ((text, error) => Console.Error.WriteLine($"Server: {text} {error}"));
        Tables = tables;
        Players = new PlayerStore(folder, this);
        Lobby = new Gate<LobbyClient, IToLobby>(this, wires.Listen(), wire => new LobbyClient(this, wire));
        Logic = new Gate<NodeClient, IToNode>(this, wires.Listen(), wire => new NodeClient(this, wire));
        Battle = new Gate<NodeClient, IToNode>(this, wires.Listen(), wire => new NodeClient(this, wire));
        foreach (var type in typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract))
            features.Add((Feature)Activator.CreateInstance(type)!);
        foreach (var feature in features)
            feature.Join(this);
    }

    public string Address => "127.0.0.1";

    public TableSet Tables { get; }

    public ServerClock Clock { get; } = new();

    /// <summary>The day of the players' calendar.</summary>
    internal long Today => (Clock.Now / MillisecondsOfAnHour + Clock.TimeZone) / HoursOfADay;

    public PlayerStore Players { get; }

    public Gate<LobbyClient, IToLobby> Lobby { get; }

    public Gate<NodeClient, IToNode> Logic { get; }

    public Gate<NodeClient, IToNode> Battle { get; }

    public TestSwitches Switches { get; } = new();

    /// <summary>Decides what chance decides. Tests seed it.</summary>
    public Random Dice { get; set; } = new(RandomNumberGenerator.GetInt32(int.MaxValue));

    /// <summary>Where the payment platform reports.</summary>
    public Payments Payments => features.OfType<Payments>().Single();

    internal Action<string, Exception?> ReportError { get; }

    /// <summary>Moves the server on: answers what has come and lets its clocks run.</summary>
    public void Advance(double seconds)
    {
        Clock.Advance(seconds);
        Lobby.Update();
        Logic.Update();
        Battle.Update();
        for (sinceSecond += seconds; sinceSecond >= 1; sinceSecond--)
            PassSecond();

        sinceSave += seconds;
        if (sinceSave < PlayerStore.SaveInterval)
            return;

        sinceSave = 0;
        Players.Save();
    }

    public void Dispose()
    {
        StopThread();
        foreach (var feature in features)
            feature.Dispose();
        Lobby.Dispose();
        Logic.Dispose();
        Battle.Dispose();
        Players.Save();
    }

    internal void Create(Player player)
    {
        foreach (var feature in features)
            feature.OnCreated(player);
        Players.Save();
    }

    internal void Enter(Player player, ProtoEnterMapResponse snapshot)
    {
        foreach (var feature in features)
            feature.OnEntered(player, snapshot);
    }

    internal void EnterScene(Player player, S2CEnterScene scene)
    {
        foreach (var feature in features)
            feature.OnEnteredScene(player, scene);
    }

    void PassSecond()
    {
        foreach (var feature in features)
            Try(feature, feature.OnSecond);
        foreach (var player in Players.All.Where(player => player.IsPlaying))
            foreach (var feature in features)
                Try(feature, () => feature.OnSecond(player));
    }

    /// <summary>A fault in one feature is reported, and the others go on.</summary>
    void Try(Feature feature, Action act)
    {
        try
        {
            act();
        }
        catch (Exception error)
        {
            ReportError($"{feature.GetType().Name} failed", error);
        }
    }
}
