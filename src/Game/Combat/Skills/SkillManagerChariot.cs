namespace Zell.Character;

/// <summary>Casts the skills of a vehicle's weapon.</summary>
public sealed class SkillManagerChariot : SkillManager
{
    public SkillManagerChariot(CharacterCombat owner, int atkSkill) : base(owner) => FillSkillGroup(atkSkill);
}
