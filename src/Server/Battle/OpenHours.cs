using CSV;
using Zell.Character;

namespace Server;

/// <summary>Knows when shared maps and a clan's events are open, by the server's own clock.</summary>
static class OpenHours
{
    public static bool IsOpen(this LocalServer server, CSVSyncMap map) =>
        IsOpen(server, map.sWeek7, map.sWeek1, map.sWeek2, map.sWeek3, map.sWeek4, map.sWeek5, map.sWeek6);

    public static bool IsOpen(this LocalServer server, CSVClanActivity activity) => IsOpen(
        server, activity.sWeek7, activity.sWeek1, activity.sWeek2, activity.sWeek3, activity.sWeek4, activity.sWeek5, activity.sWeek6);

    /// <summary>The periods of a day read like "10:00-10:30;20:00-24:00".</summary>
    static bool IsOpen(LocalServer server, params string[] daysFromSunday)
    {
        var now = DateTimeOffset.FromUnixTimeMilliseconds(server.Clock.Now).AddHours(server.Clock.TimeZone);
        return daysFromSunday[(int)now.DayOfWeek].Split(';').Any(period =>
            period.Split('-') is [var from, var to] && now.TimeOfDay >= Read(from) && now.TimeOfDay < Read(to));
    }

    static TimeSpan Read(string text)
    {
        var (hours, minutes) = ConfigText.ToIITuple(text);
        return new TimeSpan(hours, minutes, 0);
    }
}
