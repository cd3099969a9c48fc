/*
 * Shows a caged figure that can play skills and be hit, but whose damage hook does nothing. The
 * character supplies its own animation controller and buff manager, and its update steps them
 * along with the skills. A hit comes in through OnSlashed, which adds a debuff before it decides
 * whether to break off the running skill.
 */
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The likeness of a raider in a cage. It flinches when it is hit, and neither moves, fights nor dies.</summary>
public sealed class CharacterPrisoner : CharacterPlayer
{
    public NetHomeBuildCage? MyCage { get; set; }

    public override bool IsAlive => true;

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterMob(this);

    /// <summary>
    /// Null when there are no animations, so OnUpdate has to allow for a missing controller.
    /// </summary>
    public override IAnimController? CreateAnimCtrller(Animator? animator, AnimationClip[]? clips) =>
        HasAnimations ? new PrisonerAnimController(this, animator, clips) : null;

    public void OnUseSkill(int skillId) => SkillMgr?.UseSkill(skillId);

    public void OnSlashed()
    {
        BuffMgr?.AddBuffDirectly(LocalData.DamageDebuff, Position);
        // Asked after the debuff is added; a prisoner that can still move keeps its running skill.
        if (CanMove())
            return;

        SkillMgr?.ForceStopSkill();
        ForceStop();
    }

    protected override BuffManager CreateBuffManager() => new BuffManagerMainPrisoner(this);

    /// <summary>
    /// The base update isn't called, so anything a prisoner needs each frame must be stepped here.
    /// </summary>
    protected override void OnUpdate()
    {
        AnimController?.OnUpdate();
        SkillMgr?.OnUpdate();
        BuffMgr?.OnUpdate();
    }

    protected override void ValidateComponents()
    {
    }

    protected override void UpdateControlMove()
    {
    }
}

/// <summary>Lets a prisoner hold on to the bars.</summary>
public sealed class PrisonerAnimController(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips)
    : BaseAnimController(owner, animator, clips)
{
    protected override string StandState => GetState(mCurWeaponState, "prison");

    public override void Wound(float duration) => PlayFor("prison_wound", AnimatorMState.Wound, duration);
}

/// <summary>Hits take nothing from a prisoner.</summary>
public sealed class BuffManagerMainPrisoner(CharacterCombat owner) : BuffManager(owner)
{
    /// <summary>
    /// Empty, and without a call to the base, so the damage result goes unused here.
    /// </summary>
    protected override void OnFinalDamage(in AttackProperty attack, DamageResult result, CharacterCombat owner)
    {
    }
}
