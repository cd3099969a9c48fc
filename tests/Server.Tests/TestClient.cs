using Game.ServerCore.pb;
using Zell.Network;

namespace Server.Tests;

/// <summary>Speaks to the server as any client could, also one that doesn't keep to the rules.</summary>
sealed class TestClient : IPacketSender
{
    readonly IWire wire;
    readonly PacketReader answers = new();
    readonly PacketWriter requests = new();
    readonly ServerWorld world;
    readonly List<ProtoMessage> received = [];

    public TestClient(ServerWorld world, int port)
    {
        this.world = world;
        wire = world.Wires.Connect("", port);
        world.Step();
        var greeting = new byte[QxPacket.s_nVerifyDataLen];
        var packet = new CSVerifyPacket();
        packet.AppendBuffer(greeting, wire.Read(greeting));
        packet.ReadSeeds(out int sendSeed, out int receiveSeed);
        requests.SetKey(sendSeed);
        answers.SetKey(receiveSeed);
    }

    public bool IsClosed
    {
        get
        {
            Collect();
            return wire.State != WireState.Open;
        }
    }

    public void Send(int protocol_code, MemoryStream dataStream)
    {
        requests.Add(protocol_code, dataStream);
        requests.CutNext();
        requests.Flush(wire);
        world.Step();
    }

    public void Send(ProtoMessage request)
    {
        var body = new MemoryStream();
        body.Write(MessageCodec.EncodeShared(request));
        Send(MessageCatalog.IdOf(request), body);
    }

    public void SendRaw(params byte[] bytes)
    {
        wire.Write(bytes);
        world.Step();
    }

    /// <summary>Takes the next answer of a kind; fails when there is none.</summary>
    public T Take<T>() where T : ProtoMessage
    {
        var answer = Find<T>();
        Assert.True(answer is not null,
            $"No {typeof(T).Name} among {string.Join(", ", received.Select(message => message.GetType().Name))}");
        received.Remove(answer);
        return answer;
    }

    /// <summary>The next answer of a kind, which stays, or null.</summary>
    public T? Find<T>() where T : ProtoMessage
    {
        Collect();
        return received.OfType<T>().FirstOrDefault();
    }

    /// <summary>Takes all that has come.</summary>
    public List<ProtoMessage> TakeAll()
    {
        Collect();
        List<ProtoMessage> all = [.. received];
        received.Clear();
        return all;
    }

    /// <summary>Leaves out what was received so far.</summary>
    public void Forget()
    {
        Collect();
        received.Clear();
    }

    void Collect()
    {
        world.Step(0);
        answers.Read(wire);
        while (answers.Take() is { } packet)
        {
            var id = packet.DecodeINT();
            received.Add(MessageCatalog.Decode(id, packet.DecodeToStream().ToArray())!);
            answers.GiveBack(packet);
        }
    }
}
