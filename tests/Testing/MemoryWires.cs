using System.Net.Sockets;
using Zell.Network;

namespace Testing;

/// <summary>Connects clients and servers of one thread without sockets.</summary>
public sealed class MemoryWires : Wires
{
    readonly Dictionary<int, Listener> listeners = [];

    /// <summary>The most bytes that one read or write may take, to cut frames anywhere.</summary>
    public int Portion { get; set; } = int.MaxValue;

    /// <summary>Calls are neither taken nor refused.</summary>
    public bool IsUnreachable { get; set; }

    public override IWire Connect(string host, int port)
    {
        var client = new MemoryWire(this);
        if (IsUnreachable)
            return client;

        if (listeners.TryGetValue(port, out var listener))
            listener.Calls.Enqueue(client.Join());
        else
            client.Fail(SocketError.ConnectionRefused);
        return client;
    }

    public override IWireListener Listen()
    {
        var listener = new Listener(this, listeners.Count + 1);
        listeners.Add(listener.Port, listener);
        return listener;
    }

    sealed class Listener(MemoryWires owner, int port) : IWireListener
    {
        public Queue<MemoryWire> Calls { get; } = new();

        public int Port => port;

        public IWire? Accept() => Calls.TryDequeue(out var call) ? call : null;

        public void Dispose() => owner.listeners.Remove(port);
    }
}
