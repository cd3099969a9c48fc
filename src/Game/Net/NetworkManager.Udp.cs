using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

// The link to a map server. It rests until somebody gives it an address, which no server does.
partial class NetworkManager : UdpClientCallback
{
    /// <summary>Seconds after which a map server has forgotten a paused player.</summary>
    const double LongestPause = 160;

    double mfPauseTime = double.MaxValue;
    int mnUDPReconectTry;

    public UDPModuleProxy? UdpProxy { get; private set; }

    public UDPClient? UdpClient { get; private set; }

    public ProtoUDPMapInfo? mCurUdpMapInfo { get; set; }

    public GameRunningState mRunningState { get; private set; }

    bool IsUdpClosed => UdpClient is null or { Status: UDPClient.State.Disconected };

    bool IsPauseShort => Time.Real - mfPauseTime <= LongestPause;

    /// <summary>The application was paused or lost the player's attention, or got it back.</summary>
    public void OnGamePause(bool bPause)
    {
        if (!bPause)
        {
            if (UdpClient is { Status: UDPClient.State.Disconecting })
                mRunningState = GameRunningState.Resume;
            else if (IsUdpClosed && IsPauseShort)
                mRunningState = GameRunningState.NeedStartUdp;
            return;
        }

        if (mRunningState != GameRunningState.Paused)
        {
            mfPauseTime = Time.Real;
            if (UdpClient is { Status: UDPClient.State.Connecting or UDPClient.State.Connected } link)
                link.Close();
        }

        mRunningState = GameRunningState.Paused;
        mbNetUnstableMsgSent = true;
        SignalTime = 0;
    }

    public void OnSceneLoaded()
    {
        RepeatEnd();
        if (mCurUdpMapInfo is null || !IsUdpClosed)
            return;

        if (mRunningState is not (GameRunningState.NeedStartUdp or GameRunningState.Migrating))
            MyLog.LogError($"OnLevelLoaded时状态有误 ： {mRunningState}");
        mRunningState = GameRunningState.NeedStartUdp;
    }

    /// <summary>Shared maps are reached over the battle link, so there is nothing to load again.</summary>
    public void ReloadUDPMap()
    {
    }

    public void CloseUdpClient()
    {
        if (UdpClient is not { } link)
            return;

        UdpUnitWrapper.ClearNetCreatedUnits();
        link.Close();
        UdpProxy = null;
        UdpClient = null;
        mCurUdpMapInfo = null;
        mRunningState = GameRunningState.None;
    }

    public void OnUdpConnected()
    {
        MyLog.Log($"OnUdpConnected, tries: {mnUDPReconectTry}");
        if (mnUDPReconectTry > 0)
            Post(UIMsg.MsgCode.ShowMapReconnecting, false);
        mnUDPReconectTry = 0;
        mRunningState = GameRunningState.Normal;
        UdpProxy = new UDPModuleProxy(UdpClient!);
        ReEnterMap();
    }

    public void OnUdpDisconnected()
    {
        UdpUnitWrapper.ClearNetCreatedUnits();
        switch (mRunningState)
        {
            case GameRunningState.Resume when IsPauseShort:
                mRunningState = GameRunningState.NeedStartUdp;
                break;
            case GameRunningState.Normal:
            case GameRunningState.NeedStartUdp when mnUDPReconectTry > 0:
                RetryUdp();
                break;
            case GameRunningState.Migrating when mCurUdpMapInfo is { } address:
                CleanEnterMap(address.mapId);
                break;
        }
    }

    public void ReEnterMap()
    {
        if (SceneUnitContainer.MainPlayer is not MainPlayerComponent player)
        {
            MyLog.LogError("没有主角色用来进入地图服务器");
            return;
        }

        if (LocalData.Instance.MapConfig.GetValueOrDefault(NetData.Instance.MainPlayerData?.CurMapId ?? 0)
            is { iMapType: MapTypes.HomeMap })
            UdpProxy?.UdpRegisterHome(new() { homeId = 1 }, DeliveryMethod.ReliableOrdered);
        UdpProxy?.UdpPlayerEnterRequest(player.CreatePlayerEnterMapProto(), DeliveryMethod.ReliableOrdered);
        player.OnEnterWorld();
    }

    void InitUDPClientData() => mRunningState = GameRunningState.None;

    void UpdateUdpClient()
    {
        if (mRunningState == GameRunningState.NeedStartUdp && SceneUnitContainer.MainPlayer is { } player)
            StartUdpClient(player);
        if (UdpClient is not { } link)
            return;

        link.OnUpdate();
        SignalTime = Math.Max(SignalTime, link.SignalTime);
        if (mRunningState != GameRunningState.Resume || !IsUdpClosed)
            return;

        mRunningState = GameRunningState.NeedStartUdp;
        MyLog.Log("start udp after pause!");
    }

    void StartUdpClient(ISceneUnit player)
    {
        if (mCurUdpMapInfo is not { } address || !IsUdpClosed)
            return;

        UdpClient = new UDPClient(address.identifier, this);
        UdpClient.Start(address.gip, address.gport, UdpUnitWrapper.GetCellId(player.Position));
    }

    /// <summary>A try that fails counts too, or the player would wait for ever.</summary>
    void RetryUdp()
    {
        MyLog.Log($"OnUdpDisconnected, tries: {mnUDPReconectTry}");
        Post(UIMsg.MsgCode.ShowMapReconnecting, false);
        if (mnUDPReconectTry > 1)
        {
            mRunningState = GameRunningState.Normal;
            ShowNetMessage("msg_box_net_connect_error", UINetMsgData.code_udp_disconnected);
            return;
        }

        Post(UIMsg.MsgCode.ShowMapReconnecting, true);
        mRunningState = GameRunningState.NeedStartUdp;
        mnUDPReconectTry++;
    }

    void CleanEnterMap(int mapId)
    {
        if (!LoadingSceneComponent.isLoading && LoadingSceneComponent.LoadedCfg?.iMapID != mapId)
            LoadingSceneComponent.StartLoad(mapId, 0);
        else
            mRunningState = GameRunningState.NeedStartUdp;
    }
}
