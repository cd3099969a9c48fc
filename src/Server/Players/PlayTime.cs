namespace Server;

/// <summary>How long somebody has played.</summary>
[Saved("playTime")]
public sealed class PlayTime
{
    /// <summary>Those in which he felt his needs.</summary>
    public long Seconds { get; set; }

    /// <summary>Those in which he was guided, and spared them.</summary>
    public long GuidedSeconds { get; set; }
}
