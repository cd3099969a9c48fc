namespace Rules;

/// <summary>How much a hit hurts. The client shows what the server will count.</summary>
public static class DamageRule
{
    /// <param name="attacker">The fighter who hits.</param>
    /// <param name="defender">The fighter who is hit.</param>
    /// <param name="infectionFactor">The weight of infection, from the game's tuning values.</param>
    /// <param name="skillAdd">What the skill adds to the damage.</param>
    /// <param name="skillRate">By what share the skill raises the damage.</param>
    /// <returns>A whole number; below 0 when the skill takes off more than there is.</returns>
    public static float Damage(in FightValues attacker, in FightValues defender, int infectionFactor, float skillAdd, float skillRate)
    {
        var damage = Share(attacker.Attack, MathF.Max(defender.Defence, 0));
        damage += InfectionShare(attacker, defender) * Math.Max(infectionFactor, 0);
        return MathF.Ceiling(MathF.Max(1 + skillRate, 0) * damage + skillAdd);
    }

    /// <summary>How much infection a hit leaves behind.</summary>
    public static int Infection(in FightValues attacker, in FightValues defender) => (int)MathF.Round(InfectionShare(attacker, defender));

    /// <summary>The part of an attack that gets through a defence.</summary>
    public static float Share(float attack, float defence) => attack + defence > 0 ? attack * attack / MathF.Max(attack + defence, 1) : 0;

    static float InfectionShare(in FightValues attacker, in FightValues defender) =>
        Share(attacker.InfectionAttack, defender.InfectionDefence > 0 ? defender.InfectionDefence : 1);
}
