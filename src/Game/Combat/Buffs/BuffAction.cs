using System.Numerics;
using CSV;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A buff that takes the body over: its owner can do nothing, and is animated by it.</summary>
public abstract class BuffAction : BuffRuntime
{
    /// <summary>Seconds; a shorter movement isn't played.</summary>
    protected const float ShortestAnim = 0.033f;

    /// <summary>The values of <see cref="CSVBuffConfig.iRotationType"/>.</summary>
    const int AsAttackerFaces = 1, AwayFromAttacker = 2;

    protected BuffAction(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner, bool bPlayAnim)
        : base(srl, cfg, addUnitSrl, owner)
    {
        mbPlayAnim = bPlayAnim;
        if (owner.Missing())
        {
            Stop();
            return;
        }

        var push = -owner.Direction.HorizonDirection();
        mDirAtk2Def = -owner.Direction;
        if (SceneUnitContainer.GetUnit(addUnitSrl) is { } attacker)
        {
            mDirAtk2Def = (owner.Position - attacker.Position).HorizonDirection().Normalized();
            if (cfg.iRotationType == AsAttackerFaces)
                push = attacker.Direction;
        }

        push = cfg.iRotationType == AwayFromAttacker ? mDirAtk2Def : push;
        mMoveDir = Vector3.Transform(push.Normalized(), Rotation.Yaw(cfg.fRotation));
    }

    public override bool Invincible => true;

    /// <summary>The body's movement belongs to this buff.</summary>
    public bool mbPlayAnim { get; protected set; }

    protected Vector3 mMoveDir { get; }

    protected Vector3 mDirAtk2Def { get; }

    protected bool CanAnimate => mbPlayAnim && bPlayActionBufAnim;

    /// <summary>Seconds.</summary>
    protected float MoveTime => CfgData.iDuration / Milliseconds;

    /// <summary>Another such buff comes. Answers whether it may animate the body.</summary>
    /// <param name="type">Its kind.</param>
    /// <param name="replace">It takes the place of this one.</param>
    public abstract bool OnAddActionBuff(EBuffType type, out bool replace);

    public virtual void OnRemoveActionBuff(EBuffType type)
    {
    }

    /// <summary>Ends what the body does, but not the push that the same blow has given it.</summary>
    protected void Interrupt()
    {
        if (mOwner is not { IsControlledMoving: true, BuffMgr.ActionBuffCount: > 1 })
            mOwner.ForceStop();
        mOwner.SkillMgr?.ForceStopSkill();
    }

    /// <summary>Lets the body be hurt for what is left of a time, unless that is too little.</summary>
    protected void WoundForRest(float seconds, float least)
    {
        if (bPlayActionBufAnim && seconds - Age > least)
            mOwner.AnimController?.Wound(seconds - Age);
    }

    protected void ResumeIdle(int cancelState)
    {
        if (mbPlayAnim)
            mOwner.AnimController?.ResumeIdle(cancelState);
    }
}
