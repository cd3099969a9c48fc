using System.Globalization;
using CSV;

namespace Rules;

/// <summary>Monsters that a player doesn't meet often: he dares them, and they leave more than others.</summary>
public static class GreatOnes
{
    const int LeastHealth = 300;

    /// <summary>The hit points of those whose great blows nobody takes standing, from his first day on.</summary>
    const int Towering = 500;

    /// <summary>The level up to which a great blow of any other is only a hard one.</summary>
    const int Newcomer = 5;

    /// <summary>The part of his health that such a blow takes from whoever stays where the ground is red.</summary>
    const float Share = 0.3f;

    public static bool IsGreat(this CSVMonsterGenerator kind) => kind.iMaxHP >= LeastHealth;

    /// <summary>What a blow takes at least, whatever somebody wears; 0 for all but the great blows of somebody great.</summary>
    /// <param name="tables">With the parameter that lists those blows.</param>
    /// <param name="attacker">Who strikes.</param>
    /// <param name="skillId">With what.</param>
    /// <param name="level">The level of whoever is struck.</param>
    /// <param name="mostHealth">His full health.</param>
    public static int LeastHarm(TableSet tables, CSVMonsterGenerator? attacker, int skillId, int level, float mostHealth) =>
        attacker?.iMaxHP >= (level > Newcomer ? LeastHealth : Towering)
        && tables.ListOf("GreatBlows").Contains(skillId.ToString(CultureInfo.InvariantCulture))
            ? (int)MathF.Round(mostHealth * Share)
            : 0;
}
