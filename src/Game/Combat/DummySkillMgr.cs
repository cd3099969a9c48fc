namespace Zell.Character;

/// <summary>Casts the one skill of a unit without a body.</summary>
public class DummySkillMgr(CharacterCombat owner, int skillId) : SkillManager(owner)
{
    public int SkillId => skillId;
}
