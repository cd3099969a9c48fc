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
        if (Field.Of(Server, player)?.ReturnOfFirst(pointId) is { } time)
            player.Remark("txt_server_last_gathered", Server.Tables.Point(pointId)!.sCollectName, MinutesUntil(time));
    }

    /// <summary>A player who comes back too early needn't search the whole map.</summary>
    void TellWhatIsMissing(Player player)
    {
        if (Field.Of(Server, player) is not { } field)
            return;

        var missing = new List<string>();
        foreach (var kind in Server.Tables.CSVMapCollectPoint.Where(point => point.iCollectType is not (PointKind.Chest or PointKind.Trader)))
        {
            if (field.ReturnOfFirst(kind.iCollectPointID) is { } time)
                missing.Add(Server.Text("txt_server_missing_kind", kind.sCollectName, MinutesUntil(time)));
        }

        if (missing.Count > 0)
            Server.Feature<Remarks>().Say(player, "txt_server_missing_kinds", [string.Join(", ", missing)]);
    }

    /// <summary>Nothing comes back while a player stays, so it is never now.</summary>
    long MinutesUntil(long time) => Math.Max(1, (time - Server.Clock.Now + TimeSpan.MillisecondsPerMinute - 1) / TimeSpan.MillisecondsPerMinute);
}
