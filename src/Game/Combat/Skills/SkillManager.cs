using System.Numerics;
using CSV;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Casts the skills of a character, one at a time, and says what the running one lets it do.</summary>
public class SkillManager(CharacterCombat owner)
{
    const int Charged = 2;

    bool hasLoggedWarning;

    /// <summary>The skill that is being cast, or null.</summary>
    public SKillRuntime? RunningSkill { get; protected set; }

    /// <summary>Where the character turns before the next skill of a chain.</summary>
    public Vector3? CachedMoveDirection { get; set; }

    /// <summary>How near the character comes to attack.</summary>
    public virtual float MinAttackRange { get; protected set; }

    /// <summary>Hits don't interrupt the running skill.</summary>
    public bool IsEndure => RunningSkill is { Endable: false };

    protected CharacterCombat mOwner { get; } = owner;

    protected Dictionary<int, SKillRuntime> mDictSkills { get; } = [];

    public virtual bool CanUseSkill() => !IsEndure;

    public virtual bool CanMove() => RunningSkill is not { Movable: false };

    public virtual bool CanRot() => RunningSkill is not { Rotable: false };

    public virtual bool CanUseSkillGroup(int id) => true;

    /// <summary>What a button shows of a group; null when there is nothing to show.</summary>
    public virtual IUISkill? GetUISkill(int id) => null;

    public virtual bool UseSkillGroup(int id) => false;

    /// <summary>Takes over at once, as a cast must that the server tells of: a skill that can't end yet is forgotten.</summary>
    public virtual bool UseSkill(int skillId)
    {
        if (RunningSkill is { Endable: true } old)
            Leave(old, bForceCancel: false);

        if (!mDictSkills.TryGetValue(skillId, out var skill))
        {
            MyLog.LogError($"尝试释放不属于自己的技能: {skillId}");
            return false;
        }

        RunningSkill = skill;
        ResovleSkillTarget(skill);
        OnUseSkillSuccessed(skill);
        return true;
    }

    /// <summary>Casts any skill of the table as its row is now, or lets its charge go.</summary>
    public bool EditorUseSkill(int id)
    {
        if (RunningSkill is { IsCharging: true } held && held.Data.iSkillID == id)
            return held.OnChargeStop();

        if (!LocalData.Instance.Skills.TryGetValue(id, out var row))
        {
            MyLog.LogError($"尝试释放不存在的技能: {id}");
            return false;
        }

        SkillUnitPool.Instance.ForgetTimelines();
        mDictSkills[id] = CreateSkill(row);
        return UseSkill(id);
    }

    /// <summary>Tells of a step. Answers whether it ended the running skill.</summary>
    public virtual bool OnMove()
    {
        if (RunningSkill is { Endable: true } skill)
        {
            Leave(skill, bForceCancel: true);
            return true;
        }

        // Some skills are made to be cast on the move.
        var isLocked = RunningSkill is { Movable: false, Data.iCanMove: 0 };
        if (isLocked && !hasLoggedWarning)
            MyLog.LogWarning("角色开始移动但是技能在不可打断状态！");
        hasLoggedWarning = isLocked;
        return false;
    }

    public void OnChargeStop()
    {
        RunningSkill?.OnChargeStop();
        TryStopSkill();
    }

    /// <summary>Ends the running skill when its time is up.</summary>
    public void TryStopSkill()
    {
        if (RunningSkill is not { IsEnd: true } skill)
            return;

        PreSubSkillEnd(skill);
        skill.End(false, false);
        if (RunningSkill == skill)
            CleanCurrentSkill(skill.Data.iEndSkill);
    }

    /// <summary>Breaks the running skill.</summary>
    public virtual void ForceStopSkill()
    {
        if (RunningSkill is not { } skill)
            return;

        PreSubSkillEnd(skill);
        skill.OnChargeStop();
        skill.End(true, false);
        if (RunningSkill == skill)
            CleanCurrentSkill(skill.Data.iBreakSkill);
    }

    public virtual void OnUpdate()
    {
        RunningSkill?.OnUpdate();
        TryStopSkill();
    }

    public virtual void OverwriteSpeed(ref float speed)
    {
    }

    public virtual void OnWeaponChanged()
    {
    }

    public virtual void OnDestroy()
    {
    }

    public virtual void ResetAll()
    {
    }

    protected static float MiddleRange(CSVSkillMain group) => (group.fMinRange + group.fMaxRange) / 2;

    /// <summary>Learns the skills of a group; 0 stands for none.</summary>
    protected virtual void FillSkillGroup(int id)
    {
        if (id == 0)
            return;

        if (!LocalData.Instance.SkillMains.TryGetValue(id, out var group))
        {
            MyLog.LogError($"职业角色填写了不存在的技能: {id}");
            return;
        }

        foreach (var skillId in group.iListSubSkills)
        {
            if (!Learn(skillId))
                MyLog.LogError($"职业角色填写了不存在的子技能: {skillId}");
        }

        PostCreateSkillGroup(group);
    }

    /// <summary>Answers whether there is such a skill.</summary>
    protected bool Learn(int skillId)
    {
        if (!LocalData.Instance.Skills.TryGetValue(skillId, out var row))
            return false;

        if (!mDictSkills.ContainsKey(skillId))
            mDictSkills.Add(skillId, CreateSkill(row));
        return true;
    }

    protected virtual void PostCreateSkillGroup(CSVSkillMain group)
    {
    }

    protected virtual SKillRuntime CreateSkill(CSVSkill row) =>
        row.iCastType == Charged ? new SkillCharge(row, mOwner) : new SKillRuntime(row, mOwner);

    /// <summary>Aims a cast and begins it.</summary>
    protected virtual void ResovleSkillTarget(SKillRuntime skill) => skill.Reset(null);

    protected virtual void OnUseSkillSuccessed(SKillRuntime skill) => mOwner.OnSkillCasted(skill.Data.iSkillID);

    protected virtual void PreSubSkillEnd(SKillRuntime skill)
    {
    }

    /// <summary>Forgets the running skill and casts the group that follows it, unless the caster is dead or a battle server does that.</summary>
    protected virtual void CleanCurrentSkill(int endSkill)
    {
        RunningSkill = null;
        if (endSkill != 0 && mOwner.IsAlive && !NetworkManager.Instance.Sync2UdpSvr && mOwner is not AIDriveComponent { IsTold: true })
            mOwner.UseSkill(endSkill);
    }

    /// <summary>The unit that the owner fights, or null.</summary>
    protected ISceneUnit? FindCombatTarget() => SceneUnitContainer.GetUnit(mOwner.GetCombatTargetSrl(null));

    /// <summary>Ends a skill for something whose movement takes over.</summary>
    void Leave(SKillRuntime skill, bool bForceCancel)
    {
        PreSubSkillEnd(skill);
        skill.End(bForceCancel, true);
        RunningSkill = null;
    }
}
