/*
 * Tests how packets are framed, cut, keyed and put together again. Cut builds the outgoing pieces
 * and moves the key on, and the receiving side must start from the same seed to follow it. One
 * CSInPacket assembles the stream and hands finished packets to PacketList.Keep, which copies
 * them. Code turns a raised ProtocolException into its number, so that errors can be compared like
 * values.
 */
using Zell.Network;

namespace Protocol.Tests;

public class FrameTests
{
    const int Seed = 12345;

    /// <summary>
    /// The 5 header bytes count towards the first piece: 1455 + 5 fills 1460 exactly, 1456 leaves 1
    /// byte over, and 3005 becomes 1460 + 1460 + 85.
    /// </summary>
    [Theory]
    [InlineData(0, 5)]
    [InlineData(1455, 1460)]
    [InlineData(1456, 1460, 1)]
    [InlineData(3000, 1460, 1460, 85)]
    public void PacketsAreCutIntoWirePieces(int payload, params int[] pieces)
    {
        int key = Seed;
        Assert.Equal(pieces, Cut(payload, ref key).Select(piece => piece.Length));
        // The key moves on once for each packet, however many pieces it was cut into.
        Assert.Equal(QxPacket.NextEncKey(Seed), key);
    }

    [Fact]
    public void FramesArriveWholeWhereverTheStreamIsSplit()
    {
        int key = Seed;
        int[] lengths = [9, 0, 1, 40];
        // ToArray runs the query once; a second run would cut again with a key that has already
        // moved.
        byte[] stream = lengths.SelectMany(length => Cut(length, ref key)).SelectMany(piece => piece).ToArray();

        // Both ends are included, so an empty first or second part is tried too, as are cuts
        // inside a header.
        for (int split = 0; split <= stream.Length; split++)
        {
            var packets = new PacketList();
            var assembling = new CSInPacket();
            int receiveKey = Seed;
            assembling.AppendReceived(stream[..split], split, ref receiveKey, packets.Keep);
            assembling.AppendReceived(stream[split..], stream.Length - split, ref receiveKey, packets.Keep);

            Assert.Equal(lengths, packets.Select(packet => packet.GetDataLen()));
            Assert.All(packets, packet => Assert.Equal(Payload(packet.GetDataLen()), packet.DecodeToStream().ToArray()));
            Assert.Equal(key, receiveKey);
        }
    }

    /// <summary>
    /// Header and body together may hold 262144 bytes, so 262139 is the largest body. A length
    /// above 262144 is refused from the header alone, but a negative one only when a body byte
    /// follows.
    /// </summary>
    [Theory]
    [InlineData(262139, 262139, 0)]
    [InlineData(262140, 262139, 0)]
    [InlineData(262140, 262140, CSInPacket.PacketErr_RawOverflow)]
    [InlineData(262144, 262144, CSInPacket.PacketErr_RawOverflow)]
    [InlineData(262145, 0, CSInPacket.PacketErr_Overflow)]
    [InlineData(int.MaxValue, 1, CSInPacket.PacketErr_Overflow)]
    [InlineData(-1, 0, 0)]
    [InlineData(-1, 1, CSInPacket.PacketErr_Invalid_DataLen)]
    [InlineData(int.MinValue, 1, CSInPacket.PacketErr_Invalid_DataLen)]
    public void LengthsAreHeldToTheirBounds(int length, int received, int code)
    {
        byte[] frame = new byte[QxPacket.s_uHeaderLen + received];
        // The length stands big-endian behind the first header byte.
        System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(1), length);
        int key = Seed;

        var error = Record.Exception(() => new CSInPacket().AppendReceived(frame, frame.Length, ref key, _ => { }));
        Assert.Equal(code, (error as ProtocolException)?.Code ?? 0);
    }

    [Fact]
    public void MisuseHasItsOwnCodes()
    {
        var packet = new CSInPacket();
        Assert.Equal(CSInPacket.PacketErr_Invalid_Start, Code(() => packet.AppendBuffer(new byte[4], 4, 4, out _, out _)));
        // Five zero bytes are a header that announces no body, so the packet is complete at once
        // and takes nothing more until Clear.
        packet.AppendBuffer(new byte[5], 5, 0, out _, out _);
        Assert.Equal(InPacketState.RS_COMPLETED, packet.GetState());
        Assert.Equal(CSInPacket.PacketErr_Invalid_State, Code(() => packet.AppendBuffer(new byte[5], 5, 0, out _, out _)));
        packet.Clear();
        // Six raw bytes are more than a header, yet the state still expects one.
        packet.RawAppendBuffer(new byte[6], 0, 6);
        Assert.Equal(CSInPacket.PacketErr_Invalid_HeaderLen, Code(() => packet.AppendBuffer(new byte[5], 5, 0, out _, out _)));
    }

    [Fact]
    public void ReadsStopAtTheHeldBytes()
    {
        int key = Seed;
        byte[] stream = Cut(40, ref key).Concat(Cut(3, ref key)).SelectMany(piece => piece).ToArray();
        var packets = new PacketList();
        // Cutting moved the key on, and receiving has to begin where sending began.
        key = Seed;
        new CSInPacket().AppendReceived(stream, stream.Length, ref key, packets.Keep);

        Assert.Equal(CSInPacket.PacketErr_Invalid_DataLen, Code(() => packets[1].DecodeINT()));
        // The refused read of four bytes didn't move the position, so the first two bytes are
        // still there to be read.
        Assert.Equal(0x0102, packets[1].DecodeSHORT());
        // An offset beyond the packet is ignored, and reading goes on with the third byte.
        packets[1].SetOffset(99);
        Assert.Equal(3, packets[1].DecodeBYTE());
        Assert.True(packets[1].isEnd);
    }

    [Theory]
    [InlineData(8, 0)]
    [InlineData(7, CSVerifyPacket.BadVerifyPacket)]
    [InlineData(9, CSVerifyPacket.BadVerifyPacket)]
    public void TheVerifyPacketBringsBothKeys(byte length, int code)
    {
        byte[] sent = CSVerifyPacket.Make(-7, 70000);
        // The first byte doesn't matter to the receiver; byte 4, the lowest of the length, must be
        // 8.
        sent[0] = 99;
        sent[4] = length;
        var packet = new CSVerifyPacket();
        packet.AppendBuffer(sent, 5);
        Assert.False(packet.IsDone);
        // The 3 extra bytes must neither disturb the seeds nor keep the packet from being done.
        packet.AppendBuffer([.. sent[5..], 1, 2, 3], 11);
        Assert.True(packet.IsDone);

        int sendSeed = 0, receiveSeed = 0;
        Assert.Equal(code, Code(() => packet.ReadSeeds(out sendSeed, out receiveSeed)));
        Assert.Equal(code == 0 ? (-7, 70000) : (0, 0), (sendSeed, receiveSeed));
    }

    static int Code(Action action) => (Record.Exception(action) as ProtocolException)?.Code ?? 0;

    /// <summary>
    /// Counts up from 1 and wraps to 0 at 256, so lost or swapped bytes show.
    /// </summary>
    static byte[] Payload(int length) => Enumerable.Range(1, length).Select(value => (byte)value).ToArray();

    static List<byte[]> Cut(int payload, ref int key)
    {
        var packet = new CSOutPacket();
        packet.EncodeBuffer(Payload(payload));
        var pieces = new List<byte[]>();
        packet.MakeBufferList(pieces, ref key);
        return pieces;
    }
}
