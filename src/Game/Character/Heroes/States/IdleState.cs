/*
 * Keeps a hero standing by the player and picks what he does next. Each step turns him if need be
 * and works out isCalled, which CheckFunc reads right after. Leaving the state releases his follow
 * point.
 */
using System.Numerics;
using Engine;
using Zell.Network;
using Zell.Utils;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero stands near the player.</summary>
public sealed class IdleState(HeroFsm root) : AbstractSingleState(root)
{
    /// <summary>Metres from his place within which it isn't worth a step.</summary>
    const float Near = 1;

    /// <summary>Degrees from which on he would show the player his back.</summary>
    const float Back = 100;

    readonly Halting halting = new();
    bool isCalled;

    public override EHeroState Kind => EHeroState.Idle;

    public override void Enter()
    {
        Hero.ForceStop();
        Hero.StandEasy();
        Hero.ToggleCrouching();
    }

    public override void Exit() => Hero.ReleaseFollowPoint();

    public override void Update()
    {
        PlayAlong();
        isCalled = Player is not null && halting.IsDue(Player) && (UdpUnitWrapper.HasCompany || Hero.StandsBadly);
        // At 90 degrees off he stays as he is; at 120 he turns to the player.
        if (Player is { IsMoving: false } player && (player.Position - Hero.Position).HorizonDirection() is var way
            && Rotation.Angle(Hero.Direction, way) > Back)
            Hero.TurnDir(way, Hero.Property.Attr.TurnSpeed);
    }

    /// <summary>
    /// The first arm that fits wins: a threat comes before a fallen player, and a distant place
    /// before healing, stepping aside or riding along. The null arm leads, so the later ones have a
    /// player.
    /// </summary>
    public override EHeroState? CheckFunc() => Player switch
    {
        null => null,
        var player when !IsCrouching
            && (Hero.Watch.FindWayOut() is not null || (Vector3.Distance(player.Position, Hero.Position) <= FightRadius && SeesMonster)) =>
            EHeroState.Attack,
        _ when IsHelpNeeded => EHeroState.Save,
        var player when ToPlace > FollowRadius || Hero.IsApartFrom(player) => EHeroState.Follow,
        _ when !IsCrouching && CanHeal() => EHeroState.Attack,
        { IsMoving: false } player when (isCalled || Bystanders.SeemOne(player.Position, Hero.Position)) && ToPlace > Near => EHeroState.Offest,
        { IsDriving: true } => EHeroState.Drive,
        _ => null,
    };

    /// <summary>
    /// PatientOf gives null for a harmful skill, so only a ready one with somebody hurt counts. The
    /// attack state is where he then uses it.
    /// </summary>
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
