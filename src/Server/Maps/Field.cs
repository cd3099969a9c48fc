using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.Character;

namespace Server;

/// <summary>The map on which a player stands, with all that the tables put there and his visits have changed.</summary>
sealed partial class Field
{
    /// <summary>Things that the tables don't place are numbered from here on.</summary>
    internal const long FirstOwnSerial = 100_000;

    /// <summary>Players' ids begin there, too. So many are left out, or the game would take a player for one of the late.</summary>
    const long KeptForPlayers = 1_000_000;

    /// <summary>Of the dead that the tables don't place, so many wait with their loot for the next visit.</summary>
    const int MostCorpses = 40;

    /// <summary>The Mayor leaves beginners in peace, whom the diary sends to his town.</summary>
    internal const int MayorsLevel = 9;

    /// <summary>Metres around a player's late self in which nobody else stands, or whoever killed him would guard his bag.</summary>
    const float Solitude = 14;

    /// <summary>Nobody looks for more of a kind of which there were only so many.</summary>
    const int Few = 2;

    /// <summary>The type of maps on which one is outside until one opens a door.</summary>
    const int AllRooms = 4;

    /// <summary>How far from where they come from things fall, in metres.</summary>
    const float Spread = 2;

    readonly LocalServer server;
    readonly Player player;
    readonly UnitMaker maker;
    readonly FieldMap state;
    readonly MapTurns turns;
    readonly int copy;

    Field(LocalServer server, Player player, CSVMapConfig map)
    {
        this.server = server;
        this.player = player;
        Map = map;
        var row = server.Tables.FirstCopy(map.iMapID);
        copy = row?.iMapCopyID ?? 0;
        var maps = player.Get<FieldState>().Maps;
        if (!maps.TryGetValue(copy, out var known))
            maps.Add(copy, known = new FieldMap());
        state = known;

        // At home he has crates, and somebody new each night.
        maker = new UnitMaker(server, player, laidOut: map.iMapID == WorldEntry.HomeMap ? null : known.Given);
        turns = new MapTurns(row?.sCollectRes ?? "", known);
    }

    public CSVMapConfig Map { get; }

    public ProtoMapFarmEvent? Event
    {
        get => state.Event;
        set => state.Event = value;
    }

    /// <summary>The event that the next visit is sure to bring; 0 leaves it to chance.</summary>
    public int NextEvent
    {
        get => state.NextEvent;
        set => state.NextEvent = value;
    }

    /// <summary>How often the player has come here, 1 on the first visit.</summary>
    public int Visits => state.Visits;

    /// <summary>What has happened here last; 0 for nothing.</summary>
    public int LastEvent
    {
        get => state.LastEvent;
        set => state.LastEvent = value;
    }

    /// <summary>Whose map it is.</summary>
    public Player Owner => player;

    public bool IsAllRooms => Map.iMapType == AllRooms;

    public bool IsCalm => player.Get<FieldState>().IsCalm;

    public IEnumerable<ProtoMapResource> Units => state.Units.Select(unit => unit.Resource);

    /// <summary>Whoever always stands here to swap things; null for nobody.</summary>
    public CSVMapCollectPoint? Trader => Places.Where(static place => place.iDataType == UnitKind.Point)
        .Select(place => server.Tables.Point(place.iDataId)).FirstOrDefault(static point => point is { iCollectType: PointKind.Trader });

    IEnumerable<CSVMapResourceConfig> Places => server.Tables.CSVMapResourceConfig.Where(row => row.iMapCopyID == copy);

    /// <summary>
    /// Null in the open, and on maps that the battle server keeps. Also while a player who was put onto a map still sees the last one: things there
    /// have the same numbers.
    /// </summary>
    public static Field? Of(LocalServer server, Player player) =>
        player.Get<LocationState>() is { HasJumped: false, Entered: var map } ? On(server, player, map) : null;

    public static Field? On(LocalServer server, Player player, int mapId) =>
        server.Tables.Map(mapId) is { iSyncMap: 0 } map ? new Field(server, player, map) : null;

    /// <summary>Lets a visit begin: who lives has recovered, and what was used up is back when its time has come.</summary>
    /// <param name="isBack">The player has not left; only his link was lost, or he has stopped playing here.</param>
    public ProtoMapFarmEnterResponse Enter(bool isBack)
    {
        if (!isBack || IsRenewed)
            player.Get<LocationState>().Stand = null;
        var goesOn = isBack && NextEvent == 0;
        Event = goesOn ? MapEvents.Resume(this) : null;
        if (!isBack)
            BeginVisit();
        RememberFoughtOnes();
        Tidy(isBack);
        var answer = new ProtoMapFarmEnterResponse { stageId = copy, stand = player.Get<LocationState>().Stand };
        answer.mapRes.AddRange(Units.Where(unit => unit is { resId: >= FirstOwnSerial, resType: not UnitKind.Drop }
            && !IsSpent(unit) && !IsOfEvent(unit)).Except(Pursuers).Select(AsUnplaced));
        foreach (var place in Places.Where(place => !IsLeftOut(place.iInMapSrl)))
        {
            var unit = FindAt(place);
            if (unit is null || IsBuiltOver(place) || (unit.resType == UnitKind.Monster && StaysAway(unit)))
                continue;

            answer.mapRes.Add(unit);
            if ((unit.items.Count > 0 || unit.resDataId != place.iDataId || VigourOf(unit.resDataId) > 0) && !Units.Contains(unit))
                Keep(unit);
        }

        answer.doors.AddRange(state.Doors);
        if (!goesOn)
            Event = MapEvents.Begin(server, player, this);
        answer.mapEvt = Event;
        return answer;
    }

    /// <summary>What grows and lies there, for somebody who only looks at it.</summary>
    public ProtoMapFarmEnterResponse Show()
    {
        var answer = new ProtoMapFarmEnterResponse { stageId = copy };
        answer.mapRes.AddRange(
            from place in Places
            where place.iDataType == UnitKind.Point && !IsLeftOut(place.iInMapSrl) && !IsBuiltOver(place)
                && !Units.Any(unit => unit.resId == place.iInMapSrl && unit.isDone)
            select new ProtoMapResource { resId = place.iInMapSrl, resType = place.iDataType, resDataId = place.iDataId });
        return answer;
    }

    /// <summary>Follows the answer to an entry, from which the client takes no drops. None has an origin from which it could fly.</summary>
    public void TellDrops()
    {
        var lying = new S2CDropItemAdd();
        lying.addItem.AddRange(Units.Where(unit => unit.resType == UnitKind.Drop));
        if (lying.addItem is not [var first, ..])
            return;

        lying.oriResId = first.resId;
        player.Send(lying);
    }

    public ProtoMapResource? Find(long serial)
    {
        if (state.Units.Find(unit => unit.Resource.resId == serial) is { } known)
            return known.Resource;

        return !IsLeftOut(serial) && Places.FirstOrDefault(place => place.iInMapSrl == serial) is { } place && maker.Place(place) is { } unit
            ? Keep(unit)
            : null;
    }

    /// <summary>Only what still has hit points.</summary>
    public ProtoMapResource? FindAlive(long serial) => Find(serial) is { isDone: false, resHp: > 0 } unit ? unit : null;

    /// <summary>Where something stands as far as the server knows.</summary>
    public Vector2 PlaceOf(ProtoMapResource unit) => unit.pos is [var x, var z, ..]
        ? new Vector2(x, z)
        : ConfigText.ToV2(Places.FirstOrDefault(place => place.iInMapSrl == unit.resId)?.sPosInfo ?? "");

    /// <summary>
    /// The kinds of things to gather of which there were more than a few and nothing is left, with the server's milliseconds from which on a
    /// visit finds the first of them again.
    /// </summary>
    public IEnumerable<(CSVMapCollectPoint Kind, long Return)> Missing
    {
        get
        {
            foreach (var places in Places.Where(place => place.iDataType == UnitKind.Point).GroupBy(place => place.iDataId))
            {
                var serials = places.Select(place => (long)place.iInMapSrl).ToHashSet();
                var gone = state.Units.FindAll(unit => unit.Resource.isDone && serials.Contains(unit.Resource.resId));
                if (serials.Count > Few && gone.Count == serials.Count
                    && server.Tables.Point(places.Key) is { iCollectType: not (PointKind.Chest or PointKind.Trader) } kind)
                    yield return (kind, gone.Min(unit => unit.ReturnTime));
            }
        }
    }

    /// <param name="id">Its row in the table of monsters.</param>
    /// <param name="at">Null leaves that to the client, which lets it come from out of sight.</param>
    public ProtoMapResource? AddMonster(int id, Vector2? at) => maker.Monster(NewSerial(), id, at, VigourOf(id)) is { } unit ? Keep(unit) : null;

    /// <summary>Adds something that the tables don't place, and numbers it.</summary>
    public ProtoMapResource Add(ProtoMapResource unit)
    {
        unit.resId = NewSerial();
        return Keep(unit);
    }

    /// <summary>Lays items around the thing that they come from, where they wait so many seconds for a player who has left.</summary>
    public void Scatter(ProtoMapResource from, List<ProtoBaseItem> items, int seconds)
    {
        if (items.Count == 0)
            return;

        var drops = new S2CDropItemAdd { oriResId = from.resId };
        foreach (var item in items)
        {
            var (x, z) = Math.SinCos(server.Dice.NextDouble() * Math.Tau);
            drops.addItem.Add(Drop(item, PlaceOf(from) + new Vector2((float)x, (float)z) * Spread, seconds));
        }

        player.Send(drops);
    }

    /// <summary>Leaves with somebody who has fallen what he carried.</summary>
    public void LeaveLoot(ProtoMapResource unit, IEnumerable<int> drops) => maker.Fill(unit, drops);

    /// <summary>Lays something at the player's feet, for as long as he is here. Only his client knows where those are.</summary>
    public void LayDown(ProtoBaseItem item)
    {
        const int Lying = 1800;
        var drop = Drop(item, default, Lying);
        drop.pos.Clear();
        player.Send(new S2CDropItemAdd { oriResId = drop.resId, addItem = { drop } });
    }

    /// <param name="unit">What is used up, dead or open from now on.</param>
    /// <param name="seconds">How long it stays so.</param>
    public void Finish(ProtoMapResource unit, int seconds)
    {
        unit.isDone = true;
        state.Units.Find(known => known.Resource == unit)!.ReturnTime = server.Clock.Now + seconds * 1000L;
    }

    /// <summary>Whoever is left alone from now on gets his breath back.</summary>
    public void NoteBlow(ProtoMapResource unit, Player striker)
    {
        if (state.Units.Find(known => known.Resource == unit) is not { } struck)
            return;

        struck.StruckTime = player.Get<PlayTime>().Seconds;
        if (!struck.Strikers.Contains(striker))
            struck.Strikers = [.. struck.Strikers, striker];
    }

    /// <summary>Everybody who has struck something here: its owner, and guests of his.</summary>
    public IReadOnlyList<Player> StrikersOf(ProtoMapResource unit) => state.Units.Find(known => known.Resource == unit)?.Strikers ?? [];

    /// <summary>Monsters that somebody has struck, once nobody has struck at anybody for so many seconds of play.</summary>
    public IEnumerable<FieldUnit> LeftAlone(int seconds) =>
        state.Units.Max(static unit => unit.StruckTime) + seconds <= player.Get<PlayTime>().Seconds
        ? state.Units.Where(static unit => unit is { StruckTime: not null, Resource: { isDone: false, resType: UnitKind.Monster } })
        : [];

    public void Remove(ProtoMapResource unit) => state.Units.RemoveAll(known => known.Resource == unit);

    /// <summary>Opens a door for as long as the map takes to recover. Answers whether the map has such a door.</summary>
    public bool OpenDoor(int id)
    {
        if (id < 1 || id > Map.iDoorNum)
            return false;

        if (!state.Doors.Contains(id))
            state.Doors.Add(id);
        state.DoorsShutTime = server.Clock.Now + Map.iRefreshTime * 1000L;
        return true;
    }

    /// <summary>The client takes a monster at entry only from its tables; any other corpse has to come as that of a wave.</summary>
    static ProtoMapResource AsUnplaced(ProtoMapResource unit)
    {
        if (unit.resType != UnitKind.Monster)
            return unit;

        var corpse = new ProtoMapResource { resId = unit.resId, resType = UnitKind.WaveZombie, resDataId = unit.resDataId, isDone = true };
        corpse.items.AddRange(unit.items);
        corpse.pos.AddRange(unit.pos);
        return corpse;
    }

    /// <summary>The player's own things are in it.</summary>
    static bool HoldsBelongings(ProtoMapResource unit) =>
        unit is { resType: UnitKind.PlayerZombie or UnitKind.Trader, items.Count: > 0 } or
        {
            resType: UnitKind.PlayerZombie,
            isDone: false
        };

    /// <summary>Beaten or not, it keeps the player's things until he has taken them.</summary>
    static bool IsLateSelfWithBag(ProtoMapResource unit) => unit is { resType: UnitKind.PlayerZombie, items.Count: > 0 };

    ProtoMapResource Drop(ProtoBaseItem item, Vector2 at, int seconds)
    {
        var drop = Add(new ProtoMapResource { resType = UnitKind.Drop, resDataId = item.itemId, resHp = 1 });
        maker.Put(drop, item.itemId, item.itemCount);
        drop.pos.AddRange([(int)MathF.Round(at.X), (int)MathF.Round(at.Y)]);
        state.Units[^1].ReturnTime = server.Clock.Now + seconds * 1000L;
        return drop;
    }

    /// <summary>Forgets whatever needn't be as the last visit left it.</summary>
    void Tidy(bool isBack)
    {
        state.Units.RemoveAll(unit => (IsBack(unit) && !IsLateSelfWithBag(unit.Resource)) || IsForgotten(unit, isBack) || IsReplaced(unit.Resource));
        var corpses =
            state.Units.FindAll(unit =>
                unit is { IsBrought: false, Resource: { resId: >= FirstOwnSerial, isDone: true } } && !HoldsBelongings(unit.Resource));
        state.Units.RemoveAll(corpses.SkipLast(MostCorpses).ToHashSet().Contains);
        if (state.DoorsShutTime <= server.Clock.Now)
            state.Doors.Clear();
    }

    /// <summary>Whoever has come for the player doesn't let go of him because his link was lost.</summary>
    bool IsForgotten(FieldUnit unit, bool isBack)
    {
        var thing = unit.Resource;
        if (HoldsBelongings(thing) || IsOfWave(thing) || IsOfEvent(thing) || thing.resType == UnitKind.Drop)
            return false;
        if ((unit.IsBrought && (isBack || thing.isDone)) || IsFoe(thing))
            return false;

        return !(isBack && UnitKind.IsLivingStranger(thing)) && thing is { isDone: false } or { resId: >= FirstOwnSerial, items.Count: 0 };
    }

    /// <summary>The game is saved from before the map was rebuilt: something else stands there now, which nobody has opened or felled yet.</summary>
    bool IsReplaced(ProtoMapResource unit) =>
        unit.items.Count == 0 && Places.FirstOrDefault(place => place.iInMapSrl == unit.resId) is { } place
        && (place.iDataType == UnitKind.Monster ? unit.resType != UnitKind.Monster : place.iDataId != unit.resDataId);

    /// <summary>Doors have shut again, behind which the player may have stood, or nobody waits for him any more.</summary>
    bool IsRenewed => (state.Doors.Count > 0 && state.DoorsShutTime <= server.Clock.Now)
        || (Map.iMapID == WorldEntry.HomeMap && server.Feature<Waves>().HaveHelpedThemselves(player));

    /// <summary>Nobody recovers from a fight because the player has broken it off in the middle.</summary>
    bool IsFoe(ProtoMapResource unit) =>
        unit is { isDone: false } && player.Get<LocationState>().Stand is { } stand && stand.foes.Exists(foe => foe.resId == unit.resId);

    bool StaysAway(ProtoMapResource monster) => IsCalm || IsOut(monster)
        || (monster.resDataId == MonsterGenerator.Mayor && player.Get<RoleState>().Level < MayorsLevel)
        || (monster.resDataId == MonsterGenerator.TownClerk && !monster.isDone && AbsenceOf(MonsterGenerator.Mayor) is not > 0)
        || IsKeptAway(monster);

    /// <summary>A late self of the player's walks where he stands.</summary>
    bool IsKeptAway(ProtoMapResource monster) => !monster.isDone && !IsBoss(monster)
        && Units.Any(unit => unit is { resType: UnitKind.PlayerZombie, isDone: false } && Vector2.Distance(PlaceOf(unit), PlaceOf(monster)) < Solitude);

    bool IsBoss(ProtoMapResource monster) => server.Tables.Monster(monster.resDataId) is { iArrogance: > 0 };

    /// <summary>Nothing grows back under a building.</summary>
    bool IsBuiltOver(CSVMapResourceConfig place)
    {
        if (Map.iMapID != WorldEntry.HomeMap || place.iDataType != UnitKind.Point)
            return false;

        var at = ConfigText.ToV2(place.sPosInfo);
        return player.Get<HomeState>().Buildings.Exists(building => Covers(building, HomeRules.IndexOf(at.X), HomeRules.IndexOf(at.Y)));
    }

    bool Covers(ProtoHomeBuilding building, int x, int z)
    {
        var size = server.Tables.CSVHomeBuildModel.Find(model => model.iBuildID == building.buildId)?.iSize ?? 1;
        return (uint)(x - (building.buildPos >> 16)) < size && (uint)(z - (building.buildPos & 0xFFFF)) < size;
    }

    bool IsOfEvent(ProtoMapResource unit) => Event?.res.Contains(unit) == true;

    bool IsBack(FieldUnit unit) => unit.ReturnTime > 0 && unit.ReturnTime <= server.Clock.Now;

    long NewSerial()
    {
        state.LastSerial = Math.Max(state.LastSerial, KeptForPlayers);
        return FirstOwnSerial + ++state.LastSerial;
    }

    ProtoMapResource Keep(ProtoMapResource unit)
    {
        state.Units.Add(new FieldUnit { Resource = unit });
        return unit;
    }
}
