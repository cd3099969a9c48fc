using CSV;
using Game.ServerCore.pb;

namespace Server.Tests;

/// <summary>A server with a folder of its own, moved on by hand.</summary>
sealed class ServerWorld : IDisposable
{
    /// <param name="fill">Adds rows to the smallest tables.</param>
    public ServerWorld(Action<TableSet>? fill = null)
    {
        Tables.CSVCharacter[0].iRoleType = 1;
        Tables.CSVCharacter[0].iCanInitCreate = 1;
        Tables.CSVCharacter[0].iMaxHP = 100;
        fill?.Invoke(Tables);
        Server = Start();
    }

    ServerWorld(TableSet tables)
    {
        Tables = tables;
        Server = Start();
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("server").FullName;

    public TableSet Tables { get; } = SampleTables.Create();

    public MemoryWires Wires { get; } = new();

    public LocalServer Server { get; private set; }

    /// <summary>What the server reported, to be looked at by the test that expects it.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>With the game's own tables in place of the smallest ones.</summary>
    public static ServerWorld WithContent()
    {
        var tables = new TableSet();
        new CSVData(tables).Load(File.ReadAllBytes(Path.Combine(Stage.Checkout.Built, "csvdata.bytes")));
        return new ServerWorld(tables);
    }

    public void Step(double seconds = 0.01) => Server.Advance(seconds);

    public TestClient Call() => new(this, Server.Lobby.Port);

    /// <summary>A client that has logged in by name.</summary>
    public TestClient LogIn(string account, out ProtoLoginResponse answer)
    {
        var client = Call();
        var lobby = new LoginModuleProxy(client);
        lobby.ProtoLoginTicketRequest(new());
        lobby.ProtoLoginRequest(new() { accName = account, ticket = client.Take<ProtoLoginTicketResponse>().ticket });
        answer = client.Take<ProtoLoginResponse>();
        return client;
    }

    /// <summary>A client whose account has a role.</summary>
    public TestClient Create(string account, string name, out long id)
    {
        var client = LogIn(account, out _);
        new LoginModuleProxy(client).ProtoCreatePlayerRequest(new() { roleId = 1, name = name });
        id = client.Take<ProtoCreatePlayerResponse>().player.playerId;
        return client;
    }

    public void Restart()
    {
        Server.Dispose();
        Server = Start();
    }

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(Folder, true);
        Assert.Empty(Errors);
    }

    LocalServer Start() => new(Folder, Tables, Wires, (text, error) => Errors.Add($"{text} {error}"));
}
