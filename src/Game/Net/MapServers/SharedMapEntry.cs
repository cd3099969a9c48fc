using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>
/// Waits for the address of a map's server and then takes the player onto that map. Without one he is back on the world map.
/// </summary>
/// <param name="isOnScreen">Only what stands on the map is to be loaded.</param>
public abstract class SharedMapEntry(bool isOnScreen) : IUdpMapInfoCallback
{
    public ProtoUdpMapResponse? UdpMapInfo { get; set; }

    public virtual void OnSucc(ProtoUdpMapResponse ret)
    {
        UdpMapInfo = ret;
        NetData.Instance.MapResReqData = new MapResRequstData(ret.info.mapId, 0, isOnScreen);
        NetData.Instance.MainPlayerData?.OnEnterSyncMap(ret.info.mapId);
        NetworkManager.Instance.Migrate2UdpSvr(ret.info);
    }

    public virtual void OnFailed() => LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
}

/// <summary>Back onto a shared map after a lost link.</summary>
public sealed class UDPMapInfoRTMapReconnnetCallback() : SharedMapEntry(false);

/// <summary>Into the dungeon that the team has opened.</summary>
public sealed class UDPMapInfoRTTeamMapEnterCallback() : SharedMapEntry(true);

/// <summary>Into the team's dungeon. A captain who opens it tells the others.</summary>
public sealed class UDPMapInfoRTTeamMapCreateCallback() : SharedMapEntry(true)
{
    public override void OnSucc(ProtoUdpMapResponse ret)
    {
        base.OnSucc(ret);
        var data = NetData.Instance;
        if (data.NetTeamDataInfo is { IsCaptain: true }
            && data.AllTeamMapStateDatas?.GetTeamMapState(ret.info.mapId) is null or NetTeamMapStateData.TeamMapState.None)
            NetworkManager.Instance.LoginProxy?.ProtoEnterTeamDungeonNoticeRequest(new() { dunId = ret.info.mapId });
    }
}

/// <summary>Onto the clan's land. Without a server the player stays where he is.</summary>
public sealed class UDPMapInfoClanActivityMapEnterCallback() : SharedMapEntry(false)
{
    public override void OnSucc(ProtoUdpMapResponse ret)
    {
        NetworkManager.Instance.MapProxy?.ProtoEnterGentesLandRequest(new());
        base.OnSucc(ret);
    }

    public override void OnFailed()
    {
    }
}
