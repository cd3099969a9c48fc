namespace Zell.Character;

/// <summary>What a hit does.</summary>
public sealed class DamageResult
{
    public float FinalDamage { get; set; }

    /// <summary>The hit heals.</summary>
    public bool IsFriendly { get; set; }
}
