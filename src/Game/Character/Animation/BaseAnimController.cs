using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Character;

/// <summary>Animates a character by plain states. It outlives the character's models.</summary>
public partial class BaseAnimController : IAnimController, IAnimEvtCallback
{
    const string BlendX = "BlendX";
    const string BlendY = "BlendY";

    readonly AnimatorOverrides? mAnimatorOverrideController;
    int mAnimCfgId;

    /// <param name="owner">The character.</param>
    /// <param name="animator">Moves the character's model.</param>
    /// <param name="clips">All movements of the character; null when there are none.</param>
    public BaseAnimController(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips)
    {
        mOwner = owner;
        mAnimCfgId = owner?.CProperty?.AnimCfgId ?? 0;
        if (LoadController(owner) is { } asset)
            mAnimatorOverrideController = new AnimatorOverrides(asset) { Name = "Overrided Animator" };
        Take(animator);
        if (clips is null)
            return;

        HasClips = true;
        ReadClips(clips);
        ResetState();
    }

    public AnimPlayParameter? CurPlayParameter => mCurrentPlayParam;

    /// <summary>The layer that shows the legs of somebody who walks while fighting.</summary>
    public int mCurrLayer { get; set; } = 1;

    protected Animator? mAnimator { get; private set; }

    protected CharacterComponent? mOwner { get; private set; }

    /// <summary>The style of the weapon in hand.</summary>
    protected int mCurWeaponState { get; private set; }

    protected AnimPlayParameter? mCurrentPlayParam { get; private set; }

    protected virtual string StandState => GetState(mCurWeaponState, "stand");

    protected virtual string MoveState => GetState(mCurWeaponState, "move");

    protected virtual string DeadState => GetState(mCurWeaponState, "dead");

    /// <summary>Its end shows somebody who was dead before he was first seen.</summary>
    protected virtual string LyingState => DeadState;

    bool HasClips { get; }

    /// <summary>Goes on with a new model of the same character. Answers the controller to keep.</summary>
    public IAnimController? RefreshAnimController(CharacterComponent owner, Animator? animator, AnimationClip[]? clips)
    {
        if (mAnimatorOverrideController.Missing() || !HasClips && clips is not null)
            return owner.CreateAnimCtrller(animator, clips);

        mOwner = owner;
        mAnimCfgId = owner.CProperty?.AnimCfgId ?? 0;
        var old = mCurrentPlayParam;
        if (old is not null)
            owner.OnAnimSwitch(old.MState, "", false, [], "");
        CancelEnd(old);
        mCurrentPlayParam = null;
        Take(animator);
        if (old is { AnimState: AnimatorMState.Dead } && !owner.IsAlive)
            LieAgain(old.MState);
        else
            ResetState();
        return this;
    }

    /// <summary>Lets go of a model that goes back to its pool. Requests wait for the next one.</summary>
    public void ReleaseAnimator() => mAnimator = null;

    public virtual void ResetState()
    {
        mCurWeaponState = ResovlePlayerWeaponStyle();
        if (mOwner is not { IsAlive: false })
        {
            Play(StandState, AnimatorMState.GetState(StandState), false);
            return;
        }

        Fall(LyingState, FallenPart);
        if (IsReady)
            mAnimator!.Advance(FallenTime);
    }

    /// <summary>The state that shows a plain one with a weapon in hand.</summary>
    public string GetState(int weaponStyle, string normalState) =>
        mWeaponOverState.TryGetValue(weaponStyle, out var states) ? states.GetValueOrDefault(normalState, normalState) : normalState;

    /// <summary>Changes the layer of the walking legs.</summary>
    public void SetLayerMask(int index)
    {
        if (index == mCurrLayer)
            return;

        ResumeBattleState();
        mCurrLayer = index;
    }

    /// <summary>Lets the legs walk while the upper body fights.</summary>
    /// <param name="dir">The direction as the body sees it.</param>
    /// <param name="isBattle">A skill goes on meanwhile.</param>
    public void OnBattleMove(Vector3 dir, bool isBattle)
    {
        if (mAnimator.Missing())
            return;

        var isAlive = mOwner is not { IsAlive: false };
        mAnimator.SetLayerWeight(mCurrLayer, isAlive && isBattle ? LocalData.Instance.Globals.AttackAndMoveBlendWeight : 0);
        mAnimator.SetFloat(BlendX, isAlive ? dir.X : 0);
        mAnimator.SetFloat(BlendY, isAlive ? dir.Z : 0);
    }

    public void ResumeBattleState() => OnBattleMove(Vector3.Zero, false);

    public void SetSkillAnimOverlay(ISkillAnimOverlay? overlay) => MyLog.LogError("SetSkillAnimOverlay没有移植到该项目");

    protected virtual int ResovlePlayerWeaponStyle() => 0;

    static AnimatorController? LoadController(CharacterComponent? owner)
    {
        var model = LocalData.Instance.ModelConfigs.GetValueOrDefault(owner?.CProperty?.ModelCfgId ?? 0);
        var path = model?.sControllerPath is { Length: > 0 } own ? own : PathDef.BaseAnimatorPath;
        return BuiltIn.Load<AnimatorController>(path);
    }

    /// <summary>Shows a death again whose end has been told, or is about to be.</summary>
    void LieAgain(string state)
    {
        PlayMotion(new AnimPlayParameter(state, AnimatorMState.Dead) { startNormalizeTime = FallenPart }, false);
        if (IsReady)
            mAnimator!.Advance(FallenTime);
    }

    /// <summary>Lets an animator, which may come from another character, begin anew.</summary>
    void Take(Animator? animator)
    {
        mAnimator = animator;
        if (animator.Missing())
            return;

        animator.Controller = mAnimatorOverrideController;
        animator.Enabled = true;
        animator.Speed = 1;
        animator.SetLayerWeight(1, 0);
        animator.SetLayerWeight(2, 0);
    }
}
