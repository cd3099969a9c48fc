namespace Zell.Network;

/// <summary>Where connections come from: the machine's sockets, unless a test puts wires of its own here.</summary>
public class Wires
{
    public virtual IWire Connect(string host, int port) => new SocketWire(host, port);

    /// <summary>Listens on a free port that only this machine can reach.</summary>
    public virtual IWireListener Listen() => new SocketListener();
}
