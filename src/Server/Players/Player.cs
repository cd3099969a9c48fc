using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>One role of the game: its state, and its links while somebody plays it.</summary>
public sealed class Player
{
    /// <summary>The kind of a notice that is no answer.</summary>
    const int Unasked = 100;

    /// <summary>The kind of a notice that is no answer either, and can wait.</summary>
    const int Unhurried = 101;

    /// <summary>The kind of one that is about something at hand, and soon no news any more.</summary>
    const int Passing = 102;

    /// <summary>The kind of one that can wait, but only where the player is.</summary>
    const int Local = 104;

    /// <summary>The kind of one that takes back what isn't true any more.</summary>
    const int Untrue = 105;

    readonly LocalServer server;

    internal Player(LocalServer server, SaveFile file)
    {
        this.server = server;
        File = file;
    }

    public long Id => File.Id;

    public string Account => File.Account;

    public LobbyClient? Lobby { get; set; }

    public NodeClient? Logic { get; set; }

    public NodeClient? Battle { get; set; }

    public bool IsPlaying => Logic is not null;

    /// <summary>Played by the server, not by a person.</summary>
    public bool IsNeighbour => Id < PlayerStore.FirstId && Neighbour.Find(Id) is not null;

    /// <summary>As others see it: neighbours count too, unless they are away.</summary>
    public bool IsOnline => IsPlaying || Neighbour.Find(Id) is { DaysAway: 0 };

    public string Name => Get<RoleState>().Name;

    internal SaveFile File { get; }

    /// <summary>
    /// What one feature keeps about this player: a class marked <see cref="SavedAttribute"/>. Ask for it anew in each step.
    /// </summary>
    public T Get<T>() where T : class, new() => File.Get<T>();

    /// <summary>Tells the player's map; nothing happens while he isn't there.</summary>
    public void Send<T>(T message) where T : ProtoMessage, IFromNode => Logic?.Send(message);

    /// <summary>Tells the features what the player has done.</summary>
    internal void Raise(Deed deed) => server.Raise(deed);

    /// <summary>Shows the text of a key, which also ends the client's waiting for an answer.</summary>
    public void Tell(string key, params object[] values) => Send(new ProtoNoticeMessageResponse { content = server.Text(key, values) });

    /// <summary>Shows the text of a key that answers nothing, so the client goes on waiting for whatever it has asked.</summary>
    public void Remark(string key, params object[] values) =>
        Send(new ProtoNoticeMessageResponse { noticeType = Unasked, content = server.Text(key, values) });

    /// <summary>The same, for what doesn't matter to a player who fights. He hears it afterwards.</summary>
    public void News(string key, params object[] values) =>
        Send(new ProtoNoticeMessageResponse { noticeType = Unhurried, content = server.Text(key, values) });

    /// <summary>The same of the map on which he is. On the next one he doesn't hear it any more.</summary>
    public void LocalNews(string key, params object[] values) =>
        Send(new ProtoNoticeMessageResponse { noticeType = Local, content = server.Text(key, values) });

    /// <summary>The same of a place or a thing at hand. Later it would only puzzle him, so he may never hear it.</summary>
    public void Aside(string key, params object[] values) =>
        Send(new ProtoNoticeMessageResponse { noticeType = Passing, content = server.Text(key, values) });

    /// <summary>What he has been told isn't true any more. If he hasn't read it yet, he never does.</summary>
    public void TakeBack(string key, params object[] values) =>
        Send(new ProtoNoticeMessageResponse { noticeType = Untrue, content = server.Text(key, values) });
}
