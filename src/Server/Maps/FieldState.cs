namespace Server;

/// <summary>What a player has changed on all maps.</summary>
[Saved("fields")]
public sealed class FieldState
{
    /// <summary>By the number of the map's copy.</summary>
    public Dictionary<int, FieldMap> Maps { get; set; } = [];

    /// <summary>A developer wants the maps without their monsters and chance events.</summary>
    internal bool IsCalm { get; set; }
}
