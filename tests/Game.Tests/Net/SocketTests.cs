/*
 * Runs the client's and the server's network code over real sockets on this machine, where the
 * other link tests use wires in memory. The tests start a LocalServer or a bare listener, let a
 * CSClientSocket or the NetworkManager connect, and wait with Await, which calls the client's
 * Update between frames because results arrive only there. Failures are collected as numbers
 * through a CloseList.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Server;
using Wyx.Services;
using Zell.GameData;
using Zell.Network;

namespace Game.Tests.Net;

public sealed class SocketTests : IDisposable
{
    readonly TestWorld world = new();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("game");

    /// <summary>
    /// The client's links are closed first and the world goes last. The folder can be deleted in
    /// between because the tests have disposed their servers by then.
    /// </summary>
    public void Dispose()
    {
        NetworkManager.Instance.CleanUp();
        folder.Delete(true);
        world.Dispose();
    }

    [GameTheory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public void APlayerLogsInThroughRealSockets(string host)
    {
        using var server = LocalServer.Start(folder.FullName, SampleTables.Create(), hasNeighbours: false);
        WyxGameService.messageBus = new WyxBasicMessageBus();
        NetData.Instance.LoginInfo = new NetLoginInfo("edda");
        NetworkManager.Instance.Initialize();
        NetworkManager.Instance.ConnectLogin(host, server.Lobby.Port);
        Await(() =>
        {
            NetworkManager.Instance.Update();
            return NetData.Instance.AccountData is not null;
        }, "the answer to the login");
    }

    [GameFact]
    public void AServerThatStartsAgainIsWhereItWasUnlessSomebodyElseIs()
    {
        int[] ports;
        using (var server = Start([]))
            ports = [.. server.Ports];
        // The first server is disposed at the end of its block, so its ports are free again when
        // the second asks for them.
        using (var server = Start(ports))
            Assert.Equal(ports, server.Ports);

        // Another listener now holds the first port, which is the lobby's. Only that one may move;
        // the remaining ports have to stay as they were.
        using var other = new Wires { Ports = new([ports[0]]) }.Listen();
        using var moved = Start(ports);
        Assert.NotEqual(ports[0], moved.Lobby.Port);
        Assert.Equal(ports[1..], moved.Ports.Skip(1));

        LocalServer Start(int[] known) =>
            LocalServer.Start(folder.FullName, SampleTables.Create(), hasNeighbours: false, known);
    }

    [GameFact]
    public void AClosedPortIsReportedAsAFailedConnection()
    {
        int port;
        // The server lives just long enough to tell its port. Afterwards nobody listens there,
        // which gives a port that is closed for certain without a fixed number.
        using (var server = new LocalServer(folder.FullName, SampleTables.Create(), new Wires()))
            port = server.Lobby.Port;
        var errors = new List<int>();
        var link = new CSClientSocket();
        link.SetCallback(new CloseList(errors));
        // An empty host and a port above 65535 are turned down before any attempt, and the errors
        // are there at once, without an Update.
        link.Start("", port);
        link.Start("127.0.0.1", 70000);
        Assert.Equal([CloseList.NoAttempt, CloseList.NoAttempt], errors);

        errors.Clear();
        link.ConnectServer(AddressFamily.InterNetwork, new IPEndPoint(IPAddress.Loopback, port));
        Await(() =>
        {
            link.Update();
            return errors.Count > 0;
        }, "the failure");
        Assert.Equal([10049], errors);
    }

    [GameFact]
    public void AServerThatHangsUpIsNoticed()
    {
        using var listener = new Wires().Listen();
        var errors = new List<int>();
        var link = new CSClientSocket();
        link.SetCallback(new CloseList(errors));
        link.Start("127.0.0.1", listener.Port);
        IWire? server = null;
        // Accept gives null until somebody has called. The first wire is kept by ??=, because
        // Await asks the condition once more at the end and a second Accept would find nobody.
        Await(() => (server ??= listener.Accept()) is not null, "the call");
        // The link counts as open only after this packet, which the test writes by hand since a
        // bare listener sends nothing of its own.
        server!.Write(CSVerifyPacket.Make(1, 2));
        Await(() =>
        {
            link.Update();
            return link.GetSocketState() == ClientState.ClientState_ConnectSuccess;
        }, "the open link");

        server.Dispose();
        Await(() =>
        {
            // Each try adds a tenth of a second of game time to the real time that Await passes
            // on, so whatever the client measures in frames runs out sooner.
            world.Frames(1, 0.1f);
            link.Update();
            return errors.Count > 0;
        }, "the close");
        Assert.Equal([10054], errors);
    }

    /// <summary>Frames last as long as they really do, so that no time runs out early.</summary>
    void Await(Func<bool> condition, string awaited)
    {
        var watch = Stopwatch.StartNew();
        // Ends when the condition holds or the patience is used up. The condition is asked again
        // after the loop, so it must stay true once it has been met.
        for (var last = 0.0; !condition() && last < TestWorld.Patience; Thread.Yield())
        {
            var now = watch.Elapsed.TotalSeconds;
            world.Frames(1, (float)(now - last));
            last = now;
        }

        Assert.True(condition(), $"Waited in vain for {awaited}");
    }
}
