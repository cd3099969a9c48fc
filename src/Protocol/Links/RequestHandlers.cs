using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>
/// The server's side of a stub: one handler for each request that its link carries, each called with the client that sent the request.
/// </summary>
/// <typeparam name="TClient">What the server keeps for one connected client.</typeparam>
/// <typeparam name="TLink"><see cref="IToLobby"/> or <see cref="IToNode"/>.</typeparam>
public sealed class RequestHandlers<TClient, TLink> where TLink : class
{
    readonly Dictionary<int, Action<TClient, MemoryStream>> handlers = [];

    /// <summary>Sees each request before its handler does, and throws when it is unfit.</summary>
    public Action<ProtoMessage>? Check { get; init; }

    /// <summary>The names of the requests that have a handler.</summary>
    public IEnumerable<string> Known => handlers.Keys.Select(MessageCatalog.NameOf);

    public void On<T>(Action<TClient, T> handler) where T : ProtoMessage, TLink, new() => handlers.Add(new T().Id, (client, body) =>
    {
        var request = MessageStream.Read<T>(body);
        Check?.Invoke(request);
        handler(client, request);
    });

    /// <summary>Answers false when nobody handles the packet's id.</summary>
    public bool Handle(TClient client, IInPacket packet)
    {
        if (!handlers.TryGetValue(packet.DecodeINT(), out var handler))
            return false;

        handler(client, packet.DecodeToStream());
        return true;
    }
}
