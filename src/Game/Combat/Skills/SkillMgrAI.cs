/*
 * Holds a unit's skill groups by id and plays each group as a chain of sub-skills. UseSkillGroup
 * casts the sub-skill at which the group stands, PreSubSkillEnd asks the group for the next when
 * that one ends, and OnUpdate casts what the group still has pending. mCurSkillGroup carries the
 * chain between these calls, and OnSkillGroupEnd lets a subclass act when it runs out.
 */
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Casts whole groups of skills for a unit that no player leads.</summary>
public class SkillMgrAI : SkillManager
{
    const float LongestApproach = 0.5f;

    readonly Dictionary<int, SkillGroup> mDictGroup = [];
    SkillGroup? mCurSkillGroup;

    public SkillMgrAI(CharacterCombat owner, IEnumerable<int>? skills) : base(owner)
    {
        foreach (var id in skills ?? [])
            AddGroup(id);
        if (mDictGroup.Count == 0)
            return;

        // Who can do nothing at arm's length keeps away.
        var nearest = MathF.Min(LongestApproach, mDictGroup.Values.Min(group => MiddleRange(group.Data)));
        // With minimum ranges 0 and 1.5 and middle ranges 2 and 4, nearest is 0.5 and so is the
        // result. If the smallest minimum is 3, the result is 3.
        MinAttackRange = MathF.Max(nearest, mDictGroup.Values.Min(static group => group.Data.fMinRange));
    }

    public override bool CanUseSkillGroup(int id) => mDictGroup.GetValueOrDefault(id) is { IsCoolingDown: false };

    public override bool UseSkillGroup(int id)
    {
        if (!mDictGroup.TryGetValue(id, out var group))
            return false;

        mCurSkillGroup = group;
        if (!UseSkill(group.SubSkillId))
            return false;

        group.PostUseSubSkill();
        return true;
    }

    /// <summary>Leaves the rest of a group for later.</summary>
    public void Rest() => mCurSkillGroup?.Rest();

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (RunningSkill is SkillCharge { ChargePercent: >= 1 })
            OnChargeStop();

        if (mCurSkillGroup is not { PendingUse: true } group)
            return;

        if (mOwner.CanUseSkill())
        {
            UseSkill(group.SubSkillId);
            group.PostUseSubSkill();
        }
        else
        {
            group.Reset();
        }
    }

    protected override void PreSubSkillEnd(SKillRuntime skill)
    {
        // NextSubSkill is asked only once the ended skill is known to be the current group's, so
        // the end of some other skill doesn't reach the chain.
        if (mCurSkillGroup is not { } group || group.SubSkillId != skill.Data.iSkillID || group.NextSubSkill())
            return;

        OnSkillGroupEnd();
        mCurSkillGroup = null;
    }

    protected virtual void OnSkillGroupEnd()
    {
    }

    /// <summary>
    /// An unknown or repeated id is logged and left out; a group without a usable skill is left out
    /// silently.
    /// </summary>
    void AddGroup(int id)
    {
        if (!LocalData.Instance.SkillMains.TryGetValue(id, out var row))
        {
            MyLog.LogError($"ai填写了不存在的技能: {id}");
        }
        else if (mDictGroup.ContainsKey(id))
        {
            MyLog.LogError($"ai填写了重复的技能: {id}");
        }
        else if (new SkillGroup(row) is { UsableAISkill.Count: > 0 } group)
        {
            mDictGroup.Add(id, group);
            SkillUnitPool.Instance.Preload(id);
            foreach (var skillId in group.UsableAISkill)
                Learn(skillId);
        }
    }
}
