/*
 * Checks that requests and answers travel under the right ids and reach the right handlers.
 * Reflection walks the proxies and stubs, so a newly added message is covered without a new test.
 * A Wire collects the packets that a proxy or sender puts out, and the tests read them back or
 * pass them to a handler. LobbyListener overrides a few stub handlers and notes what arrives.
 */
using System.Reflection;
using Game.ServerCore.pb;
using Zell.Network;

namespace Protocol.Tests;

public class DispatchTests
{
    [Theory]
    [InlineData(typeof(LoginModuleProxy), typeof(IToLobby))]
    [InlineData(typeof(NodeModuleProxy), typeof(IToNode))]
    public void EveryRequestGoesOutUnderItsOwnId(Type proxyType, Type link)
    {
        var wire = new Wire();
        object proxy = Activator.CreateInstance(proxyType, wire)!;
        // DeclaredOnly leaves out inherited methods such as ToString, which take no message.
        var methods = proxyType.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);
        Assert.NotEmpty(methods);

        foreach (var method in methods)
        {
            var type = method.GetParameters()[0].ParameterType;
            var sent = Samples.Make(type);
            method.Invoke(proxy, [sent]);

            var packet = wire.Received[^1];
            // Reading the id moves the packet on to the body, so this must come before
            // DecodeToStream below.
            int id = packet.DecodeINT();
            Assert.Equal(method.Name, type.Name);
            Assert.Equal("CMD" + type.Name, ((PBCMD)id).ToString());
            // The body is decoded by its id alone and compared as text, since sent and received
            // are different objects.
            Assert.Equal(Samples.Describe(sent), Samples.Describe(MessageCatalog.Decode(id, packet.DecodeToStream().ToArray())!));
            Assert.True(type.IsAssignableTo(link));
        }
    }

    /// <summary>
    /// The UDP stub is paired with object, which every message satisfies, so just the handler names
    /// are checked there.
    /// </summary>
    [Theory]
    [InlineData(typeof(LoginModuleStub), typeof(IFromLobby))]
    [InlineData(typeof(NodeModuleStub), typeof(IFromNode))]
    [InlineData(typeof(UDPModuleStub), typeof(object))]
    public void EveryAnswerHasItsHandler(Type stub, Type link)
    {
        // The handlers are protected; public methods such as OnDefaultProtocol don't follow the
        // naming rule and stay out.
        var handlers = stub.GetMethods(BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DeclaredOnly);
        Assert.NotEmpty(handlers);
        Assert.All(handlers, handler =>
        {
            var message = handler.GetParameters()[^1].ParameterType;
            Assert.Equal("On" + message.Name, handler.Name);
            Assert.True(message.IsAssignableTo(link));
        });
    }

    [Fact]
    public void ServerAndGameTalkThroughTypedMessages()
    {
        var toServer = new Wire();
        var toGame = new Wire();
        var answers = new AnswerSender<IFromLobby>(toGame);
        var requests = new RequestHandlers<string, IToLobby>();
        // The answer depends on both the request and the player: 7 plus the 3 letters of "Ann"
        // gives the 10 expected at the end.
        requests.On<ProtoLobbyPingRequest>((player, ping) =>
            answers.Send(new ProtoLobbyPingResponse { pingCode = ping.pingCode + player.Length }));

        new LoginModuleProxy(toServer).ProtoLobbyPingRequest(new ProtoLobbyPingRequest { pingCode = 7 });
        Assert.True(requests.Handle("Ann", toServer.Received[0]));
        new LoginModuleProxy(toServer).C2SImpeachment(new C2SImpeachment());
        // No handler was registered for this request, and Handle reports that with false instead
        // of throwing.
        Assert.False(requests.Handle("Ann", toServer.Received[1]));

        var game = new LobbyListener();
        game.ProcessPacket(toGame.Received[0]);
        Assert.Equal(["CMDProtoLobbyPingResponse 10"], game.Heard);
    }

    /// <summary>
    /// The bodies are empty. An id that the lobby stub handles still decodes, while ids of other
    /// modules or of no message at all, such as -5, arrive as bare numbers.
    /// </summary>
    [Theory]
    [InlineData(PBCMD.CMDProtoNoticeMessageResponse, "CMDProtoNoticeMessageResponse")]
    [InlineData(PBCMD.CMDProtoUseItemResponse, "default 200012")]
    [InlineData(PBCMD.CMDS2CErrNotice, "default 29999")]
    [InlineData((PBCMD)(-5), "default -5")]
    public void ForeignIdsReachTheDefaultHandlerUndecoded(PBCMD id, string heard)
    {
        var wire = new Wire();
        wire.Send((int)id, new MemoryStream());
        var game = new LobbyListener();
        game.ProcessPacket(wire.Received[0]);
        Assert.Equal([heard], game.Heard);
    }

    sealed class LobbyListener : LoginModuleStub
    {
        public List<string> Heard { get; } = [];

        public override void OnDefaultProtocol(int code) => Heard.Add($"default {code}");

        protected override void OnProtoLobbyPingResponse(PBCMD code, ProtoLobbyPingResponse ret) => Heard.Add($"{code} {ret.pingCode}");

        protected override void OnProtoNoticeMessageResponse(PBCMD code, ProtoNoticeMessageResponse ret) => Heard.Add($"{code}");
    }
}
