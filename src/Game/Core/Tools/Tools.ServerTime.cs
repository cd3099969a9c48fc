namespace Zell.Utils;

public static partial class Tools
{
    static readonly DateTime dt_1970 = new(1970, 1, 1);

    [ThreadStatic] static TimeSpan svr_timeoffset;

    /// <summary>Sets the hours by which the server's calendar is ahead of UTC.</summary>
    public static void SetJavaTimeZone(int hours) => svr_timeoffset = TimeSpan.FromHours(hours);

    /// <summary>The server's calendar time of a stamp in milliseconds since 1970.</summary>
    public static DateTime JavaTime2DateTime(long milliseconds) =>
        dt_1970.AddTicks(milliseconds * TimeSpan.TicksPerMillisecond) + svr_timeoffset;
}
