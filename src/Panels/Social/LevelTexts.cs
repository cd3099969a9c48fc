using Engine;
using Zell.GameData;

namespace Zell.UI;

/// <summary>Writes each level once, so that lists of players scroll without making texts.</summary>
sealed class LevelTexts
{
    readonly Dictionary<int, string> written = [];

    public static string Of(int level)
    {
        var written = World.Current.Get<LevelTexts>().written;
        if (!written.TryGetValue(level, out var text))
            written[level] = text = LocalData.Instance.Format("txt_player_level", level);
        return text;
    }
}
