using Zell.GameData;

namespace Zell.Utils;

public static partial class Tools
{
    const int Minute = 60;
    const int Hour = 3600;
    const int Day = 86400;

    public static string FormatTime_hms(int seconds)
    {
        var (h, m, s) = Split(seconds);
        return seconds switch
        {
            < 1 => "",
            < Minute => $"{s}s",
            < Hour => $"{m}m{s}s",
            _ => $"{h}h{m}m{s}s",
        };
    }

    public static string FormatTime_CN(int seconds)
    {
        var (h, m, s) = Split(seconds);
        return seconds switch
        {
            < 1 => "",
            < Minute => Text("txt_second", s),
            < Hour => Text("txt_minute_second", m, s),
            _ => Text("txt_hour_minute", h, m),
        };
    }

    public static string FormatTime_CN_hms(int seconds)
    {
        var (h, m, s) = Split(seconds);
        return seconds < Hour ? FormatTime_CN(seconds) : Text("txt_hour_minute_second", h, m, s);
    }

    public static string FormatTime_CN_hm(int seconds)
    {
        var (h, m, _) = Split(seconds);
        return seconds switch
        {
            < 0 => "",
            < Minute => Text("txt_time_1_minitues"),
            < Hour => Text("txt_minute", $"{m:00}"),
            _ => Text("txt_hour_minute", h, $"{m:00}"),
        };
    }

    public static string FormatTime(int seconds, bool fillZero)
    {
        var (h, m, s) = Split(seconds);
        var pattern = fillZero ? "00" : "0";
        var end = $"{m.ToString(pattern)}:{s.ToString(pattern)}";
        return seconds switch
        {
            < 1 => "",
            < Hour => end,
            _ => $"{h}:{end}",
        };
    }

    public static string FormatDayTime(int seconds, bool fillZero = false)
    {
        var (_, m, _) = Split(seconds);
        int days = seconds / Day, hours = seconds % Day / Hour;
        return seconds switch
        {
            < 1 => "",
            < Minute => Text("txt_lessMinute"),
            < Hour => Text("txt_minute", m),
            < Day => m == 0 ? Text("txt_hour", hours) : Text("txt_hour_minute", hours, $"{m:00}"),
            _ => hours == 0 ? Text("txt_day", days) : Text("txt_day_hour", days, hours),
        };
    }

    public static int DaysTime(int seconds) => seconds < 1 ? 0 : seconds / Day;

    static (int Hours, int Minutes, int Seconds) Split(int seconds) => (seconds / Hour, seconds / Minute % 60, seconds % 60);

    static string Text(string key, params object[] values) => TextFormat.Fill(LocalData.Instance.GetString(key), values);
}
