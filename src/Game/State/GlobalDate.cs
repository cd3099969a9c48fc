using Engine;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The server's clock, which runs on between the server's own messages.</summary>
public sealed class GlobalDate
{
    const int FarthestZone = 14;

    DateTime mStartDate;
    long mlSvtDttm;
    double mfStartTime;

    /// <param name="svtDttm">The server's time in milliseconds since 1970.</param>
    /// <param name="timeZone">Hours by which the server's calendar is ahead of UTC.</param>
    public GlobalDate(long svtDttm, int timeZone)
    {
        Tools.SetJavaTimeZone(Math.Clamp(timeZone, -FarthestZone, FarthestZone));
        Snyc(svtDttm);
    }

    /// <summary>The server's calendar time, or the device's before the first login.</summary>
    public static DateTime Now => NetData.Instance.ServerTime?.CurrentTime ?? World.Current.Clock.LocalNow;

    public DateTime CurrentTime => mStartDate.AddMilliseconds(Math.Round(Passed * 1000, MidpointRounding.AwayFromZero));

    public long currentTimeMillis => mlSvtDttm + (long)(Passed * 1000);

    double Passed => Time.Real - mfStartTime;

    public void Snyc(long svtDttm)
    {
        mlSvtDttm = svtDttm;
        mStartDate = Tools.JavaTime2DateTime(svtDttm);
        mfStartTime = Time.Real;
    }
}
