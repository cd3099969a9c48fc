using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>A client on a map: at the logic or at the battle server.</summary>
public sealed class NodeClient : Client
{
    readonly AnswerSender<IFromNode> sender;

    public NodeClient(LocalServer server, IWire wire) : base(server, wire) => sender = new(this);

    public void Send<T>(T message) where T : ProtoMessage, IFromNode => sender.Send(message);

    public override void Tell(string text) => Send(new ProtoNoticeMessageResponse { content = text });

    public override void Dispose()
    {
        base.Dispose();
        if (Player?.Battle == this)
            Player.Battle = null;
        if (Player?.Logic != this)
            return;

        Player.Logic = null;
        Server.Leave(Player);
    }
}
