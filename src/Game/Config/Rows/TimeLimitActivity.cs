/*
 * Holds one TimeActivity per id and asks it whether it is on; an unknown id counts as off.
 */
using CSV;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>All activities that run between certain dates, by id.</summary>
public sealed class TimeLimitActivity
{
    public const int ContributionDouble = 1;
    public const int MaterialExchangeNPC = 2;

    readonly Dictionary<int, TimeActivity> mActivities = [];

    public void Append(CSVTimeLimitActivity data)
    {
        // The row is parsed before its id is checked; for a repeated id the first stays.
        if (!mActivities.TryAdd(data.iID, new(data)))
            MyLog.LogError("CSVTimeLimitActivity id 重复");
    }

    public TimeActivity? GetActivity(int id) => mActivities.GetValueOrDefault(id);

    public bool IsActOn(int id) => GetActivity(id) is { IsOn: true };
}
