using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class CharacterSpawner
{
    /// <summary>Another player comes onto a shared map. He fetches his model himself.</summary>
    public static NetPawn SpawnNetPawn(NetPawnProperty pawnInfo)
    {
        var place = OnGround(pawnInfo.BornPosition);
        var facing = Facing(pawnInfo.BornDirection);
        var pawn = Make<NetPawn>("netPawn", Layers.Units, SceneDefine.NetPawnNode, place, facing);
        pawn.InitProperty(pawnInfo, false);
        pawn.RegisterToSceneMgr();
        pawnInfo.LinkUnit(pawn.Srl);
        pawn.SetActive(true);
        return pawn;
    }

    public static BattleChestUnit? SpawnBattleChestUnit(ProtoCollectResourceBasic info, int collectPointId)
    {
        if (!LocalData.Instance.MapCollectPoint.TryGetValue(collectPointId, out var row))
        {
            MyLog.LogError($"SpawnBattleChestUnit data 不存在 ： {collectPointId}");
            return null;
        }

        var chest = MakeThing<BattleChestUnit>(OnGround(info.pos), Facing(info.dir));
        chest.Init(info, row);
        return Offer(chest, row.sModelPath);
    }

    public static BattleDropItemUnit SpawnBattleDropItem(ProtoPickUpItem info)
    {
        GetNearestWalkablePos(info.pos, out var open);
        if (info.srcPos is { } giver)
            open = BeforeWall(giver, open);
        var drop = MakeThing<BattleDropItemUnit>(OnGround(open), Quaternion.Identity);
        drop.Init(info, info.srcPos is { } source ? OnGround(source) : drop.Position, drop.Position);
        if (!LocalData.Instance.ItemAll.TryGetValue(info.itemid, out var item))
            MyLog.Log($"掉落物品不存在 : {info.itemid}");
        return Offer(drop, item?.sDropModel);
    }

    /// <summary>What falls towards a wall stays on this side of it. What falls out of a box, in which nobody can stand, lies around that.</summary>
    static Vector3 BeforeWall(Vector3 from, Vector3 to)
    {
        var way = (to - from).HorizonDirection();
        if (!GeometryExtensions.IsWalkable(from, 0) || GeometryExtensions.CanMoveAmount(way, from, GeometryExtensions.OverLowThings))
            return to;

        GeometryExtensions.FixupMoveAmount(ref way, from, 0);
        return from + way;
    }

    /// <summary>Upright, and ahead for a direction that is none.</summary>
    internal static Quaternion Facing(Vector3 direction) =>
        direction.HorizonDirection().Normalized() is var way && way != Vector3.Zero ? Rotation.Look(way) : Quaternion.Identity;

    static T MakeThing<T>(Vector3 position, Quaternion rotation) where T : SharedThing, new()
    {
        var item = new SceneObject(typeof(T).Name, SceneDefine.ResNode.OrNull()?.Object);
        item.Transform.Position = position;
        item.Transform.Rotation = rotation;
        return item.Add<T>();
    }

    static T Offer<T>(T thing, string? modelPath) where T : SharedThing
    {
        UdpUnitWrapper.InsertGroundFocus(thing, thing.Position);
        if (!string.IsNullOrEmpty(modelPath))
            ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(modelPath, thing.Srl));
        return thing;
    }
}
