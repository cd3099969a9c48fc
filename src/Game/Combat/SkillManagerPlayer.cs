namespace Zell.Character;

/// <summary>Casts the skills of somebody of human shape.</summary>
public class SkillManagerPlayer(CharacterCombat owner) : SkillManager(owner);
