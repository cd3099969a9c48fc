namespace Zell.GameData;

partial class HeroProperty
{
    /// <summary>How far a skill reaches; 1 for one that the tables don't know.</summary>
    public static float GetMaxSkillRange(int skillId) => LocalData.Instance.SkillMains.GetValueOrDefault(skillId)?.fMaxRange ?? 1;
}
