/*
 * Answers from a list given at construction which skill groups a unit may use; all else is
 * inherited.
 */
namespace Zell.Character;

// The rest is not built yet.
public class SkillMgrAI(CharacterCombat owner, List<int>? groups) : SkillManager(owner)
{
    /// <summary>
    /// Without a list the comparison is null == true, so every id is refused.
    /// </summary>
    public override bool CanUseSkillGroup(int id) => groups?.Contains(id) == true;
}

public class SkillMgrAILocal(CharacterCombat owner, List<int>? groups) : SkillMgrAI(owner, groups);

public class MonsterBuffManager(CharacterCombat owner) : BuffManager(owner);

public class AIBuffManager(CharacterCombat owner) : BuffManager(owner);
