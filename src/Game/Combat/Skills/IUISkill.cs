namespace Zell.Character;

/// <summary>What a button shows of a group of skills.</summary>
public interface IUISkill
{
    /// <summary>The id of the group.</summary>
    int UISkillId { get; }

    bool IsCoolingDown { get; }

    /// <summary>Rises from 0 to 1 while the group cools down.</summary>
    float CoolingPercent { get; }

    /// <summary>The seconds that are left of that.</summary>
    float CoolDown { get; }

    /// <summary>The place of the next skill in the group.</summary>
    int CurrentId { get; }
}
