namespace Server;

/// <summary>How long somebody has played.</summary>
[Saved("playTime")]
public sealed class PlayTime
{
    public long Seconds { get; set; }
}
