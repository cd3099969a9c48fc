using Engine;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Tells of the late in other words than the night before. In the texts a bar parts one way to say it from the next.</summary>
static class NightWords
{
    /// <summary>Kept for the next evening, or whoever sees one night in each would hear the same every time.</summary>
    const string NightsKey = "NightsTold";

    static int Nights => Settings.Current.GetInt(NightsKey);

    /// <summary>They have gone.</summary>
    public static void OnNightOver() => Settings.Current.Set(NightsKey, Nights + 1);

    public static string Format(string key, params object?[] values) => FormatNext(key, 0, values);

    /// <summary>For what is told several times in one night: each time in the way that comes next.</summary>
    public static string FormatNext(string key, int time, params object?[] values)
    {
        var ways = LocalData.Instance.GetString(key).Split('|', StringSplitOptions.TrimEntries);
        return TextFormat.Fill(ways[(Nights + time) % ways.Length], values);
    }
}
