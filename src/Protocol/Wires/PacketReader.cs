namespace Zell.Network;

/// <summary>Puts the bytes of a wire together into packets, and keeps them until somebody takes them.</summary>
public sealed class PacketReader
{
    const int BufferSize = 262144;

    /// <summary>When so many packets wait, the rest stays with the sender.</summary>
    const int MostWaiting = 1024;

    [ThreadStatic] static byte[]? buffer;

    readonly Queue<CSInPacket> finished = new();
    readonly Stack<CSInPacket> spare = new();
    readonly CSInPacket assembling = new();
    readonly Action<CSInPacket> keep;
    int key;

    public PacketReader() => keep = Keep;

    public bool IsEmpty => finished.Count == 0;

    /// <summary>Takes the key with which the other side begins.</summary>
    public void SetKey(int seed) => key = seed;

    /// <summary>Makes ready for a new connection.</summary>
    public void Clear()
    {
        finished.Clear();
        assembling.Clear();
    }

    /// <summary>Throws a <see cref="ProtocolException"/> when the stream is broken.</summary>
    public void Read(IWire wire)
    {
        if (finished.Count >= MostWaiting)
            return;

        buffer ??= new byte[BufferSize];
        int size = wire.Read(buffer);
        assembling.AppendReceived(buffer, size, ref key, keep);
    }

    /// <summary>The oldest packet, or null. Whoever takes it gives it back after use.</summary>
    public CSInPacket? Take() => finished.TryDequeue(out var packet) ? packet : null;

    public void GiveBack(CSInPacket packet)
    {
        packet.Clear();
        spare.Push(packet);
    }

    void Keep(CSInPacket packet)
    {
        var kept = spare.Count > 0 ? spare.Pop() : new CSInPacket();
        kept.CopyFrom(packet);
        finished.Enqueue(kept);
    }
}
