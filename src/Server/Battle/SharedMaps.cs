using System.Numerics;
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Keeps the copies of the shared maps, by map and owner, and moves those on that people are on.</summary>
[After(typeof(MapEntry))]
public sealed class SharedMaps : Feature
{
    /// <summary>In milliseconds.</summary>
    public const int StepTime = 125;

    /// <summary>Both links of a game closing within this time count as one lost connection.</summary>
    const int SameLoss = 10_000;

    /// <summary>A player who comes back within this time stands where he stood.</summary>
    const int PlaceKept = 120_000;

    readonly List<SharedMap> copies = [];
    readonly Dictionary<long, (SharedMap Map, Vector3 Place, long Time)> departures = [];

    /// <summary>Players whose game has said that it has left its shared map. The others may have lost their link.</summary>
    readonly HashSet<Player> leftByThemselves = [];

    /// <summary>
    /// Players who are back on a shared map after a lost link: their game was told that they have travelled there. It hears where they
    /// really stand when they leave.
    /// </summary>
    readonly HashSet<Player> toldWrongMap = [];
    long lastScene;
    long lastStep;

    public IReadOnlyList<SharedMap> All => copies;

    public SharedMap? Find(int mapId, long owner) => copies.Find(copy => copy.Config.iMapID == mapId && copy.Owner == owner);

    /// <summary>Null while a person shares no map.</summary>
    public SharedMap? Of(Player player)
    {
        foreach (var copy in copies)
        {
            if (copy.Find(player) is not null)
                return copy;
        }

        return null;
    }

    /// <summary>What a player throws away lies beside him where others are, and a friend can pick it up. Elsewhere it is gone.</summary>
    public void LayDown(Player player, ProtoInventoryItem thrown)
    {
        if (Of(player) is { } map && map.Find(player) is { } unit)
            map.Loot.LayDown(thrown, unit);
        else
            Server.Feature<HomeCompany>().LayDown(player, thrown);
    }

    /// <summary>Two players share a map or a home, and only a few steps lie between them.</summary>
    public bool AreBeside(Player player, Player other)
    {
        const float Steps = 5;
        return Of(player) is { } map
            ? map.Find(player) is { } one && map.Find(other) is { } two && one.IsNear(two.Place, Steps)
            : Server.Feature<HomeCompany>().AreWithin(player, other, Steps);
    }

    /// <summary>Ends a copy, and puts the people who are still on it ashore.</summary>
    public void Close(SharedMap copy, UdpKickoutMsgCode reason = UdpKickoutMsgCode.TimeOut)
    {
        foreach (var person in copy.People.ToList())
            copy.PutOut(person.Player, reason);
        copies.Remove(copy);
    }

    internal SharedMap Open(CSVMapConfig map, long owner, Player player)
    {
        copies.Add(new SharedMap(Server, map, owner, ++lastScene, player));
        return copies[^1];
    }

    internal void Enter(SharedMap copy, Player player)
    {
        var state = player.Get<SharedMapState>();
        NoteStand(player);
        Of(player)?.Leave(player);
        leftByThemselves.Remove(player);
        var stand = state.Stand is { } kept && kept.MapId == copy.Config.iMapID ? kept : null;
        var isBack = departures.Remove(player.Id, out var last) && last.Map == copy && Server.Clock.Now - last.Time < PlaceKept
            && state.LostMap == copy.Config.iMapID;
        state.LostMap = 0;
        copy.Enter(player, stand?.Place ?? (isBack ? last.Place : null), stand);
        if (stand is not null)
            Server.Feature<Remarks>().Say(player, "txt_server_back_in_danger", [], isUrgent: true);
    }

    /// <summary>The fight on a map of everybody in which the player has left the game, and to which he comes back; null for none.</summary>
    internal SharedStand? StandOf(Player player) => player.IsUp() && player.Get<SharedMapState>().Stand is { } stand
        && Server.Tables.Map(stand.MapId) is { iSyncMap: 1, iMapType: SharedMap.OfAll }
        && Server.Tables.CSVSyncMap.Find(row => row.iMapID == stand.MapId) is { } hours && Server.IsOpen(hours)
            ? stand
            : null;

    /// <summary>The player has gone by himself: nobody holds on to him, though his link may still have to close.</summary>
    internal bool HasLeft(Player player) => leftByThemselves.Contains(player);

    internal void NoteDeparture(SharedMap copy, SharedPlayer person) =>
        departures[person.Player.Id] = (copy, person.Place, Server.Clock.Now);

    protected internal override void OnStep()
    {
        foreach (var player in toldWrongMap.Where(player => player.Battle is null && leftByThemselves.Contains(player)).ToList())
        {
            toldWrongMap.Remove(player);
            if (player.Get<LocationState>() is { Entered: 0 } place && player.IsUp())
                player.Send(new ProtoMapMoveResponse { mapState = place.Describe(Server.Clock.Now) });
        }

        var passed = Server.Clock.Now - lastStep;
        if (passed < StepTime)
            return;

        lastStep = Server.Clock.Now;
        for (var index = copies.Count - 1; index >= 0; index = Math.Min(index, copies.Count) - 1)
            copies[index].Step(Math.Min(passed / 1000f, 1));
    }

    protected internal override void OnSecond()
    {
        foreach (var copy in copies.Where(static copy => copy.Config.iMapType == SharedMap.OfAll))
        {
            foreach (var person in copy.People)
                NoteStand(person.Player);
        }
    }

    protected internal override void OnLeft(Player player)
    {
        player.Battle?.Leave();
        NoteStand(player);
        if (Of(player) is { } map && !map.Keep(player))
            map.Lose(player);
        toldWrongMap.Remove(player);
        if (!leftByThemselves.Remove(player) && departures.TryGetValue(player.Id, out var last) && Server.Clock.Now - last.Time < SameLoss
            && player.IsUp())
            player.Get<SharedMapState>().LostMap = last.Map.Config.iMapID;
    }

    /// <summary>
    /// After a lost link the client goes back by itself to the map to which it hears that it has travelled, but never to one of everybody.
    /// </summary>
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var place = player.Get<LocationState>();
        var state = player.Get<SharedMapState>();
        if (place.Shared != 0)
        {
            state.LostMap = place.Shared;
            place.Shared = 0;
        }

        if (!snapshot.reconnect && StandOf(player) is { MapId: var fight })
        {
            snapshot.standsOn = fight;
            return;
        }

        // A lost link is forgiven: the way back is free, and nobody has to go it.
        state.Stand = null;
        Of(player)?.Leave(player);
        if (Server.Tables.Map(state.LostMap) is { iMapType: SharedMap.OfAll } && player.IsUp())
            snapshot.mapState.fromMapId = state.LostMap;
        if (!snapshot.reconnect || place.Entered != 0 || !MayReturn(player, state.LostMap))
            return;

        snapshot.mapState.toMapId = state.LostMap;
        snapshot.mapState.state = LocationState.ArrivedAndEntered;
        if (state.LostMap != place.Map)
            toldWrongMap.Add(player);
    }

    protected override void Listen()
    {
        On<Died>(deed =>
        {
            Of(deed.Player)?.Leave(deed.Player);
            deed.Player.Get<SharedMapState>().Stand = null;
        });
        On<SharedMapEntered>(entry =>
        {
            WarnIfWeak(entry.Player);
            if (entry.Map.Monsters.AreTooStrongFor(entry.Player.Get<RoleState>().Level))
                Server.Feature<Remarks>().Say(entry.Player, "txt_server_map_strong", [], isUrgent: true);
            if (entry.Map.Loot.MinutesUntilFull is > 0 and var minutes)
                Server.Feature<Remarks>().Say(entry.Player, "txt_server_map_empty", [minutes]);
            Loss.LayOut(entry.Map, entry.Player);
        });
        On<LevelReached>(risen =>
        {
            if (Of(risen.Player) is { } map && map.Find(risen.Player) is { } person)
                map.ShowLevel(person);
        });
        On<LeftMap>(left =>
        {
            if (left.MapType is not (SharedMap.OfAll or SharedMap.OfTeam or SharedMap.OfClan))
                return;

            leftByThemselves.Add(left.Player);
            left.Player.Get<SharedMapState>().Stand = null;
            if (left.Player.Battle is null)
                Of(left.Player)?.Lose(left.Player);
        });
    }

    void NoteStand(Player player)
    {
        if (!HasLeft(player) && Of(player) is { Config.iMapType: SharedMap.OfAll } map && map.Find(player) is { } person)
            player.Get<SharedMapState>().Stand = person.IsUp ? SharedStand.Of(map, person) : null;
    }

    /// <summary>Friends help each other up here, but not somebody who has just been dead.</summary>
    void WarnIfWeak(Player player)
    {
        if (player.IsWeak())
            Server.Feature<Remarks>().Say(player, "txt_server_map_weak", [], isTrue: player.IsWeak, isUrgent: true);
    }

    /// <summary>Whether the copy that a player has lost is still his, and still has his place.</summary>
    bool MayReturn(Player player, int lostMap)
    {
        if (!departures.TryGetValue(player.Id, out var last) || last.Map.Config.iMapID != lostMap)
            return false;

        return last.Map.Config.iMapType != SharedMap.OfAll
            && Server.Clock.Now - last.Time < PlaceKept
            && Server.Feature<BattleEntry>().WouldAdmit(player, last.Map);
    }
}

[Saved("sharedMaps")]
public sealed class SharedMapState
{
    /// <summary>The map on which the player was when his link was lost. He has paid for it already, until he goes elsewhere.</summary>
    public int LostMap { get; set; }

    /// <summary>Where he stands on a map of everybody while somebody is after him; null in peace.</summary>
    public SharedStand? Stand { get; set; }

    /// <summary>What the player has lost by his deaths on shared maps, and nobody has taken.</summary>
    public List<Loss> Losses { get; set; } = [];
}
