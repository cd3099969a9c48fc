namespace Server;

/// <summary>What a player has changed on all maps.</summary>
[Saved("fields")]
public sealed class FieldState
{
    /// <summary>By the number of the map's copy.</summary>
    public Dictionary<int, FieldMap> Maps { get; set; } = [];

    /// <summary>The seconds of play at which somebody was last in trouble, on whichever map; null for never.</summary>
    public long? LastTrouble { get; set; }

    /// <summary>The seconds of play at which the player last left his home; null for never.</summary>
    public long? LeftHome { get; set; }

    /// <summary>The copy on which the last visit was.</summary>
    public int LastVisited { get; set; }

    /// <summary>The kinds of things that the player has met by turns, on whichever map, the latest at the end.</summary>
    public List<string> MetByTurns { get; set; } = [];

    /// <summary>A developer wants the maps without their monsters and chance events.</summary>
    internal bool IsCalm { get; set; }
}
