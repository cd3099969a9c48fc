using Rules;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Works out damage from the attributes of both sides.</summary>
public static class AttributeCalculator
{
    const string InfectionFactor = "InfectDamgeValue";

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
        var factor = LocalData.Instance.Globals.GetIntValue(InfectionFactor);
        result.FinalDamage = DamageRule.Damage(ValuesOf(attacker), ValuesOf(defenser), factor, fSkillAdd, fSkillAddRate);
    }

    static FightValues ValuesOf(CharacterAttribute attributes) => new(
        attributes[EAttrType.Atk],
        attributes[EAttrType.Def],
        attributes[EAttrType.InfectAtk],
        attributes[EAttrType.InfectDef]);
}
