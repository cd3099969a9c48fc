using System.Numerics;
using BT;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Zell.AI;

/// <summary>An action that sends somebody about. Without anybody to send it waits.</summary>
public abstract class BTActionMove : BTAction
{
    protected BTActionMove(IAIMoveable? mover, BTPrecondition? precondition) : base(precondition)
    {
        mMover = mover;
        interval = BTConfiguration.min_state_interval;
    }

    protected IAIMoveable? mMover { get; }

    /// <summary>One of so many directions, evenly spread around the compass.</summary>
    protected static Vector3 AnyOf(int directions) =>
        Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(World.Current.Random.Range(0, directions) * 360f / directions));

    /// <summary>Whether somebody is on a way over the grid, for a reason.</summary>
    protected static bool Walks(IAIMoveable mover, EAIMoveType reason) => mover.PathFinding && mover.RecentReqType == reason;

    /// <summary>The same, or on the navigation mesh.</summary>
    internal static bool WalksAnyhow(IAIMoveable mover, EAIMoveType reason) =>
        (mover.PathFinding || mover is MonsterComponent { NavMeshPathfinding: true }) && mover.RecentReqType == reason;

    protected static BTResult Go(IAIMoveable mover, Vector3 aim, EAIMoveType reason) =>
        mover.MoveTo(aim, reason) ? BTResult.Running : BTResult.Ended;

    protected override BTResult Execute() => mMover is null ? BTResult.Running : Execute(mMover);

    protected abstract BTResult Execute(IAIMoveable mover);

    /// <summary>The unit that is the chosen target; null when there is none, or it is gone.</summary>
    protected ISceneUnit? FindTarget() => SceneUnitContainer.GetUnit(database.GetTarget()?.UnitSrl ?? 0);
}
