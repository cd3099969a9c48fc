using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    static NetFarmMapResource? Field => State.FarmMapResource;

    protected override void OnProtoMapResAttackResponse(PBCMD code, ProtoMapResAttackResponse ret)
    {
        RunItemCallback(ret);
        if (IsInFriendsHome)
            UdpUnitWrapper.OnProtoMapResAttackResponse(ret);
        else
            Field?.OnProtoMapResAttackResponse(ret);
    }

    protected override void OnProtoMapResItemUpdateResponse(PBCMD code, ProtoMapResItemUpdateResponse ret) =>
        Field?.OnProtoMapResItemUpdateResponse(ret);

    protected override void OnProtoOpenMapChestResponse(PBCMD code, ProtoOpenMapChestResponse ret)
    {
        EndWait();
        if (!ret.suc)
            return;

        var chest = Field?.GetFarmResProperty<NetFarmResProperty>(ret.resId);
        chest?.ChangeState(true);
        if (Field?.GetFarmInMapBox(ret.resId) is MapChest { IsLever: true } lever)
        {
            PlaceSound.Play($"Sound/lever{chest?.CollectData?.iCollectPointID}", lever.Center);
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
            return;
        }

        var isBuilding = State.MainPlayerData is { IsNpcHome: true } && chest?.CollectData is { iNpcBuildID: > 0 and var model }
            && Tables.HomeBuildModel.ContainsKey(model);
        Post(isBuilding ? UIMsg.MsgCode.OnOpenBuildFill : UIMsg.MsgCode.OnOpenMapBox, ret.resId);
    }

    protected override void OnPBOpenDoorResponse(PBCMD code, PBOpenDoorResponse ret)
    {
        if (FarmResUtil.GetAllDoor().GetValueOrDefault(ret.doorId) is { DoorCenter: var place })
            PlaceSound.Play(PlaceSound.Door, place);
        FarmResUtil.OpenSubRoom(ret.doorId);
    }

    protected override void OnS2CRemoveDropResource(PBCMD code, S2CRemoveDropResource ret) => Field?.OnS2CRemoveDropResource(ret);

    protected override void OnS2CDropItemAdd(PBCMD code, S2CDropItemAdd ret) => Field?.OnS2CDropItemAdd(ret);

    protected override void OnS2CAddMonsterResource(PBCMD code, S2CAddMonsterResource ret) => Field?.SpawnMonster(ret);

    protected override void OnProtoDungeonExchangeResponse(PBCMD code, ProtoDungeonExchangeResponse ret)
    {
        EndWait();
        Field?.DungeonExchangeResponse(ret);
    }

    protected override void OnPBRanomNpcAppearResponse(PBCMD code, PBRanomNpcAppearResponse ret)
    {
        if (SceneUnitContainer.MainPlayer is null || Field is not { } map)
            return;

        var stranger = new BattleNpcProperty(ret.randomNpc, ret.randomNpc.resHp, ret.randomNpc.resId, null);
        if (map.mNpcPlayerUnits.TryAdd(stranger.ResId, stranger))
            FarmResUtil.SendStranger(stranger);
        else
            MyLog.LogError($"随机npc出现的时候已经存在这个资源id了={stranger.ResId}");
    }

    protected override void OnProtoMapTakeEvtItemListResponse(PBCMD code, ProtoMapTakeEvtItemListResponse ret)
    {
        if (Field?.NpcEvent is { } happening && happening.EvtId == ret.evtId)
        {
            happening.RefreshData(ret.awardState, ret.items, ret.awardIndex);
            Post(UIMsg.MsgCode.NpcEvtItemGambling, ret);
        }

        EndWait();
    }

    protected override void OnProtoMapGetEvtItemAwardResponse(PBCMD code, ProtoMapGetEvtItemAwardResponse ret)
    {
        if (Field?.NpcEvent is { } happening)
        {
            happening.RefreshState(ret.awardState);
            Post(UIMsg.MsgCode.ReceiveGamblingAward, ret.items.itemId);
            Post(UIMsg.MsgCode.ShowCollectTipMsg, new List<ProtoBaseItem> { ret.items });
        }

        EndWait();
    }

    protected override void OnProtoWorldEnterRTMapResponse(PBCMD code, ProtoWorldEnterRTMapResponse ret)
    {
        EndWait();
        var network = NetworkManager.Instance;
        if (ret.succ > 0 && network.UdpMapInfoCallback is not null)
        {
            State.MapResReqData = new MapResRequstData(ret.mapId, 0, false);
            State.MainPlayerData?.OnEnterSyncMap(ret.mapId);
        }
        else
        {
            Post(UIMsg.MsgCode.ShowTipMsg, Tables.GetString("txt_rt_world_map_enterfailed"));
        }

        network.UdpMapInfoCallback = null;
    }
}
