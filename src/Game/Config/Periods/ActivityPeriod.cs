using Engine;
using Zell.Character;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The hours of one day in which something is open, by the server's clock. None reaches past midnight.</summary>
public sealed class ActivityPeriod
{
    const int Day = 24 * 60;

    /// <summary>Minutes of the day: open from the first up to, but without, the second.</summary>
    readonly int on;
    readonly int off;

    /// <param name="on">A time like "10:00".</param>
    /// <param name="off">A time like "21:30".</param>
    public ActivityPeriod(string on, string off)
    {
        this.on = Parse(on);
        this.off = Parse(off);
        StrTimePeriod = $"{on}-{off}";
        Length = Math.Max(0, this.off - this.on) * 60;
    }

    /// <summary>A period as the device's own clock shows it. Only the other one can say whether something is open.</summary>
    public ActivityPeriod(ActivityPeriod source)
    {
        var ahead = (int)Math.Round((World.Current.Clock.LocalNow - GlobalDate.Now).TotalMinutes);
        on = Move(source.on, ahead);
        off = Move(source.off, ahead);
        StrTimePeriod = $"{on / 60:D2}:{on % 60:D2}-{off / 60:D2}:{off % 60:D2}";
        Length = Math.Max(0, off - on) * 60;
    }

    /// <summary>Set once the player was told that it is open.</summary>
    public bool IsPrompt { get; set; }

    public string StrTimePeriod { get; set; }

    /// <summary>In seconds.</summary>
    public int Length { get; set; }

    public int MaxTime => Length;

    public bool IsOn => on <= Now && Now < off;

    /// <summary>It never closes.</summary>
    public bool IsAllDay => off - on >= Day;

    /// <summary>Seconds since it opened today.</summary>
    public int TimePast => Math.Max(0, Now - on) * 60;

    /// <summary>Whether it opens later today.</summary>
    public bool IsWaitOpen => Now < on;

    /// <summary>Seconds until it opens today.</summary>
    public int Wait => Math.Max(0, on - Now) * 60;

    /// <summary>Seconds until it closes today, also before it opens.</summary>
    public int TimeLeft => Math.Max(0, off - Now) * 60;

    public float TimeLeftPercent => MaxTime == 0 ? 0 : (float)TimeLeft / MaxTime;

    static int Now => (int)GlobalDate.Now.TimeOfDay.TotalMinutes;

    static int Move(int minute, int by) => ((minute + by) % Day + Day) % Day;

    static int Parse(string text)
    {
        if (text.Split(':') is not [var hours, var minutes])
            return 0;

        var minute = 0;
        if (!Numbers.TryInt(hours, out var hour) || !Numbers.TryInt(minutes, out minute))
            MyLog.LogError($"Activity 时间段解析失败 ： {text}");
        return hour * 60 + minute;
    }
}
