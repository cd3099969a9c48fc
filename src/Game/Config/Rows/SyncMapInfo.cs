using CSV;

namespace Zell.GameData;

/// <summary>A map that players share, and when it is open.</summary>
public sealed class SyncMapInfo : WeekDayOpenBase
{
    public SyncMapInfo(CSVSyncMap data)
    {
        Raw = data;
        ParseWeek(data.sWeek1, data.sWeek2, data.sWeek3, data.sWeek4, data.sWeek5, data.sWeek6, data.sWeek7);
    }

    public CSVSyncMap Raw { get; set; }
}
