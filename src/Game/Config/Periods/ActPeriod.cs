using System.Globalization;

namespace Zell.GameData;

/// <summary>A time from one date to another, by the server's clock.</summary>
public sealed class ActPeriod(DateTime start, DateTime end)
{
    static readonly DateTime never = new(2999, 12, 31);

    /// <summary>Takes dates like "2024-05-01_10:00:00"; one without a time of day is never reached.</summary>
    /// <exception cref="FormatException">A text is no date.</exception>
    public ActPeriod(string start, string end) : this(ParseDate(start), ParseDate(end)) { }

    public DateTime StartDate { get; set; } = start;

    public DateTime EndDate { get; set; } = end;

    /// <summary>Whole seconds until it ends; 0 while it isn't on or the server's time is unknown.</summary>
    public int TimeLeft => NetData.Instance.ServerTime?.CurrentTime is { } now && IsOn(now)
        ? (int)Math.Min((EndDate - now).TotalSeconds, int.MaxValue)
        : 0;

    /// <summary>Adds the periods of a text like "2024-05-01_10:00:00#2024-05-08_10:00:00;...".</summary>
    /// <returns>Whether every date could be read. The periods before the first bad one are added.</returns>
    public static bool TryParseAll(string text, List<ActPeriod> periods)
    {
        try
        {
            foreach (var piece in text.Split(';'))
            {
                if (piece.Split('#') is [var start, var end, ..])
                    periods.Add(new(start, end));
            }
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    public bool IsOn(DateTime now) => StartDate <= now && now < EndDate;

    static DateTime ParseDate(string text) => text.Split('_') is [var date, var time, ..]
        ? DateTime.Parse($"{date} {time}", CultureInfo.InvariantCulture)
        : never;
}
