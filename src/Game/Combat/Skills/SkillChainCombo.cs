using CSV;

namespace Zell.Character;

/// <summary>Casts the skills of a group in turn, and begins anew after the last and after a pause.</summary>
public sealed class SkillChainCombo(CSVSkillMain data) : SkillChainContinue(data)
{
    public override int SubSkillId => CanUseSubSkill ? base.SubSkillId : Data.iListSubSkills[0];

    protected override int NextSubSkillIdx() => CanUseSubSkill ? (CurrentId + 1) % Count : 1;
}
