using Rules;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Works out damage from the attributes of both sides.</summary>
public static class AttributeCalculator
{
    const string InfectionFactor = "InfectDamgeValue";

    static int InfectionWeight => LocalData.Instance.Globals.GetIntValue(InfectionFactor);

    /// <summary>Writes a whole number into the result. The levels don't count.</summary>
    public static void CalculateDamage(
        float fSkillAdd,
        float fSkillAddRate,
        CharacterAttribute attacker,
        float attackerLv,
        CharacterAttribute defenser,
        float defenserLv,
        ref DamageResult result)
    {
        result.FinalDamage = DamageRule.Damage(ValuesOf(attacker), ValuesOf(defenser), InfectionWeight, fSkillAdd, fSkillAddRate);
    }

    /// <summary>What a blow takes to which no skill adds anything; at least 1.</summary>
    public static float PlainBlow(ICProperty attacker, ICProperty defender) =>
        MathF.Max(DamageRule.Damage(ValuesOf(attacker.Attr), ValuesOf(defender.Attr), InfectionWeight, 0, 0), 1);

    static FightValues ValuesOf(CharacterAttribute attributes) => new(
        attributes[EAttrType.Atk],
        attributes[EAttrType.Def],
        attributes[EAttrType.InfectAtk],
        attributes[EAttrType.InfectDef]);
}
