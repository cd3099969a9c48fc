using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A character of human shape, which wears clothes and hair, holds a weapon, carries a bag and can crouch.</summary>
public abstract partial class CharacterPlayer : CharacterCombat, IEquippedUnit
{
    readonly List<int> mlLoadedEquipEffects = [];
    bool mbSnycEquipEffects;
    double mCheckTargetTime;

    /// <summary>What the character is; the same as <see cref="CharacterComponent.CProperty"/>.</summary>
    public PlayerProperty? playerProperty { get; private set; }

    public WeaponEquipment? mWeaponEquip { get; private set; }

    /// <summary>One of <see cref="PlayerMotionState"/>.</summary>
    public virtual int MotionState { get; set; } = PlayerMotionState.Stand;

    /// <summary>The serial of the unit that this one is rescuing; 0 for none.</summary>
    public int mnRescureTargetNetSN { get; set; }

    /// <summary>The serial of the unit that is rescuing this one; 0 for none.</summary>
    public int mnRescurerNetSN { get; set; }

    /// <summary>The serial of whom the character fights; 0 for nobody.</summary>
    public int mnCurrentTargetSrl { get; set; }

    protected override string WeaponBoneName => playerProperty?.WeaponBoneName ?? base.WeaponBoneName;

    /// <summary>Nobody to whose back the player comes notices him, and a blow that nobody expects hurts more.</summary>
    public virtual bool IsStealthy => MotionState == PlayerMotionState.Crouching;

    /// <summary>Down, but not yet dead.</summary>
    protected bool IsCrawling => playerProperty is { IsNearDeathState: true };

    public override void InitProperty(ICProperty p, bool enableAI)
    {
        base.InitProperty(p, enableAI);
        Take((PlayerProperty)p);
        playerProperty!.LinkUnit(mnSceneSrl);
        MotionState = PlayerMotionState.Stand;
    }

    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new PlayerAnimController(this, animator, clips) : null;

    public override AttackProperty CreateAttackProp() =>
        base.CreateAttackProp() with { crouching = IsStealthy };

    public override void RefreshQuality()
    {
        base.RefreshQuality();
        mWeaponEquip?.Refresh(0);
    }

    public override List<Renderer> GetVisibleRenderers() => [.. base.GetVisibleRenderers(), .. mWeaponEquip?.CurModel?.Renderers ?? []];

    public override void Show(bool bShow, bool bCollider)
    {
        base.Show(bShow, bCollider);
        mWeaponEquip?.Show(bShow);
    }

    public override void PlayWeaponAnim(CSVEvtWeaponAnim data) => mWeaponEquip?.CurModel?.Kick();

    public override void AttachWeapon(int iAttachType, bool bAttach) => mWeaponEquip?.Attach(iAttachType, bAttach);

    /// <summary>Begins or ends to crouch.</summary>
    public virtual void ToggleCrouching()
    {
        if (!CanMove() || AnimController is null)
            return;

        MotionState = MotionState == PlayerMotionState.Stand ? PlayerMotionState.Crouching : PlayerMotionState.Stand;
        AnimController.OnIdleStateSwitch();
    }

    public override bool CanMove() =>
        (IsCrawling && !mbDeadEvtCalled) || (IsBattleMove && BuffMgr is not { IsAllowMove: false }) || base.CanMove();

    public override bool CanRot() =>
        (IsCrawling && !mbDeadEvtCalled) || (!(IsBattleMove && mnCurrentTargetSrl != 0) && base.CanRot());

    /// <summary>Keeps the current target for a while, then takes the nearest in sight.</summary>
    public override int GetCombatTargetSrl(HashSet<int>? exception)
    {
        if (mTargetPool is not { Count: > 0 } pool)
            return 0;

        var isFresh = Time.Now - mCheckTargetTime <= LocalData.Instance.Globals.RoleCombatTargetSwitchCooldown;
        if (mnCurrentTargetSrl != 0 && isFresh && pool.ContainTargetSrl(mnCurrentTargetSrl))
            return mnCurrentTargetSrl;
        if (FirstTarget(exception) is not { } first)
            return 0;

        mCheckTargetTime = Time.Now;
        return first.UnitSrl;
    }

    public override void OnSkillEnd(int skillId, bool bForceCancel)
    {
        base.OnSkillEnd(skillId, bForceCancel);
        var rises = MotionState == PlayerMotionState.Crouching;
        MotionState = PlayerMotionState.Stand;
        var attack = LocalData.Instance.SkillMains.GetValueOrDefault(playerProperty?.AtkSkillID ?? 0);
        var fights = attack?.iListSubSkills.Contains(skillId) == true;
        if (!fights && !IsInBattle)
        {
            // Or he would go on kneeling at a box in plain sight.
            if (rises)
                AnimController?.OnIdleStateSwitch();
            return;
        }

        IsInBattle = fights;
        AnimController?.OnRefreshLoopState();
    }

    public override void OnStop()
    {
        IsInBattle = false;
        base.OnStop();
    }

    public override void DestroySelf()
    {
        DropGear();
        mBodyEquip?.DestroySelf();
        base.DestroySelf();
    }

    /// <summary>Gives up the models of weapon and bag, and what is still on its way to him.</summary>
    protected void DropGear()
    {
        mPartLoadingReqs.Clear();
        mWeaponEquip?.Disarm();
        mBagpack?.DestroySelf();
        mBagpack = null;
    }

    protected void Take(PlayerProperty p) => CProperty = playerProperty = p;

    protected override SkillManager? CreateSkillMgr() => HasAnimations ? new SkillManagerPlayer(this) : null;

    protected override void OnAwake() => mWeaponEquip = new WeaponEquipment(DrawObstacle);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateCombat();
        mWeaponEquip?.OnUpdate();
        LinkTo();
        if (mbSnycEquipEffects && playerProperty is { } property)
            SnycEquipEffects(property.EquipEffectIds);
    }

    /// <summary>Looks for targets.</summary>
    protected virtual void UpdateCombat()
    {
        if (AnimController is not null)
            mTargetPool?.Update(false, BuffMgr?.TauntUnitSrl ?? 0);
    }

    protected override void CheckBattleMove(int skillId)
    {
        if (MotionState == PlayerMotionState.Crouching)
            IsBattleMove = false;
        else
            base.CheckBattleMove(skillId);
    }

    protected override float ResolveCurSpeed(float dx, float dz)
    {
        if (IsCrawling)
            return mfCurSpeed = playerProperty!.CrawlSpeed;

        var speed = base.ResolveCurSpeed(dx, dz);
        return MotionState == PlayerMotionState.Crouching ? mfCurSpeed = speed * LocalData.Instance.Globals.CrouchingSpeedRate : speed;
    }

    void SnycEquipEffects(List<int> ids)
    {
        mbSnycEquipEffects = false;
        foreach (var old in mlLoadedEquipEffects)
            DestroyAttachedEffect(old);
        mlLoadedEquipEffects.Clear();
        foreach (var id in ids)
        {
            if (LocalData.Instance.ActionEffects.TryGetValue(id, out var row))
                mlLoadedEquipEffects.Add(AttachEffect(new EquipEffect(row, this), LoadEffectData.State.ActionEffect));
        }
    }
}
