using CSV;

namespace Server;

/// <summary>
/// Nobody is in two places: whoever has just been seen at the player's home or by a fire isn't in trouble elsewhere, and whoever was left in
/// trouble isn't back at the fence before the player.
/// </summary>
static class Alibis
{
    /// <summary>Seconds of play after which anybody may have got anywhere.</summary>
    const int Walk = 8 * 60;

    /// <summary>Whether an event needs somebody who was with the player at another place a moment ago.</summary>
    public static bool HasAlibi(LocalServer server, Player player, int eventId)
    {
        var tables = server.Tables;
        var level = player.Get<RoleState>().Level;
        var state = player.Get<FieldState>();
        return (IsRecent(player, state.LeftHome)
                && tables.CSVHomeFixedFunc.Exists(row => row.iNPCID > 0 && row.iOpenLevel <= level && IsIn(server, eventId, row.iNPCID)))
            || tables.CSVMapResourceConfig.Exists(place => IsRecent(player, state.Maps.GetValueOrDefault(place.iMapCopyID)?.Left)
                && tables.Point(place.iDataId) is { iNpcConfigID: > 0 and var person } && IsIn(server, eventId, person));
    }

    /// <summary>Whether the player has left somebody at another place a moment ago, whom he had found in trouble there.</summary>
    public static bool WasLeftBehind(LocalServer server, Player player, int personId) => player.Get<FieldState>().Maps.Values.Any(map =>
        map.Event is { } met && IsRecent(player, map.Left) && IsIn(server, met.evtId, personId));

    /// <summary>Where the player has left somebody in trouble a moment ago; null when he hasn't.</summary>
    public static CSVMapConfig? FindInTrouble(LocalServer server, Player player, int personId)
    {
        var state = player.Get<FieldState>();
        return player.Get<PlayTime>().Seconds < state.LastTrouble + Walk
            ? server.Tables.CSVMapCopy.Where(copy => state.Maps.GetValueOrDefault(copy.iMapCopyID)?.Event is { state: MapEvents.Running } current
                && IsIn(server, current.evtId, personId)).Select(copy => server.Tables.Map(copy.iMapID)).FirstOrDefault()
            : null;
    }

    static bool IsRecent(Player player, long? left) => player.Get<PlayTime>().Seconds < left + Walk;

    /// <summary>The same person has a row for each of his doings, but one look.</summary>
    static bool IsIn(LocalServer server, int eventId, int personId) => server.Tables.Monster(personId) is { } person
        && server.Tables.CSVMapEvtConfig.Exists(place => place.iMapEvtID == eventId && place.iDataType == UnitKind.Friend
            && server.Tables.Monster(place.iDataId)?.iConfigID == person.iConfigID);
}
