/*
 * Moves the hero to the place read on entry; Update itself switches to idling when he arrives,
 * can't start a path or is stuck.
 */
using System.Numerics;

namespace Zell.Character.Battle.Player.Hero;

/// <summary>The hero steps out of the player's way.</summary>
public sealed class OffestState(HeroFsm root) : AbstractSingleState(root)
{
    Vector3 targetPos;

    public override EHeroState Kind => EHeroState.Offest;

    public override void Enter()
    {
        base.Enter();
        targetPos = Hero.GetTargetPos();
    }

    public override void Update()
    {
        // MoveTo is called only while no path is under way.
        if (Hero.CheckArrive(targetPos, true) || !(Hero.PathFinding || Hero.MoveTo(targetPos, EAIMoveType.PathNode)) || GivesUp())
            Root.Switch(EHeroState.Idle);
    }
}
