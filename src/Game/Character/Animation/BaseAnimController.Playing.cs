using Engine;
using Zell.GameData;

namespace Zell.Character;

partial class BaseAnimController
{
    const float LatestWithEffects = 0.1f;
    const float LatestRestart = 0.99f;

    readonly Queue<IAnimEvent> mSignaledEvts = new();
    readonly Queue<IAnimEvent> mCanceledEvts = new();
    readonly List<ISubAnimCtrl> mlSubAnimCtrl = [];
    readonly List<AnimPlayParameter> requests = [];

    /// <summary>A request that waits until the animator runs.</summary>
    AnimPlayParameter? mqPending2NextFrame;

    protected bool IsReady => mAnimator is { IsRunning: true };

    public virtual void OnUpdate()
    {
        if (mqPending2NextFrame is { } pending && IsReady && mCurrentPlayParam is not { bPaused: true })
        {
            mqPending2NextFrame = null;
            PlayMotion(pending, false);
        }

        while (mSignaledEvts.TryDequeue(out var signaled))
            signaled.Call();
        while (mCanceledEvts.TryDequeue(out var canceled))
            canceled.Cancel();
        UpdateCurrentAnim();
    }

    /// <summary>
    /// Plays a state that was lost while the body was hidden as if it had gone on. A newer request that waits comes first.
    /// </summary>
    public virtual void OnEnable()
    {
        DropAllButDeath(mSignaledEvts);
        DropAllButDeath(mCanceledEvts);
        if (mAnimator.Missing() || mqPending2NextFrame is not null || mCurrentPlayParam is not { bPaused: false } lost
            || IsShowing(lost.MState))
            return;

        var passed = ((float)Time.Now - lost.createdTime) / MathF.Max(GetClipLength(lost.MState), 1);
        lost.startNormalizeTime += MathF.Min(passed, LatestRestart);
        mOwner?.OnAnimSwitch(lost.MState, "", false, [], "");
        mCurrentPlayParam = null;
        PlayMotion(lost, false);
    }

    public void AddSubAnimCtrl(ISubAnimCtrl sub)
    {
        mlSubAnimCtrl.Add(sub);
        if (mCurrentPlayParam is { } current)
            sub.PlayMotion(null, current, true);
    }

    public void RemoveSubAnimCtrl(ISubAnimCtrl sub) => mlSubAnimCtrl.Remove(sub);

    /// <summary>Moves the body on at once.</summary>
    public void ForceUpdate(float deltaTime)
    {
        mAnimator.OrNull()?.Advance(deltaTime);
        foreach (var sub in mlSubAnimCtrl)
            sub.ForceUpdate(deltaTime);
    }

    public virtual void Pause()
    {
        if (mCurrentPlayParam is not { } current || mAnimator.Missing())
            return;

        current.bPaused = true;
        mAnimator.Speed = 0;
        foreach (var sub in mlSubAnimCtrl)
            sub.Pause();
    }

    public virtual void Resume()
    {
        if (mCurrentPlayParam is not { bPaused: true } current)
            return;

        current.bPaused = false;
        if (mAnimator.Exists())
            mAnimator.Speed = current.speed;
        foreach (var sub in mlSubAnimCtrl)
            sub.Resume();
    }

    public virtual void OnPlayEnd(bool bCancel)
    {
        if (!bCancel)
            Play(StandState, AnimatorMState.GetState(StandState));
    }

    public void OnDeadPlayEnd(bool bCancel) => mOwner?.OnDeadDone();

    protected void Play(string state, int number, bool bBlending = true) => PlayMotion(Request(state, number), bBlending);

    /// <summary>A fresh request for a state. Those that are over are used again, since a crowd asks for hundreds a second.</summary>
    protected AnimPlayParameter Request(string state, int number)
    {
        foreach (var known in requests)
        {
            if (known.AnimState == number && known.MState == state && known != mCurrentPlayParam && known != mqPending2NextFrame)
                return known.Renew();
        }

        requests.Add(new AnimPlayParameter(state, number));
        return requests[^1];
    }

    /// <summary>The one way to the animator. While it isn't running, the last request waits.</summary>
    protected virtual void PlayMotion(AnimPlayParameter param, bool bBlending)
    {
        var old = mCurrentPlayParam;
        if (old is { bPaused: true } || IsReady && old?.MState == param.MState && IsAnimStateLoop(param.MState) && IsShowing(param.MState))
        {
            CancelEnd(param);
            return;
        }

        if (!IsReady || mAnimatorOverrideController.Missing())
        {
            CancelEnd(mqPending2NextFrame);
            mqPending2NextFrame = param;
            return;
        }

        param.transitionTime = bBlending ? GetTransiteTime(param.MState) : 0;
        mAnimator!.CrossFade(param.MState, param.transitionTime, param.startNormalizeTime);
        mAnimator.Speed = param.speed;
        CancelEnd(old);
        CancelSignaledEnds();
        old?.ResetEvts();
        foreach (var sub in mlSubAnimCtrl)
            sub.PlayMotion(old, param, bBlending);
        mCurrentPlayParam = param;
        mqPending2NextFrame = null;
        TellSwitch(old, param);
    }

    /// <summary>Notes which events of the current movement are due; they are called in the next frame.</summary>
    protected virtual void UpdateCurrentAnim()
    {
        if (!IsReady || mCurrentPlayParam is not { bPaused: false } current || !IsShowing(current.MState))
            return;

        var time = mAnimator!.Current.Time;
        if (time >= 1 && !IsAnimStateLoop(current.MState))
        {
            if (current.endEvt is { } end)
                mSignaledEvts.Enqueue(end);
            current.ResetEvts();
            return;
        }

        foreach (var timed in current.lEvts)
        {
            if (timed.IsCallable(time))
                mSignaledEvts.Enqueue(timed);
        }
    }

    protected bool IsShowing(string state) => mAnimator.Exists() && mAnimator.Current.Name == state;

    /// <summary>Lets the owner change the effects and the sound that belong to its movement.</summary>
    void TellSwitch(AnimPlayParameter? old, AnimPlayParameter param)
    {
        var row = param.startNormalizeTime > LatestWithEffects
            ? null
            : LocalData.Instance.AnimConfigData.GetAnimConfig(mAnimCfgId, ClipOf(param.MState)?.Name ?? "", param.AnimState);
        IReadOnlyList<int> effects = row is null ? Array.Empty<int>() : row.iListAnimEffectId;
        mOwner?.OnAnimSwitch(old?.MState ?? "", param.MState, IsAnimStateLoop(param.MState), effects, row?.sSound ?? "");
    }

    /// <summary>The end of a death must never be lost: the server is told of it then.</summary>
    static void DropAllButDeath(Queue<IAnimEvent> events)
    {
        for (var left = events.Count; left > 0; left--)
        {
            if (events.Dequeue() is AnimEndDead death)
                events.Enqueue(death);
        }
    }

    /// <summary>Once another movement has begun, an end that was about to be told comes too late. The body would stand up from it.</summary>
    void CancelSignaledEnds()
    {
        for (var left = mSignaledEvts.Count; left > 0; left--)
        {
            var signaled = mSignaledEvts.Dequeue();
            (signaled is AnimEndEvt ? mCanceledEvts : mSignaledEvts).Enqueue(signaled);
        }
    }

    void CancelEnd(AnimPlayParameter? param)
    {
        if (param?.endEvt is not { } end)
            return;

        param.endEvt = null;
        mCanceledEvts.Enqueue(end);
    }
}
