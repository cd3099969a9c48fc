using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>One port, the clients that are connected to it, and who answers their requests.</summary>
/// <typeparam name="TRequest">The requests that the port takes.</typeparam>
public sealed class Gate<TClient, TRequest>(LocalServer server, IWireListener listener, Func<IWire, TClient> greet) : IDisposable
    where TClient : Client
    where TRequest : class
{
    /// <summary>What one link asks beyond this waits for the next step, so that the others get their turn.</summary>
    const int MostRequestsAStep = 64;

    readonly List<TClient> clients = [];

    public int Port => listener.Port;

    public IReadOnlyList<TClient> Clients => clients;

    public RequestHandlers<TClient, TRequest> Handlers { get; } = new() { Check = static request => RequiredFields.Check(request) };

    /// <summary>Requests that came and that nobody answers.</summary>
    public HashSet<string> Unanswered { get; } = [];

    /// <summary>For tests: so many clients are turned away as soon as they call.</summary>
    public int TurnsAway { get; set; }

    public void Dispose()
    {
        listener.Dispose();
        foreach (var client in clients)
            client.Dispose();
    }

    internal void Update()
    {
        while (listener.Accept() is { } wire)
            Accept(wire);

        for (var i = 0; i < clients.Count; i++)
            Serve(clients[i]);
        clients.RemoveAll(client => client.IsClosed);
    }

    void Accept(IWire wire)
    {
        if (TurnsAway == 0)
        {
            clients.Add(greet(wire));
            return;
        }

        TurnsAway--;
        wire.Dispose();
    }

    void Serve(TClient client)
    {
        try
        {
            client.Read();
            for (var taken = 0; taken < MostRequestsAStep && client.Take() is { } packet; taken++)
            {
                Answer(client, packet);
                client.GiveBack(packet);
            }

            client.Write();
        }
        catch (ProtocolException error)
        {
            server.ReportError("A client breaks the protocol", error);
            client.Dispose();
        }
    }

    /// <summary>A fault in one answer is reported, and the next request gets its own.</summary>
    void Answer(TClient client, CSInPacket packet)
    {
        var start = packet.Offset;
        var id = packet.DecodeINT();
        packet.SetOffset(start);
        if (server.Switches.Refuses(id))
            return;

        if (server.Switches.Drops(id))
        {
            client.Dispose();
            return;
        }

        try
        {
            if (!Handlers.Handle(client, packet))
                Refuse(client, MessageCatalog.NameOf(id));
        }
        catch (Exception error) when (error is not ProtocolException)
        {
            server.ReportError($"{MessageCatalog.NameOf(id)} failed", error);
            client.Tell(server.Text("txt_server_failed"));
        }
    }

    void Refuse(TClient client, string request)
    {
        if (Unanswered.Add(request))
            server.ReportError($"Nobody answers {request}", null);
        client.Tell(server.Text("txt_server_unknown_request"));
    }
}
