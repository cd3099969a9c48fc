namespace Server;

/// <summary>The time up to which the server has lived. However the machine's clock is set, the server goes on from there.</summary>
[Saved("time")]
sealed class KnownTime
{
    /// <summary>Milliseconds since 1970 at the newest save.</summary>
    public long Latest { get; set; }

    /// <summary>Milliseconds by which the server is ahead of the machine, since its clock was put back.</summary>
    public long Lead { get; set; }

    /// <summary>What each time that the clock was put back has added to the lead. The oldest saves hold only the whole.</summary>
    public List<long> Steps { get; set; } = [];

    /// <summary>
    /// The server's time when the machine's clock shows a moment. A step stays until the clock leaps forward again by about as much. So one
    /// that was a year ahead stops nothing, and two systems whose clocks differ by hours earn these hours only once.
    /// </summary>
    public long At(long machine)
    {
        if (Steps.Count == 0)
            Steps.Add(Lead);

        var passed = machine - (Latest - Lead);
        var undone = Steps.Where(step => step / 2 < passed).Sum();
        Steps.RemoveAll(step => step / 2 < passed);
        if (undone > passed)
            Steps.Add(undone - passed);
        Lead = Steps.Sum();
        return machine + Lead;
    }
}
