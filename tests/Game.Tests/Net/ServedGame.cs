using CSV;
using Game.Tests.Scene;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Game.Tests.Net;

/// <summary>
/// The driver with the smallest tables, empty scenes and no panels: for tests of the links, which see what the interface is told.
/// </summary>
sealed class ServedGame : GameDriver, IWyxHandleMessage<UIMsg>
{
    static readonly string[] Keys =
        ["txt_network_unstable", "msg_box_notification", "msg_box_net_connect_error", "msg_box_net_disconnected",
            "msg_box_invalid_version"];

    public ServedGame() : base(new StageServer(SampleTables.Create()), ownsServer: true)
    {
        WyxGameService.messageBus = new WyxBasicMessageBus();
        WyxGameService.messageBus.Subscribe(this);
        foreach (var key in Keys)
            LocalData.Instance.StringTable[key] = key;
        Tables.CSVCharacter[0].iRoleType = 1;
        Tables.CSVCharacter[0].iCanInitCreate = 1;
        Tables.CSVCharacter[0].iMaxHP = 100;
        Tables.CSVMapConfig.Add(
            new CSVMapConfig { iMapID = LocalData.DefaultHomeMapId, iMapType = MapTypes.HomeMap, sMapRes = LoadingConfig.homeland });
        Tables.CSVstringtable.Add(new CSVstringtable { sID = "default_server_name" });
        Tables.CSVAchievement[0] = new CSVAchievement { iID = 1, iBaseType = 1, sParamValue = "5", sGift = "1#1" };
        World.World.Get<ConfigFiles>().BuiltInTables = Tables.Write;
        FakeScenes.Install(LoadingConfig.homeland);
        LocalData.Instance.LoginPort = Server.Lobby.Port;
    }

    public MemoryWires Wires => Host.Wires;

    public TableSet Tables => Host.Tables;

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

    /// <summary>No scene moves the links on here.</summary>
    public override void OwnFrame(float seconds)
    {
        base.OwnFrame(seconds);
        NetworkManager.Instance.Update();
    }

    public void StopServer() => Host.Stop();

    public void RestartServer()
    {
        Host.Start();
        LocalData.Instance.LoginPort = Server.Lobby.Port;
    }
}
