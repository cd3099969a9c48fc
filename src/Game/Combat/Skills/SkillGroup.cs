using CSV;
using Engine;
using Zell.GameData;

namespace Zell.Character;

/// <summary>Skills that a monster or a companion casts one after another. The group cools down from its first.</summary>
public sealed class SkillGroup(CSVSkillMain data)
{
    int mnIdx;
    double mCoolDownStart = -float.MaxValue;

    public CSVSkillMain Data => data;

    /// <summary>Those of the group's skills that exist.</summary>
    public List<int> UsableAISkill { get; } = data.iListSubSkills.FindAll(LocalData.Instance.Skills.ContainsKey);

    /// <summary>The skill that comes next; 0 for none.</summary>
    public int SubSkillId => mnIdx < UsableAISkill.Count ? UsableAISkill[mnIdx] : 0;

    /// <summary>The next skill waits to be cast.</summary>
    public bool PendingUse { get; private set; }

    public bool IsCoolingDown => Time.Now - mCoolDownStart < data.fCoolTime;

    public void Reset()
    {
        mnIdx = 0;
        PendingUse = false;
    }

    /// <summary>The next skill comes only when the group is cast again.</summary>
    public void Rest() => PendingUse = false;

    public void PostUseSubSkill()
    {
        if (mnIdx == 0)
            mCoolDownStart = Time.Now;
        PendingUse = false;
    }

    /// <summary>Answers whether another skill follows.</summary>
    public bool NextSubSkill()
    {
        PendingUse = mnIdx + 1 < UsableAISkill.Count;
        mnIdx = PendingUse ? mnIdx + 1 : 0;
        return PendingUse;
    }
}
