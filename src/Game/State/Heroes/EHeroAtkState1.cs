namespace Zell.GameData;

/// <summary>How readily the heroes fight.</summary>
public enum EHeroAtkState1
{
    ActiveAttack = 0,

    /// <summary>They wait until the enemy has come near.</summary>
    DefendAttack = 1,
}
