using Engine;

namespace Zell.Character;

/// <summary>Strikes with a player's weapon, in flurries. After each there is a moment in which to strike back, or to run.</summary>
public sealed class SkillMgrStranger(CharacterCombat owner, IEnumerable<int>? skills) : SkillMgrAILocal(owner, skills)
{
    /// <summary>The seconds for which a stranger gets his breath back.</summary>
    const double Breath = 2;

    /// <summary>How much of that is left. It doesn't pass while the stranger stands still behind a panel.</summary>
    double breath;

    public override bool CanUseSkillGroup(int id) => breath <= 0 && base.CanUseSkillGroup(id);

    public override void OnUpdate()
    {
        base.OnUpdate();
        breath -= Time.Delta;
    }

    protected override void OnSkillGroupEnd() => breath = Breath;
}
