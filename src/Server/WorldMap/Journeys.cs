using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Lets players travel from map to map: on foot for nothing, faster for stamina, wear or petrol.</summary>
sealed class Journeys : Feature
{
    const int Walk = 1;
    const int Run = 2;
    const int Cycle = 3;
    const int CycleFast = 4;
    const int Drive = 5;
    internal const int TakeVan = 7;

    /// <summary>The kinds of maps to which one travels; the others have doors of their own.</summary>
    static readonly int[] Reachable = [1, 2, 3, 4, RaidOffers.RaidMap, 8];

    /// <summary>A clock that was wrong for a while may have put an arrival far off; no way takes longer than from its beginning.</summary>
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var place = player.Get<LocationState>();
        if (place.Entered != 0)
            place.ArrivalTime = 0;
        if (place.IsWalking(Server.Clock.Now) && Server.Tables.Map(place.From) is { } start && Server.Tables.Map(place.Map) is { } goal
            && Server.Tables.CSVMount.Find(row => row.iID == place.WalkType) is { } pace)
            place.ArrivalTime = Math.Min(place.ArrivalTime, Server.Clock.Now + Duration(start, goal, pace));
    }

    protected override void Listen()
    {
        OnLogic<ProtoMapMoveRequest>(Move);
        OnWord("stand", (player, words) => Stand(player, words.Int(0)));
        OnWord("vehicle", (player, words) => Fill(player, words.Int(0), words.Int(1)));
    }

    /// <summary>A map's conditions name the vehicles that get there: 2 the bicycle, 3 the car, 4 the plane. 1 closes it.</summary>
    static bool Allows(CSVMapConfig map, int walkType)
    {
        var vehicle = walkType switch { Walk or Run => 1, Cycle or CycleFast => 2, Drive or TakeVan => 3, _ => 4 };
        return !int.TryParse(map.sOpenCondition.Split(';')[0], out var slowest) || (slowest != 1 && vehicle >= slowest);
    }

    static float Distance(CSVMapConfig start, CSVMapConfig goal) => Vector2.Distance(PlaceOf(start), PlaceOf(goal));

    /// <summary>In milliseconds.</summary>
    static long Duration(CSVMapConfig start, CSVMapConfig goal, CSVMount pace) =>
        Math.Max(1, (int)(Distance(start, goal) * pace.fMoveTimeUnit)) * Second;

    static Vector2 PlaceOf(CSVMapConfig map) => map.fArrPosition is [var x, var z, ..] ? new Vector2(x, z) : default;

    void Move(Player player, ProtoMapMoveRequest request)
    {
        var place = player.Get<LocationState>();
        var refusal = place.IsWalking(Server.Clock.Now) ? Hurry(player, request) : Depart(player, request);
        if (refusal is null)
            player.Send(new ProtoMapMoveResponse { mapState = place.Describe(Server.Clock.Now) });
        else
            player.Tell(refusal, Server.Tables.Map(request.goMapId)?.iOpenLv ?? 0);
    }

    /// <summary>
    /// Answers why a journey can't begin, or null when it has begun. A player who hurries too late is told that he is there.
    /// </summary>
    string? Depart(Player player, ProtoMapMoveRequest request)
    {
        var place = player.Get<LocationState>();
        if (place.Entered == 0 && place.Map == request.goMapId)
            return null;
        if (place.Entered != 0 || Server.Tables.Map(request.goMapId) is not { } goal
            || Server.Tables.Map(place.Map) is not { } start)
            return "txt_server_cannot_set_out";

        if (goal.iOpenLv > player.Get<RoleState>().Level)
            return "txt_server_way_needs_level";

        if (Server.Tables.CSVMount.Find(row => row.iID == request.walkType) is not { } pace || !Allows(goal, pace.iID)
            || (pace.iID == TakeVan && !Vehicle.ComesTo(goal)))
            return "txt_server_no_vehicle";

        var distance = Distance(start, goal);
        var time = Duration(start, goal, pace);
        if (!IsThere(player, goal, (int)(time / Second)))
            return "txt_server_map_gone";

        if (Pay(player, pace, distance) is { } refusal)
            return refusal;

        player.Get<SharedMapState>().LostMap = 0;
        if (pace.iID == TakeVan)
            place.Van = request.goMapId;
        else if (place.Van == place.Map && place.Map != WorldEntry.HomeMap && Vehicle.InUse(Server, player) is { } van)
            player.Tell("txt_server_van_stays", van.Name);
        place.From = place.Map;
        place.Map = request.goMapId;
        place.WalkType = request.walkType;
        place.DepartureTime = Server.Clock.Now;
        place.ArrivalTime = Server.Clock.Now + time;
        return null;
    }

    /// <summary>A player who hurries is there at once, for as much stamina as is left of the way.</summary>
    string? Hurry(Player player, ProtoMapMoveRequest request)
    {
        var place = player.Get<LocationState>();
        if (request.goMapId != place.Map || (place.WalkType, request.walkType) is not ((Walk, Run) or (Cycle, CycleFast))
            || Server.Tables.Map(place.From) is not { } start || Server.Tables.Map(place.Map) is not { } goal
            || Server.Tables.CSVMount.Find(row => row.iID == place.WalkType) is not { } pace)
            return "txt_server_on_the_way";

        var whole = MathF.Floor(Math.Max(1, Distance(start, goal)) * pace.fSpeedUpStaminaUnit);
        var left = (place.ArrivalTime - Server.Clock.Now) / (float)(place.ArrivalTime - place.DepartureTime);
        var stamina = (int)MathF.Ceiling(whole * left);
        if (player.Get<VitalState>().Stamina < stamina)
            return "txt_server_no_stamina";

        Tire(player, stamina);
        place.ArrivalTime = Server.Clock.Now;
        return null;
    }

    /// <summary>Takes all that a way costs, or nothing and answers what is lacking.</summary>
    string? Pay(Player player, CSVMount pace, float distance)
    {
        var stamina = (int)(distance * pace.fMoveStaminaUnit);
        var wear = (int)(distance * pace.fBicycleConsume);
        var petrol = (int)(distance * pace.fGasCounsume);
        if (pace.iID == TakeVan)
            return BurnInVan(player, petrol);

        var vehicle = player.Get<HomeState>().Buildings.Find(building => building.buildId == pace.iBuildID);
        if (pace.iBuildID != 0 && vehicle is null)
            return "txt_server_no_vehicle";

        if ((vehicle?.bikeFunction?.durability ?? 0) < wear)
            return "txt_NoDuriable_BikeMove";

        if (player.Get<VitalState>().Stamina < stamina)
            return "txt_server_no_stamina";

        if ((vehicle?.transportationFucntion?.fuelValue ?? 0) < petrol && !Server.Feature<Mounts>().FillUpFor(player, vehicle!, petrol))
            return "txt_NoGasToMove";

        Tire(player, stamina);
        if (vehicle is not null)
            Use(player, vehicle, wear, petrol);
        return null;
    }

    string? BurnInVan(Player player, int petrol)
    {
        if (!player.Get<LocationState>().HasVan || Vehicle.InUse(Server, player) is not { IsWrecked: false } van
            || !VehicleRules.HasWheels(van.Parts))
            return "txt_server_no_vehicle";
        if (van.Record.oil < petrol)
            return "txt_NoGasToMove";

        van.Record.oil -= petrol;
        van.Tell();
        return null;
    }

    static void Use(Player player, ProtoHomeBuilding vehicle, int wear, int petrol)
    {
        vehicle.bikeFunction?.durability -= wear;
        vehicle.transportationFucntion?.fuelValue -= petrol;
        Mounts.Tell(player, vehicle);
    }

    void Tire(Player player, int stamina)
    {
        if (stamina > 0)
            new Vitals(Server, player).AddStamina(-stamina);
    }

    bool IsThere(Player player, CSVMapConfig map, int time) =>
        Reachable.Contains(map.iMapType) && Server.Feature<PassingMaps>().Stays(player, map.iMapID, time)
        && (map.iMapType != RaidOffers.RaidMap || Server.Feature<RaidOffers>().IsOffered(player, map.iMapID));

    /// <summary>Puts a player on the world map, before a place.</summary>
    void Stand(Player player, int mapId)
    {
        var place = player.Get<LocationState>();
        var goal = Server.Tables.Map(mapId)?.iMapID ?? throw new GmException($"there is no map {mapId}");
        place.Van = place.HasVan ? goal : place.Van;
        place.Map = goal;
        place.Entered = 0;
        place.WalkType = 0;
        place.ArrivalTime = 0;
        player.Send(new ProtoMapMoveResponse { mapState = place.Describe(Server.Clock.Now) });
    }

    /// <summary>Sets what is left of a bicycle at home, or the petrol in a tank.</summary>
    static void Fill(Player player, int buildId, int amount)
    {
        var vehicle = player.Get<HomeState>().Buildings.Find(building => building.buildId == buildId)
            ?? throw new GmException($"no {buildId} stands at home");
        vehicle.bikeFunction?.durability = amount;
        vehicle.transportationFucntion?.fuelValue = amount;
        Use(player, vehicle, 0, 0);
    }
}
