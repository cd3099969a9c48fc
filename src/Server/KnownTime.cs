namespace Server;

/// <summary>The time up to which the server has lived. However the machine's clock is set, the server goes on from there.</summary>
[Saved("time")]
sealed class KnownTime
{
    /// <summary>Milliseconds since 1970 at the newest save.</summary>
    public long Latest { get; set; }

    /// <summary>Milliseconds by which the server is ahead of the machine, since its clock was put back.</summary>
    public long Lead { get; set; }

    /// <summary>
    /// The server's time when the machine's clock shows a moment. A lead stays until the clock leaps forward again by about as much. So one
    /// that was a year ahead stops nothing, and two systems whose clocks differ by hours earn these hours only once.
    /// </summary>
    public long At(long machine)
    {
        var passed = machine - (Latest - Lead);
        var isBack = passed > Lead / 2;
        if (passed < 0 || isBack)
            Lead = Math.Max(0, Latest - machine);
        return machine + Lead;
    }
}
