/*
 * Turns the server's answer about a map into registered units and into queues for spawning them.
 * The constructor hands each entry to Take, which picks an Init method by resType. Most units pass
 * through Add, which keeps one unit per serial, while people and exchange goods go into
 * dictionaries of their own. Loot waits in mPendingDropBag until Lay puts a box with the same
 * serial on the ground. SpawnMonster and OnS2CDropItemAdd use the same Init methods for what is
 * told after entry.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

partial class NetFarmMapResource
{
    /// <summary>An entry that lacks what it needs is left out; all others are taken.</summary>
    public NetFarmMapResource(int mapId, ProtoMapFarmEnterResponse proto)
        : this(mapId)
    {
        // Comes before the entries are taken: at home it makes sure of the wave context to which
        // Take appends living zombies.
        var isHomeMap = BeginWaveAtHome();
        if (isHomeMap)
            NetData.Instance.ZWaveContext?.ForgetScene();
        // Must be set before the loop, since PlacementOf looks up every placement by it.
        MapCopyId = proto.stageId;
        Stand = proto.stand;
        NpcEvent = proto.mapEvt is { } happening ? new NetMapFarmEvent(happening) : null;
        foreach (var entry in proto.mapRes)
            Take(entry, isHomeMap);

        // He is listed here but not in mAllUnits, so OnProtoMapResAttackResponse has to look at
        // him separately.
        if (NpcEvent?.NpcProperty is { } person)
            allMapFarmUnits.Add(person);
        // These bypass Take, so neither a placement nor a monster row is required, and they are
        // given the origin as their place.
        foreach (var entry in proto.mapEvt?.res.Where(entry => entry.resType == MapResourceType.Monster) ?? [])
            InitMonster(entry, Vector3.Zero, 0, isHomeMap);
        if (NetData.Instance.MyHomeData?.GetHuntingDog(mapId) is { } kennel)
            HuntingDogInfo = new FriendNpcProperty(kennel.DogId, null);
    }

    int MapType => Tables.MapConfig.GetValueOrDefault(MapId)?.iMapType ?? 0;

    static float AnyFacing => World.Current.Random.Range(0, 180);

    /// <summary>Answers whether this is the home, where a wave of monsters may have come.</summary>
    bool BeginWaveAtHome()
    {
        if (MapType != MapTypes.HomeMap)
            return false;

        (NetData.Instance.ZWaveContext ??= new NetZombieWaveContext(0)).ContextCreate();
        return true;
    }

    void Take(ProtoMapResource entry, bool isHomeMap)
    {
        // The order of the cases matters: a monster that fails its guard falls to the last case
        // and is logged. A type without a case, such as DropItem, is passed over silently.
        switch (entry.resType)
        {
            case MapResourceType.Monster when PlacementOf(entry) is { } place && IsKnownMonster(entry):
                InitMonster(entry, place.WorldPos, place.FaceAngle, isHomeMap);
                break;
            case MapResourceType.Collect or MapResourceType.Box:
                InitCollect(entry, isHomeMap, MapType == MapTypes.NpcHomeMap);
                break;
            case MapResourceType.NpcPlayer:
                InitNpcPlayer(entry, isHomeMap);
                break;
            case MapResourceType.ExchangeNpc:
                InitExchangeNpc(entry);
                break;
            // One with no hit points that isn't marked done also ends here, neither appended nor
            // logged.
            case MapResourceType.HomeZombie when !entry.isDone:
                if (entry.resHp > 0)
                    NetData.Instance.ZWaveContext?.AppendSpawnMonster(entry);
                break;
            // Dead and without loot there is nothing to search, so it is skipped before its row
            // and place are checked, and no error is logged.
            case MapResourceType.HomeZombie when entry.items.Count == 0:
                break;
            case MapResourceType.HomeZombie when IsKnownMonster(entry) && PlaceOf(entry) is { } place:
                InitMonster(entry, place, AnyFacing, isHomeMap);
                break;
            case MapResourceType.PlayerZombie:
                InitPlayerZombie(entry, isHomeMap);
                break;
            case MapResourceType.Monster or MapResourceType.HomeZombie:
                MyLog.LogError($"数据错误，地图 {MapCopyId} 资源序列号 ： {entry.resId} 数据id : {entry.resDataId}");
                break;
        }
    }

    MapResourceConfig? PlacementOf(ProtoMapResource entry) => Tables.MapResContainer.GetConfig(MapCopyId, (int)entry.resId);

    static bool IsKnownMonster(ProtoMapResource entry) => Tables.MonsterGenerator.ContainsKey(entry.resDataId);

    FarmNetMonsterProperty InitMonster(ProtoMapResource resProto, Vector3 spawnPos, float spawnFace, bool isHomeMap)
    {
        var monster = new FarmNetMonsterProperty(resProto, spawnPos, spawnFace, null) { IsDone = resProto.isDone };
        // The caller still gets the monster, but it is in no list or queue. Away from home the
        // same corpse is registered and spawned.
        if (isHomeMap && resProto is { isDone: true, items.Count: 0 })
            return monster;

        Add(monster);
        qSpawnMonster.Enqueue(monster);
        // A corpse with loot stands in both queues, and its items are kept under the serial by
        // which OnMonsterDead lays the sack.
        if (resProto is { isDone: true, items.Count: > 0 })
        {
            KeepLoot(resProto.resId, resProto);
            qSpawnDeadMonster.Enqueue(monster);
        }

        return monster;
    }

    void InitPlayerZombie(ProtoMapResource resProto, bool isHomeMap) => InitMonster(resProto, Vector3.Zero, 0, isHomeMap);

    void InitCollect(ProtoMapResource resProto, bool isHomeMap, bool isNpcHome)
    {
        if (PlacementOf(resProto) is not { } place || !Tables.MapCollectPoint.TryGetValue(place.iDataId, out var row))
            return;

        var isChest = row.iCollectType == MapFarmResourceType.CollectTypeBox;
        var isStone = row.iCollectType == MapFarmResourceType.CollectTypeMine;
        // A finished tree at home is left out, while on another map it is added as done. A
        // finished chest stays everywhere, and a mine without hit points stays nowhere.
        if ((isHomeMap && resProto.isDone && !isChest) || (isStone && resProto.resHp < 1))
            return;

        var point = isStone && isNpcHome ? new NpcHomeWallProperty(place, resProto.resHp) : new NetFarmResProperty(place, resProto.resHp);
        point.IsDone = resProto.isDone;
        AddGatherable(point);
        if (!isChest)
            return;

        // Kept even when the chest holds nothing: Lay then finds an entry and answers that the
        // content is known.
        KeepLoot(point.ResSrl, resProto);
        qSpawnResChest.Enqueue(point);
    }

    void InitNpcPlayer(ProtoMapResource resProto, bool isHomeMap)
    {
        if (isHomeMap || PlaceOf(resProto) is not { } place)
            return;

        if (resProto.items.Count > 0)
            KeepLoot(resProto.resId, resProto);
        // People aren't in mAllUnits, so Add can't catch a repeated serial. The later one replaces
        // the earlier below.
        if (mNpcPlayerUnits.ContainsKey(resProto.resId))
            ReportRepeated(resProto.resId);
        var stillWorn = resProto.isDone ? resProto.items : null;
        mNpcPlayerUnits[resProto.resId] = new BattleNpcProperty(resProto, resProto.resHp, resProto.resId, stillWorn)
        {
            IsDone = resProto.isDone,
            StartPos = GeometryExtensions.OnGround(place),
        };
    }

    void InitExchangeNpc(ProtoMapResource resProto)
    {
        if (PlacementOf(resProto) is not { } place
            || Tables.MapCollectPoint.GetValueOrDefault(place.iDataId) is not { iCollectType: MapFarmResourceType.CollectTypeExchangeNPC })
            return;

        var goods = new NpcExchangeProperty(place, resProto);
        // Goods are a box from the start, but no ground cell leads to them until
        // PostExchangeNpcSpawned enters their cells.
        mCollectableRes[goods.ResSrl] = goods;
        qNpcExchange.Enqueue(goods);
    }

    void InitDropItem(ProtoMapResource resProto, bool isHomeMap)
    {
        if (Tables.ItemAll.TryGetValue(resProto.resDataId, out var item) && !(isHomeMap && resProto.isDone))
            AddGatherable(new NetDropResProperty(resProto, item) { IsDone = resProto.isDone });
    }

    void AddGatherable(INetFarmMapUnit unit)
    {
        Add(unit);
        mlNormalRes.Add(unit.ResSrl);
        qSpawnResUnits.Enqueue(unit);
    }

    /// <summary>Of two units with one serial the later holds.</summary>
    void Add(INetFarmMapUnit unit)
    {
        // The old unit has to leave the dictionary first, since adding a serial that is already
        // there would throw. Its unit in the scene goes too, or two would stand for one serial.
        if (mAllUnits.Remove(unit.ResSrl, out var old))
        {
            ReportRepeated(unit.ResSrl);
            allMapFarmUnits.Remove(old);
            mlNormalRes.Remove(old.ResSrl);
            SceneUnitContainer.GetUnit(old.UnitSrl)?.DestroySelf();
        }

        mAllUnits.Add(unit.ResSrl, unit);
        allMapFarmUnits.Add(unit);
    }

    void ReportRepeated(long serial) => MyLog.LogError($"The server names {serial} twice on map {MapId}.");

    void KeepLoot(long serial, ProtoMapResource owner)
    {
        // Replaces whatever was kept for the serial, whereas OnProtoMapResItemUpdateResponse
        // leaves an existing entry as it is.
        var loot = mPendingDropBag[serial] = new ProtoMapResItemUpdateResponse { resId = serial };
        loot.item.AddRange(owner.items);
    }
}
