using System.Buffers.Binary;

namespace Zell.Network;

/// <summary>One outgoing payload in the clear, and its cut into scrambled pieces for the wire.</summary>
public sealed class CSOutPacket : QxPacket
{
    uint m_uOffset;
    byte[] m_sendBuf = new byte[8];

    public void Reset() => m_uOffset = 0;

    public void EncodeINT(int val)
    {
        EnlargeBuffer(sizeof(int));
        BinaryPrimitives.WriteInt32BigEndian(m_sendBuf.AsSpan((int)m_uOffset), val);
        m_uOffset += sizeof(int);
    }

    public void EncodeBuffer(ReadOnlySpan<byte> bytes)
    {
        EnlargeBuffer(bytes.Length);
        bytes.CopyTo(m_sendBuf.AsSpan((int)m_uOffset));
        m_uOffset += (uint)bytes.Length;
    }

    public void EnlargeBuffer(int size) => Enlarge(ref m_sendBuf, (int)m_uOffset + size);

    /// <summary>Appends the pieces of this packet in the order in which they must be sent.</summary>
    public void MakeBufferList(ICollection<byte[]> pieces, ref int key)
    {
        int length = (int)m_uOffset;
        key = NextEncKey(key);

        byte[] first = new byte[Math.Min(length + s_uHeaderLen, SOCKX_BUFFSIZE)];
        BinaryPrimitives.WriteInt32BigEndian(first.AsSpan(1), length);
        int written = first.Length - s_uHeaderLen;
        Encrypt(first, s_uHeaderLen, m_sendBuf, 0, written, key);
        pieces.Add(first);

        while (written < length)
        {
            byte[] piece = new byte[Math.Min(length - written, SOCKX_BUFFSIZE)];
            Encrypt(piece, 0, m_sendBuf, written, piece.Length, key);
            pieces.Add(piece);
            written += piece.Length;
        }
    }
}
