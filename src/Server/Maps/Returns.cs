namespace Server;

/// <summary>Tells a player who comes back to a place what wasn't there the last time, and which way it is.</summary>
sealed class Returns : Feature
{
    const int Ways = 8;

    /// <summary>The milliseconds until he hears of the first, and until he has had time for it and hears of the next.</summary>
    const long First = 4000, Next = 80_000;

    protected override void Listen() => On<Arrived>(arrival =>
    {
        var player = arrival.Player;
        if (Field.Of(Server, player) is not { } field)
            return;

        foreach (var (number, news) in field.News.Index())
        {
            var toIt = field.WayTo(news);
            var way = (int)MathF.Round(MathF.Atan2(toIt.X, toIt.Y) / MathF.Tau * Ways + Ways) % Ways;
            Server.Feature<Remarks>().Say(
                player, $"txt_turn_{news.resDataId}", [Server.Text($"txt_turn_way_{way}")], First + number * Next, () => !news.isDone);
        }
    });
}
