using CSV;

namespace Zell.GameData;

/// <summary>A clan activity and when it is open.</summary>
public sealed class ClanActivityInfo : WeekDayOpenBase
{
    public ClanActivityInfo(CSVClanActivity data)
    {
        Raw = data;
        ParseWeek(data.sWeek1, data.sWeek2, data.sWeek3, data.sWeek4, data.sWeek5, data.sWeek6, data.sWeek7);
    }

    public CSVClanActivity Raw { get; set; }
}
