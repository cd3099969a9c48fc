/*
 * Collects a frame from receives cut at any place: one flag byte, a big-endian payload length of
 * four bytes, then the payload. AppendBuffer leads the state from header to data to completed, and
 * only Clear opens the next frame. AppendReceived runs that cycle for a whole receive,
 * descrambling each finished frame before the callback reads it. Header, payload and the stream of
 * DecodeToStream all lie in one buffer that later frames use again.
 */
namespace Zell.Network;

/// <summary>Assembles one received frame, then reads its payload.</summary>
public sealed class CSInPacket : QxPacket, IInPacket
{
    public const int PacketErr_RawOverflow = 20000;
    public const int PacketErr_Invalid_Start = 20001;
    public const int PacketErr_Invalid_HeaderLen = 20002;
    public const int PacketErr_Invalid_State = 20003;
    public const int PacketErr_Invalid_DataLen = 20004;
    public const int PacketErr_Empty_Packet = 20005;
    public const int PacketErr_Overflow = 20006;

    InPacketState m_eState;
    int m_uOffset;
    /// <summary>
    /// Bytes of this frame received so far, header included; m_uDataLen counts the payload alone.
    /// </summary>
    int m_uRawLen;
    int m_uDataLen;
    byte m_flag;
    byte[] mRecvBuff = new byte[128];
    MemoryStream? body;
    int bodyStart;

    public int Offset => m_uOffset;

    public bool isEnd => m_uOffset >= m_uRawLen;

    public InPacketState GetState() => m_eState;

    public int GetDataLen() => m_uDataLen;

    /// <summary>Takes a whole receive, which may end, hold or begin any number of frames, and shows each that it finished.</summary>
    public void AppendReceived(byte[] bytes, int transfered, ref int key, Action<CSInPacket> finished)
    {
        // Each call takes at least one byte or throws, so the loop ends. An unfinished frame stays
        // in the buffer for the next receive.
        for (int start = 0; start < transfered;)
        {
            AppendBuffer(bytes, transfered, start, out _, out int appended);
            start += appended;
            if (m_eState != InPacketState.RS_COMPLETED)
                continue;

            // Exactly once a frame and in order of arrival, since each frame steps the key; a
            // skipped or doubled step would garble all that follow.
            Decrypt(ref key);
            finished(this);
            // The callback must be done with the packet and its stream by now, as the next frame
            // overwrites the same bytes.
            Clear();
        }
    }

    /// <summary>Takes the bytes of at most one frame and tells how many it took.</summary>
    public void AppendBuffer(byte[] bytes, int transfered, int nStartIdx, out InPacketState ePrevState, out int uAppended)
    {
        ePrevState = m_eState;
        uAppended = 0;
        if (nStartIdx >= bytes.Length)
            throw new ProtocolException("A receive starts beyond its buffer", PacketErr_Invalid_Start);

        int left = transfered - nStartIdx;
        if (m_eState == InPacketState.RS_HEADER)
        {
            AppendHeader(bytes, nStartIdx, ref left, ref uAppended);
            // Tested as soon as the length is known, before the buffer grows for any payload.
            if (m_eState == InPacketState.RS_DATA && m_uDataLen > s_MaxBuffSize)
                throw new ProtocolException(
                    $"overflow transferred : {transfered} startIdx : {nStartIdx} prestate : {ePrevState} uappend: {uAppended}\n"
                    + $"overflow data len : {m_uDataLen}", PacketErr_Overflow);
        }
        else if (m_eState == InPacketState.RS_COMPLETED)
            throw new ProtocolException("Bytes came for a finished frame", PacketErr_Invalid_State);

        // A frame without payload must finish here though no byte is left, or it would stay open.
        // With 12 bytes and a length of 7, the header takes 5 and the data starts at index 5 with
        // 7 left.
        if (m_eState == InPacketState.RS_DATA && (left > 0 || m_uDataLen == 0))
            AppendData(bytes, nStartIdx + uAppended, left, ref uAppended);
    }

    public void RawAppendBuffer(byte[] bytes, int nStartIdx, int uSize)
    {
        // The limit includes the header, so at most 262139 bytes of payload fit.
        if (m_uRawLen + uSize > s_MaxBuffSize)
            throw new ProtocolException("A frame is too large", PacketErr_RawOverflow);

        Enlarge(ref mRecvBuff, m_uRawLen + uSize);
        bytes.AsSpan(nStartIdx, uSize).CopyTo(mRecvBuff.AsSpan(m_uRawLen));
        m_uRawLen += uSize;
    }

    public void Decrypt(ref int key)
    {
        // The key is stepped before use, as the sender does in MakeBufferList. The header is never
        // scrambled, so its length can be read before this.
        key = NextEncKey(key);
        Decrypt(mRecvBuff, s_uHeaderLen, m_uDataLen, key);
    }

    public void Clear()
    {
        m_eState = InPacketState.RS_HEADER;
        m_uOffset = m_uRawLen = m_uDataLen = m_flag = 0;

        // A stream that grows wipes the bytes that it gains, so it must grow before they are received.
        body?.SetLength(body.Capacity);
    }

    public void CopyFrom(CSInPacket other)
    {
        m_eState = other.m_eState;
        m_uOffset = other.m_uOffset;
        m_uRawLen = other.m_uRawLen;
        m_uDataLen = other.m_uDataLen;
        m_flag = other.m_flag;
        // The copy has its own bytes, so it stays readable after the other packet is cleared.
        Enlarge(ref mRecvBuff, m_uRawLen);
        other.mRecvBuff.AsSpan(0, m_uRawLen).CopyTo(mRecvBuff);
    }

    /// <summary>Moves the read position; one at or past the end is ignored.</summary>
    public void SetOffset(int offset)
    {
        if (offset < m_uRawLen)
            m_uOffset = offset;
    }

    public byte DecodeBYTE() => mRecvBuff[Advance(sizeof(byte))];

    public short DecodeSHORT() => DecodeSHORT(mRecvBuff, Advance(sizeof(short)));

    public int DecodeINT() => DecodeINT(mRecvBuff, Advance(sizeof(int)));

    /// <summary>The stream is the same each time, and good until the packet is cleared.</summary>
    public MemoryStream DecodeToStream()
    {
        int start = Advance(m_uRawLen - m_uOffset);
        // Enlarge may have replaced the buffer since the last call, and a stream over the old one
        // would show stale bytes.
        if (body is null || bodyStart != start || body.GetBuffer() != mRecvBuff)
            body = new MemoryStream(mRecvBuff, start, mRecvBuff.Length - start, writable: true, publiclyVisible: true);
        bodyStart = start;
        // Cuts off what earlier frames left behind this one.
        body.SetLength(m_uRawLen - start);
        body.Position = 0;
        return body;
    }

    void AppendHeader(byte[] bytes, int start, ref int left, ref int appended)
    {
        if (m_uRawLen > s_uHeaderLen)
            throw new ProtocolException("A header is too long", PacketErr_Invalid_HeaderLen);

        // A header can come in pieces: with 3 bytes held and 10 left, only 2 are taken.
        int size = Math.Min(left, s_uHeaderLen - m_uRawLen);
        RawAppendBuffer(bytes, start, size);
        left -= size;
        appended += size;
        if (m_uRawLen < s_uHeaderLen)
            return;

        m_eState = InPacketState.RS_DATA;
        m_flag = mRecvBuff[0];
        m_uDataLen = DecodeINT(mRecvBuff, 1);
        // The first Decode call thus begins at the payload.
        m_uOffset = s_uHeaderLen;
    }

    void AppendData(byte[] bytes, int start, int left, ref int appended)
    {
        // Right after the header this equals the payload length, so a negative length shows up as
        // a negative rest.
        int missing = m_uDataLen + s_uHeaderLen - m_uRawLen;
        if (missing < 0)
            throw new ProtocolException("A frame has a negative length", PacketErr_Invalid_DataLen);

        int size = Math.Min(left, missing);
        RawAppendBuffer(bytes, start, size);
        appended += size;
        if (size == missing)
            m_eState = InPacketState.RS_COMPLETED;
    }

    /// <summary>The buffer keeps bytes of earlier frames, so no read may pass the bytes that this one holds.</summary>
    int Advance(int size)
    {
        if (size > m_uRawLen - m_uOffset)
            throw new ProtocolException("A packet ends too early", PacketErr_Invalid_DataLen);

        m_uOffset += size;
        return m_uOffset - size;
    }
}
