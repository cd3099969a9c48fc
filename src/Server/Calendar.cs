namespace Server;

/// <summary>The days on which the server has run, or on which one player has played.</summary>
[Saved("calendar")]
public sealed class Calendar
{
    /// <summary>Days since 1970; 0 before the first.</summary>
    public long FirstDay { get; set; }

    public long Day { get; set; }

    /// <summary>How many days have been begun.</summary>
    public int Days { get; set; }

    /// <summary>How many days without a gap end with the newest.</summary>
    public int DaysInARow { get; set; }

    /// <summary>Whether that is a new day.</summary>
    public bool TurnTo(long day)
    {
        if (day <= Day)
            return false;

        if (Days == 0)
            FirstDay = day;
        Days++;
        DaysInARow = day == Day + 1 ? DaysInARow + 1 : 1;
        Day = day;
        return true;
    }
}
