namespace Server;

/// <summary>What a player has changed on all maps.</summary>
public sealed class FieldState
{
    /// <summary>By the number of the map's copy.</summary>
    public Dictionary<int, FieldMap> Maps { get; set; } = [];
}
