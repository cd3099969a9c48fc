using Game.ServerCore.pb;

namespace Server;

/// <summary>Somebody is about to be shown a home: whatever runs there by the clock is to be brought up to date.</summary>
public sealed record HomeShown(Player Owner, ProtoPlayerHomeLandResponse Answer);

/// <summary>Hours have passed at a player's home while he slept: so many of the server's milliseconds.</summary>
public sealed record HomeSleptThrough(Player Owner, long Span);

/// <summary>Up to when the records of benches and kennels are reckoned. They catch up when somebody looks at them.</summary>
[Saved("homeClock")]
public sealed class HomeClock
{
    /// <summary>The server's milliseconds, by building.</summary>
    public Dictionary<long, long> ReckonedUntil { get; set; } = [];

    /// <summary>Up to when the player's sleep has been counted, in the server's milliseconds.</summary>
    public long SleptUntil { get; set; }

    /// <summary>Until then, in the server's milliseconds, a player who has slept through some hours isn't tired.</summary>
    public long FreshUntil { get; set; }

    /// <summary>Lets a span go by for everything that works by this clock.</summary>
    public void Skip(long span)
    {
        foreach (var serial in ReckonedUntil.Keys.ToList())
            ReckonedUntil[serial] -= span;
    }

    /// <summary>The whole seconds since a building was last asked about. What is left of a second counts the next time.</summary>
    public int Pass(long serial, long now)
    {
        var since = Math.Min(now, ReckonedUntil.GetValueOrDefault(serial, now));
        var seconds = Math.Min((now - since) / TimeSpan.MillisecondsPerSecond, int.MaxValue);
        ReckonedUntil[serial] = since + seconds * TimeSpan.MillisecondsPerSecond;
        return (int)seconds;
    }
}
