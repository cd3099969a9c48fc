/*
 * Handles the one request with which a player travels between maps. A player who stands still sets
 * out through Depart, while one already walking can only pay to finish the way through Hurry. Both
 * return a text key as refusal or null for success, and both take stamina last, once nothing else
 * can refuse. The journey itself is kept in LocationState, whose times are in the server's
 * milliseconds.
 */
using System.Numerics;
using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players walk from map to map, and run when they have the breath for it.</summary>
sealed class Journeys : Feature
{
    const int Walk = 1;
    const int Run = 2;
    const int Second = 1000;

    /// <summary>The maps where one arrives on foot; the others have doors of their own.</summary>
    static readonly int[] Walkable = [1, 2, 3, 4];

    protected override void Listen() => OnLogic<ProtoMapMoveRequest>((player, request) =>
    {
        var place = player.Get<LocationState>();
        var refusal = place.IsWalking(Server.Clock.Now) ? Hurry(player, request) : Depart(player, request);
        if (refusal is null)
            player.Send(new ProtoMapMoveResponse { mapState = place.Describe(Server.Clock.Now) });
        else
            player.Tell(refusal);
    });

    /// <summary>Answers why a journey can't begin, or null when it has begun.</summary>
    string? Depart(Player player, ProtoMapMoveRequest request)
    {
        var place = player.Get<LocationState>();
        if (place.Entered != 0 || place.Map == request.goMapId
            || Server.Tables.Map(request.goMapId) is not { } goal || Server.Tables.Map(place.Map) is not { } start)
            return "txt_server_cannot_set_out";
        if (goal.iOpenLv > player.Get<RoleState>().Level)
            return "txt_server_way_unknown";
        if (request.walkType is not (Walk or Run) || goal.sOpenCondition != ""
            || Server.Tables.CSVMount.Find(row => row.iID == request.walkType) is not { } pace)
            return "txt_server_no_vehicle";

        // The fraction is cut off and a second added: a distance of 5 at 1.5 seconds per unit
        // gives 7.5, so 7 + 1 = 8 seconds.
        var distance = Vector2.Distance(PlaceOf(start), PlaceOf(goal));
        var time = (int)(distance * pace.fMoveTimeUnit) + 1;
        if (!Walkable.Contains(goal.iMapType) || !IsThere(goal, time))
            return "txt_server_map_gone";
        if (!Spend(player, (int)(distance * pace.fMoveStaminaUnit)))
            return "txt_server_no_stamina";

        // From must take the old map before Map is overwritten, since Hurry measures the way
        // between the two.
        place.From = place.Map;
        place.Map = request.goMapId;
        place.WalkType = request.walkType;
        place.DepartureTime = Server.Clock.Now;
        place.ArrivalTime = Server.Clock.Now + time * Second;
        return null;
    }

    /// <summary>Who runs the rest of the way is there at once, for as much breath as is left of the way.</summary>
    string? Hurry(Player player, ProtoMapMoveRequest request)
    {
        var place = player.Get<LocationState>();
        if (request.goMapId != place.Map || request.walkType != Run || place.WalkType != Walk
            || Server.Tables.Map(place.From) is not { } start || Server.Tables.Map(place.Map) is not { } goal
            || Server.Tables.CSVMount.Find(row => row.iID == place.WalkType) is not { } pace)
            return "txt_server_on_the_way";

        // The price comes from the row of the walk under way, not of the run asked for.
        var whole = MathF.Floor(Math.Max(1, Vector2.Distance(PlaceOf(start), PlaceOf(goal))) * pace.fSpeedUpStaminaUnit);
        // The cast to float keeps the share from being cut to a whole number. With 15 of 60
        // seconds left it is 0.25, so a whole price of 10 costs 2.5, rounded up to 3.
        var left = (place.ArrivalTime - Server.Clock.Now) / (float)(place.ArrivalTime - place.DepartureTime);
        if (!Spend(player, (int)MathF.Ceiling(whole * left)))
            return "txt_server_no_stamina";

        place.ArrivalTime = Server.Clock.Now;
        return null;
    }

    /// <summary>
    /// A map with fewer than two coordinates counts as lying at the origin.
    /// </summary>
    static Vector2 PlaceOf(CSVMapConfig map) => map.fArrPosition is [var x, var z, ..] ? new Vector2(x, z) : default;

    /// <summary>
    /// A map without a limit row is there at any time; another must still be within its iShortTime
    /// on arrival, not just at departure.
    /// </summary>
    bool IsThere(CSVMapConfig map, int time) =>
        Server.Tables.CSVMapLimit.Find(row => row.iMapID == map.iMapID) is not { } limit
        || PassingMaps.AgeOf(limit, Server.Clock.Now) + time <= limit.iShortTime;

    bool Spend(Player player, int stamina)
    {
        if (player.Get<VitalState>().Stamina < stamina)
            return false;

        if (stamina > 0)
            new Vitals(Server, player).AddStamina(-stamina);
        return true;
    }
}
