/*
 * Brings a hero to the fallen player and starts the rescue skill. Enter picks the patient or falls
 * back to idling, Update walks and then rescues, and CheckFunc ends the state. A pair of marks,
 * one on the patient and one on the hero, ties the two together.
 */
using Zell.Utils;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero goes to the fallen player and helps him up, unless another gets there first.</summary>
public sealed class SaveState(HeroFsm root) : AbstractSingleState(root)
{
    /// <summary>In metres.</summary>
    const float Reach = 1;

    MainPlayerComponent? mTarget;

    public override EHeroState Kind => EHeroState.Save;

    public override void Enter()
    {
        base.Enter();
        mTarget = Player is { myPlayerInfo.IsNearDeathState: true, mnRescurerNetSN: 0 } player ? player : null;
        // RootState has already made this state current, so switching here leaves it through Exit.
        if (mTarget is null || !Hero.IsAlive || Hero.mnRescureTargetNetSN != 0 || !Hero.IsSkillReady(Hero.SaveSkillId))
            Root.Switch(EHeroState.Idle);
    }

    public override void Update()
    {
        // Once anybody has claimed the patient, himself included, he takes no further steps.
        if (mTarget is not { mnRescurerNetSN: 0 } patient)
            return;

        if (ToPlayer <= Reach)
        {
            Rescue(patient);
        }
        else if (GivesUp())
        {
            Hero.ForceStop();
            Hero.TeleportTo(patient.Position);
        }
        else
        {
            Hero.MoveTo(patient.Position, EAIMoveType.PathNode);
        }
    }

    public override void Exit() => mTarget = null;

    /// <summary>
    /// His own claim keeps the state going while the patient is down; another's ends it.
    /// </summary>
    public override EHeroState? CheckFunc() =>
        mTarget is { myPlayerInfo.IsNearDeathState: true } patient && (patient.mnRescurerNetSN == 0 || patient.mnRescurerNetSN == Hero.Srl)
            ? null
            : EHeroState.Idle;

    void Rescue(MainPlayerComponent patient)
    {
        if (!Hero.CanUseSkill())
            return;

        Hero.ForceStop();
        Hero.TurnDir((patient.Position - Hero.Position).HorizonDirection(), Hero.Property.Attr.TurnSpeed);
        patient.mnRescurerNetSN = Hero.Srl;
        Hero.mnRescureTargetNetSN = patient.Srl;
        if (!Hero.UseSkill(Hero.SaveSkillId))
        {
            // Left set, the patient's mark would keep Update from trying again.
            patient.mnRescurerNetSN = 0;
            Hero.mnRescureTargetNetSN = 0;
        }
    }
}
