using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Lets places come and go for each player, and knows when used maps are full again.</summary>
sealed class PassingMaps : Feature
{
    /// <summary>Seconds for which a place waits at least for a player who has died there, so that he can fetch his things.</summary>
    const int FetchTime = 3600;

    /// <summary>The type of the maps that one clears. Their signs tell when all is there again.</summary>
    const int BattleMap = 4;

    /// <summary>Whether a map is there for a player after some seconds. Those that last always are.</summary>
    public bool Stays(Player player, int mapId, int seconds) =>
        !Server.Tables.CSVMapLimit.Exists(row => row.iMapID == mapId)
        || (VisitOf(player, mapId) is { } visit && AgeOf(visit) + seconds <= visit.Stay);

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        snapshot.gameMaps.AddRange(Present(player));
        snapshot.timeMaps.AddRange(Used(player));
    }

    protected override void Listen()
    {
        OnLogic<PBRandomGameMapListRequest>((player, _) => ShowList(player));
        On<Died>(death => AwaitReturn(death.Player));
        OnWord("passingMap", (player, words) =>
        {
            Begin(player, words.Int(0), (int)words.Seconds(1));
            SendList(player);
        });
    }

    static PassingVisit? VisitOf(Player player, int mapId) => player.Get<PassingState>().Visits.GetValueOrDefault(mapId);

    static bool IsMeantFor(Player player, CSVMapLimit map) =>
        ConfigText.ToV2(map.sLevelCondition, ';') is var levels && player.Get<RoleState>().Level is var level && level >= levels.X
            && level <= levels.Y;

    /// <summary>
    /// A player who steps onto the world map asks for the list. Of the places whose turn he hasn't seen yet, one appears, but none that
    /// has only just gone.
    /// </summary>
    void ShowList(Player player)
    {
        if (Server.Tables.CSVMapLimit.Find(map => IsMeantFor(player, map) && IsDue(map, VisitOf(player, map.iMapID))) is { } due)
            Begin(player, due.iMapID, due.iShortTime);
        SendList(player);
    }

    bool IsDue(CSVMapLimit map, PassingVisit? last) =>
        last is null || (last.Turn != TurnOf(map) && AgeOf(last) >= last.Stay + map.iLongTime);

    void Begin(Player player, int mapId, int stay) => player.Get<PassingState>().Visits[mapId] = new PassingVisit
    {
        Turn = Server.Tables.CSVMapLimit.Find(row => row.iMapID == mapId) is { } map ? TurnOf(map) : 0,
        Since = Server.Clock.Now,
        Stay = stay,
    };

    void AwaitReturn(Player player)
    {
        if (VisitOf(player, player.Get<LocationState>().Entered) is { } visit)
            visit.Stay = (int)Math.Max(visit.Stay, AgeOf(visit) + FetchTime);
    }

    /// <summary>A place has a turn once in its long time. The turns of several places begin one after the other.</summary>
    long TurnOf(CSVMapLimit map)
    {
        var length = Math.Max(1, map.iLongTime);
        var shift = length * Server.Tables.CSVMapLimit.IndexOf(map) / Server.Tables.CSVMapLimit.Count;
        return (Server.Clock.Now / Second + shift) / length;
    }

    /// <summary>In seconds.</summary>
    long AgeOf(PassingVisit visit) => (Server.Clock.Now - visit.Since) / Second;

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
            var visit = VisitOf(player, map.iMapID) ?? new PassingVisit();
            var isNeeded = location.Map == map.iMapID || (location.From == map.iMapID && location.IsWalking(Server.Clock.Now));
            if (!isNeeded && AgeOf(visit) >= visit.Stay)
                continue;

            var place = ConfigText.ToV2(map.sPosition);
            var found = new PBRandomGameMap { mapId = map.iMapID, durationTime = visit.Stay, pastTime = int.CreateSaturating(AgeOf(visit)) };
            found.pos.AddRange([place.X, place.Y]);
            yield return found;
        }
    }

    /// <summary>The maps on which the player has been: for how long something is still missing, and how many boxes he has left there.</summary>
    IEnumerable<PBTimeUpdateGameMap> Used(Player player) =>
        from known in player.Get<FieldState>().Maps.ToList()
        let map = Server.Tables.Map(Server.Tables.CSVMapCopy.Find(copy => copy.iMapCopyID == known.Key)?.iMapID ?? 0)
        where map is not null
        let left = (map.iMapType == BattleMap ? FullAgain(known.Value, map) : FirstBack(player, map)) - Server.Clock.Now
        let boxes = Field.On(Server, player, map.iMapID)?.CountBoxes() ?? default
        where left > 0 || boxes.All > 0
        select new PBTimeUpdateGameMap
        {
            mapId = map.iMapID,
            updateTime = left > 0 ? (int)(left / Second) + 1 : 0,
            boxes = boxes.All,
            boxesLeft = boxes.Left,
        };

    /// <summary>Nobody waits for who stays away longer than the map is shut.</summary>
    long FullAgain(FieldMap field, CSVMapConfig map) => field.Units.Select(unit => unit.ReturnTime)
        .Where(time => time <= Server.Clock.Now + map.iRefreshTime * (long)Second).DefaultIfEmpty().Max();

    /// <summary>Where players gather, it counts only when nothing of a kind is left, and only until there is some again.</summary>
    long FirstBack(Player player, CSVMapConfig map) => Field.On(Server, player, map.iMapID)?.Missing
        .Select(kind => kind.Return).Where(time => time > Server.Clock.Now).DefaultIfEmpty().Min() ?? 0;
}

[Saved("passingMaps")]
public sealed class PassingState
{
    /// <summary>When each place last came for the player, by its map.</summary>
    public Dictionary<int, PassingVisit> Visits { get; set; } = [];
}

public sealed class PassingVisit
{
    /// <summary>The number of the turn in which the place came.</summary>
    public long Turn { get; set; }

    /// <summary>In the server's milliseconds.</summary>
    public long Since { get; set; }

    /// <summary>In seconds.</summary>
    public int Stay { get; set; }
}
