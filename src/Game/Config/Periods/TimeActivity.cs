/*
 * Parses one activity row into date periods when it is built, then compares them with
 * GlobalDate.Now at each query.
 */
using CSV;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>An activity that runs between certain dates.</summary>
public sealed class TimeActivity
{
    readonly CSVTimeLimitActivity mData;
    readonly List<ActPeriod> mlPeriods = [];

    public TimeActivity(CSVTimeLimitActivity data)
    {
        mData = data;
        var rate = 1;
        // The parameter is read as a number just for ContributionDouble; other types keep 1.
        var readable = ActPeriod.TryParseAll(data.sActDuration, mlPeriods)
            && (data.iActType != TimeLimitActivity.ContributionDouble || Numbers.TryInt(data.sActParameter, out rate));
        // After a failure the rate stays 1, whatever TryInt left in the local.
        if (readable)
            ParamRate = rate;
        else
            MyLog.LogError("解析 CSVTimeLimitActivity 日期失败");
    }

    /// <summary>What contributions are multiplied by.</summary>
    public int ParamRate { get; } = 1;

    public int ActivityId => mData.iID;

    public bool IsOn => mlPeriods.Exists(p => p.IsOn(GlobalDate.Now));

    public string SpeakLine => mData.sSpeakLine;

    public string GetActivityPeriodStr() => mData.sActDuration;
}
