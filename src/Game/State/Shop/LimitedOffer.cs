using Zell.Utils;

namespace Zell.GameData;

/// <summary>Something that the store offers so often, and perhaps only between dates.</summary>
public abstract class LimitedOffer
{
    readonly List<ActPeriod> mlPeriods = [];
    readonly int limit;
    int mBoughtCount;

    private protected LimitedOffer(int limit, string? duration)
    {
        this.limit = limit;
        ParseDuration(duration ?? "");
    }

    public bool HasPeriods => mlPeriods.Count > 0;

    /// <summary>Without periods it always is.</summary>
    public bool IsOn => !HasPeriods || mlPeriods.Exists(period => period.IsOn(GlobalDate.Now));

    /// <summary>Seconds until the running period ends; 0 without one.</summary>
    public int TimeLeft => mlPeriods.FindLast(period => period.TimeLeft > 0)?.TimeLeft ?? 0;

    public int PurchasableCount => Math.Max(0, limit - mBoughtCount);

    public void SetBoughtCount(int num) => mBoughtCount = num;

    void ParseDuration(string duration)
    {
        if (!ActPeriod.TryParseAll(duration, mlPeriods))
            MyLog.LogError("解析 CSVTimeLimitActivity 日期失败");
    }
}
