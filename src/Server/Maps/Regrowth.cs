using CSV;

namespace Server;

/// <summary>Tells a player that he has gathered the last of a kind on his map, and how long it takes until more is there.</summary>
sealed class Regrowth : Feature
{
    protected override void Listen()
    {
        On<Gathered>(deed => TellOfLast(deed.Player, deed.PointId));
        On<Arrived>(arrival => TellWhatIsMissing(arrival.Player));
    }

    void TellOfLast(Player player, int pointId)
    {
        foreach (var (kind, time) in MissingAround(player).Where(missing => missing.Kind.iCollectPointID == pointId))
            player.Remark("txt_server_last_gathered", kind.sCollectName, MinutesUntil(time));
    }

    /// <summary>A player who comes back too early needn't search the whole map.</summary>
    void TellWhatIsMissing(Player player)
    {
        var list = string.Join(", ", MissingAround(player).Select(
            missing => Server.Text("txt_server_missing_kind", missing.Kind.sCollectName, MinutesUntil(missing.Return))));
        if (list != "")
            Server.Feature<Remarks>().Say(player, "txt_server_missing_kinds", [list], isPassing: true);
    }

    /// <summary>At home nobody looks for things to gather.</summary>
    IEnumerable<(CSVMapCollectPoint Kind, long Return)> MissingAround(Player player) =>
        Field.Of(Server, player) is { Map.iMapID: not WorldEntry.HomeMap } field ? field.Missing : [];

    /// <summary>Nothing comes back while a player stays, so it is never now.</summary>
    int MinutesUntil(long time) => Math.Max(1, (int)Math.Ceiling(TimeSpan.FromMilliseconds(time - Server.Clock.Now).TotalMinutes));
}
