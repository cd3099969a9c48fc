using System.Security.Cryptography;
using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>One connection of a client.</summary>
public abstract class Client : IPacketSender, IDisposable
{
    /// <summary>A client that lets so many answers pile up doesn't read them.</summary>
    const int MostBacklog = 20_000;
    const long LoginMilliseconds = 30_000;

    readonly long loginDeadline;
    readonly IWire wire;
    readonly PacketReader incoming = new();
    readonly PacketWriter outgoing = new();
    readonly Queue<long> dueTimes = new();
    byte[] greeting;
    bool isLeaving;

    protected Client(LocalServer server, IWire wire)
    {
        Server = server;
        this.wire = wire;
        loginDeadline = server.Clock.Now + LoginMilliseconds;
        int receiveSeed = RandomNumberGenerator.GetInt32(int.MaxValue);
        int sendSeed = RandomNumberGenerator.GetInt32(int.MaxValue);
        greeting = CSVerifyPacket.Make(receiveSeed, sendSeed);
        incoming.SetKey(receiveSeed);
        outgoing.SetKey(sendSeed);
    }

    /// <summary>The player at this client; null before the login.</summary>
    public Player? Player { get; set; }

    public bool IsClosed { get; private set; }

    protected LocalServer Server { get; }

    /// <summary>The client has said who it is, or stands in the queue.</summary>
    protected virtual bool IsKnown => Player is not null;

    /// <summary>Shows a line of text, which also ends the client's waiting for an answer.</summary>
    public abstract void Tell(string text);

    public void Send(int protocol_code, MemoryStream dataStream)
    {
        if (isLeaving)
            return;

        if (dataStream.Length + sizeof(int) + QxPacket.s_uHeaderLen > QxPacket.s_MaxBuffSize)
        {
            Server.ReportError($"{MessageCatalog.NameOf(protocol_code)} is too large to be sent: {dataStream.Length} bytes", null);
            return;
        }

        outgoing.Add(protocol_code, dataStream);
        dueTimes.Enqueue(Server.Clock.Now + (long)(Server.Switches.Delay * 1000));
        isLeaving = Server.Switches.Drops(protocol_code);
    }

    /// <summary>Hangs up as soon as everything has been sent.</summary>
    public void Leave() => isLeaving = true;

    public virtual void Dispose()
    {
        IsClosed = true;
        wire.Dispose();
    }

    /// <summary>The oldest request, or null. It is given back after use.</summary>
    internal CSInPacket? Take() => IsClosed || isLeaving ? null : incoming.Take();

    internal void GiveBack(CSInPacket packet) => incoming.GiveBack(packet);

    internal void Read() => incoming.Read(wire);

    internal void Write()
    {
        greeting = greeting[wire.Write(greeting)..];
        if (greeting.Length > 0)
            return;

        while (dueTimes.TryPeek(out var due) && due <= Server.Clock.Now)
        {
            dueTimes.Dequeue();
            outgoing.CutNext();
        }

        outgoing.Flush(wire);
        var isStuck = outgoing.Backlog > MostBacklog || !IsKnown && Server.Clock.Now > loginDeadline;
        if (isStuck || wire.State is WireState.Ended or WireState.Failed || isLeaving && outgoing.IsEmpty && outgoing.IsFlushed)
            Dispose();
    }
}
