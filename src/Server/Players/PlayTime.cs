namespace Server;

/// <summary>How long somebody has played.</summary>
public sealed class PlayTime
{
    public long Seconds { get; set; }
}
