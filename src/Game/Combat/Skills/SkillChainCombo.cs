using CSV;

namespace Zell.Character;

/// <summary>Casts the skills of a group in turn, and begins anew after the last and after a pause.</summary>
public sealed class SkillChainCombo(CSVSkillMain data) : SkillChainContinue(data)
{
    public override int SubSkillId => CanUseSubSkill ? base.SubSkillId : Data.iListSubSkills[0];

    /// <summary>
    /// Steps up to the one that differs from the first: the rounds that a gun has left, as its last one takes the time for loading.
    /// </summary>
    public int StepsLeft
    {
        get
        {
            var steps = Data.iListSubSkills;
            var start = CanUseSubSkill ? CurrentId : 0;
            return steps.FindIndex(start, step => step != steps[0]) - start + 1;
        }
    }

    public bool IsLast(int skillId) => skillId != Data.iListSubSkills[0] && Data.iListSubSkills.Contains(skillId);

    protected override int NextSubSkillIdx() => CanUseSubSkill ? (CurrentId + 1) % Count : 1;
}
