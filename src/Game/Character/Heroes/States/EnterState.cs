/*
 * Walks a newly appeared hero to the place fixed on entry, and hands over to idling once he
 * arrives or GivesUp finds him stuck.
 */
using System.Numerics;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero has just appeared, and walks to his place.</summary>
public sealed class EnterState(HeroFsm root) : AbstractSingleState(root)
{
    Vector3 v3TargetPos;

    public override EHeroState Kind => EHeroState.EnterState;

    public override void Enter()
    {
        base.Enter();
        v3TargetPos = Hero.GetTargetPos();
        if (!Hero.CheckArrive(v3TargetPos, false))
            Hero.MoveTo(v3TargetPos, EAIMoveType.PathNode);
    }

    public override void Update()
    {
        // When a path has ended short of the place, he is sent off again.
        if (!Hero.PathFinding && !Hero.CheckArrive(v3TargetPos, false))
            Hero.MoveToNoObstacle(v3TargetPos);
    }

    public override EHeroState? CheckFunc() => Hero.CheckArrive(v3TargetPos, false) || GivesUp() ? EHeroState.Idle : null;
}
