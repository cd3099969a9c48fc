using Engine;

namespace Zell.Character;

/// <summary>Strikes with a player's weapon, in flurries. After each there is a moment in which to strike back, or to run.</summary>
public sealed class SkillMgrStranger(CharacterCombat owner, IEnumerable<int>? skills) : SkillMgrAILocal(owner, skills)
{
    /// <summary>The seconds for which a stranger gets his breath back.</summary>
    const double Breath = 2;

    double nextFlurry;

    public override bool CanUseSkillGroup(int id) => Time.Now >= nextFlurry && base.CanUseSkillGroup(id);

    protected override void OnSkillGroupEnd() => nextFlurry = Time.Now + Breath;
}
