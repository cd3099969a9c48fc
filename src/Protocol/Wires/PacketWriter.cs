namespace Zell.Network;

/// <summary>Queues packets and writes them to a wire as fast as it takes them.</summary>
public sealed class PacketWriter
{
    readonly Queue<CSOutPacket> waiting = new();
    readonly Stack<CSOutPacket> spare = new();
    readonly List<byte[]> pieces = [];
    int piece;
    int offset;
    int key;

    /// <summary>No byte is waiting for the wire.</summary>
    public bool IsFlushed => piece == pieces.Count;

    public bool IsEmpty => waiting.Count == 0;

    /// <summary>How many packets and pieces of packets wait.</summary>
    public int Backlog => waiting.Count + pieces.Count - piece;

    /// <summary>Sets the key with which the other side begins.</summary>
    public void SetKey(int seed) => key = seed;

    /// <summary>Makes ready for a new connection.</summary>
    public void Clear()
    {
        while (waiting.TryDequeue(out var packet))
            spare.Push(packet);
        pieces.Clear();
        piece = offset = 0;
    }

    public void Add(int id, MemoryStream body)
    {
        var packet = spare.Count > 0 ? spare.Pop() : new CSOutPacket();
        packet.Reset();
        packet.EncodeINT(id);
        packet.EncodeBuffer(body.GetBuffer().AsSpan(0, (int)body.Length));
        waiting.Enqueue(packet);
    }

    /// <summary>Makes the oldest packet ready for the wire.</summary>
    public void CutNext()
    {
        var packet = waiting.Dequeue();
        packet.MakeBufferList(pieces, ref key);
        spare.Push(packet);
    }

    /// <summary>Writes what is ready, as far as the wire takes it.</summary>
    public void Flush(IWire wire)
    {
        while (piece < pieces.Count)
        {
            int size = wire.Write(pieces[piece].AsSpan(offset));
            if (size == 0)
                return;

            offset += size;
            if (offset < pieces[piece].Length)
                continue;

            piece++;
            offset = 0;
        }

        pieces.Clear();
        piece = 0;
    }
}
