using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Zell.Network;

/// <summary>Handles what the battle server sends. What it tells of while a map loads is spawned when that map starts.</summary>
public sealed partial class BattleStub : CompanyStub
{
    /// <summary>Seconds for which a victory is news.</summary>
    const double Fresh = 20;

    protected override void OnS2CEnterScene(PBCMD code, S2CEnterScene ret)
    {
        var network = NetworkManager.Instance;
        UdpUnitWrapper.Register(ret.collectResList);
        NetData.Instance.SharedSun = ret.sunAhead;
        NetData.Instance.MainPlayerData?.OnEnterSyncMap(ret.mapId);
        NetData.Instance.MainPlayerData?.SetBornPosAndDirection(ret.pos, Vector3.UnitZ);
        if (!LoadingSceneComponent.isLoading || !network.HasHeartBeat(ESocketCode.Battle))
            network.BattleHeatbeat();
        if (!LocalData.Instance.MapConfig.TryGetValue(ret.mapId, out var map))
            return;

        // A captain may go in while a member's game still loads the world map. That member follows when it has loaded.
        if ((LoadingSceneComponent.isLoading ? LoadingSceneComponent.LoadSceneName : World.Current.Scenes.Current.Name) != map.sMapRes)
            LoadingSceneComponent.StartLoad(ret.mapId, 0);
        else if (LoadingSceneComponent.isLoading)
            MyLog.Log("TMZ - EnterScene的时候在Loading中？");
        else
            UdpUnitWrapper.CreateChestUnit();
    }

    protected override void OnS2CBattleServerPing(PBCMD code, S2CBattleServerPing ret) =>
        NetworkManager.Instance.OnHeartbeatBack(ESocketCode.Battle, ret.nowTime);

    /// <summary>A player who lies there hears of his death alone.</summary>
    protected override void OnS2CPlayerLeaveScene(PBCMD code, S2CPlayerLeaveScene ret)
    {
        NetData.Instance.MainPlayerData?.OnPutAshore();
        if (NetData.Instance.MainPlayerData is { CurHP: <= 0 } || UIManager.Instance.Root is not { } root)
            return;

        var text = LocalData.Instance.GetString(WhyPutOut((UdpKickoutMsgCode)ret.offType));
        UIPopUpMessage.ShowMsgYes(root, text, () => LoadingSceneComponent.StartLoad(LoadingConfig.mainMap));
    }

    protected override void OnS2CUpdateProtoCollectResourceBasic(PBCMD code, S2CUpdateProtoCollectResourceBasic ret) =>
        UdpUnitWrapper.UpdateNetUnit(ret.collectResList);

    protected override void OnS2CAttrUpdate(PBCMD code, S2CAttrUpdate ret) => UdpUnitWrapper.OnS2CAttrUpdate(ret);

    protected override void OnS2CMonsterPlayerBuffChange(PBCMD code, S2CMonsterPlayerBuffChange ret) =>
        UdpUnitWrapper.OnS2CMonsterPlayerBuffChange(ret);

    protected override void OnS2CMapGentesInfo(PBCMD code, S2CMapGentesInfo ret)
    {
        if (NetData.Instance.ClanBuilds is not { } builds)
            return;

        var wasWon = builds.IsActivityWon;
        builds.OnNetMapGentesInfo(ret);
        Post(UIMsg.MsgCode.ClanBuildingActivitiyInfo);
        if (builds.IsActivityWon && !wasWon)
            Post(UIMsg.MsgCode.TellFirst, new LevelPage(0, [], Heading: "txt_weir_held", Lines: "txt_weir_held_line", Until: Time.Now + Fresh));
    }

    protected override void OnS2CDefeatInfoReminder(PBCMD code, S2CDefeatInfoReminder ret) =>
        Post(UIMsg.MsgCode.RefreshPvpKillTips, new PvpKillData(ret.name1, ret.name2, ret.id));

    static string WhyPutOut(UdpKickoutMsgCode reason) => reason switch
    {
        UdpKickoutMsgCode.TimeOut => "txt_udp_kick_off_closed",
        UdpKickoutMsgCode.GuildEvtDone when NetData.Instance.ClanBuilds is { IsActivityWon: true } => "txt_udp_kick_off_held",
        UdpKickoutMsgCode.GuildEvtDone => "txt_udp_kick_off_overrun",
        _ => "txt_udp_kick_off",
    };
}
