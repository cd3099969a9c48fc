/*
 * Turns what a character does into requests: the methods pick a state name and a number from
 * AnimatorMState, then go through Play or PlayAt to PlayMotion. The name selects the clip, while
 * the number decides which later calls may replace it, as in OnStop and ResumeIdle. Dying takes
 * its own path, Fall, which drops the ends that wait and tells the owner at once when there is no
 * clip.
 */
using System.Numerics;
using Zell.Utils;

namespace Zell.Character;

partial class BaseAnimController
{
    const float TurnTransition = 0.1f;

    /// <summary>How far a corpse has fallen when it is first seen, and the seconds that it falls on at once.</summary>
    const float FallenPart = 0.9f;
    const float FallenTime = 0.09f;

    public virtual void OnMove(float curSpeed, bool bForceMove, Vector3 dir, bool isBattle)
    {
        var state = MoveState;
        if (state == "" || mCurrentPlayParam?.MState == state)
            return;

        // During a skill only the layer of the legs changes; the skill keeps its state and number.
        OnBattleMove(dir, isBattle);
        if (!isBattle)
            Play(state, AnimatorMState.Move, false);
    }

    public void OnTurn()
    {
        var state = MoveState;
        if (state == "" || mCurrentPlayParam is { AnimState: not AnimatorMState.Move })
            return;

        if (mCurrentPlayParam is { } current)
            current.transitionTime = GetTransiteTime(state, TurnTransition);
        Play(state, AnimatorMState.Move);
    }

    public virtual void OnStop()
    {
        if (mCurrentPlayParam is { AnimState: AnimatorMState.Move })
            Play(StandState, StandState == "building" ? AnimatorMState.Building : AnimatorMState.Stand);
        // Needed outside Move too, since a battle move sets the layer's weight without changing
        // the state.
        ResumeBattleState();
    }

    public void OnSkill(string animName, float speed)
    {
        if (mSkillClip2State.TryGetValue(animName, out var state))
            PlayAt(state, AnimatorMState.Skill, speed);
        else
            MyLog.LogWarning($"角色不存在技能动作：{animName}");
    }

    public virtual void ResumeIdle(int cancelState)
    {
        if (IsIn(cancelState))
            Play(StandState, AnimatorMState.Stand);
    }

    public virtual void Dead(float normalizedTime) => Fall(DeadState, normalizedTime);

    public virtual void Wound(float duration) => PlayFor("wound", AnimatorMState.Wound, duration);

    public virtual void Vertigo(float duration) => PlayFor("vertigo", AnimatorMState.Vertigo, duration);

    public virtual void OnIdleStateSwitch()
    {
    }

    public void OnRefreshLoopState()
    {
        // Names are compared, since "stand" and "standcombat" may both run under the number Stand.
        if (mCurrentPlayParam is { AnimState: AnimatorMState.Stand } stand && stand.MState != StandState)
            Play(StandState, AnimatorMState.Stand, false);
        else if (mCurrentPlayParam is { AnimState: AnimatorMState.Move } move && move.MState != MoveState)
            Play(MoveState, AnimatorMState.Move, false);
    }

    /// <summary>Whether the body is in a state; 0 stands for any.</summary>
    protected bool IsIn(int cancelState) => cancelState == 0 || mCurrentPlayParam?.AnimState == cancelState;

    /// <summary>Plays a movement so fast that it lasts the given seconds.</summary>
    protected void PlayFor(string name, int number, float duration)
    {
        var state = GetState(mCurWeaponState, name);
        // A clip of 2 seconds and a duration of 0.5 give speed 4; a duration of 0 or less gives 1.
        if (ClipOf(state) is { } clip)
            PlayAt(state, number, duration > 0 ? clip.Length / duration : 1);
    }

    void Fall(string state, float normalizedTime)
    {
        ResumeBattleState();
        // A second death, even while the first still waits for the animator, would tell the owner
        // twice.
        if (mCurrentPlayParam is { AnimState: AnimatorMState.Dead } || mqPending2NextFrame is { AnimState: AnimatorMState.Dead })
            return;

        // An old end called after this would play StandState and raise the body.
        mSignaledEvts.Clear();
        mCanceledEvts.Clear();
        var param = new AnimPlayParameter(state, AnimatorMState.Dead) { startNormalizeTime = normalizedTime };
        if (ClipOf(state) is not null)
        {
            param.endEvt = new AnimEndDead(this);
            PlayMotion(param, false);
            return;
        }

        MyLog.LogWarning("角色不存在 dead 动作");
        // No clip will end, so the death is recorded and told here; a request left waiting would
        // replace it in OnUpdate.
        mCurrentPlayParam = param;
        mqPending2NextFrame = null;
        mOwner?.OnDeadDone();
    }

    void PlayAt(string state, int number, float speed)
    {
        var request = Request(state, number);
        request.speed = speed;
        PlayMotion(request, true);
    }
}
