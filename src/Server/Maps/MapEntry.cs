using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players onto the maps that they have reached, and tells them what stands there.</summary>
[After(typeof(Journeys))]
sealed class MapEntry : Feature
{
    /// <summary>The client takes whoever stands before a map of this type to be at home.</summary>
    const int OpenToAll = 7;

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var place = player.Get<LocationState>();
        var beginsAtHome = !snapshot.reconnect && BeginsAtHome(player) && Server.Feature<SharedMaps>().StandOf(player) is null;
        if (Server.Tables.Map(place.Map) is null or { iMapType: OpenToAll } || beginsAtHome)
            place.EnterHome();
        if (Server.Tables.Map(place.Entered)?.iMapType == RaidOffers.RaidMap)
        {
            place.Entered = 0;
            if (place.Stand is not null)
                Server.Feature<Remarks>().Say(player, "txt_server_raid_dropped", []);
            place.Stand = null;
        }

        place.OwesLeaving = false;
        snapshot.mapState = place.Describe(Server.Clock.Now);
    }

    protected override void Listen()
    {
        OnLogic<ProtoPlayerHomeLandRequest>(ShowHome);
        OnLogic<ProtoMapFarmEnterRequest>(Enter);
        OnLogic<ProtoQuitCurMapRequest>(Leave);
        OnLogic<PBOpenDoorRequest>(OpenDoor);
        On<Killed>(deed => NoteVisit(deed.Player));
    }

    /// <summary>A player who fell where others are, and left the game, hears there what he has lost.</summary>
    bool BeginsAtHome(Player player)
    {
        var place = player.Get<LocationState>();
        return place.StandsBeforeHome(Server.Clock.Now) || (place.Entered == 0 && !player.IsUp());
    }

    /// <summary>The player has not left the map: only his link was lost, or he has stopped playing there.</summary>
    static bool IsBack(LocationState place, int mapId) => place.Entered == mapId && !place.HasJumped;

    void ShowHome(Player player, ProtoPlayerHomeLandRequest request)
    {
        if (request.playerId != player.Id)
        {
            Server.Feature<NoticeBoards>().Visit(player, request.playerId);
            return;
        }

        var place = player.Get<LocationState>();
        if (place.Map != WorldEntry.HomeMap || place.IsWalking(Server.Clock.Now))
        {
            player.Tell("txt_server_not_at_home");
            return;
        }

        var isBack = IsBack(place, WorldEntry.HomeMap);
        place.Entered = place.Van = WorldEntry.HomeMap;
        place.HasJumped = false;
        var field = Field.Of(Server, player);
        var answer = new ProtoPlayerHomeLandResponse { playerId = player.Id, mapRes = field?.Enter(isBack) ?? new ProtoMapFarmEnterResponse() };
        Server.Raise(new HomeShown(player, answer));
        answer.homeBuildings.AddRange(player.Get<HomeState>().Buildings);
        player.Send(answer);
        Construction.TellCleared(player, player);
        Server.Feature<Waves>().TellDamage(player);
        field?.TellDrops();
    }

    void Enter(Player player, ProtoMapFarmEnterRequest request)
    {
        // After a lost link the client asks this of a shared map too. What stands there is the battle server's to tell.
        if (Server.Tables.Map(request.mapId) is { iSyncMap: 1 })
        {
            player.Send(new ProtoMapFarmEnterResponse());
            return;
        }

        var place = player.Get<LocationState>();
        if ((request.mapId != place.Map && !Guide.Admits(player, request.mapId)) || place.IsWalking(Server.Clock.Now)
            || Field.On(Server, player, request.mapId) is not { Map.iMapType: not RaidOffers.RaidMap } field)
        {
            player.Tell("txt_server_not_arrived");
            return;
        }

        var isBack = IsBack(place, request.mapId);
        place.Entered = request.mapId;
        place.HasJumped = false;
        var answer = field.Enter(isBack);
        answer.car = Vehicle.InField(Server, player)?.Record;
        player.Send(answer);
        field.TellDrops();
        field.TellPursuers();
        Server.Raise(new Arrived(player, request.mapId) { IsOutside = field.IsAllRooms });
    }

    /// <summary>
    /// Word of leaving a map can come when the player stands on the next one already. Whoever goes back to the login stays where he is, as if
    /// he had closed the window.
    /// </summary>
    void Leave(Player player, ProtoQuitCurMapRequest request)
    {
        var place = player.Get<LocationState>();
        if (!request.leavesGame && !place.OwesLeaving && Server.Tables.Map(place.Entered)?.iMapType == request.mapType)
        {
            // A player who fell on his last step doesn't get away.
            Deaths.Die(Server, player);
            place.Entered = 0;
            place.Stand = null;
        }

        place.OwesLeaving = false;
        if (!request.leavesGame)
            Server.Raise(new LeftMap(player, request.mapType));
    }

    void NoteVisit(Player player)
    {
        if (Field.Of(Server, player) is { IsAllRooms: true, Map.iMapID: var map })
            Server.Raise(new WentIn(player, map));
    }

    void TellOfDoor(Player player, int door, int key)
    {
        player.Send(new PBOpenDoorResponse { doorId = door });
        if (key != 0)
            Levers.Tell(Server, player, key);
    }

    void OpenDoor(Player player, PBOpenDoorRequest request)
    {
        var field = player.IsUp() ? Field.Of(Server, player) : null;
        var lever = Levers.Of(Server.Tables, field?.Map.iMapID ?? 0, request.doorId);
        if (lever != 0 && !Levers.HasKey(Server, player, lever))
            player.Tell($"txt_lever_door_{lever}");
        else if (field?.OpenDoor(request.doorId) != true)
            player.Tell("txt_server_door_stuck");
        else
        {
            TellOfDoor(player, request.doorId, lever);
            NoteVisit(player);
        }
    }
}

/// <summary>A player's game has put away the scene of a map of this type.</summary>
public sealed record LeftMap(Player Player, int MapType);
