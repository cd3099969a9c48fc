using Engine;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Network;

/// <summary>The links to the game's servers: it opens them in their order, moves them on and mends them.</summary>
public sealed partial class NetworkManager
{
    public const int LoginSockCode = (int)ESocketCode.Lobby;
    public const int MapSockCode = (int)ESocketCode.Logic;
    public const int BattleSockCode = (int)ESocketCode.Battle;

    [ThreadStatic] static NetworkManager? instance;

    bool mbNetUnstableMsgSent = true;
    bool mbPendingStop;
    int mnLastFrame = -1;

    public static NetworkManager Instance => instance ??= new NetworkManager();

    /// <summary>Seconds that the slowest link needs for an answer.</summary>
    public float SignalTime { get; private set; }

    /// <summary>The map that is being entered is one that the player was on when the connection was lost.</summary>
    public bool IsReconnect { get; set; }

    /// <summary>Runs as soon as a box is empty.</summary>
    public IUseItemCallback? CloseCallBack { get; set; }

    public IUdpMapInfoCallback? UdpMapInfoCallback { get; set; }

    public UIApplayCallBack? UIApplyCallBack { get; set; }

    public UIGetGoodsCallBack? UIGetGoodsCallBack { get; set; }

    public UIResponseCallBack? UIResponseCallBack { get; set; }

    /// <summary>The links to the lobby and the logic server have been set up.</summary>
    public bool IsInitialized => mLoginClient is not null && mMapClient is not null;

    /// <summary>Closes all links and makes new ones, ready to connect.</summary>
    public void Initialize()
    {
        CleanUp();
        toldEnd = null;
        InitLoginClient();
        InitMapClient();
        InitUDPClientData();
        SignalTime = 0;
        mbNetUnstableMsgSent = true;
    }

    /// <summary>Something has been put into a box, or taken out.</summary>
    public void OnBoxChanged(bool isEmpty)
    {
        if (!isEmpty)
            return;

        // It may wait for the next box at once.
        var emptied = CloseCallBack;
        CloseCallBack = null;
        emptied?.Run();
    }

    /// <summary>Closes everything. The answer that names the logic server is kept.</summary>
    public void CleanUp()
    {
        MyLog.Log("Socket Clean Up Start");
        mLoginClient?.Close(LinkErrors.ClosedByClient);
        mLoginClient = null;
        mMapClient?.Close(LinkErrors.ClosedByClient);
        mMapClient = null;
        CloseBattleClient();
        CloseUdpClient();
        DropLostCallbacks();
        CloseCallBack = null;
        mbPendingStop = false;
        arrivalDeadline = null;
    }

    /// <summary>The program ends: what is still queued for the logic server goes out first.</summary>
    public void FlushAndCleanUp()
    {
        mMapClient?.Flush();
        CleanUp();
    }

    /// <summary>Shared maps are reached over the battle link, so there is nothing to change to.</summary>
    public void Migrate2UdpSvr(Game.ServerCore.pb.ProtoUDPMapInfo ret)
    {
    }

    /// <summary>Closes everything with the next frame.</summary>
    public void StopNetwork() => mbPendingStop = true;

    /// <summary>Moves all links on by one frame, however many scenes ask for it while one takes the place of another.</summary>
    public void Update()
    {
        if (mnLastFrame == Time.Frame)
            return;

        mnLastFrame = Time.Frame;
        if (mbPendingStop)
        {
            CleanUp();
            return;
        }

        if (NetData.Instance.LoginInfo is { } login)
        {
            login.OnUpdate();
            if (login.CurState == NetLoginInfo.State.ReconnectLogin)
                return;
        }

        WatchArrival();
        DropStaleCallbacks();
        ShowUnstable();
        if (!UpdateLoginClient() || !UpdateLogicClient())
            return;

        UpdateBattleClient();
        UpdateUdpClient();
    }

    public void StartHeartBeat(ESocketCode code) => LinkOf(code)?.StartHeartBeat();

    public bool HasHeartBeat(ESocketCode code) => LinkOf(code) is { HasHeartBeat: true };

    public void OnHeartbeatBack(ESocketCode code, object? param) => LinkOf(code)?.OnHeartbeatBack((int)code, param);

    public void LobbyHeartbeat() => StartHeartBeat(ESocketCode.Lobby);

    public void LogicHeartbeat() => StartHeartBeat(ESocketCode.Logic);

    public void BattleHeatbeat() => StartHeartBeat(ESocketCode.Battle);

    public void OnLobbyHeartBeatCallBack(object? param) => OnHeartbeatBack(ESocketCode.Lobby, param);

    public void OnLogicHeartBeatCallBack(object? param) => OnHeartbeatBack(ESocketCode.Logic, param);

    public void OnBattleHeartBeatCallBack(object? param) => OnHeartbeatBack(ESocketCode.Battle, param);

    InnerSocket? LinkOf(ESocketCode code) => code switch
    {
        ESocketCode.Lobby => mLoginClient,
        ESocketCode.Logic => mMapClient,
        ESocketCode.Battle => mBattleClient,
        _ => null,
    };

    void ShowUnstable()
    {
        var isUnstable = mLoginClient is { ShowWaring: true } || mMapClient is { ShowWaring: true }
            || mBattleClient is { ShowWaring: true };
        if (isUnstable == mbNetUnstableMsgSent)
            return;

        mbNetUnstableMsgSent = isUnstable;
        var text = isUnstable ? LocalData.Instance.GetString("txt_network_unstable") : null;
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.ShowTipMsgAlways, text));
    }
}
