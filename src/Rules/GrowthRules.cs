namespace Rules;

/// <summary>What levels add to the body of a player.</summary>
public static class GrowthRules
{
    /// <param name="level">The player's level; the first adds nothing.</param>
    /// <param name="perLevel">The hit points that each later level adds.</param>
    public static int HealthAt(int level, int perLevel) => perLevel * Math.Max(0, level - 1);

    /// <param name="level">The player's level; the first adds nothing.</param>
    /// <param name="levels">So many levels make each blow stronger by 1; 0 when none does.</param>
    public static int DamageAt(int level, int levels) => levels > 0 ? Math.Max(0, level - 1) / levels : 0;
}
