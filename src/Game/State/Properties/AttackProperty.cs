namespace Zell.Character;

/// <summary>One attack: who makes it, and with what. Every bullet and every hit carries a copy.</summary>
public record struct AttackProperty
{
    /// <summary>The attacker's serial in the scene.</summary>
    public int ownerSrl { get; set; }

    public EFaction faction { get; set; }

    public int skillId { get; set; }

    public int bulletId { get; set; }

    public bool friendBullet { get; set; }

    public int atkerLv { get; set; }

    public bool crouching { get; set; }

    /// <summary>The server's serial of the thing on the map that the attacker is turned to; 0 for none.</summary>
    public long inMapSrl { get; set; }

    /// <summary>Other than 0 the damage isn't shown.</summary>
    public int IsSkipDamage { get; set; }

    /// <summary>The attacker's own attributes, not a copy.</summary>
    public CharacterAttribute? attr { get; set; }
}
