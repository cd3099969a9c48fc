namespace Server;

/// <summary>The time up to which the server has lived. However the machine's clock is set, the server goes on from there.</summary>
[Saved("time")]
sealed class KnownTime
{
    /// <summary>Milliseconds since 1970 at the newest save.</summary>
    public long Latest { get; set; }

    /// <summary>Milliseconds by which the server is ahead of the machine, for good, since its clock was put back.</summary>
    public long Lead { get; set; }

    /// <summary>The server's time when the machine's clock shows a moment.</summary>
    public long At(long machine)
    {
        Lead = Math.Max(Lead, Latest - machine);
        return machine + Lead;
    }
}
