using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>One feature of the game, as the server plays it. The server finds every class derived from this one by itself.</summary>
public abstract class Feature : IDisposable
{
    protected LocalServer Server { get; private set; } = null!;

    public virtual void Dispose()
    {
    }

    internal void Join(LocalServer server)
    {
        Server = server;
        Listen();
    }

    /// <summary>Gives a new role what it begins with.</summary>
    internal protected virtual void OnCreated(Player player)
    {
    }

    /// <summary>Adds the feature's part to what a player is told when he enters the game.</summary>
    internal protected virtual void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
    }

    /// <summary>Adds the feature's part to what a player is told when he enters a map that all players share.</summary>
    internal protected virtual void OnEnteredScene(Player player, S2CEnterScene scene)
    {
    }

    /// <summary>Runs when a player's link to the game has closed.</summary>
    internal protected virtual void OnLeft(Player player)
    {
    }

    /// <summary>Runs once for a player on each day on which he plays: before he is told his state, or at midnight.</summary>
    internal protected virtual void OnNewDay(Player player)
    {
    }

    /// <summary>Runs after that for a player who was in the game at midnight, and has to hear what is new.</summary>
    internal protected virtual void OnMidnight(Player player)
    {
    }

    /// <summary>Runs once on each day on which the server runs.</summary>
    internal protected virtual void OnNewDay()
    {
    }

    /// <summary>Runs once in each second of the server's time for everybody who plays.</summary>
    internal protected virtual void OnSecond(Player player)
    {
    }

    /// <summary>Runs once in each second of the server's time.</summary>
    internal protected virtual void OnSecond()
    {
    }

    /// <summary>Runs each time the server has been moved on, for what can't wait a second.</summary>
    internal protected virtual void OnStep()
    {
    }

    /// <summary>Names the requests, events and GM words that the feature answers.</summary>
    protected virtual void Listen()
    {
    }

    protected void OnLobby<T>(Action<Player, T> handler) where T : ProtoMessage, IToLobby, new() =>
        Server.Lobby.Handlers.On<T>((client, request) => Call(client, request, handler));

    protected void OnLogic<T>(Action<Player, T> handler) where T : ProtoMessage, IToNode, new() =>
        Server.Logic.Handlers.On<T>((client, request) => Call(client, request, handler));

    protected void OnBattle<T>(Action<Player, T> handler) where T : ProtoMessage, IToNode, new() =>
        Server.Battle.Handlers.On<T>((client, request) => Call(client, request, handler));

    /// <summary>Hears of what other features raise, also of kinds that are derived from this one.</summary>
    protected void On<T>(Action<T> listener) where T : class => Server.Listen(this, listener);

    protected void OnWord(string word, Action<Player, GmWords> act) => Server.Feature<GmLines>().Add(word, act);

    /// <summary>A client that hasn't logged in gets no answer.</summary>
    static void Call<T>(Client client, T request, Action<Player, T> handler)
    {
        if (client.Player is { } player)
            handler(player, request);
    }
}
