namespace Server;

/// <summary>The server's time. Only its owner moves it on, so a test decides how fast it runs.</summary>
public sealed class ServerClock
{
    double seconds;

    public DateTimeOffset Start { get; set; } = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Milliseconds since 1970.</summary>
    public long Now => Start.ToUnixTimeMilliseconds() + (long)(seconds * 1000);

    /// <summary>Hours by which the players' calendar is ahead of UTC.</summary>
    public int TimeZone { get; set; }

    public void Advance(double by) => seconds += by;
}
