using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MonsterComponent
{
    /// <summary>Nearer to the main player than this, monsters walk on the navigation mesh, where they keep apart.</summary>
    const float NavMeshRange = 15;

    const float SampleRadius = 0.5f;

    /// <summary>
    /// Seconds for which the way round something is kept, and metres by which its goal may move meanwhile. Whoever looked for it anew at each of the
    /// goal's steps would never get on.
    /// </summary>
    const float Steady = 1, SameGoal = 2.5f;

    const float FullTurn = 360;

    NavAgent? mNavMeshAgent;
    double mfSetOutTime;
    bool mNavMeshEnterArea;

    /// <summary>A move on the navigation mesh is under way.</summary>
    public bool NavMeshPathfinding { get; private set; }

    bool IsOnNavMeshMove => NavMeshPathfinding && mNavMeshAgent is { Enabled: true };

    public override bool MoveTo(Vector3 position, EAIMoveType moveType)
    {
        if (!Object.ActiveInHierarchy || !mNavMeshEnterArea)
            return base.MoveTo(position, moveType);
        if (IsOnNavMeshMove && RecentReqType == moveType && mNavMeshAgent is { IsOnDetour: true } agent
            && Time.Now - mfSetOutTime < Steady && agent.Destination.HorizonDistance(position) < SameGoal)
            return true;

        var isAccepted = NavMeshMoveTo(position);
        RecentReqType = isAccepted ? moveType : EAIMoveType.None;
        return isAccepted;
    }

    /// <summary>A way over the grid takes the place of one on the mesh.</summary>
    public override bool MoveTo(Vector3 position)
    {
        if (IsOnNavMeshMove)
            PathStop(false);
        return base.MoveTo(position);
    }

    public override void PathStop(bool bReachEnd)
    {
        if (!IsOnNavMeshMove)
        {
            base.PathStop(bReachEnd);
            return;
        }

        DropPath();
        NavMeshStop();
        OnStop();
        OnPathStop(bReachEnd);
    }

    public override void ForceStop()
    {
        if (IsOnNavMeshMove)
            PathStop(false);
        else
            base.ForceStop();
    }

    /// <summary>Degrees a second.</summary>
    public float ResolveCurTurnSpeed() => myProperty?.RotateSpeed is > 0 and var seconds ? FullTurn / seconds : FullTurn;

    bool NavMeshMoveTo(Vector3 point)
    {
        if (mNavMeshAgent is not { } agent || !CanMove())
            return false;

        GeometryExtensions.GetNearestWalkablePos(point, out var goal);
        if (IsArrived(goal))
        {
            if (CanRot())
            {
                agent.UpdateRotation = false;
                TurnDir((point - Position).HorizonDirection(), RotateSpeed);
            }

            return false;
        }

        DropPath();
        StopTurning();
        NavMeshPathfinding = agent.Enabled = agent.UpdateRotation = true;
        agent.IsStopped = false;
        agent.Speed = mfCurSpeed = ResolveCurSpeed(0, 0);
        agent.IgnoresRoadblock = PassesVehicle;
        agent.Destination = goal;
        mfSetOutTime = Time.Now;
        PostMoveDelta(goal - Position);
        return true;
    }

    void NavMeshStop()
    {
        NavMeshPathfinding = false;
        if (mNavMeshAgent is not { } agent)
            return;

        agent.UpdateRotation = false;
        agent.IsStopped = true;
        agent.ResetPath();
        agent.Enabled = mNavMeshEnterArea;
    }

    void LeaveNavMesh()
    {
        if (IsOnNavMeshMove)
            PathStop(true);
        mNavMeshEnterArea = false;
        NavMeshStop();
    }

    void CheckNavMeshEnable()
    {
        if (!IsAlive || SceneUnitContainer.MainPlayer is not { } player)
            return;

        if (Position.HorizonDistance(player.Position) < NavMeshRange && CheckNavMeshAgent())
            mNavMeshEnterArea = mNavMeshAgent!.Enabled = true;
        else if (mNavMeshEnterArea)
            LeaveNavMesh();
    }

    /// <summary>Whether the monster stands on the mesh. It gets its agent when it first does.</summary>
    bool CheckNavMeshAgent()
    {
        if (!NavMesh.Current.SamplePosition(Position, SampleRadius, out _))
            return false;
        if (mNavMeshAgent is not null)
            return true;

        mNavMeshAgent = Object.Add<NavAgent>();
        mNavMeshAgent.Radius = myProperty?.CsvGenerator?.fCollision ?? 0;
        mNavMeshAgent.AngularSpeed = ResolveCurTurnSpeed();
        return true;
    }

    /// <summary>
    /// A monster whose way to something else leads through the player is led round him, a degree a frame if it comes at his very middle.
    /// </summary>
    static Vector3 BesidePlayer(Vector3 place, Vector3 velocity)
    {
        const float Room = 0.6f;
        if (SceneUnitContainer.MainPlayer is not { IsAlive: true, Position: var player } || place.HorizonDistance(player) is >= Room or 0
            || Vector3.Dot(player - place, velocity) <= 0)
            return place;

        var beside = player + Vector3.Transform((place - player).HorizonDirection().Normalized(), Rotation.Yaw(1)) * Room;
        return GeometryExtensions.IsWalkable(beside) ? beside with { Y = place.Y } : place;
    }

    /// <summary>Follows up the agent's steps, so that they count like any others, and ends the move at its goal.</summary>
    void CheckNavMeshIsArrive()
    {
        if (!IsOnNavMeshMove || mNavMeshAgent is not { } agent)
            return;

        agent.IsStopped = !CanMove() || IsControlledMoving;
        if (agent.IsStopped)
            return;

        agent.Speed = mfCurSpeed = ResolveCurSpeed(0, 0);
        InnerUpdatePosition(RecentReqType == EAIMoveType.ChaseTarget ? Position : BesidePlayer(Position, agent.Velocity));
        PostMoveDelta(agent.Velocity);
        if (!agent.PathPending && agent.RemainingDistance < min_arrive_distance)
            PathStop(false);
    }
}
