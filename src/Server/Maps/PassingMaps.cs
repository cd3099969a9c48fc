using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>Knows the maps that come and go, the same for everybody, and when used maps are full again.</summary>
sealed class PassingMaps : Feature
{
    const int Second = 1000;

    /// <summary>How long a map has been there; null while it is away. It comes once in its long time, and stays for its short one.</summary>
    public static int? AgeOf(CSVMapLimit map, long now)
    {
        var passed = (int)((now / Second + map.iMapID) % Math.Max(1, map.iLongTime));
        return passed < map.iShortTime ? passed : null;
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        snapshot.gameMaps.AddRange(Present(player));
        snapshot.timeMaps.AddRange(Used(player));
    }

    protected override void Listen() => OnLogic<PBRandomGameMapListRequest>((player, _) =>
    {
        var answer = new PBRandomGameMapListResponse();
        answer.gameMaps.AddRange(Present(player));
        answer.timeMaps.AddRange(Used(player));
        player.Send(answer);
    });

    IEnumerable<PBRandomGameMap> Present(Player player)
    {
        var level = player.Get<RoleState>().Level;
        foreach (var map in Server.Tables.CSVMapLimit)
        {
            var levels = ConfigText.ToV2(map.sLevelCondition, ';');
            if (AgeOf(map, Server.Clock.Now) is not { } age || level < levels.X || level > levels.Y)
                continue;

            var place = ConfigText.ToV2(map.sPosition);
            var found = new PBRandomGameMap { mapId = map.iMapID, durationTime = map.iShortTime, pastTime = age };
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
