using System.Numerics;
using CSV;

namespace Zell.Character;

/// <summary>Makes its owner reel, and can push it away.</summary>
public sealed class BuffKnockBack : BuffAction
{
    const float NoPush = 0.01f;

    /// <summary>The values of <see cref="CSVBuffConfig.iTargetFace"/>.</summary>
    const int AgainstPush = 0, ToAttacker = 2, FromAttacker = 3;

    public BuffKnockBack(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner, bool bPlayAnim)
        : base(srl, cfg, addUnitSrl, owner, bPlayAnim) => Expect(EBuffType.KnockBack, "BuffBlowUp");

    public override float Duration => MathF.Max(ReelTime, MoveTime);

    public override bool Invincible => false;

    float ReelTime => CfgData.iStiffDuraion / Milliseconds;

    public override void OnStart()
    {
        base.OnStart();
        if (CanAnimate && ReelTime > ShortestAnim)
        {
            Interrupt();
            mOwner.AnimController?.Wound(ReelTime);
        }

        if (CfgData.fHorizonDistance > NoPush)
            mOwner.ApplyContrlMove(new ContrlKnockBack(mMoveDir, MoveTime, CfgData.fHorizonDistance, mOwner));

        var facing = CfgData.iTargetFace switch
        {
            AgainstPush => -mMoveDir,
            ToAttacker => -mDirAtk2Def,
            FromAttacker => mDirAtk2Def,
            _ => Vector3.Zero,
        };
        mOwner.TurnDir(facing, 0);
    }

    public override void OnStop()
    {
        ResumeIdle(AnimatorMState.Wound);
        base.OnStop();
    }

    public override bool OnAddActionBuff(EBuffType type, out bool replace)
    {
        replace = type == EBuffType.KnockBack;
        mbPlayAnim &= type != EBuffType.Freeze;
        return type is not (EBuffType.Absorb or EBuffType.Stiff);
    }

    public override void OnRemoveActionBuff(EBuffType type)
    {
        if (type != EBuffType.Freeze)
            return;

        mbPlayAnim = true;
        WoundForRest(ReelTime, ShortestAnim);
    }
}
