using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A character that fights or can be hit: it has skills, buffs, effects and sounds, and dies once.</summary>
public abstract partial class CharacterCombat : CharacterMovable
{
    /// <summary>Metres from a character that can't be his trail: he was set down elsewhere, or is too far off for anybody to watch him.</summary>
    const float Leap = 4;

    /// <summary>The character plays dead.</summary>
    public bool IsFakingDeath { get; set; }

    /// <summary>Until when he says something in passing. What he has to say otherwise waits.</summary>
    public double SpeaksUntil { get; set; }

    /// <summary>About where the character stood when a hand set out to click him.</summary>
    public Vector3 Trail
    {
        get => Vector3.Distance(field, Position) > Leap ? Position : field;
        private set;
    }

    /// <summary>The character is about to play dead, or has just lain down: a blow that was on its way goes over him.</summary>
    public virtual bool IsGoingDown => false;

    /// <summary>Monsters don't notice the character.</summary>
    public bool IsAIInvisible { get; set; }

    /// <summary>The loaded model, to be taken again when the character comes back into view.</summary>
    public AssetVO? AssetLoadVO { get; set; }

    /// <summary>Null for a character without movements.</summary>
    public SkillManager? SkillMgr { get; set; }

    public BuffManager? BuffMgr { get; set; }

    /// <summary>The serial of the character's pet; 0 for none.</summary>
    public int PetUnitSrl { get; set; }

    public TargetResult? TargetPool => mTargetPool;

    public override bool IsAlive => CProperty is not { CurHP: < 1 };

    public bool CanInput => IsAlive;

    public bool Rotable => CanRot();

    public bool Movable => CanMove();

    public virtual List<int> AIUsableSkillIds => [];

    public override float CurMinAtkRange => MathF.Max(SkillMgr?.MinAttackRange ?? 0, base.CurMinAtkRange);

    protected TargetResult? mTargetPool { get; set; }

    /// <summary>The character's death has been dealt with.</summary>
    protected bool mbDeadEvtCalled { get; set; }

    protected override string BodyCenterTName => CProperty?.BodyCenterBoneName ?? base.BodyCenterTName;

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        IsAIInvisible = false;
        CProperty = p;
        mbDeadEvtCalled |= !IsAlive;
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        SkillMgr = CreateSkillMgr();
        BuffMgr = CreateBuffManager();
        if (!IsAlive)
            SetCollider(false);
    }

    public virtual bool CanUseSkill() => IsAlive && SkillMgr?.CanUseSkill() == true && BuffMgr is not { IsAllowSkill: false };

    public override bool CanMove() => IsAlive && SkillMgr?.CanMove() != false && BuffMgr is not { IsAllowMove: false } && base.CanMove();

    public override bool CanRot() => IsAlive && SkillMgr?.CanRot() != false && BuffMgr is not { IsAllowMove: false };

    /// <summary>Casts a skill of a group, for which the character stops.</summary>
    public virtual bool UseSkill(int id)
    {
        if (SkillMgr?.UseSkillGroup(id) != true)
            return false;

        PathStop(false);
        return true;
    }

    public override void CancelSkill()
    {
        SkillMgr?.ForceStopSkill();
        ForceStop();
    }

    /// <summary>The serial of what the running skill was cast at; 0 for none.</summary>
    public int GetCurrentSkillTarget() => SkillMgr?.RunningSkill?.Target?.UnitSrl ?? 0;

    /// <summary>The serial of the nearest target in sight; 0 for none.</summary>
    public virtual int GetCombatTargetSrl(HashSet<int>? exception) => FirstTarget(exception)?.UnitSrl ?? 0;

    /// <summary>How many targets are near enough for more monsters to stay away.</summary>
    public int GetDisTargetCount()
    {
        var count = 0;
        while (mTargetPool is { } pool && count < pool.Count
            && pool.Targets[count].Distance < LocalData.Instance.Globals.MapRefreshMonsterNumLimitedDist)
            count++;
        return count;
    }

    /// <summary>The kind of fighter, as the server numbers them.</summary>
    public int GetUnitType() => CProperty?.Faction switch
    {
        EFaction.Monster => FighterType.RES,
        EFaction.EnemyPlayer => FighterType.FRIEND_NPC,
        EFaction.Hero => FighterType.HERO,
        EFaction.Car => FighterType.CAR,
        _ => FighterType.ROLE,
    };

    public virtual AttackProperty CreateAttackProp() => new()
    {
        ownerSrl = mnSceneSrl,
        faction = CProperty?.Faction ?? EFaction.None,
        atkerLv = CProperty?.Level ?? 0,
        attr = CProperty?.Attr,
    };

    public virtual DefenderProperty CreateDefenderProp() => new() { ownerSrl = mnSceneSrl, faction = CProperty?.Faction ?? EFaction.None };

    /// <summary>Whether nobody may choose the character as a target.</summary>
    public virtual bool CheckUnableAttack() => false;

    public virtual void OnMyPetSpawned(int unitsrl) => PetUnitSrl = unitsrl;

    public virtual void OnLifeSkillAtk(long inMapSrl, int skillId, int bulletId)
    {
    }

    public virtual void TeleportTo(Vector3 position) => InnerUpdatePosition(GetExtendHeigth(position));

    /// <summary>Takes the character to the side on which it fights now.</summary>
    public virtual void UpdateFaction()
    {
        if (CProperty is not { } property)
            return;

        var old = property.Faction;
        property.UpdateFaction();
        if ((old, property.Faction) == (EFaction.Player, EFaction.EnemyPlayer))
            SceneUnitContainer.Switch2EnemyUnit(this);
        else if ((old, property.Faction) == (EFaction.EnemyPlayer, EFaction.Player))
            SceneUnitContainer.Switch2FriendUnit(this);
    }

    protected virtual SkillManager? CreateSkillMgr() => HasAnimations ? new SkillManager(this) : null;

    protected virtual BuffManager CreateBuffManager() => new(this);

    protected override float ResolveCurSpeed(float dx, float dz)
    {
        var speed = base.ResolveCurSpeed(dx, dz);
        SkillMgr?.OverwriteSpeed(ref speed);
        return mfCurSpeed = speed;
    }

    protected override void PostMoveDelta(Vector3 delta) => TellStep(delta, SkillMgr?.OnMove() == true);

    protected override void PreControlMoveComplete()
    {
        if (CurrentCtrlMove is ContrlMoveBlowUp blowUp)
            BuffMgr?.OnCtrlMoveEnd(blowUp.BuffSrl);
    }

    protected override void OnUpdate()
    {
        const float Lag = 0.35f;
        base.OnUpdate();
        Trail = Vector3.Lerp(Trail, Position, 1 - MathF.Exp(-Time.Delta / Lag));
        SkillMgr?.OnUpdate();
        BuffMgr?.OnUpdate();
        UpdateBattleTime();
        UpdateAttachedEffects();
        UpdatePhase();
        UpdateFootsteps();
        var canFall = AnimController is not null && !IsControlledMoving;
        if (!mbDeadEvtCalled && !IsAlive && (canFall || NetworkManager.Instance.Sync2UdpSvr))
            OnCharacterDead();
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        SkillMgr?.OnDestroy();
        mEnemyMark?.Destroy();
        EndFlash();
        DestoryAttachedEffects();
    }

    protected void SetCollider(bool enabled)
    {
        if (mBoundCollider.Exists())
            mBoundCollider.Enabled = enabled;
    }

    /// <summary>The preferred target in sight, unless it is excepted.</summary>
    protected TargetResult.Target? FirstTarget(HashSet<int>? exception) =>
        mTargetPool?.Choose(CProperty?.CombatSight ?? 0) is { } first && exception?.Contains(first.UnitSrl) != true ? first : null;
}
