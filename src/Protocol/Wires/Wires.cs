namespace Zell.Network;

/// <summary>Where connections come from: the machine's sockets, unless a test puts wires of its own here.</summary>
public class Wires
{
    /// <summary>The ports on which to listen, as far as they are free: clients find a server again that was started anew.</summary>
    public Queue<int> Ports { get; init; } = [];

    public virtual IWire Connect(string host, int port) => new SocketWire(host, port);

    /// <summary>Listens on a port that only this machine can reach.</summary>
    public virtual IWireListener Listen() => new SocketListener(Ports.TryDequeue(out var port) ? port : 0);
}
