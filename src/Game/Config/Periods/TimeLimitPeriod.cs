using System.Globalization;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The dates between which something is on offer.</summary>
public sealed class TimeLimitPeriod
{
    readonly List<ActPeriod> mlPeriods = [];

    public TimeLimitPeriod(string? duration)
    {
        if (!ActPeriod.TryParseAll(duration ?? "", mlPeriods))
            MyLog.LogError($"解析 时间段 日期失败={duration}");
        TimeLimit = (duration ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries).LastOrDefault()?.Split('#') ?? [];
    }

    /// <summary>The two dates of the last period, as they are written.</summary>
    public string[] TimeLimit { get; }

    /// <summary>The last period.</summary>
    public ActPeriod? period => mlPeriods.LastOrDefault();

    public bool IsOn => mlPeriods.Exists(p => p.IsOn(GlobalDate.Now));

    /// <summary>Seconds until the last of the periods that are on now ends; 0 when none is.</summary>
    public int TimeLeft => mlPeriods.FindLast(p => p.TimeLeft > 0)?.TimeLeft ?? 0;

    /// <summary>The first period with both dates in the given format; an empty text when there is none.</summary>
    public string FirstPeriodStr(string timeFmt) => mlPeriods is [var first, ..]
        ? $"{first.StartDate.ToString(timeFmt, CultureInfo.InvariantCulture)} - "
            + $"{first.EndDate.ToString(timeFmt, CultureInfo.InvariantCulture)}"
        : "";
}
