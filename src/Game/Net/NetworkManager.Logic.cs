using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class NetworkManager
{
    /// <summary>Seconds that a new player's first map gets to be made.</summary>
    const double NewCharacterDelay = 1;

    readonly ProtoLogicPingRequest mLogicPingReq = new();
    InnerSocket? mMapClient;
    double mfLogicConnectTokenValidTime = double.MaxValue;

    /// <summary>Sends requests to the logic server.</summary>
    public LogicSender? MapProxy { get; private set; }

    /// <summary>Tells the logic server, in the words of shared maps, what others in the same home see of the player.</summary>
    public BattleSender? HomeProxy { get; private set; }

    /// <summary>
    /// Hears what can be seen and heard of the player; null while nobody else is there, and has left nothing: only who stands at a thing can take it.
    /// </summary>
    public BattleSender? Onlookers => BattleProxy ?? (UdpUnitWrapper.HasCompany || UdpUnitWrapper.LiesAnything ? HomeProxy : null);

    /// <summary>The lobby server's last answer that names the logic server.</summary>
    public ProtoEnterGameResponse? LogicConnectToken { get; private set; }

    /// <summary>Takes the address of the logic server, to connect as soon as the player is ready there.</summary>
    public void EngageLogicSvr(ProtoEnterGameResponse token)
    {
        LogicConnectToken = token;
        mfLogicConnectTokenValidTime = SunLightSwitcher.FirstCreateCharacter ? Time.Real + NewCharacterDelay : double.MinValue;
    }

    public void ConnectMap(string sIp, int iPort)
    {
        if (mMapClient is not { } link || link.GetSocketState() != ClientState.ClientState_None)
            return;

        link.Start(sIp, iPort);
        link.AddStub(new UserNodeStub());
    }

    void InitMapClient()
    {
        mMapClient = new InnerSocket();
        mMapClient.SetCallback(new MapSocketCallback(this));
        MapProxy = new LogicSender(mMapClient);
        HomeProxy = new BattleSender(mMapClient);
    }

    /// <summary>Answers false when the link turned out broken.</summary>
    bool UpdateLogicClient()
    {
        if (LogicConnectToken is { } token && Time.Real >= mfLogicConnectTokenValidTime)
        {
            mfLogicConnectTokenValidTime = double.MaxValue;
            ConnectMap(token.address, token.port);
            return true;
        }

        mMapClient?.Update();
        if (mMapClient is not { } link)
            return true;

        if (link.NeedPing)
        {
            MapProxy!.ProtoLogicPingRequest(mLogicPingReq);
            link.PostPingSent();
        }

        SignalTime = Math.Max(SignalTime, link.SignalTime);
        if (!link.TakeBroken())
            return true;

        MyLog.Log("Logic Client Heartbeat Overtimed !");
        OnMapClose(LinkErrors.TimedOut);
        return false;
    }

    void OnMapConnectSuccess() => MapProxy!.ProtoEnterMapRequest(new ProtoEnterMapRequest
    {
        playerId = NetData.Instance.AccountData?.CurSelectedCharacter ?? 0,
        token = LogicConnectToken?.token ?? 0,
    });

    void OnMapClose(int errorCode)
    {
        if (BattleProxy is null)
            UdpUnitWrapper.ClearAllUnit_New();
        SceneUnitContainer.UnRegisterAll();
        if (errorCode == LinkErrors.ClosedByClient)
            return;

        LogClose("OnMapClose", errorCode);
        ReconnectServer(errorCode);
    }

    sealed class MapSocketCallback(NetworkManager owner) : IClientSocketCallback
    {
        public void OnConnectSuccess() => owner.OnMapConnectSuccess();

        public void OnConnectError() => owner.ReconnectServer(LinkErrors.ConnectFailed);

        public void OnClose(int errorCode) => owner.OnMapClose(errorCode);
    }
}
