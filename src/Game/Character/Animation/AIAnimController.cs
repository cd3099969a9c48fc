/*
 * Chooses states for monsters and pets by whether the owner fights or sleeps, and hands them to
 * PlayMotion in the base class. OnUpdate first lets the base tell the events that are due, then
 * may start a fidget from plain standing. The end of a fidget goes through OnPlayEnd, which plays
 * StandState again. Walks begin at a random point of their clip, so that neighbours differ.
 */
using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Animates monsters and pets: a crowd of them never moves in step.</summary>
public class AIAnimController(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips)
    : BaseAnimController(owner, animator, clips)
{
    /// <summary>Somebody who stands fidgets once in so many frames.</summary>
    const int FidgetOdds = 180;

    AnimEndEvt? fidgetEnd;

    CharacterCombat? mController => mOwner as CharacterCombat;

    protected override string StandState => GetState(mCurWeaponState, IsFighting ? "standcombat" : IsAsleep ? "sleep" : "stand");

    protected override string MoveState => GetState(mCurWeaponState, IsFighting ? "movecombat" : "move");

    protected override string DeadState => GetState(mCurWeaponState, mController is { IsInBattle: false } ? "deadcombat" : "dead");

    /// <summary>Nearly all of them fall in a fight.</summary>
    protected override string LyingState => GetState(mCurWeaponState, "dead");

    bool IsFighting => mController is { IsInBattle: true };

    bool IsAsleep => mOwner?.CProperty is HomePetProperty { MotionState: PlayerMotionState.Sleeping };

    public override void OnUpdate()
    {
        base.OnUpdate();
        // OnStop and OnRefreshLoopState can play "sleep" under the number Stand, so the name has
        // to be checked too.
        if (mCurrentPlayParam is not { AnimState: AnimatorMState.Stand } stand || stand.MState == "sleep")
            return;

        if (World.Current.Random.Range(0, FidgetOdds) == 1)
            Fidget();
    }

    /// <summary>Scratches or shakes himself, if he knows how.</summary>
    public void Fidget()
    {
        var fidget = GetState(mCurWeaponState, "standIdle");
        if (ClipOf(fidget) is null)
            return;

        var request = Request(fidget, AnimatorMState.StandIdle);
        request.endEvt = fidgetEnd ??= new AnimEndEvt(this);
        PlayMotion(request, true);
    }

    public override void OnMove(float curSpeed, bool bForceMove, Vector3 dir, bool isBattle)
    {
        var state = MoveState;
        // A walk that is current and showing goes on; otherwise each call would restart it at
        // another random point.
        if (state == "" || mCurrentPlayParam?.MState == state && IsShowing(state))
            return;

        var walk = Request(state, AnimatorMState.Move);
        walk.startNormalizeTime = World.Current.Random.Value;
        PlayMotion(walk, false);
    }

    public override void ResumeIdle(int cancelState)
    {
        // The number follows the name, so "standcombat" gets 2 and not Stand, and OnUpdate won't
        // fidget from it.
        if (IsIn(cancelState))
            Play(StandState, AnimatorMState.GetState(StandState), false);
    }
}
