using Zell.GameData;

namespace Zell.Scene;

/// <summary>Tells how long something takes as people in the valley do, who have no clock but the sun.</summary>
public static class ValleyHours
{
    const int HoursADay = 24;

    /// <summary>From so many hours on they count days.</summary>
    const int Long = 48;

    /// <param name="seconds">Of play.</param>
    public static string Tell(int seconds)
    {
        var hours = (int)MathF.Round(seconds * HoursADay / MathF.Max(1, SunLightSwitcher.DayLength));
        return LocalData.Instance.Format(hours switch
        {
            0 => "txt_way_takes_2",
            1 => "txt_way_takes_3",
            < Long => "txt_hours",
            _ => "txt_days",
        }, hours < Long ? hours : hours / HoursADay);
    }
}
