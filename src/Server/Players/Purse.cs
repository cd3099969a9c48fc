namespace Server;

/// <summary>What a player owns that needs no bag.</summary>
[Saved("purse")]
public sealed class Purse
{
    public long Gold { get; set; }

    public long Silver { get; set; }

    public long Copper { get; set; }

    /// <summary>Chat lines that are paid for.</summary>
    public long Phone { get; set; }

    /// <summary>Points for blueprints.</summary>
    public int Points { get; set; }
}
