using CSV;
using Zell.Character;

namespace Server;

/// <summary>Knows when shared maps are open.</summary>
static class OpenHours
{
    /// <summary>The periods of a day read like "10:00-10:30;20:00-24:00".</summary>
    public static bool IsOpen(CSVSyncMap map, DateTimeOffset now)
    {
        string[] daysFromSunday = [map.sWeek7, map.sWeek1, map.sWeek2, map.sWeek3, map.sWeek4, map.sWeek5, map.sWeek6];
        return daysFromSunday[(int)now.DayOfWeek].Split(';').Any(period =>
            period.Split('-') is [var from, var to] && now.TimeOfDay >= Read(from) && now.TimeOfDay < Read(to));
    }

    static TimeSpan Read(string text)
    {
        var (hours, minutes) = ConfigText.ToIITuple(text);
        return new TimeSpan(hours, minutes, 0);
    }
}
