using System.Numerics;
using Zell.Utils;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero goes after the player, and runs when he is far behind.</summary>
public sealed class FollowState(HeroFsm root) : AbstractSingleState(root)
{
    /// <summary>Metres that his place moves before he looks for a new way.</summary>
    const float Drift = 3;

    Vector3? targetPos;

    public override EHeroState Kind => EHeroState.Follow;

    public override void Update()
    {
        PlayAlong();
        Hero.IsFlash |= ToPlayer >= SprintRadius;
        if (targetPos is not { } goal || Hero.CheckArrive(goal, false) || Hero.GetTargetPos().HorizonDistance(goal) > Drift)
            CheckTarget();
        else if (!Hero.PathFinding)
            Hero.MoveToNoObstacle(goal);
    }

    public override void Exit()
    {
        targetPos = null;
        Hero.IsFlash = false;
        Hero.PathStop();
    }

    /// <summary>Too far from his place he would leave the fight at once, and so get nowhere.</summary>
    public override EHeroState? CheckFunc()
    {
        if (!IsCrouching && (Hero.Watch.FindWayOut() is not null || (ToPlayer <= TurnRadius && SeesMonster && ToPlace <= FightRadius)))
            return EHeroState.Attack;
        if (IsHelpNeeded)
            return EHeroState.Save;

        return GivesUp() ? EHeroState.Idle : null;
    }

    void CheckTarget()
    {
        var place = Hero.GetTargetPos();
        targetPos = place;
        if (Hero.CheckArrive(place, true))
            Root.Switch(EHeroState.Idle);
        else
            Hero.MoveTo(place, EAIMoveType.PathNode);
    }
}
