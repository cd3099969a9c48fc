using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

partial class NetFarmMapResource
{
    /// <summary>Metres from where one of a wave has begun at which he no longer waits for the others.</summary>
    const float HasSetOut = 1;

    public void OnProtoMapResAttackResponse(ProtoMapResAttackResponse ret)
    {
        foreach (var hit in ret.attackResInfos)
        {
            if (mAllUnits.TryGetValue(hit.resId, out var unit))
            {
                if (hit.mostHp > 0 && unit is FarmNetMonsterProperty late)
                    late.Attr.MaxHP = hit.mostHp;
                unit.OnNetDamaged(hit.resHp);
                if (hit.resHp == 0)
                    Post(UIMsg.MsgCode.RemoveMiniMapIcon, unit.UnitSrl);
            }

            if (NpcEvent?.NpcProperty is { } person && person.ResSrl == hit.resId)
                person.OnNetDamaged(hit.resHp);
            GetNpcPlayer(hit.resId)?.OnNetDamaged(hit.resHp);
        }
    }

    public void OnProtoMapResItemUpdateResponse(ProtoMapResItemUpdateResponse ret)
    {
        if (SceneUnitContainer.GetUnit<AIDrivePlayer>(GetNpcPlayer(ret.resId)?.UnitSrl ?? 0) is { } stranger)
        {
            foreach (var taken in ret.item.Where(item => item.itemCount == 0))
                stranger.OnTakeOffItem(taken.itemId);
        }

        var box = GetFarmInMapBox(ret.resId);
        if (box is null)
        {
            mPendingDropBag.TryAdd(ret.resId, ret);
        }
        else
        {
            box.Update(ret.item);
            if (box.Empty)
                ForgetSign(ret.resId);
            ShowContent(ret.resId);
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        }

        Post(UIMsg.MsgCode.RefreshBoxBag);
        NetworkManager.Instance.OnBoxChanged(box is { Empty: true });
    }

    public void DungeonExchangeResponse(ProtoDungeonExchangeResponse ret)
    {
        if (GetFarmInMapBox(ret.resId) is { } box)
        {
            (box as NpcExchangeProperty)?.Unlocked(ret.dropItem);
            Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
        }

        Post(UIMsg.MsgCode.ExchangeBoxUnlocked);
    }

    /// <summary>Something has been picked up. Its unit in the scene notices by itself.</summary>
    public void OnS2CRemoveDropResource(S2CRemoveDropResource ret)
    {
        if (!mAllUnits.TryGetValue(ret.resId, out var unit))
            return;

        (unit as NetFarmResProperty)?.ChangeState(true);
        (unit as NetDropResProperty)?.ChangeState(true);
        if (unit is NetDropResProperty or NetFarmResProperty { CollectData.iFunc: NetFarmResProperty.FarmUseCollectSkill })
        {
            mAllUnits.Remove(ret.resId);
            allMapFarmUnits.Remove(unit);
        }

        if (unit is NetDropResProperty or NetFarmResProperty)
            Post(UIMsg.MsgCode.RemoveMiniMapIcon, unit.UnitSrl);
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    /// <summary>The items fly from whoever dropped them. When he isn't in the scene, they start where they land.</summary>
    public void OnS2CDropItemAdd(S2CDropItemAdd ret)
    {
        var isHomeMap = BeginWaveAtHome();
        var dropper = mAllUnits.GetValueOrDefault(ret.oriResId)?.UnitSrl ?? NetUnitMapping.GetUnitSrl(ret.oriResId);
        var origin = SceneUnitContainer.GetUnit(dropper)?.Position;
        if (ret.oriResId == 0)
        {
            MyLog.LogError("怪物srlid为0");
            origin = Vector3.Zero;
        }

        foreach (var entry in ret.addItem.Where(entry => entry.resType == MapResourceType.DropItem))
            InitDropItem(entry, isHomeMap);

        // What is told while the scene still loads waits in the queue with the points.
        if (FieldInstanceId != 0)
            FarmResUtil.InitDropRes(origin);
    }

    public void SpawnMonster(S2CAddMonsterResource ret)
    {
        foreach (var entry in ret.monster)
        {
            // Who has no place of his own isn't after anybody.
            var own = PlaceOf(entry);
            if ((own ?? FarmResUtil.FindWayIn(entry.resId)) is { } place)
                InitMonster(entry, place, AnyFacing, false).IsBrought = own is not null;
        }

        // What is told while the scene still loads waits in the queue with all others.
        if (FieldInstanceId != 0)
            FarmResUtil.SpawnMonsters();
    }

    /// <summary>A monster of a wave comes, and walks to its target once it has waited for some seconds.</summary>
    /// <returns>Whether it waits. Not who had set out before the player left the game.</returns>
    public bool AddHomeZombie(ProtoMapResource resProto, Vector3 spawnPos, Vector3 moveTarget, long targetBuild, int wait)
    {
        var info = new FarmNetMonsterProperty(resProto, spawnPos, 0, new Queue<Vector3>([moveTarget])) { IsDone = resProto.isDone };
        Add(info);
        var zombie = FarmResUtil.SpawnHomeZombie(info);
        zombie.SetTargetBuildSrl(targetBuild);
        if (FindFoe(resProto.resId) is { } foe && spawnPos.HorizonDistance(foe.place) > HasSetOut)
        {
            zombie.GoOn(foe);
            wait = 0;
        }

        zombie.WaitFor(wait);
        if (zombie.IsVisible)
            Post(UIMsg.MsgCode.AddCharacterIcon, zombie.Srl);
        return wait > 0;
    }

    /// <summary>A building takes the place of a plant or a tree.</summary>
    public void RemoveFarmForHomeBuild(int cellId)
    {
        foreach (var point in allMapFarmUnits.OfType<NetFarmResProperty>())
        {
            if (point is not { IsDone: false, CollectType: MapFarmResourceType.CollectTypeFruit or MapFarmResourceType.CollectTypeTree }
                || SceneUnitContainer.GetUnit(point.UnitSrl) is not FarmResUnit unit
                || HomeSceneContainer.Ground?.GetCellID(unit.Position) != cellId)
                continue;

            point.ChangeState(true);
            unit.DestroySelf();
            Post(UIMsg.MsgCode.RemoveMiniMapIcon, unit.Srl);
            return;
        }
    }
}
