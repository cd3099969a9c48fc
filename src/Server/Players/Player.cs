using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>One role of the game: its state, and its links while somebody plays it.</summary>
public sealed class Player(PlayerFile file)
{
    public long Id => file.Id;

    public string Account => file.Account;

    public LobbyClient? Lobby { get; set; }

    public NodeClient? Logic { get; set; }

    public NodeClient? Battle { get; set; }

    public bool IsPlaying => Logic is not null;

    /// <summary>What one feature keeps about this player. It lasts from one run of the server to the next.</summary>
    public T Get<T>() where T : class, new() => file.Get<T>();

    /// <summary>Tells the player's map; nothing happens while he isn't there.</summary>
    public void Send<T>(T message) where T : ProtoMessage, IFromNode => Logic?.Send(message);

    /// <summary>Shows a line of text, which also ends the client's waiting for an answer.</summary>
    public void Tell(string text) => Send(new ProtoNoticeMessageResponse { content = text });

    internal void Save() => file.Save();
}
