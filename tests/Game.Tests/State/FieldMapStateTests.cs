/*
 * Checks how NetFarmMapResource turns the server's answer into units, loot and events. The
 * constructor fills the tables with three maps and six placed points. Tests build answers with
 * Entry, make a map from them, and then read its collections or ask GetGroundFuncAttr what can be
 * used at a place. The codes that StateWorld collects show how often something was announced.
 */
using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using static Zell.GameData.MapResourceType;

namespace Game.Tests.State;

/// <summary>What the client makes of the things that the server places on a map.</summary>
public sealed class FieldMapStateTests : IDisposable
{
    const int Home = 90, Field = 101, Raided = 411, Copy = 7, Walker = 50;

    // The serials of what the tables place; each point has the id of its kind.
    const int Mob = 1, Fruit = 2, Chest = 3, Tree = 4, Stone = 5, Trader = 6;

    readonly StateWorld world = new();

    public FieldMapStateTests()
    {
        var tables = StateWorld.Tables;
        foreach (var (id, type) in new[] { (Home, 1), (Field, 2), (Raided, 5) })
            tables.MapConfig[id] = new() { iMapID = id, iMapType = type };
        tables.MonsterGenerator[Walker] = new() { iID = Walker, iMaxHP = 10 };
        tables.MapEvent[1] = new() { iMapEvtID = 1, iEndType = 1 };
        tables.Globals.MonsterGridNum = 4;
        // One number serves as serial, point id and collect type, and also gives the place: Mob
        // lies at x 10 and z 5, where the loot test lets it fall.
        for (var srl = Mob; srl <= Trader; srl++)
        {
            tables.MapCollectPoint[srl] =
                new() { iCollectPointID = srl, iCollectType = srl, iMaxHP = 10, iAddGrid = 2, fItemActiveRange = 2 };
            tables.MapResContainer.Append(new() { iMapCopyID = Copy, iInMapSrl = srl, iDataId = srl, sPosInfo = $"{srl * 10}#5#0" });
        }
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Whether a finished entry is kept depends on kind and map: monsters and fruit stay in the
    /// field but vanish at home, a chest stays at home, and a stone vanishes even in the field.
    /// Serial 99 has no table row, which rules out a collect point but not a PlayerZombie. A trader
    /// needs a point of the right type, so the tree's serial makes none.
    /// </summary>
    [GameTheory]
    [InlineData(Field, Monster, Mob, false, 5, "FarmNetMonsterProperty")]
    [InlineData(Field, Monster, Mob, true, 0, "FarmNetMonsterProperty")]
    [InlineData(Home, Monster, Mob, true, 0, "")]
    [InlineData(Field, Collect, Fruit, true, 0, "NetFarmResProperty")]
    [InlineData(Home, Collect, Fruit, true, 0, "")]
    [InlineData(Home, Box, Chest, true, 0, "NetFarmResProperty")]
    [InlineData(Field, Collect, Stone, true, 0, "")]
    [InlineData(Raided, Collect, Stone, false, 5, "NpcHomeWallProperty")]
    [InlineData(Field, Collect, 99, false, 5, "")]
    [InlineData(Field, ExchangeNpc, Trader, false, 0, "NpcExchangeProperty")]
    [InlineData(Field, ExchangeNpc, Tree, false, 0, "")]
    [InlineData(Field, PlayerZombie, 99, false, 5, "FarmNetMonsterProperty")]
    [InlineData(Home, MapResourceType.HomeZombie, 99, true, 0, "")]
    [InlineData(Field, FriendNpc, Mob, false, 5, "")]
    [InlineData(Field, DropItem, Mob, false, 5, "")]
    public void An_entry_becomes_what_its_kind_and_the_map_make_of_it(int mapId, int kind, int serial, bool isDone, int hp, string made)
    {
        var map = Enter(mapId, Entry(kind, serial, hp, isDone));
        // Joining the names makes a surplus unit fail the case just as a wrong one does.
        Assert.Equal(made, string.Concat(map.FarmAllUnits.Concat<object>(map.qNpcExchange).Select(unit => unit.GetType().Name)));
    }

    [GameFact]
    public void Faulty_entries_are_reported_and_the_others_taken()
    {
        // Serial 99 has no row and Tree is told twice. The later entry wins, so its health is 8
        // and not 3, and it is listed once.
        var map = Enter(Field, Entry(Monster, 99), Entry(Collect, Tree, 3), Entry(Collect, Tree, 8), Entry(Collect, Fruit));
        world.World.Expect("资源序列号 ： 99");
        world.World.Expect("twice");
        Assert.Equal([Tree, Fruit], map.mlNormalRes);
        Assert.Equal(8, map.GetFarmResProperty<NetFarmResProperty>(Tree)!.CurHealth);
    }

    [GameTheory]
    [InlineData(true)]
    [InlineData(false)]
    public void Loot_is_offered_whether_it_comes_before_the_fall_or_after_until_it_is_gone(bool comesFirst)
    {
        var map = Enter(Field, Entry(Monster, Mob));
        var monster = map.qSpawnMonster.Single();
        var place = new Vector3(10, 0, 5);
        if (comesFirst)
            Loot(map, "7:1*5@0");
        map.OnMonsterDead(place, monster);
        // Loot told beforehand is offered as soon as the monster falls; otherwise there is nothing
        // to offer until it is told.
        Assert.Equal(comesFirst, map.GetGroundFuncAttr(false, 0, place, out _));
        if (!comesFirst)
            Loot(map, "7:1*5@0");

        // Loot can be reached from a distance of 2 but not of 3, and with true as the first
        // argument it is not offered even on the spot.
        Assert.True(map.GetGroundFuncAttr(false, 0, place + Vector3.UnitX * 2, out var focus));
        Assert.Equal(5, Assert.IsType<ResBag>(focus).GetUsableItemCount(StateWorld.Stone));
        Assert.False(map.GetGroundFuncAttr(true, 0, place, out _));
        Assert.False(map.GetGroundFuncAttr(false, 0, place + Vector3.UnitX * 3, out _));
        Assert.Same(monster, map.GetFarmResProperty<FarmNetMonsterProperty>(Mob));

        // A count of zero takes the loot away. The box on the small map is still announced only
        // once, whichever came first.
        Loot(map, "7:1*0@0");
        Assert.False(map.GetGroundFuncAttr(false, 0, place, out _));
        Assert.Single(world.Posted, code => code is UIMsg.MsgCode.AddMiniMapMonsterBox);
    }

    [GameTheory]
    [InlineData(5, 1)]
    [InlineData(0, 0)]
    public void An_event_is_completed_once_and_only_while_its_person_lives(int personsHp, int completions)
    {
        var answer = new ProtoMapFarmEnterResponse { stageId = Copy, mapEvt = new() { evtId = 1 } };
        // 20 and 21 are the event's monsters and 22 is its person, who is already dead in the case
        // with 0 hit points. Mob, added below, belongs to the map itself.
        answer.mapEvt.res.AddRange([Entry(Monster, 20), Entry(Monster, 21), Entry(FriendNpc, 22, personsHp)]);
        answer.mapRes.Add(Entry(Monster, Mob));
        var map = new NetFarmMapResource(Field, answer);
        // Reverse copies the sequence before the first round, so the loop does not depend on the
        // map leaving it unchanged. Three monsters die, yet at most one completion is posted.
        foreach (var monster in map.qSpawnMonster.Reverse())
            map.OnMonsterDead(default, monster);
        Assert.Equal(completions, world.Posted.Count(code => code is UIMsg.MsgCode.MapNpcEventUpdated));
        // A completed event is itself what the ground offers at the origin.
        Assert.Equal(completions > 0, map.GetGroundFuncAttr(false, 0, default, out var focus) && focus == map.NpcEvent);
    }

    static ProtoMapResource Entry(int kind, int serial, int hp = 5, bool isDone = false) =>
        new() { resType = kind, resId = serial, resDataId = Walker, resHp = hp, isDone = isDone };

    static NetFarmMapResource Enter(int mapId, params ProtoMapResource[] entries)
    {
        var answer = new ProtoMapFarmEnterResponse { stageId = Copy };
        answer.mapRes.AddRange(entries);
        return new NetFarmMapResource(mapId, answer);
    }

    static void Loot(NetFarmMapResource map, string items)
    {
        // The update names Mob's serial, which ties the loot to that monster.
        var update = new ProtoMapResItemUpdateResponse { resId = Mob };
        update.item.AddRange(StateWorld.Items(items));
        map.OnProtoMapResItemUpdateResponse(update);
    }
}
