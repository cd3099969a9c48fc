/*
 * Runs the link to the battle server of a synchronised map. CreateAndConnectBattleClient replaces
 * any earlier link; only when the connection stands does OnBattleConnectSuccess create BattleProxy
 * and ask to enter the scene, so Sync2UdpSvr stays false until then. UpdateBattleClient sends
 * waiting hits, lets the socket work, pings and watches for a broken link. A close that the client
 * didn't ask for ends in ReconnectServer.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Network;

partial class NetworkManager
{
    InnerSocket? mBattleClient;
    ProtoBattleServerBasic? mBattleServerInfo;
    int mBattleMapid;

    /// <summary>Sends requests to the battle server; null while the player is on no map that it synchronises.</summary>
    public BattleSender? BattleProxy { get; private set; }

    public bool Sync2UdpSvr => BattleProxy is not null;

    public long BattleSceneId => mBattleServerInfo?.sceneId ?? 0;

    /// <summary>Opens the link to the server of a synchronised map.</summary>
    public void CreateAndConnectBattleClient(S2CApplyEnterMap ret)
    {
        CloseBattleClient();

        // Whoever is in the same home doesn't come along.
        UdpUnitWrapper.ClearAllUnit_New();
        mBattleServerInfo = ret.server;
        mBattleMapid = ret.mapId;
        var link = mBattleClient = new InnerSocket();
        link.SetCallback(new BattleSocketCallback(this));
        link.SetCustomHeartbeatDuration(LocalData.BattleHeartbeatDuration);
        link.Start(ret.server.ip, ret.server.port);
        link.AddStub(new BattleStub());
    }

    public void CloseBattleClient()
    {
        var link = mBattleClient;
        // The fields are emptied before Close, so a callback that it raises finds no link any
        // more.
        BattleProxy = null;
        mBattleClient = null;
        mBattleServerInfo = null;
        link?.Close(LinkErrors.ClosedByClient);
    }

    void UpdateBattleClient()
    {
        if (mBattleClient is null)
            return;

        ConsumeCacheHitProto();
        mBattleClient.Update();
        // Update can run callbacks that close the link, so the field is read again.
        if (mBattleClient is not { } link)
        {
            MyLog.Log("在BattleClient里提前断开连接了！！");
            return;
        }

        if (link.NeedPing && BattleProxy is { } proxy)
        {
            // The same time goes to the server and to the link; without a known server time both
            // get 0.
            var now = NetData.Instance.ServerTime?.currentTimeMillis ?? 0;
            proxy.C2SBattleServerPing(now);
            link.PostPingSent(now);
        }

        // The slower link counts: 0.08 here and 0.12 already noted leave 0.12.
        SignalTime = Math.Max(SignalTime, link.SignalTime);
        if (!link.TakeBroken())
            return;

        MyLog.LogError("TMZ - Battle Client Heartbeat Overtimed !");
        OnBattleClose(LinkErrors.TimedOut);
    }

    void OnBattleConnectSuccess()
    {
        if (mBattleServerInfo is not { } server || mBattleClient is not { } link)
            return;

        // The proxy has to exist first, as the request to enter goes through it.
        BattleProxy = new BattleSender(link);
        BattleProxy.C2SEnterScene(NetData.Instance.MainPlayerData?.PlayerId ?? 0, server.battleToken, server.sceneId);
        NetData.Instance.MapResReqData = new MapResRequstData(mBattleMapid, 0, true);
    }

    void OnBattleClose(int errorCode)
    {
        UdpUnitWrapper.ClearAllUnit_New();
        ClearBattleProtoReference();
        // Units and kept messages are given up in either case, but a link that the client closed
        // isn't opened again.
        if (errorCode == LinkErrors.ClosedByClient)
            return;

        LogClose("Battle Close", errorCode);
        ReconnectServer(errorCode);
    }

    /// <summary>Gives up the messages that are kept for battles.</summary>
    void ClearBattleProtoReference()
    {
        ClearCacheHitProtoAndReference();
        ReferencePool.RemoveAll<C2SUdpRoleMove>();
        ReferencePool.RemoveAll<C2SUdpCheckMove>();
        ReferencePool.RemoveAll<C2SUdpRoleStop>();
        ReferencePool.RemoveAll<C2SUdpSendFightAction>();
        ReferencePool.RemoveAll<SwitchCellState>();
    }

    sealed class BattleSocketCallback(NetworkManager owner) : IClientSocketCallback
    {
        public void OnConnectSuccess() => owner.OnBattleConnectSuccess();

        public void OnConnectError() => owner.ReconnectServer(LinkErrors.ConnectFailed);

        public void OnClose(int errorCode) => owner.OnBattleClose(errorCode);
    }
}
