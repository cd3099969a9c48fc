using CSV;

namespace Zell.Character;

/// <summary>Chooses which skill of a group the player casts next.</summary>
public interface ISkillChain : IUISkill
{
    CSVSkillMain Data { get; }

    /// <summary>The skill that comes next; 0 for none.</summary>
    int SubSkillId { get; }

    bool CanUseSubSkill { get; }

    /// <summary>The next skill is asked for, and follows as soon as it can.</summary>
    bool AutoNextCached { get; }

    void PostUseSubSkill();

    void Reset();

    void OnSubSkillEnd(int skillId);

    /// <summary>Answers whether the chain has run out and begins anew.</summary>
    bool OnUpdate();

    void SetAutoNext(bool on);
}
