using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>A client at the lobby, where logins, clans, teams and friends are handled.</summary>
public sealed class LobbyClient : Client
{
    readonly AnswerSender<IFromLobby> sender;

    public LobbyClient(LocalServer server, IWire wire) : base(server, wire) => sender = new(this);

    /// <summary>The place in the login queue, which only this connection may use.</summary>
    public string? Ticket { get; set; }

    /// <summary>The account that has logged in.</summary>
    public string? Account { get; set; }

    /// <summary>The player had lost the connection.</summary>
    public bool IsReconnect { get; set; }

    protected override bool IsKnown => Account is not null || Ticket is not null;

    public void Send<T>(T message) where T : ProtoMessage, IFromLobby => sender.Send(message);

    public override void Tell(string text) => Send(new ProtoNoticeMessageResponse { content = text });

    public override void Dispose()
    {
        base.Dispose();
        if (Player?.Lobby == this)
            Player.Lobby = null;
    }
}
