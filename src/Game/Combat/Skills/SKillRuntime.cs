using System.Numerics;
using CSV;
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Character;

/// <summary>One skill of one unit: a timeline of events that is built once and played at every cast.</summary>
public partial class SKillRuntime
{
    const int KeepsFacingTarget = 1;

    /// <summary>The part of the time before a blow lands in which it can still be broken off.</summary>
    const float WindUp = 0.85f;

    readonly CSVSkill mDataSkill;
    readonly CSVSkillMain? mDataSkillMain;

    /// <summary>The events that belong to this cast only.</summary>
    readonly List<ISkillEvent> mlRuntimeSkillEvt = [];

    /// <summary>Seconds for which the caster turns after his target, wherever that goes.</summary>
    float followTime;

    bool mbEnded;

    public SKillRuntime(CSVSkill data, CharacterCombat owner)
    {
        mDataSkill = data;
        mDataSkillMain = LocalData.Instance.SkillMains.GetValueOrDefault(data.iSkillID);
        mOwner = owner;
        ParseEvts();
    }

    public virtual CSVSkill Data => mDataSkill;

    public SkillTargetMark? Target { get; set; }

    /// <summary>The serials of the bullets of this cast.</summary>
    public List<int> CreatedBullets { get; } = [];

    /// <summary>Seconds since the cast.</summary>
    public float TimePast { get; protected set; }

    public bool IsEnd => TimePast >= mDataSkill.fSkillTotalTime;

    public virtual bool IsCharging => false;

    /// <summary>It is a blow without a leap or a long breath, for which the arm is still on its way up.</summary>
    public bool IsDrawingBack => mDataSkill is { iListMoves: [], iBreakSkill: 0, iListBullets: [var bullet, ..] }
        && LocalData.Instance.EvtBullets.TryGetValue(bullet, out var blow) && TimePast < blow.fStartTime * WindUp;

    /// <summary>The dash that is still to come.</summary>
    public SkillMoveEvt? Dash
    {
        get
        {
            for (var i = 0; i < mlSkillEvt.Count && mDataSkill.iListMoves.Count > 0; i++)
            {
                if (mlSkillEvt[i] is SkillMoveEvt { Invoked: false } dash)
                    return dash;
            }

            return null;
        }
    }

    public virtual bool Movable => IsFree;

    public virtual bool Endable => IsFree;

    public virtual bool Rotable => IsFree;

    /// <summary>How the caster stands and moves meanwhile; null for as always.</summary>
    public ISkillAnimOverlay? mAnimOverlay { get; set; }

    /// <summary>Where whoever is aimed at stands to whom the caster turns yet; null for a skill that goes straight ahead.</summary>
    public Vector3? Aim => followTime > 0 ? Target?.Pos : null;

    protected CharacterCombat mOwner { get; }

    /// <summary>All events, the earliest first.</summary>
    protected List<ISkillEvent> mlSkillEvt { get; } = [];

    bool IsFree => TimePast > mDataSkill.fCtrlLimitTime;

    /// <summary>Begins a cast.</summary>
    public virtual void Reset(SkillTargetMark? target)
    {
        Target = target;
        TimePast = 0;
        mbEnded = false;
        DropRuntimeEvts();
        foreach (var evt in mlSkillEvt)
            evt.Reset();
    }

    /// <summary>Events of the same time fire in the order in which they were added.</summary>
    public virtual void AppendSkillEvt(ISkillEvent evt)
    {
        var index = 0;
        while (index < mlSkillEvt.Count && mlSkillEvt[index].CallTime <= evt.CallTime)
            index++;
        mlSkillEvt.Insert(index, evt);
    }

    /// <summary>Adds an event to this cast only.</summary>
    public virtual void AppendRuntimeEvt(ISkillEvent evt)
    {
        AppendSkillEvt(evt);
        mlRuntimeSkillEvt.Add(evt);
    }

    public virtual void OnUpdate()
    {
        TimePast += Time.Delta;
        UpdateEvts(TimePast);
        SkillTurn();
    }

    /// <summary>The button was let go. Answers whether the skill goes on.</summary>
    public virtual bool OnChargeStop()
    {
        mOwner.OnSkillChargeStop(mDataSkill.iSkillID);
        return true;
    }

    /// <summary>Ends the cast; the owner hears of it once, however often it is ended.</summary>
    /// <param name="bForceCancel">The skill was cut short.</param>
    /// <param name="bNoResumeAnim">Another movement follows, so the caster doesn't go back to standing.</param>
    public void End(bool bForceCancel, bool bNoResumeAnim)
    {
        if (!mbEnded)
        {
            mbEnded = true;
            Close(bForceCancel, bNoResumeAnim);
        }

        // Whoever heard of the end may have cast the skill again.
        if (mbEnded)
            TimePast = float.MaxValue;
    }

    public virtual void OverwriteSpeed(ref float speed)
    {
    }

    protected virtual void OnCallEvt(ISkillEvent evt) => evt.Call(this);

    /// <summary>An event that was called in vain is called again in the next frame, and holds up no other.</summary>
    protected virtual void UpdateEvts(float localTime)
    {
        for (var i = 0; i < mlSkillEvt.Count && TimePast == localTime; i++)
        {
            var evt = mlSkillEvt[i];
            if (evt.Invoked)
                continue;
            if (!evt.IsCallable(localTime))
                return;

            OnCallEvt(evt);
        }
    }

    void Close(bool bForceCancel, bool bNoResumeAnim)
    {
        foreach (var evt in mlSkillEvt)
        {
            if (evt is SkillAttachWeaponEvt { Invoked: false })
                evt.Call(this);
            bNoResumeAnim |= evt is SkillEnterFakeDeathEvt;
        }

        DropRuntimeEvts();
        foreach (var srl in CreatedBullets)
            SceneUnitContainer.GetUnit<BulletComponent>(srl)?.OnCreateSkillDone();
        CreatedBullets.Clear();

        if (mAnimOverlay is not null)
            mOwner.AnimController?.SetSkillAnimOverlay(null);
        if (!bNoResumeAnim)
            mOwner.AnimController?.ResumeIdle(AnimatorMState.Skill);
        mOwner.OnSkillEnd(mDataSkill.iSkillID, bForceCancel);
    }

    void DropRuntimeEvts()
    {
        foreach (var evt in mlRuntimeSkillEvt)
            mlSkillEvt.Remove(evt);
        mlRuntimeSkillEvt.Clear();
    }

    void SkillTurn()
    {
        var prey = SceneUnitContainer.GetUnit(Target?.UnitSrl ?? 0);
        if (TimePast < followTime && prey is not null)
            mOwner.SkillTurnTo(prey.Position);

        // The player's own blow follows whom it was begun for.
        if (Target is { } target && mDataSkillMain is { iAutolLockTarget: KeepsFacingTarget } && mOwner is not MonsterComponent)
            mOwner.SkillTurnTo(mOwner is MainPlayerComponent && prey is not null ? prey.Position : target.Pos);
    }
}
