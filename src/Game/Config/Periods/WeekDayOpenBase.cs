using Zell.Utils;

namespace Zell.GameData;

/// <summary>Something that is open at set hours of set days of the week, by the server's clock.</summary>
public abstract class WeekDayOpenBase
{
    const int DaysOfWeek = 7;

    static readonly string[] dayTexts =
    [
        "txt_Date_Sunday",
        "txt_Date_Monday",
        "txt_Date_Tuesday",
        "txt_Date_Wednesday",
        "txt_Date_Thursday",
        "txt_Date_Friday",
        "txt_Date_Saturday",
    ];

    /// <summary>The periods of each day, Sunday first.</summary>
    readonly List<ActivityPeriod>[] mOpenPeriods = [.. Enumerable.Range(0, DaysOfWeek).Select(_ => new List<ActivityPeriod>())];

    static int Today => (int)GlobalDate.Now.DayOfWeek;

    public bool IsOpen() => GetCurActivityPeriod() != null;

    public ActivityPeriod? GetCurActivityPeriod() => mOpenPeriods[Today].Find(p => p.IsOn);

    /// <summary>Today's periods as the device's clock shows them.</summary>
    public List<ActivityPeriod> GetOpenTime() => [.. mOpenPeriods[Today].Select(p => new ActivityPeriod(p))];

    /// <summary>Tells a player who would go in that it is closed, and when it opens today.</summary>
    public void TellClosed()
    {
        if (mOpenPeriods[Today].Find(static period => period.IsWaitOpen) is { Wait: var seconds })
            ShowTip("txt_syncmap_opens_in", Tools.FormatTime_CN_hm(seconds));
        else
            ShowTip("txt_syncmap_unopen_period");
    }

    /// <summary>The first period of the next of the following six days that has one.</summary>
    public ActivityPeriod? GetNextOpenPeriod(out int nextDay)
    {
        nextDay = -1;
        for (var i = 1; i < DaysOfWeek; i++)
        {
            nextDay = (Today + i) % DaysOfWeek;
            if (mOpenPeriods[nextDay] is [var first, ..])
                return first;
        }
        return null;
    }

    /// <param name="day">From 0, Sunday, to 6.</param>
    public string GetDayString(int day) => dayTexts.ElementAtOrDefault(day) is { } key ? LocalData.Instance.GetString(key) : "";

    /// <summary>Lets the periods that are over be announced again.</summary>
    public void CheckActivityPeriodPrompt(DateTime checkTime)
    {
        foreach (var period in mOpenPeriods[(int)checkTime.DayOfWeek])
            period.IsPrompt &= period.IsOn;
    }

    protected void ParseWeek(
        string monday, string tuesday, string wednesday, string thursday, string friday, string saturday, string sunday)
    {
        ParseMonday(monday);
        ParseTuesday(tuesday);
        ParseWednesday(wednesday);
        ParseThursday(thursday);
        ParseFriday(friday);
        ParseSaturday(saturday);
        ParseSunday(sunday);
    }

    protected void ParseMonday(string text) => ParsePeriod((int)DayOfWeek.Monday, text);

    protected void ParseTuesday(string text) => ParsePeriod((int)DayOfWeek.Tuesday, text);

    protected void ParseWednesday(string text) => ParsePeriod((int)DayOfWeek.Wednesday, text);

    protected void ParseThursday(string text) => ParsePeriod((int)DayOfWeek.Thursday, text);

    protected void ParseFriday(string text) => ParsePeriod((int)DayOfWeek.Friday, text);

    protected void ParseSaturday(string text) => ParsePeriod((int)DayOfWeek.Saturday, text);

    protected void ParseSunday(string text) => ParsePeriod((int)DayOfWeek.Sunday, text);

    /// <summary>Reads a day's text, like "10:00-10:30;20:00-21:30".</summary>
    protected void ParsePeriod(int day, string? text)
    {
        if (text is null || mOpenPeriods[day].Count > 0)
        {
            MyLog.LogError($"WeekDayOpenBase ParsePeriod 失败 ： {text}");
            return;
        }

        foreach (var piece in text.Split(';'))
        {
            if (piece.Split('-') is [var on, var off])
                mOpenPeriods[day].Add(new(on, off));
        }
    }
}
