using Game.ServerCore.pb;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    protected override void OnProtoMapFarmEnterResponse(PBCMD code, ProtoMapFarmEnterResponse ret)
    {
        // On a slow line a player can be sent where he has just asked to go. Of two answers the later holds, since more is told after it.
        if (State is { MapResReqData: null, FarmMapResource: { } earlier } && earlier.MapCopyId == ret.stageId)
            State.MapResReqData = new MapResRequstData(earlier.MapId, 0, true);
        if (State.MapResReqData is not { } request)
        {
            MyLog.LogError($"OnProtoMapFarmEnterResponse 收到了并未请求的地图信息 ： {ret.stageId}");
            return;
        }

        State.MapResReqData = null;
        State.MainPlayerData?.RefreshMyCar(ret.car);
        State.FarmMapResource = new NetFarmMapResource(request.MapId, ret);
        FarmResUtil.SetOpenDoors(ret.doors);
        if (!request.ResourceOnly)
        {
            LoadingSceneComponent.StartLoad(request.MapId, ret.stageId);
            return;
        }

        // After a lost link, the battle link can be back before this answer. No load follows that would end the reconnect.
        NetworkManager.Instance.OnArrived();
        NetworkManager.Instance.IsReconnect = false;
        FarmResUtil.Clear(true);
        WyxGameService.messageBus.Post(new FieldSceneMsg(FieldSceneMsg.MsgCode.ReconnectRefresh, true));
    }

    /// <summary>Loads the scene of the map that the player is on.</summary>
    static void ChooseScene(ProtoEnterMapResponse ret)
    {
        // In the middle of a fight where others are he has left the game, and there he is again.
        if (ret.standsOn != 0)
        {
            NetworkManager.Instance.LoginProxy?.C2SApplyEnterMap(ret.standsOn);
            return;
        }

        var player = State.MainPlayerData!;
        var isWorldMap = ret.nationWorldMapId > 0 && Tables.MapConfig.ContainsKey(ret.nationWorldMapId);
        if (isWorldMap || player.CurMapState.state != NetPlayerMapState.ArrivedEnterMap
            || !Tables.MapConfig.TryGetValue(player.CurMapState.toMapId, out var map))
        {
            LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
            return;
        }

        if (map.iMapType == MapTypes.NpcHomeMap)
        {
            LoadingSceneComponent.StartLoad(map.iMapID, 0);
            return;
        }

        MainMapSceneContainer.HandleArrivedEnterMap(false);
        if (ret.reconnect && map.iSyncMap == 1)
            NetworkManager.Instance.LoginProxy?.C2SApplyEnterMap(map.iMapID);
    }
}
