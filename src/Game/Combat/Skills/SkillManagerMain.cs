using CSV;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Casts the skills that the player asks for, and again and again while the button is held.</summary>
public sealed class SkillManagerMain(CharacterPlayer owner) : SkillManagerPlayer(owner)
{
    /// <summary>Seconds that a shot takes at least with which a gun is loaded, and after which it is out.</summary>
    const float Loading = 1.5f, Shot = 0.4f;

    readonly Dictionary<int, ISkillChain> mDictSkillChain = [];
    ISkillChain? mCurrentChain;
    int mnLastCastSkill;

    /// <summary>The server's serial of the tree, stone or building that was last worked on.</summary>
    long mnLifeSkillTargetSrl;

    /// <summary>The groups of guns that were put away before they could shoot again, when each will be able to, and how long that takes in all.</summary>
    readonly Dictionary<int, (double End, float Seconds)> unloaded = [];

    /// <summary>The group that was last cast; 0 for none.</summary>
    public int CastingSkillGroupId => mCurrentChain?.UISkillId ?? 0;

    /// <summary>The running skill gathers something.</summary>
    public bool IsCastingFarmSkill => RunningSkill is not null && WasGathering;

    /// <summary>The current group is cast whenever it can be.</summary>
    public bool IsAuto => mbAutoCast;

    public bool mbAutoCast { get; private set; }

    /// <summary>The server's serial of what the player works on until it is done; 0 for nothing.</summary>
    public long WorkedSrl => IsAuto && WasLifeSkill ? mnLifeSkillTargetSrl : 0;

    public bool WasLifeSkill => mLifeSkills.Contains(mnLastCastSkill);

    /// <summary>What was last cast gathers something.</summary>
    public bool WasGathering => WasLifeSkill || mnLastCastSkill == mnCollectSkill;

    public float GetMaxSkillRange(int id) => mDictSkillChain.GetValueOrDefault(id)?.Data.fMaxRange ?? MinAttackRange;

    /// <summary>How many rounds are left of a group that is loaded anew after its last; null for any other.</summary>
    public int? RoundsOf(int id) => mDictSkillChain.GetValueOrDefault(id) is not SkillChainCombo gun ? null
        : (IsUnloaded(id) && unloaded[id].Seconds >= Loading) || (RunningSkill is { Data.iSkillID: var shot } && gun.IsLast(shot)) ? 0
        : gun.StepsLeft;

    /// <summary>How much of the time for loading a gun is still to come, from 1 to 0.</summary>
    public float LoadingOf(int id)
    {
        if (IsUnloaded(id))
            return (float)(unloaded[id].End - Time.Now) / unloaded[id].Seconds;

        return RunningSkill is { Data: var shot } skill && shot.fSkillTotalTime >= Loading && IsOfGroup(shot, id)
            ? Math.Clamp(1 - skill.TimePast / shot.fSkillTotalTime, 0, 1)
            : 0;
    }

    /// <summary>
    /// Lets a player take another weapon: once a shot is out he doesn't load the gun first, which is ready no sooner for that. Other blows he ends,
    /// but begins none anew.
    /// </summary>
    public void MakeWayForWeapon(int id)
    {
        var isGun = mOwner.CProperty is PlayerProperty { EquipedWeapon.Raw.iWeaponType: MainPlayerInfo.RangedWeapon };
        if (isGun && RunningSkill is { Data: var shot } skill && IsOfGroup(shot, id) && skill.TimePast > Shot)
        {
            unloaded[id] = (Time.Now + shot.fSkillTotalTime - skill.TimePast, shot.fSkillTotalTime);
            AutoCastStop();
            ForceStopSkill();
        }
        else if (!WasLifeSkill)
        {
            AutoCastStop();
        }
    }

    public override bool CanUseSkill() => mOwner.BuffMgr is not { IsAllowSkill: false } && base.CanUseSkill();

    public override bool CanUseSkillGroup(int id) => GetUISkill(id) is { IsCoolingDown: false };

    public override IUISkill? GetUISkill(int id) => mDictSkillChain.GetValueOrDefault(id);

    public override bool UseSkillGroup(int id) => Choose(id) && UseSkillChain(mCurrentChain);

    /// <summary>Casts a group once. A player who asks a little early, in his last blow or while he reels, casts it as soon as he can.</summary>
    public void CastOnce(int id)
    {
        if (CanUseSkill() && !IsUnloaded(id))
            UseSkillGroup(id);
        else if (Choose(id))
            mCurrentChain!.SetAutoNext(true);
    }

    public bool UseSkillChain(ISkillChain? chain)
    {
        CachedMoveDirection = null;
        return chain is { SubSkillId: > 0 } && mOwner.IsAlive && !IsUnloaded(chain.UISkillId)
            && (CanUseSkill() || (RunningSkill is null && chain.CanUseSubSkill))
            && UseSkill(chain.SubSkillId);
    }

    public override bool UseSkill(int skillId)
    {
        if (!mLifeSkills.Contains(skillId) && skillId != mnCollectSkill)
            return base.UseSkill(skillId);

        mnLifeSkillTargetSrl = mOwner.CreateAttackProp().inMapSrl;
        var isCast = base.UseSkill(skillId);
        if (RunningSkill is { } skill)
            AddEffectsOfWork(skill);
        return isCast;
    }

    /// <summary>Casts the skills of a group again and again.</summary>
    public void AutoCastStart(int id)
    {
        UseSkillGroup(id);
        mbAutoCast = true;
    }

    /// <summary>Nothing more is cast by itself.</summary>
    public void AutoCastStop()
    {
        mCurrentChain?.SetAutoNext(false);
        mbAutoCast = false;
    }

    /// <summary>Nobody is left to attack.</summary>
    public void OnMonsterGone()
    {
        if (!WasLifeSkill)
            AutoCastStop();
    }

    public void CancelAutoLifeSkill()
    {
        if (!WasLifeSkill)
            return;

        AutoCastStop();
        if (mnLastCastSkill != mnCollectSkill && CastingSkillGroupId == mnLastCastSkill)
            ForceStopSkill();
    }

    public override void ForceStopSkill()
    {
        base.ForceStopSkill();
        if (!mbAutoCast)
            mCurrentChain = null;
    }

    public override void OnWeaponChanged()
    {
        base.OnWeaponChanged();
        if (mOwner.CProperty is PlayerProperty property && mDictSkillChain.TryGetValue(property.AtkSkillID, out var chain))
            MinAttackRange = MiddleRange(chain.Data);

        mCurrentChain?.SetAutoNext(false);
        if (!mbAutoCast)
            return;

        mbAutoCast = false;
        ForceStopSkill();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (mCurrentChain is not { Data.iContinueCast: 0 } chain || !(chain.AutoNextCached || mbAutoCast) || !CanUseSkill())
            return;

        if (CachedMoveDirection is { } direction && !WasLifeSkill)
            mOwner.SkillTurnTo(mOwner.Position + direction);
        UseSkillChain(chain);
    }

    public override void ResetAll()
    {
        foreach (var chain in mDictSkillChain.Values)
            chain.Reset();
    }

    protected override void FillSkillGroup(int id)
    {
        if (!mDictSkillChain.ContainsKey(id))
            base.FillSkillGroup(id);
    }

    /// <summary>Two blows take turns as it happens; three are a combo, whose last differs.</summary>
    protected override void PostCreateSkillGroup(CSVSkillMain group) => mDictSkillChain.Add(
        group.iSkillID, group.iListSubSkills.Count > 2 ? new SkillChainCombo(group) : new SkillChainRandom(group));

    protected override void OnUseSkillSuccessed(SKillRuntime skill)
    {
        mCurrentChain?.PostUseSubSkill();
        base.OnUseSkillSuccessed(skill);
    }

    protected override void PreSubSkillEnd(SKillRuntime skill) => mCurrentChain?.OnSubSkillEnd(skill.Data.iSkillID);

    protected override void CleanCurrentSkill(int endSkill)
    {
        RunningSkill = null;
        if (endSkill != 0)
            mOwner.UseSkill(endSkill);
    }

    protected override void ResovleSkillTarget(SKillRuntime skill)
    {
        SkillTargetMark? mark = null;
        if (WasLifeSkill)
        {
            if (FindWorkedResource() is { } resource)
                mOwner.TurnDir((resource.SpawnPos - mOwner.Position).HorizonDirection(), 0);
        }
        else if (mnLastCastSkill != mnCollectSkill && mCurrentChain is { Data.iAutolLockTarget: > 0 } && FindCombatTarget() is { } target)
        {
            mark = new SkillTargetMark(target);
            mOwner.SkillTurnTo(target.Position);
        }

        skill.Reset(mark);
    }

    bool IsUnloaded(int id) => unloaded.TryGetValue(id, out var gun) && Time.Now < gun.End;

    bool IsOfGroup(CSVSkill skill, int id) => mDictSkillChain.GetValueOrDefault(id)?.Data.iListSubSkills.Contains(skill.iSkillID) == true;

    /// <summary>Makes a group the current one. Answers false when it can't be cast.</summary>
    bool Choose(int id)
    {
        if (!mDictSkillChain.TryGetValue(id, out var chain))
        {
            MyLog.LogError($"尝试释放不属于自己的技能组: {id}");
            return false;
        }

        if (chain.IsCoolingDown)
        {
            MyLog.LogWarning($"技能组冷却中: {id}");
            return false;
        }

        if (mCurrentChain != chain)
            mCurrentChain?.Reset();
        mCurrentChain = chain;
        mnLastCastSkill = id;
        return true;
    }

    NetFarmResProperty? FindWorkedResource() =>
        NetData.Instance.FarmMapResource?.GetFarmResProperty<NetFarmResProperty>(mnLifeSkillTargetSrl);

    /// <summary>Chips of wood or stone, as the thing that is worked on sheds them.</summary>
    void AddEffectsOfWork(SKillRuntime skill)
    {
        var effects = FindWorkedResource()?.CollectData?.iListAddSkillEffect
            ?? NetData.Instance.HomeData?.GetBuilding<NetHomeBuild>(mnLifeSkillTargetSrl)?.ModelData.iListAddSkillEffect;
        foreach (var id in effects ?? [])
        {
            if (LocalData.Instance.EvtSkillEffects.TryGetValue(id, out var row))
                skill.AppendRuntimeEvt(new SkillPlayEffectEvt(row, mOwner));
        }
    }
}
