using Zell.Utils;

namespace Zell.Character;

/// <summary>Casts the one skill of a unit without a body.</summary>
public sealed class DummySkillMgr : SkillManager
{
    public DummySkillMgr(CharacterCombat owner, int skillId) : base(owner)
    {
        if (!Learn(skillId))
            MyLog.LogError($"DummySkillMgr 填写了不存在的子技能: {skillId}");
    }

    public override bool UseSkill(int skillId) => !IsEndure && base.UseSkill(skillId);
}
