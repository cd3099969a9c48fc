/*
 * Writes and reads the payloads of map server messages. UdpOutPacket appends at Length, while
 * SSInPacket takes a copy of a message and moves Offset on with each read. Both use one growing
 * buffer over and over, so bytes of earlier messages can lie beyond the current length.
 */
using System.Buffers.Binary;

namespace Zell.Network;

/// <summary>The payload that goes to a map server. Its numbers begin with the lowest byte.</summary>
public sealed class UdpOutPacket
{
    byte[] m_sendBuf = new byte[16];

    public int Length { get; private set; }

    public void Reset() => Length = 0;

    public void EncodeINT(int value) => BinaryPrimitives.WriteInt32LittleEndian(Append(sizeof(int)), value);

    public void EncodeBuffer(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Append(bytes.Length));

    /// <summary>
    /// This is the live buffer, not a copy; only its first Length bytes belong to the message.
    /// </summary>
    public byte[] MakeSendBuffer() => m_sendBuf;

    Span<byte> Append(int size)
    {
        QxPacket.Enlarge(ref m_sendBuf, Length += size);
        return m_sendBuf.AsSpan(Length - size, size);
    }
}

/// <summary>A payload that has come from a map server.</summary>
public sealed class SSInPacket : IInPacket
{
    byte[] mRecvBuff = new byte[128];
    int m_uDataLen;

    public int Offset { get; private set; }

    public bool isEnd => Offset >= m_uDataLen;

    public void CopyFrom(byte[] bytes, int nStartIdx, int nSize)
    {
        if (nStartIdx < 0 || nStartIdx >= bytes.Length)
            return;

        Offset = 0;
        m_uDataLen = Math.Clamp(nSize, 0, bytes.Length - nStartIdx);
        QxPacket.Enlarge(ref mRecvBuff, m_uDataLen);
        bytes.AsSpan(nStartIdx, m_uDataLen).CopyTo(mRecvBuff);
    }

    public void Reset()
    {
        Offset = 0;
        m_uDataLen = 0;
    }

    public int GetDataLen() => m_uDataLen;

    /// <summary>
    /// An offset outside the data is ignored: with 12 bytes, 11 is taken and 12 is not.
    /// </summary>
    public void SetOffset(int offset) => Offset = offset >= 0 && offset < m_uDataLen ? offset : Offset;

    public byte DecodeBYTE() => Take(1)[0];

    public short DecodeSHORT() => BinaryPrimitives.ReadInt16LittleEndian(Take(sizeof(short)));

    public int DecodeINT() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));

    public MemoryStream DecodeToStream()
    {
        // The stream reads from the receive buffer itself, so the next CopyFrom can overwrite it.
        var rest = new MemoryStream(mRecvBuff, Offset, m_uDataLen - Offset, false, true);
        Offset = m_uDataLen;
        return rest;
    }

    ReadOnlySpan<byte> Take(int size)
    {
        // Cutting to the data first makes a read past the end throw, with Offset unmoved, instead
        // of returning old bytes.
        var bytes = mRecvBuff.AsSpan(0, m_uDataLen).Slice(Offset, size);
        Offset += size;
        return bytes;
    }
}
