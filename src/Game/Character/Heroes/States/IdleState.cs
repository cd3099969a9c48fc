using System.Numerics;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero stands near the player.</summary>
public sealed class IdleState(HeroFsm root) : AbstractSingleState(root)
{
    /// <summary>Metres from the player at which he stands in him, as it looks from above.</summary>
    const float TooNear = 1;

    public override EHeroState Kind => EHeroState.Idle;

    public override void Enter()
    {
        Hero.ForceStop();
        Hero.ToggleCrouching();
    }

    public override void Exit() => Hero.ReleaseFollowPoint();

    public override EHeroState? CheckFunc() => Player switch
    {
        null => null,
        var player when !IsCrouching && Vector3.Distance(player.Position, Hero.Position) <= FightRadius && (SeesMonster || Hero.Watch.FindWayOut() is not null) =>
            EHeroState.Attack,
        _ when IsHelpNeeded => EHeroState.Save,
        var player when ToPlace > FollowRadius || Hero.IsApartFrom(player) => EHeroState.Follow,
        _ when !IsCrouching && CanHeal() => EHeroState.Attack,
        { IsMoving: false } when ToPlayer <= TooNear && ToPlace > TooNear => EHeroState.Offest,
        { IsDriving: true } => EHeroState.Drive,
        _ => null,
    };

    bool CanHeal()
    {
        foreach (var skill in Hero.Property.UnlockSkillList)
        {
            if (Hero.CanUseSkill() && Hero.IsSkillReady(skill) && PatientOf(skill, out _) is not null)
                return true;
        }

        return false;
    }
}
