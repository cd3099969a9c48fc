namespace Zell.Character;

/// <summary>The fighter who is hit.</summary>
public record struct DefenderProperty
{
    /// <summary>The unit's serial in the scene.</summary>
    public int ownerSrl { get; set; }

    public EFaction faction { get; set; }
}
