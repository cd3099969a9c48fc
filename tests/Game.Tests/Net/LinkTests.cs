/*
 * Checks CSClientSocket over wires in memory: its handshake, its limits per frame, its timeouts
 * and the codes it closes with. The test plays the server itself: Connect accepts the wire as peer
 * and sends the keys, Ask and ReadRequest follow a request out, and Answer sends responses that
 * end up in PingStub. Nothing moves until Frame advances the world and updates the link. CloseList
 * writes each close into closes, so a test sees both the code and how often it came.
 */
using Game.ServerCore.pb;
using Zell.Network;

namespace Game.Tests.Net;

public sealed class LinkTests : IDisposable
{
    readonly TestWorld world = new();
    readonly MemoryWires wires = new();
    readonly IWireListener listener;
    readonly CSClientSocket link = new();
    readonly List<int> closes = [];
    readonly PingStub pings = new();
    /// <summary>
    /// The two ends of the link as the server holds them: answers writes what the client reads, and
    /// requests reads what the client wrote.
    /// </summary>
    readonly PacketWriter answers = new();
    readonly PacketReader requests = new();
    IWire peer = null!;

    public LinkTests()
    {
        world.World.Set<Wires>(wires);
        listener = wires.Listen();
        link.SetCallback(new CloseList(closes));
    }

    public void Dispose() => world.Dispose();

    [GameFact]
    public void OnePacketLeavesInEachFrameAndTenAreTaken()
    {
        Connect();
        for (var i = 1; i <= 3; i++)
            Ask(i);
        // The three requests wait in the link and leave one by one. Take returning null shows that
        // no second one came in the same frame.
        for (var i = 1; i <= 3; i++)
        {
            Frame();
            requests.Read(peer);
            Assert.Equal(i, ReadRequest());
            Assert.Null(requests.Take());
        }

        // All 25 answers lie ready at once; the link takes 10, 10 and the remaining 5.
        Answer([.. Enumerable.Range(1, 25)]);
        foreach (var taken in (int[])[10, 20, 25])
        {
            Frame();
            Assert.Equal(Enumerable.Range(1, taken), pings.Codes);
        }
    }

    [GameFact]
    public void FramesMayBeCutAnywhere()
    {
        wires.Portion = 3;
        Connect();
        Answer(1, 2, 3);
        Frame(60);
        Assert.Equal([1, 2, 3], pings.Codes);
    }

    [GameTheory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASilentServerIsGivenUpAfterFifteenSeconds(bool takesCalls)
    {
        // Either nobody can be reached, or the call is taken but no verify packet follows. Both
        // end with the same code between 14 and 16 seconds.
        wires.IsUnreachable = !takesCalls;
        link.Start("server", listener.Port);
        Frame(14, 1);
        Assert.Empty(closes);
        Frame(2, 1);
        Assert.Equal([10060], closes);
    }

    [GameFact]
    public void AClosedPortIsReportedOnceAsAFailedConnection()
    {
        // Nobody listens on the next port. The failure comes through OnClose with 10049 and not as
        // NoAttempt, and the later Close adds no second code.
        link.Start("server", listener.Port + 1);
        Frame(5);
        link.Close(10101);
        Assert.Equal([10049], closes);
    }

    [GameFact]
    public void ABadVerifyPacketClosesTheLink()
    {
        link.Start("server", listener.Port);
        var packet = CSVerifyPacket.Make(1, 2);
        // One changed byte is enough for the verify packet to be refused.
        packet[4] = 9;
        listener.Accept()!.Write(packet);
        Frame();
        Assert.Equal([10093], closes);
        world.Expect("verify packet");
    }

    [GameFact]
    public void APayloadTooShortForAnIdClosesTheLink()
    {
        Connect();
        // The header of five bytes ends in the length 2, and two bytes can't hold the packet's int
        // id.
        peer.Write([0, 0, 0, 0, 2, 1, 2]);
        Frame();
        Assert.Equal([20004], closes);
        world.Expect("no room for its id");
    }

    [GameFact]
    public void ABrokenFrameClosesTheLinkAndWhatWaitedIsDropped()
    {
        Connect();
        // Of the 12 answers the first frame takes 10. The other two are still waiting when the
        // broken header arrives, and they are never handed on.
        Answer([.. Enumerable.Range(1, 12)]);
        Frame();
        // The 127 stands high in the length, so the header announces far more data than the link
        // accepts.
        peer.Write([0, 127, 0, 0, 0]);
        Frame();
        Assert.Equal([20006], closes);
        Assert.Equal(10, pings.Codes.Count);
        world.Expect("overflow data len");
    }

    [GameFact]
    public void AFaultInOneHandlerIsNamedAndTheNextPacketGoesOn()
    {
        Connect();
        // The stub throws at the second answer. The third is still handled in the same frame, and
        // the link stays open.
        Answer(1, PingStub.Bad, 3);
        Frame();
        Assert.Equal([1, 3], pings.Codes);
        world.Expect("ProtoLobbyPingResponse was not handled");
        Assert.Empty(closes);
    }

    [GameFact]
    public void WhatTheServerSaidBeforeItHungUpIsStillTaken()
    {
        Connect();
        Answer([.. Enumerable.Range(1, 12)]);
        // The two answers left over after the first frame's 10 must still be taken. The hang-up
        // itself is reported later, after more than 60 and at most 150 frames.
        peer.Dispose();
        Frame(60);
        Assert.Equal(12, pings.Codes.Count);
        Assert.Empty(closes);
        Frame(90);
        Assert.Equal([10054], closes);
    }

    /// <summary>
    /// Has to run before Ask, Answer or any use of peer. The keys match the verify packet: the
    /// client writes with 5 and reads with 6.
    /// </summary>
    void Connect()
    {
        link.Start("server", listener.Port);
        link.AddStub(pings);
        peer = listener.Accept()!;
        requests.SetKey(5);
        answers.SetKey(6);
        var greeting = CSVerifyPacket.Make(5, 6).AsSpan();
        while (greeting.Length > 0)
        {
            // Write may take a part of the greeting and returns how much. The rest is sent after a
            // frame, in which the link can read what is there.
            greeting = greeting[peer.Write(greeting)..];
            Frame();
        }

        Frame(2);
        Assert.Equal(ClientState.ClientState_ConnectSuccess, link.GetSocketState());
    }

    void Ask(int code) => new LoginModuleProxy(link).ProtoLobbyPingRequest(new ProtoLobbyPingRequest { pingCode = code });

    /// <summary>
    /// Expects that requests.Read has been called. The id is decoded first because it lies before
    /// the body in the packet.
    /// </summary>
    int ReadRequest()
    {
        var packet = requests.Take()!;
        Assert.Equal((int)PBCMD.CMDProtoLobbyPingRequest, packet.DecodeINT());
        return MessageCodec.Decode<ProtoLobbyPingRequest>(packet.DecodeToStream().ToArray()).pingCode;
    }

    /// <summary>
    /// CutNext closes a packet after each code, and one Flush at the end sends them together, so
    /// the link finds them all at its next update.
    /// </summary>
    void Answer(params int[] codes)
    {
        foreach (var code in codes)
        {
            var body = new MemoryStream();
            body.Write(MessageCodec.Encode(new ProtoLobbyPingResponse { pingCode = code }));
            answers.Add((int)PBCMD.CMDProtoLobbyPingResponse, body);
            answers.CutNext();
        }

        answers.Flush(peer);
    }

    /// <summary>
    /// The link is made by hand, so it is updated here, after the world has moved its time on.
    /// </summary>
    void Frame(int count = 1, float seconds = 1 / 60f)
    {
        for (var i = 0; i < count; i++)
        {
            world.Frames(1, seconds);
            link.Update();
        }
    }

    sealed class PingStub : LoginModuleStub
    {
        public const int Bad = 99;

        public List<int> Codes { get; } = [];

        protected override void OnProtoLobbyPingResponse(PBCMD code, ProtoLobbyPingResponse ret)
        {
            // Throws before the code is noted, so a failed answer leaves no trace in Codes.
            if (ret.pingCode == Bad)
                throw new InvalidOperationException("A bad day");
            Codes.Add(ret.pingCode);
        }
    }
}
