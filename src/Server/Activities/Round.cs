namespace Server;

/// <summary>Thirty days, counted from a role's first, after which most activities begin anew.</summary>
/// <param name="Number">From 0.</param>
/// <param name="Day">From 1.</param>
/// <param name="End">In the server's milliseconds.</param>
public readonly record struct Round(long Number, int Day, long End)
{
    public const int Days = 30;

    public long Start => End - Days * TimeSpan.MillisecondsPerDay;

    public static Round Of(LocalServer server, Player player)
    {
        var calendar = player.Get<Calendar>();
        var (number, day) = Math.DivRem(calendar.Day - calendar.FirstDay, Days);
        var lastMidnight = (calendar.FirstDay + (number + 1) * Days) * TimeSpan.MillisecondsPerDay;
        return new Round(number, (int)day + 1, lastMidnight - server.Clock.TimeZone * TimeSpan.MillisecondsPerHour);
    }
}
