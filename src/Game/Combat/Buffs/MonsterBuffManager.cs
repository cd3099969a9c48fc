using System.Numerics;
using Zell.GameData;

namespace Zell.Character;

/// <summary>The buffs of a monster; some kinds can never be pushed.</summary>
public sealed class MonsterBuffManager(CharacterCombat owner)
    : BuffManager(owner, owner.CProperty is CreatureProperty { CsvGenerator.iArrogance: > 0 })
{
    /// <summary>Whoever still draws back for a blow is thrown off his balance by a shove.</summary>
    public override void OnAttacked(ref AttackProperty attack, bool isEndure, Vector3 bulletCenter)
    {
        var shove = LocalData.Instance.SkillMains.GetValueOrDefault(LocalData.Instance.Globals.ShoveSkill);
        var isCaughtOut = shove?.iListSubSkills.Contains(attack.skillId) == true && mOwner.SkillMgr is { RunningSkill.IsDrawingBack: true };
        base.OnAttacked(ref attack, isEndure && !isCaughtOut, bulletCenter);
    }
}
