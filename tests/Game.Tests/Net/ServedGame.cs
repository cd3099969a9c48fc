using CSV;
using Game.Tests.Scene;
using Server;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace GameTests;

/// <summary>A client and its server in one thread, both moved on by hand, with the bytes of real frames between them.</summary>
sealed class ServedGame : IWyxHandleMessage<UIMsg>, IDisposable
{
    const float FrameTime = 1 / 60f;

    static readonly string[] Keys =
        ["txt_network_unstable", "msg_box_notification", "msg_box_net_connect_error", "msg_box_net_disconnected", "msg_box_invalid_version"];

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("game");
    bool isServerDown;

    public ServedGame()
    {
        World.World.Set<Wires>(Wires);
        WyxGameService.messageBus = new WyxBasicMessageBus();
        WyxGameService.messageBus.Subscribe(this);
        foreach (var key in Keys)
            LocalData.Instance.StringTable[key] = key;
        Tables.CSVCharacter[0].iRoleType = 1;
        Tables.CSVCharacter[0].iCanInitCreate = 1;
        Tables.CSVCharacter[0].iMaxHP = 100;
        Tables.CSVMapConfig.Add(new CSVMapConfig { iMapID = LocalData.DefaultHomeMapId, iMapType = MapTypes.HomeMap, sMapRes = LoadingConfig.homeland });
        Tables.CSVstringtable.Add(new CSVstringtable { sID = "default_server_name" });
        World.World.Get<ConfigFiles>().BuiltInTables = Tables.Write;
        FakeScenes.Install(LoadingConfig.homeland);
        Server = StartServer();
    }

    public TestWorld World { get; } = new();

    public MemoryWires Wires { get; } = new();

    public TableSet Tables { get; } = SampleTables.Create();

    public LocalServer Server { get; private set; }

    /// <summary>Everything that the interface was told.</summary>
    public List<UIMsg> Messages { get; } = [];

    public static NetLoginInfo Login => NetData.Instance.LoginInfo!;

    public void Handle(UIMsg message) => Messages.Add(new UIMsg(message.Code, message.Data));

    /// <summary>Logs in by name, as the login panel does.</summary>
    public void LogIn(string account = "edda")
    {
        LocalData.Instance.Initialize();
        NetData.Instance.LoginInfo = new NetLoginInfo(account);
        NetworkManager.Instance.Initialize();
        NetworkManager.Instance.ConnectLogin(LocalData.Instance.LoginIP, LocalData.Instance.LoginPort);
    }

    /// <summary>Logs in, creates a role and goes on until the player stands in the game.</summary>
    public void EnterGame()
    {
        LogIn();
        Until(() => Has(UIMsg.MsgCode.OnLoginScene), "the invitation to create a role");
        CreateRole();
        Until(() => Server.Players.All.Any(player => player.IsPlaying), "the player on the map");
    }

    public static void CreateRole(string name = "Edda") =>
        NetworkManager.Instance.LoginProxy!.ProtoCreatePlayerRequest(new() { roleId = 1, name = name });

    public bool Has(UIMsg.MsgCode code) => Messages.Exists(message => message.Code == code);

    public void Frame(float seconds = FrameTime)
    {
        World.Frames(1, seconds);
        NetworkManager.Instance.Update();
        if (!isServerDown)
            Server.Advance(seconds);
    }

    /// <summary>Runs frames for some seconds of play.</summary>
    public void Run(double seconds, float frameTime = FrameTime)
    {
        for (var passed = 0.0; passed < seconds; passed += frameTime)
            Frame(frameTime);
    }

    public void Until(Func<bool> condition, string awaited, double mostSeconds = 30, float frameTime = FrameTime)
    {
        for (var passed = 0.0; passed < mostSeconds && !condition(); passed += frameTime)
            Frame(frameTime);
        Assert.True(condition(), $"Waited {mostSeconds} seconds in vain: {awaited}\n{string.Join('\n', Messages.Select(message => message.Code))}");
    }

    public void StopServer()
    {
        Server.Dispose();
        isServerDown = true;
    }

    public void RestartServer()
    {
        Server.Dispose();
        Server = StartServer();
        isServerDown = false;
    }

    public void Dispose()
    {
        NetworkManager.Instance.CleanUp();
        Server.Dispose();
        folder.Delete(true);
        World.Dispose();
    }

    LocalServer StartServer()
    {
        var server = new LocalServer(folder.FullName, Tables, Wires, (text, error) => Assert.Fail($"{text} {error}"));
        LocalData.Instance.LoginPort = server.Lobby.Port;
        return server;
    }
}
