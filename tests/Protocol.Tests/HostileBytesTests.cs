/*
 * Feeds damaged and oversized input to the packet and message readers, which may answer with a
 * ProtocolException and nothing else. Frame builds a valid packet, Mutate damages it, and Receive
 * runs it through the catalog and both stubs. The fixed random seed repeats the same damage on
 * each run.
 */
using Game.ServerCore.pb;
using Zell.Network;

namespace Protocol.Tests;

public class HostileBytesTests
{
    const int Packets = 100_000;
    const long MostMemory = 64 << 20;

    [Fact]
    public void MutatedPacketsRaiseNothingButTheProtocolException()
    {
        var random = new Random(1);
        var bodies = Samples.MessageTypes.Select(Samples.Make).Where(message => MessageCatalog.IdOf(message) != 0)
            .Select(message => (Id: MessageCatalog.IdOf(message), Body: MessageCodec.Encode(message)))
            .Where(sample => sample.Body.Length < 3000).ToArray();
        int refused = 0;

        for (int i = 0; i < Packets; i++)
        {
            var (id, body) = bodies[i % bodies.Length];
            byte[] frame = Mutate(Frame(id, body), random);
            try
            {
                Receive(frame);
            }
            catch (ProtocolException)
            {
                refused++;
            }
        }
        // Any other exception has already ended the test. The lower bound shows that the damage
        // really reaches the checks.
        Assert.InRange(refused, Packets / 10, Packets);
    }

    [Fact]
    public void APacketOfEmptyRecordsCannotFillTheMemory()
    {
        foreach (var type in Samples.MessageTypes)
            foreach (var field in Workplace.List.Find(type.Name).Fields)
            {
                if (field is not { IsList: true, IsPlainNumber: false, IsText: false })
                    continue;

                // Type 2 marks a record with a length. Field 1 gives the single byte 0A; field 16
                // gives 130, which needs two bytes, 82 01. The closing 0 is the empty length.
                int key = field.Number << 3 | 2;
                byte[] emptyRecord = key < 0x80 ? [(byte)key, 0] : [(byte)(key | 0x80), (byte)(key >> 7), 0];
                // At most 240,000 bytes, which still fits into one frame, while each record could
                // cost a whole object.
                byte[] body = Enumerable.Repeat(emptyRecord, 80_000).SelectMany(bytes => bytes).ToArray();

                // This counter only grows, so a collection in between can't hide what was
                // allocated.
                long before = GC.GetAllocatedBytesForCurrentThread();
                Assert.Throws<ProtocolException>(() => MessageCodec.Fill((ProtoMessage)Activator.CreateInstance(type)!, body));
                Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, MostMemory);
            }
    }

    static byte[] Frame(int id, byte[] body)
    {
        var packet = new CSOutPacket();
        packet.EncodeINT(id);
        packet.EncodeBuffer(body);
        var pieces = new List<byte[]>();
        int key = 0;
        packet.MakeBufferList(pieces, ref key);
        return pieces.SelectMany(piece => piece).ToArray();
    }

    static byte[] Mutate(byte[] frame, Random random)
    {
        for (int changes = random.Next(1, 8); changes > 0; changes--)
        {
            // Three times in four the damage starts behind header and id, so that it reaches the
            // body instead of failing early.
            int place = random.Next(random.Next(4) == 0 ? 0 : QxPacket.s_uHeaderLen + sizeof(int), frame.Length);
            // With an empty body the place may equal the frame's length, so it is pulled back to
            // the last byte.
            frame[Math.Min(place, frame.Length - 1)] = (byte)random.Next(256);
        }
        return random.Next(10) == 0 ? frame[..random.Next(1, frame.Length)] : frame;
    }

    static void Receive(byte[] frame)
    {
        var packets = new PacketList();
        int key = 0;
        new CSInPacket().AppendReceived(frame, frame.Length, ref key, packets.Keep);
        foreach (var packet in packets.Where(packet => packet.GetDataLen() > 0))
        {
            MessageCatalog.Decode(packet.DecodeINT(), packet.DecodeToStream().ToArray());
            // Each reader consumes the id, so the packet is set back to just behind its header for
            // the next one.
            packet.SetOffset(QxPacket.s_uHeaderLen);
            new LoginModuleStub().ProcessPacket(packet);
            packet.SetOffset(QxPacket.s_uHeaderLen);
            new NodeModuleStub().ProcessPacket(packet);
        }
    }
}
