/*
 * Turns the entries that the server has queued on the map into units in the scene: monsters,
 * resource points, dropped items, the remains of dead monsters, opened chests, people and the
 * player's vehicle. InitAllRes fills a whole map, while InitDropRes handles only waiting monsters
 * and drops. Both take their entries through Drain, which empties the shared queues, so a second
 * call finds only what has been queued since. The makers of points, drops and the vehicle register
 * a unit before they read its serial, then link that serial to the property and enter the unit
 * with AddUnit.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Utils;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class FarmResUtil
{
    /// <summary>A player who is no further from a tree than this has felled it himself.</summary>
    const float Beside = 4;

    /// <summary>How far from his feet he takes things without a step.</summary>
    const float Reach = 1;

    /// <summary>
    /// Set by InitMyCar, which leaves it untouched when it returns early. Each thread has its own
    /// value, 0 at first.
    /// </summary>
    [ThreadStatic] static int myCarUnitSrl;

    /// <summary>Makes the units of everything that the server has placed on the map.</summary>
    public static void InitAllRes()
    {
        if (State is not { } map)
            return;

        mCellIdxSize = null;
        PlaceMonsters(map);
        foreach (var unit in Drain(map, map.qSpawnResUnits))
        {
            if (unit is NetFarmResProperty point)
                SpawnPoint(point);
            else if (unit is NetDropResProperty drop)
                SpawnDrop(drop, null);
        }

        // DropOffset is relative to the way the monster faced, so it is turned by FaceAngle before
        // it is added and the sum is set on the ground.
        foreach (var dead in Drain(map, map.qSpawnDeadMonster))
            map.OnMonsterDead(OnGround(dead.SpawnPos + Vector3.Transform(dead.DropOffset, Rotation.Yaw(dead.FaceAngle))), dead);
        foreach (var chest in Drain(map, map.qSpawnResChest))
            map.OnMapChestOpen(OnGround(chest.SpawnPos), chest);
        PlacePeople(map);
    }

    /// <summary>Puts the player's vehicle where vehicles stand on the map.</summary>
    public static void InitMyCar()
    {
        if (NetData.Instance.MainPlayerData is not { MyMountId: >= 1 and var mount, CurMapCfg: { } row } || State is not { } map
            || NetData.Instance.MyHomeData?.GetBuildMount(mount) is not { } vehicle)
            return;

        var position = OnGround(row.VehiclePos);
        var name = vehicle.BuildSrl.ToString(CultureInfo.InvariantCulture);
        var unit = new SceneObject(name, SceneDefine.UnitContainer.OrNull()?.Object) { Layer = Layers.Obstacles }.Add<HomeUnit>();
        var property = new HomeNetBuildProp(vehicle);
        unit.RegisterToSceneMgr();
        unit.InitData(property, true);
        unit.IsVisiting = true;
        unit.Transform.Position = position;
        unit.Transform.Rotation = Rotation.Yaw(row.VehicleAngle);
        // One serial goes to the field, the vehicle and the property together, so it can only
        // happen once the unit is registered.
        property.PostUnitSpawned(myCarUnitSrl = vehicle.UnitSrl = unit.Srl);
        ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(vehicle.ModelData.sModelPath, unit.Srl));
        AddUnit(unit.Srl, position);
        // Half the property's radius plus one step, rounded up to whole cells below: a radius of 3
        // gives 2.5, or 3 cells if a cell measured 1.
        var reach = property.Radius / 2 + Reach;
        map.InitMyCar(vehicle.ItemBox, position, (int)MathF.Ceiling(reach / GroundAttrs.CellSize), vehicle.BuildSrl);
    }

    /// <param name="start">Where the items fly from; null lets each start where it lands.</param>
    public static void InitDropRes(Vector3? start)
    {
        if (State is not { } map)
            return;

        PlaceMonsters(map);
        // Drain takes out entries of every kind and OfType filters afterwards, so a queued
        // resource point would be used up here without getting a unit.
        foreach (var drop in Drain(map, map.qSpawnResUnits).OfType<NetDropResProperty>())
            SpawnDrop(drop, start);
    }

    /// <summary>Empties a queue. A unit whose serial the server has given to a later one is left out.</summary>
    static IEnumerable<T> Drain<T>(NetFarmMapResource map, Queue<T> queue) where T : class, INetFarmMapUnit
    {
        while (queue.TryDequeue(out var unit))
        {
            // Compares references: of two objects queued under one serial, only the one that the
            // map now holds passes.
            if (map.GetFarmResProperty<T>(unit.ResSrl) == unit)
                yield return unit;
        }
    }

    static void SpawnPoint(NetFarmResProperty point)
    {
        var position = OnGround(point.SpawnPos);
        // A finished point gives its cells free, but a box keeps them even when it is done.
        var takesRoom = !point.IsDone || point.CollectType == MapFarmResourceType.CollectTypeBox;
        if (takesRoom && NetData.Instance.MainPlayerData is { IsHome: true })
            HomeSceneContainer.AssignFarmRes2Cells(position, point.ResSrl);
        var unit = MakeUnit(position, point.FaceAngle);
        unit.InitData(point);
        unit.RegisterToSceneMgr();
        point.LinkUnit(unit.Srl);
        unit.Name = point.ResSrl.ToString(CultureInfo.InvariantCulture);
        unit.Object.SetActive(false);
        AddUnit(unit.Srl, position);
    }

    /// <summary>Where the player is about to come in.</summary>
    static Vector3 FindStart() => World.Current.Scenes.Current.Find(nameof(FieldSceneComponent.GameStart))?.Transform.Position ?? default;

    static void SpawnDrop(NetDropResProperty drop, Vector3? origin)
    {
        // Falls back from the player to the stand in State, then to the start object, and to the
        // zero vector if there is none.
        if (drop.IsAtFeet)
            drop.SpawnPos = SceneUnitContainer.MainPlayer?.Position ?? State?.Stand?.place ?? FindStart();
        var target = origin is { } source ? NearPlayer(drop.SpawnPos, source) : drop.SpawnPos;
        if (!IsWalkable(target))
            GetNearestWalkablePos(target, out target);
        target = OnGround(target);
        // The property keeps the landing place, even though the unit itself begins at the origin.
        drop.SpawnPos = target;
        var start = origin ?? target;
        var unit = MakeUnit(start, drop.FaceAngle);
        unit.InitData(drop, start, target);
        unit.RegisterToSceneMgr();
        drop.LinkUnit(unit.Srl);
        unit.Name = unit.Srl.ToString(CultureInfo.InvariantCulture);
        unit.FetchModel();
        AddUnit(unit.Srl, start);
    }

    /// <summary>What falls from a tree that the player has felled lies within his reach, whichever way it has rolled.</summary>
    static Vector3 NearPlayer(Vector3 place, Vector3 origin)
    {
        if (SceneUnitContainer.MainPlayer is not { Position: var player } || player.HorizonDistance(origin) > Beside
            || player.HorizonDistance(place) <= Reach)
            return place;

        // With the tree 3 from the player and the item landing 5 to the east, it ends up 1 to the
        // east. The height is corrected later by OnGround.
        return player + (place - player).HorizonDirection().Normalized() * Reach;
    }

    static FarmResUnit MakeUnit(Vector3 position, float facing)
    {
        var item = new SceneObject(nameof(FarmResUnit), SceneDefine.ResNode.OrNull()?.Object) { Layer = Layers.Units };
        item.Transform.Position = position;
        item.Transform.Rotation = Rotation.Yaw(facing);
        item.Add<RigidBody>().IsKinematic = true;
        return item.Add<FarmResUnit>();
    }
}
