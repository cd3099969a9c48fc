using CSV;

namespace Zell.Character;

/// <summary>Holds its owner in the pose of somebody hurt, and takes that pose up again when other buffs have let go.</summary>
public abstract class BuffHeld(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner, bool bPlayAnim)
    : BuffAction(srl, cfg, addUnitSrl, owner, bPlayAnim)
{
    public override void OnStart()
    {
        base.OnStart();
        if (CanAnimate)
            mOwner.AnimController?.Wound(MoveTime);
    }

    public override void OnStop()
    {
        ResumeIdle(AnimatorMState.Wound);
        base.OnStop();
    }

    public override bool OnAddActionBuff(EBuffType type, out bool replace)
    {
        replace = GivesWayTo(type);
        mbPlayAnim &= type != EBuffType.Freeze;
        return true;
    }

    public override void OnRemoveActionBuff(EBuffType type)
    {
        if (type == EBuffType.Vertigo)
            return;

        mbPlayAnim = true;
        if (mOwner.BuffMgr is not { ActionBuffCount: > 1 })
            WoundForRest(MoveTime, 0);
    }

    protected abstract bool GivesWayTo(EBuffType type);
}
