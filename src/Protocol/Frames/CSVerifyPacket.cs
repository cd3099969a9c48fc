using System.Buffers.Binary;

namespace Zell.Network;

/// <summary>The first bytes of every connection, with which the server gives both directions their keys.</summary>
public sealed class CSVerifyPacket
{
    /// <summary>The code with which a link closes when its verify packet is wrong.</summary>
    public const int BadVerifyPacket = 10093;

    const int SeedsLength = 2 * sizeof(int);

    readonly byte[] data = new byte[QxPacket.s_nVerifyDataLen];
    int mnRecved;

    public bool IsDone => mnRecved == data.Length;

    /// <summary>How many bytes are still to come; a read must not ask for more.</summary>
    public int Missing => data.Length - mnRecved;

    /// <summary>The packet as a server sends it; its receive seed starts the server's sending direction.</summary>
    public static byte[] Make(int sendSeed, int receiveSeed)
    {
        byte[] packet = new byte[QxPacket.s_nVerifyDataLen];
        BinaryPrimitives.WriteInt32BigEndian(packet.AsSpan(1), SeedsLength);
        BinaryPrimitives.WriteInt32BigEndian(packet.AsSpan(5), sendSeed);
        BinaryPrimitives.WriteInt32BigEndian(packet.AsSpan(9), receiveSeed);
        return packet;
    }

    public void AppendBuffer(byte[] bytes, int transfered)
    {
        int size = Math.Min(transfered, Missing);
        bytes.AsSpan(0, size).CopyTo(data.AsSpan(mnRecved));
        mnRecved += size;
    }

    public void ReadSeeds(out int sendSeed, out int receiveSeed)
    {
        if (QxPacket.DecodeINT(data, 1) != SeedsLength)
            throw new ProtocolException("The verify packet has a wrong length", BadVerifyPacket);

        sendSeed = QxPacket.DecodeINT(data, 5);
        receiveSeed = QxPacket.DecodeINT(data, 9);
    }

    public void Reset() => mnRecved = 0;
}
