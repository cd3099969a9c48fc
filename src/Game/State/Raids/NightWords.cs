using Engine;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>Tells of the late in other words than the night before. In the texts a bar parts one way to say it from the next.</summary>
sealed class NightWords
{
    int nights;

    public static NightWords Current => World.Current.Get<NightWords>();

    /// <summary>They have gone.</summary>
    public void OnNightOver() => nights++;

    public string Format(string key, params object?[] values)
    {
        var ways = LocalData.Instance.GetString(key).Split('|', StringSplitOptions.TrimEntries);
        return TextFormat.Fill(ways[nights % ways.Length], values);
    }
}
