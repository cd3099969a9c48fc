using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Knows the maps that come and go, the same for everybody, and when used maps are full again.</summary>
sealed class PassingMaps : Feature
{
    /// <summary>The maps that a GM word has called out of their turn: when they came, and the seconds for which they stay.</summary>
    readonly Dictionary<int, (long Since, int Stay)> called = [];

    /// <summary>Whether a map is there for a player after some seconds. Those that last always are.</summary>
    public bool Stays(Player player, int mapId, int seconds) =>
        Server.Tables.CSVMapLimit.Find(row => row.iMapID == mapId) is not { } map
        || (IsMeantFor(player, map) && VisitOf(map) is var (age, stay) && age + seconds <= stay);

    /// <summary>A player who is on the world map sees a place appear.</summary>
    protected internal override void OnSecond(Player player)
    {
        if (player.Get<LocationState>().Entered == 0
            && Server.Tables.CSVMapLimit.Exists(map => VisitOf(map).Age == 0 && IsMeantFor(player, map)))
            SendList(player);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        snapshot.gameMaps.AddRange(Present(player));
        snapshot.timeMaps.AddRange(Used(player));
    }

    protected override void Listen()
    {
        OnLogic<PBRandomGameMapListRequest>((player, _) => SendList(player));
        OnWord("passingMap", (player, words) =>
        {
            called[words.Int(0)] = (Server.Clock.Now - Second, (int)words.Seconds(1));
            SendList(player);
        });
    }

    static bool IsMeantFor(Player player, CSVMapLimit map) =>
        ConfigText.ToV2(map.sLevelCondition, ';') is var levels && player.Get<RoleState>().Level is var level && level >= levels.X
            && level <= levels.Y;

    /// <summary>The seconds since a map last came, and those for which it stays. It comes once in its long time.</summary>
    (int Age, int Stay) VisitOf(CSVMapLimit map) => called.TryGetValue(map.iMapID, out var call)
        ? ((int)((Server.Clock.Now - call.Since) / Second), call.Stay)
        : ((int)((Server.Clock.Now / Second + TurnOf(map)) % Math.Max(1, map.iLongTime)), map.iShortTime);

    /// <summary>The maps come one after the other. Two within seconds would have the first announced twice.</summary>
    int TurnOf(CSVMapLimit map) => map.iLongTime * Server.Tables.CSVMapLimit.IndexOf(map) / Server.Tables.CSVMapLimit.Count + map.iMapID;

    void SendList(Player player)
    {
        var answer = new PBRandomGameMapListResponse();
        answer.gameMaps.AddRange(Present(player));
        answer.timeMaps.AddRange(Used(player));
        player.Send(answer);
    }

    /// <summary>A map whose time is over stays on the list of a player who is there or on his way from there.</summary>
    IEnumerable<PBRandomGameMap> Present(Player player)
    {
        var location = player.Get<LocationState>();
        foreach (var map in Server.Tables.CSVMapLimit)
        {
            var (age, stay) = VisitOf(map);
            var isNeeded = location.Map == map.iMapID || (location.From == map.iMapID && location.IsWalking(Server.Clock.Now));
            if (!isNeeded && (age >= stay || !IsMeantFor(player, map)))
                continue;

            var place = ConfigText.ToV2(map.sPosition);
            var found = new PBRandomGameMap { mapId = map.iMapID, durationTime = stay, pastTime = age };
            found.pos.AddRange([place.X, place.Y]);
            yield return found;
        }
    }

    /// <summary>The maps on which something is still missing, and for how long.</summary>
    IEnumerable<PBTimeUpdateGameMap> Used(Player player) =>
        from map in player.Get<FieldState>().Maps
        let left = map.Value.Units.Select(unit => unit.ReturnTime).DefaultIfEmpty().Max() - Server.Clock.Now
        where left > 0
        select new PBTimeUpdateGameMap
        {
            mapId = Server.Tables.CSVMapCopy.Find(copy => copy.iMapCopyID == map.Key)?.iMapID ?? 0,
            updateTime = (int)(left / Second) + 1,
        };
}
