using System.Numerics;

namespace Zell.GameData;

partial class HeroProperty
{
    const int Gun = 1;

    /// <summary>How far a skill reaches; 1 for one that the tables don't know.</summary>
    public static float GetMaxSkillRange(int skillId) => LocalData.Instance.SkillMains.GetValueOrDefault(skillId)?.fMaxRange ?? 1;

    /// <summary>The seconds after a skill in which no ordinary attack follows.</summary>
    public static float GetMaxSkillTime(int skillId) => LocalData.Instance.Skills.GetValueOrDefault(skillId)?.fComboTime ?? 1;

    /// <summary>Whether a hero has to come nearer first.</summary>
    public static bool CheckMoveToTarget(int skillId, Vector3 distance) =>
        LocalData.Instance.SkillMains.TryGetValue(skillId, out var skill) && skill.fMaxRange <= distance.Length();

    /// <summary>Whether a skill reaches so far. A hero who only defends fires at half the range.</summary>
    public bool CheckAtk(int skillId, Vector3 distance)
    {
        if (!LocalData.Instance.SkillMains.TryGetValue(skillId, out var skill))
            return false;

        var holdsFire = EquipedWeapon?.Raw.iWeaponType == Gun && NetData.Instance.HeroData?.AtkState1 == EHeroAtkState1.DefendAttack;
        return distance.Length() >= skill.fMinRange && distance.Length() <= (holdsFire ? skill.fMaxRange / 2 : skill.fMaxRange);
    }
}
