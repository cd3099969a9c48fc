namespace Zell.Network;

/// <summary>The server's side of a proxy: sends answers and news that its link may carry.</summary>
/// <typeparam name="TLink"><see cref="IFromLobby"/> or <see cref="IFromNode"/>.</typeparam>
public sealed class AnswerSender<TLink>(IPacketSender link) : CSProxy where TLink : class
{
    public void Send<T>(T message) where T : ProtoMessage, TLink => Send(link, message.Id, message);
}
