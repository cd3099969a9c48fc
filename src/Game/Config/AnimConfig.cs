/*
 * Append files each row twice, under its set and under its set with the clip, and the lookups
 * narrow from set to clip to type. A miss returns the shared list mNone, so adding to a result
 * would show up in later misses.
 */
using CSV;

namespace Zell.GameData;

/// <summary>The motions of each animation set, by the clip that they play. The lists are for reading only.</summary>
public sealed class AnimConfig
{
    readonly Dictionary<int, List<CSVAnimConfig>> all = [];
    readonly Dictionary<(int, string), List<CSVAnimConfig>> byClip = [];
    readonly List<CSVAnimConfig> mNone = [];

    public void Append(CSVAnimConfig data)
    {
        all.ListOf(data.iConfigID).Add(data);
        byClip.ListOf((data.iConfigID, data.sAnimName)).Add(data);
    }

    public List<CSVAnimConfig> GetAnimConfig(int animCfgId) => all.GetValueOrDefault(animCfgId, mNone);

    public List<CSVAnimConfig> GetAnimConfig(int animCfgId, string clipName) => byClip.GetValueOrDefault((animCfgId, clipName), mNone);

    /// <summary>
    /// The first row loaded wins when several share a type; null when none matches.
    /// </summary>
    public CSVAnimConfig? GetAnimConfig(int animCfgId, string clipName, int animType)
    {
        foreach (var row in GetAnimConfig(animCfgId, clipName))
        {
            if (row.iAnimType == animType)
                return row;
        }

        return null;
    }
}
