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
    CSInPacket assembling = new();
    int key;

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
        for (int start = 0; start < size;)
        {
            assembling.AppendBuffer(buffer, size, start, out _, out int appended);
            start += appended;
            if (assembling.GetState() == InPacketState.RS_COMPLETED)
                Finish();
        }
    }

    /// <summary>The oldest packet, or null. Whoever takes it gives it back after use.</summary>
    public CSInPacket? Take() => finished.TryDequeue(out var packet) ? packet : null;

    public void GiveBack(CSInPacket packet) => spare.Push(packet);

    void Finish()
    {
        assembling.Decrypt(ref key);
        finished.Enqueue(assembling);
        assembling = spare.Count > 0 ? spare.Pop() : new CSInPacket();
        assembling.Clear();
    }
}
