/*
 * Checks how periods of activity are read from text and measured against the time: daily hours,
 * hours by weekday, dated spans and the activities that use them. A test sets the server's time on
 * one fixed Wednesday through SetServerTime, then asks the object whether it is on and for how
 * long. Where the device's clock matters, it is moved separately through the test world, which is
 * made anew for each case.
 */
using Game.Tests.Config;
using Zell.GameData;

namespace Game.Tests.State;

public sealed class PeriodTests : IDisposable
{
    /// <summary>A Wednesday.</summary>
    static readonly DateTime day = new(2030, 5, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// TimeLeft runs to the end even before the start: at 09:50 it is the 40 minutes to 10:30, so
    /// 2400 seconds. The last minute named is already outside, and hours that pass midnight come
    /// out as off with length 0.
    /// </summary>
    [GameTheory]
    [InlineData("10:00-10:30", "10:00", true, 1800, 1800)]
    [InlineData("10:00-10:30", "10:29", true, 60, 1800)]
    [InlineData("10:00-10:30", "10:30", false, 0, 1800)]
    [InlineData("10:00-10:30", "09:50", false, 2400, 1800)]
    [InlineData("09:50-11:10", "10:59", true, 660, 4800)]
    [InlineData("22:00-02:00", "23:00", false, 0, 0)]
    [InlineData("8:5-9:0", "08:05", true, 3300, 3300)]
    public void A_period_is_on_from_its_first_minute_up_to_its_last(string text, string now, bool on, int left, int length)
    {
        SetServerTime(now);
        var period = new ActivityPeriod(text.Split('-')[0], text.Split('-')[1]);

        Assert.Equal((on, left, length), (period.IsOn, period.TimeLeft, period.Length));
        Assert.Equal(text, period.StrTimePeriod);
    }

    [GameTheory]
    [InlineData("10:00", "12:00", -8 * 60, "02:00-04:00")]
    [InlineData("23:30", "23:50", 45, "00:15-00:35")]
    public void Hours_show_by_the_clock_of_the_device(string on, string off, int minutesAhead, string shown)
    {
        SetServerTime("11:00");
        // The shown hours shift by the device's lead over the server: 23:30 plus 45 minutes gives
        // 00:15. The 0.4 seconds must not spoil the whole minutes.
        world.World.Clock.UtcNow = GlobalDate.Now.AddMinutes(minutesAhead).AddSeconds(0.4);

        Assert.Equal(shown, new ActivityPeriod(new ActivityPeriod(on, off)).StrTimePeriod);
    }

    [GameFact]
    public void A_map_opens_by_the_week()
    {
        ConfigWorld.Load(tables => tables.CSVstringtable.Add(new() { sID = "txt_Date_Monday", sValue = "Monday" }));
        SetServerTime("08:30");
        // The fixed day is a Wednesday, so sWeek3 holds today's hours; its two unreadable parts
        // must not keep the map shut.
        var map = new SyncMapInfo(new() { sWeek1 = "20:00-21:00", sWeek3 = "08:00-09:00;abc;a:b-07:00" });
        world.Expect("Activity 时间段解析失败 ： a:b");

        Assert.True(map.IsOpen());
        Assert.Equal(2, map.GetOpenTime().Count);
        Assert.Equal("20:00-21:00", map.GetNextOpenPeriod(out var next)?.StrTimePeriod);
        Assert.Equal("Monday", map.GetDayString(next));

        // The check clears the flag once the period is over. The clock then goes back to 08:30, so
        // that the same period is the current one again.
        map.GetCurActivityPeriod()!.IsPrompt = true;
        SetServerTime("09:00");
        map.CheckActivityPeriodPrompt(day);
        SetServerTime("08:30");
        Assert.False(map.GetCurActivityPeriod()!.IsPrompt);
        Assert.Null(new SyncMapInfo(new() { sWeek3 = "08:00-09:00" }).GetNextOpenPeriod(out _));
    }

    [GameFact]
    public void A_dated_period_counts_down()
    {
        var offer = new TimeLimitPeriod("2030-05-01_10:00:00#2030-05-01_11:00:00;;2030-06-01_10:00:00#never;2031");
        world.World.Clock.UtcNow = day.AddHours(10);
        Assert.Equal((true, 0), (offer.IsOn, offer.TimeLeft));

        SetServerTime("10:59");
        Assert.Equal((true, 60), (offer.IsOn, offer.TimeLeft));
        // The half second that remains counts as 0 in TimeLeft, yet the period stays on until
        // 11:00 sharp.
        world.Frames(1, 59.5f);
        Assert.Equal((true, 0), (offer.IsOn, offer.TimeLeft));
        world.Frames(1, 0.5f);
        Assert.False(offer.IsOn);

        Assert.Equal("2030/05/01 - 2030/05/01", offer.FirstPeriodStr("yyyy/MM/dd"));
        Assert.Equal((false, ""), (new TimeLimitPeriod("").IsOn, new TimeLimitPeriod("").FirstPeriodStr("d")));
        Assert.False(new TimeLimitPeriod("soon_now#later_on").IsOn);
        world.Expect("解析 时间段 日期失败=soon_now#later_on");
    }

    [GameFact]
    public void An_activity_multiplies_contributions()
    {
        var activities = new TimeLimitActivity();
        const string Today = "2030-05-01_00:00:00#2030-05-02_00:00:00";
        activities.Append(new() { iID = 1, iActType = TimeLimitActivity.ContributionDouble, sActParameter = "2", sActDuration = Today });
        // A parameter that is no number is logged, but the activity still runs, with a rate of 1.
        activities.Append(new() { iID = 2, iActType = TimeLimitActivity.ContributionDouble, sActParameter = "x", sActDuration = Today });
        world.Expect("解析 CSVTimeLimitActivity 日期失败");

        SetServerTime("12:00");
        Assert.Equal([true, true, false], new[] { 1, 2, 3 }.Select(activities.IsActOn));
        Assert.Equal([2, 1], new[] { 1, 2 }.Select(id => activities.GetActivity(id)?.ParamRate));
    }

    /// <summary>
    /// The day is marked as UTC, so the milliseconds come out the same in whatever time zone the
    /// tests run.
    /// </summary>
    static void SetServerTime(string time) =>
        NetData.Instance.ServerTime = new(new DateTimeOffset(day + TimeSpan.Parse(time)).ToUnixTimeMilliseconds(), 0);
}
