/*
 * Passes bytes between two linked ends held in memory: Write puts them straight into the other
 * end's queue, and Read takes them from its own. Join links the ends, Dispose unlinks both.
 */
using System.Net.Sockets;
using Zell.Network;

namespace Testing;

/// <summary>One end of a connection inside the process.</summary>
public sealed class MemoryWire(MemoryWires wires) : IWire
{
    readonly Queue<byte> received = new();
    MemoryWire? other;

    public WireState State { get; private set; }

    public int Error { get; private set; }

    public int Read(Span<byte> into)
    {
        var size = Math.Min(Math.Min(into.Length, received.Count), wires.Portion);
        for (var i = 0; i < size; i++)
            into[i] = received.Dequeue();
        // The end shows only once the queue is drained: with 5 bytes left and a Portion of 3,
        // reads give 3, 2, then 0 and Ended.
        if (size == 0 && State == WireState.Open && other is null)
            State = WireState.Ended;
        return size;
    }

    /// <summary>
    /// May take only part of the bytes, so the caller must offer the rest again.
    /// </summary>
    public int Write(ReadOnlySpan<byte> bytes)
    {
        if (State != WireState.Open || other is null)
            return 0;

        var size = Math.Min(bytes.Length, wires.Portion);
        foreach (var value in bytes[..size])
            other.received.Enqueue(value);
        return size;
    }

    public void Dispose()
    {
        if (other is not null)
            other.other = null;
        other = null;
        State = WireState.Failed;
    }

    /// <summary>Opens the connection and answers its other end.</summary>
    internal MemoryWire Join()
    {
        other = new MemoryWire(wires) { other = this, State = WireState.Open };
        State = WireState.Open;
        return other;
    }

    public void Fail(SocketError error)
    {
        Error = (int)error;
        State = WireState.Failed;
    }
}
