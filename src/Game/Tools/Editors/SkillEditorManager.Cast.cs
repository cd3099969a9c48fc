using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

partial class SkillEditorManager
{
    /// <summary>Seconds up to which a press of Space is a tap.</summary>
    const float click_time = 0.25f;

    [ThreadStatic] static bool isCasting;

    [NotCopied] IModelUnit? mMove2Target;
    int mCurrentTargetSrl;
    double down_time;
    EClickState mClickState;

    public enum EventState
    {
        Idle = 0,
        MoveToTarget = 1,
        Attack = 2,
    }

    enum EClickState
    {
        None = 0,
        Down = 1,
        Wait = 2,
        Up = 3,
    }

    /// <summary>A new cast may start at once.</summary>
    public static bool SkillEnable => !isCasting;

    public EventState State { get; private set; }

    /// <summary>A cast runs.</summary>
    public bool mSkillCall { get; private set; }

    /// <summary>Seconds since the attack began.</summary>
    public float mfTimePast { get; private set; }

    /// <summary>Seconds since a cast was last asked for.</summary>
    public float skillTimer { get; private set; }

    /// <summary>What the state machine was told last in this cast.</summary>
    public string EventName { get; private set; } = "";

    float Range => (mMainPlayer?.SkillMgr as SkillManagerMain)?.GetMaxSkillRange(Attacker?.AtkSkillID ?? 0) ?? 0;

    /// <summary>Begins a cast, unless there is nobody to cast or nothing to be cast.</summary>
    public void CheckTarget()
    {
        if (mMainPlayer.Missing())
            return;

        ParseEvts();
        if (Data is null)
            return;

        mSkillCall = true;
        mCurrentTargetSrl = mMainPlayer.GetCombatTargetSrl(null);
        MyLog.Log($"检测到目标索引： {mCurrentTargetSrl}");
        State = EventState.Attack;
        if (SkillMain is null or { iAutolLockTarget: 1 } && SceneUnitContainer.GetUnit(mCurrentTargetSrl) is { } target)
        {
            mMove2Target = target;
            if (SafeZone.IsInSafeZone(target.Position))
                return;

            if (DistanceTo(target) > Range)
            {
                FsmSendEvent(nameof(MoveToTarget));
                return;
            }
        }

        isCasting = true;
    }

    public void MoveToTarget()
    {
        if (mMove2Target is { } target && mMainPlayer?.MoveTo(target.Position, EAIMoveType.TaskGuide) == true)
            State = EventState.MoveToTarget;
    }

    public void End()
    {
        if (mSkillCall)
            mMainPlayer.OrNull()?.AnimController?.ResumeIdle(AnimatorMState.Skill);
        isCasting = false;
        FsmSendEvent(nameof(Idle));
    }

    public void Idle()
    {
        mskillEvent = null;
        mSkillCall = false;
        mfTimePast = 0;
        EventName = "";
    }

    /// <summary>A skill that moves its caster can't be begun anew before it has ended.</summary>
    public void UseSkill()
    {
        skillTimer = 0;
        if (!SkillEnable && (GetEvt<SkillMoveEvt>(true) is not null || mfTimePast < Data?.fComboTime))
            return;

        FsmSendEvent(nameof(End));
        FsmSendEvent(nameof(CheckTarget));
    }

    /// <summary>A tap of Space casts once; holding it casts again and again.</summary>
    void InputSkill()
    {
        var input = Input.Current;
        if (input.WentDown(Key.Space))
        {
            down_time = Time.Now;
            mClickState = EClickState.Down;
        }
        var isTap = Time.Now - down_time <= click_time;
        if (input.IsHeld(Key.Space) && (mClickState == EClickState.Wait || mClickState == EClickState.Down && !isTap))
        {
            mClickState = EClickState.Wait;
            UseSkill();
        }

        if (input.WentUp(Key.Space))
        {
            if (mClickState == EClickState.Down && isTap)
                UseSkill();
            down_time = 0;
            mClickState = EClickState.Up;
        }

        if (input.WentUp(Key.J))
            skillTimer = 0;
    }

    void StepCast()
    {
        if (State != EventState.MoveToTarget)
        {
            StepAttack();
        }
        else if (mMove2Target is { } target && DistanceTo(target) < Range)
        {
            mMainPlayer!.ForceStop();
            State = EventState.Attack;
        }
    }

    /// <summary>Every event that is due is sent in this frame, so that none waits behind another of the same time.</summary>
    void StepAttack()
    {
        mfTimePast += Time.Delta;
        lbl_skillTime?.Text = $"SkillTime: {mfTimePast}";
        foreach (var evt in mlSkillEvt.Where(evt => !evt.Invoked).TakeWhile(evt => evt.CallTime <= mfTimePast))
        {
            EventName = GetName(evt);
            FsmSendEvent(EventName);
        }

        if (!(mfTimePast < Data?.fSkillTotalTime))
        {
            EventName = nameof(End);
            FsmSendEvent(EventName);
        }
    }

    float DistanceTo(ISceneUnit unit) => (unit.Position - mMainPlayer!.Position).HorizonSize();
}
