/*
 * Measures a client link against a peer in the same process, over a local socket. Connect brings
 * both ends together and waits for the handshake; after that Frame sends ten packets to the client
 * and one back. Both benchmarks build their bytes with Answer, which reuses one buffer, and Peer
 * gives the baseline for the work of the other end.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Game.ServerCore.pb;
using Zell.Network;

namespace Benchmarks;

/// <summary>One frame of the busiest link: ten packets come through a real socket and one goes.</summary>
[MemoryDiagnoser]
public class LinkBenchmark
{
    readonly Wires wires = new();
    readonly PacketWriter answers = new();
    readonly PacketReader requests = new();
    readonly Moves moves = new();
    readonly CSClientSocket link = new();
    readonly S2CUdpRoleMove answer = new() { srcpos = new Pos { x = 12, z = 7 }, dir = new Dir { z = 1 } };
    readonly MemoryStream body = new();
    readonly Gathering joined = new();
    readonly C2SUdpRoleMove request =
        new() { srcpos = new Pos { x = 12, z = 7 }, dir = new Dir { z = 1 }, sceneid = 7, tick = 1893499200000 };
    NodeModuleProxy proxy = null!;
    IWire peer = null!;

    [GlobalSetup]
    public void Connect()
    {
        // The message is encoded once here, so Answer only has to frame it.
        body.Write(MessageCodec.Encode(answer));
        using var listener = wires.Listen();
        link.Start("127.0.0.1", listener.Port);
        link.AddStub(moves);
        proxy = new NodeModuleProxy(link);
        IWire? call;
        // Accept gives null until the call has arrived, so this polls. The listener is disposed at
        // the end of the method, while the accepted wire lives on as the peer.
        while ((call = listener.Accept()) is null)
            Thread.Yield();
        peer = call;
        peer.Write(CSVerifyPacket.Make(0, 0));
        // The link handles the verify packet only when updated, so it is driven until it reports
        // success.
        while (link.GetSocketState() != ClientState.ClientState_ConnectSuccess)
            link.Update();
    }

    /// <summary>What the other end costs, to be taken off.</summary>
    [Benchmark(Baseline = true)]
    public void Peer()
    {
        Answer();
        requests.Read(peer);
    }

    [Benchmark]
    public void Frame()
    {
        peer.Write(Answer());
        World.Current.Clock.Advance(1 / 60f);
        proxy.C2SUdpRoleMove(request);
        link.Update();
        requests.Read(peer);
        // Giving packets back after each frame lets the reader use them again.
        while (requests.Take() is { } packet)
            requests.GiveBack(packet);
    }

    /// <summary>
    /// The span points into the shared buffer and holds only until the next call, which starts over
    /// at length 0.
    /// </summary>
    ReadOnlySpan<byte> Answer()
    {
        joined.Length = 0;
        for (var i = 0; i < 10; i++)
        {
            answers.Add((int)PBCMD.CMDS2CUdpRoleMove, body);
            answers.CutNext();
        }

        answers.Flush(joined);
        return joined.Bytes;
    }

    /// <summary>
    /// Does nothing with a move, so that only the link's own work is measured.
    /// </summary>
    sealed class Moves : NodeModuleStub
    {
        protected override void OnS2CUdpRoleMove(PBCMD code, S2CUdpRoleMove ret)
        {
        }
    }

    /// <summary>Gathers what is written, so that it goes through the socket at once.</summary>
    sealed class Gathering : IWire
    {
        readonly byte[] bytes = new byte[4096];

        public int Length { get; set; }

        public ReadOnlySpan<byte> Bytes => bytes.AsSpan(0, Length);

        public WireState State => WireState.Open;

        public int Error => 0;

        public int Read(Span<byte> into) => 0;

        /// <summary>
        /// Appends behind what is there; more than 4096 bytes between two resets would make CopyTo
        /// throw.
        /// </summary>
        public int Write(ReadOnlySpan<byte> from)
        {
            from.CopyTo(bytes.AsSpan(Length));
            Length += from.Length;
            return from.Length;
        }

        public void Dispose()
        {
        }
    }
}
