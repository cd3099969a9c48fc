using CSV;

namespace Server;

/// <summary>
/// Nobody is in two places: whoever has just been seen trading at the player's home isn't in trouble elsewhere, and whoever was left in trouble
/// isn't back at the fence before the player.
/// </summary>
static class Alibis
{
    /// <summary>Seconds of play after which anybody may have got anywhere.</summary>
    const int Walk = 8 * 60;

    /// <summary>Whether an event needs somebody who stood at the player's home a moment ago.</summary>
    public static bool HasAlibi(LocalServer server, Player player, int eventId)
    {
        var level = player.Get<RoleState>().Level;
        return player.Get<PlayTime>().Seconds < player.Get<FieldState>().LeftHome + Walk
            && server.Tables.CSVHomeFixedFunc.Exists(row => row.iNPCID > 0 && row.iOpenLevel <= level && IsIn(server, eventId, row.iNPCID));
    }

    /// <summary>Where the player has left somebody in trouble a moment ago; null when he hasn't.</summary>
    public static CSVMapConfig? FindInTrouble(LocalServer server, Player player, int personId)
    {
        var state = player.Get<FieldState>();
        return player.Get<PlayTime>().Seconds < state.LastTrouble + Walk
            ? server.Tables.CSVMapCopy.Where(copy => state.Maps.GetValueOrDefault(copy.iMapCopyID)?.Event is { state: MapEvents.Running } current
                && IsIn(server, current.evtId, personId)).Select(copy => server.Tables.Map(copy.iMapID)).FirstOrDefault()
            : null;
    }

    /// <summary>The same person has a row for each of his doings, but one look.</summary>
    static bool IsIn(LocalServer server, int eventId, int personId) => server.Tables.Monster(personId) is { } person
        && server.Tables.CSVMapEvtConfig.Exists(place => place.iMapEvtID == eventId && place.iDataType == UnitKind.Friend
            && server.Tables.Monster(place.iDataId)?.iConfigID == person.iConfigID);
}
