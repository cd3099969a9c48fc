using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class CharacterMovable : IPathConsumer
{
    public static readonly PathOptions WalkOptions = new() { EscapeCells = 1, CornerCutting = false, NearestReachable = true };

    GridPath? mCurrentPath;
    PathRequest? mRequest;
    Quaternion mPathMoveEndRot = Quaternion.Identity;

    /// <summary>How the way was found that the character follows; null for one that leads straight to its end, whatever lies there.</summary>
    PathOptions? wayOptions;

    public bool PathFinding => mRequest is not null || mCurrentPath is not null;

    public EAIMoveType RecentReqType { get; set; }

    public virtual bool PathMovable => true;

    protected PathUnit mPathUnitProp { get; private set; } = new(1);

    /// <summary>How the next way may be found.</summary>
    protected PathOptions WayOptions { get; set; } = WalkOptions;

    /// <summary>Where the way ends that the character follows; null without one.</summary>
    public Vector3? PathEnd => mCurrentPath?.Last;

    /// <summary>How near the way that is still to go comes to a place, in metres.</summary>
    public float DistanceOfWay(Vector3 place)
    {
        var least = float.PositiveInfinity;
        var from = Position;
        for (var i = 0; i < mCurrentPath?.Count; i++)
        {
            var step = (mCurrentPath[i] - from) with { Y = 0 };
            var part = Math.Clamp(Vector3.Dot(place - from, step) / MathF.Max(step.LengthSquared(), float.Epsilon), 0, 1);
            least = MathF.Min(least, place.HorizonDistance(from + step * part));
            from = mCurrentPath[i];
        }

        return least;
    }

    public bool IsArrived(Vector3 position) => Position.HorizonDistance(position) <= min_arrive_distance;

    /// <summary>Frees a character that stands where nobody can.</summary>
    public void StepOntoOpenGround()
    {
        if (GeometryExtensions.IsWalkable(Position, 0))
            return;

        GeometryExtensions.GetNearestWalkablePos(Position, out var open);
        InnerUpdatePosition(GetExtendHeigth(open));
    }

    /// <summary>Looks for a way to a place and follows it. Answers false when the character is there already or can't go.</summary>
    public virtual bool MoveTo(Vector3 position, EAIMoveType moveType)
    {
        if (!MoveTo(position))
        {
            RecentReqType = EAIMoveType.None;
            return false;
        }

        RecentReqType = moveType;
        return true;
    }

    /// <summary>The same for no new reason.</summary>
    public virtual bool MoveTo(Vector3 position)
    {
        if (CanRot())
            TurnDir((position - Position).HorizonDirection(), RotateSpeed);
        if (!CanMove() || IsArrived(position))
            return false;

        mPathMoveEndRot = FacingTo(position);
        wayOptions = WayOptions;
        AskForWay(position, WayOptions);
        return true;
    }

    /// <summary>The same, and looks the given way in the end.</summary>
    public bool MoveTo(Vector3 position, Quaternion endRot, EAIMoveType moveType)
    {
        if (!MoveTo(position, moveType))
            return false;

        mPathMoveEndRot = endRot;
        return true;
    }

    /// <summary>Goes straight to a place.</summary>
    public bool MoveToDirectly(Vector3 position, EAIMoveType moveType)
    {
        if (!CanMove() || IsArrived(position))
            return false;

        RecentReqType = moveType;
        mPathMoveEndRot = FacingTo(position);
        mRequest = null;
        wayOptions = null;
        mCurrentPath = new GridPath(position);
        return true;
    }

    /// <summary>Takes the way that was found. Only the answer to the last question counts.</summary>
    public void ConsumePathResult(PathResult result)
    {
        if (result.Request == mRequest)
        {
            mRequest = null;
            if (result is { Status: PathStatus.Complete, Path: { } path })
                PostPathComplete(path);
            else
                OnPathFindingFailed();
        }

        PostPathConsume();
    }

    /// <summary>
    /// Something has closed the ground: the character looks for another way to where it goes, if this one leads through closed cells now.
    /// </summary>
    public void GoRound()
    {
        if (mRequest is not null || wayOptions is not { } options || mCurrentPath is not { Count: > 0 } path || IsFree(path, options))
            return;

        AskForWay(path.Last, options);
    }

    /// <summary>Ends the way that the character follows.</summary>
    public virtual void PathStop(bool bReachEnd)
    {
        if (!PathFinding)
            return;

        DropPath();
        Transform.Rotation = mPathMoveEndRot;
        OnStop();
        OnPathStop(bReachEnd);
    }

    protected virtual void PostPathComplete(GridPath path)
    {
        mfCurSpeed = ResolveCurSpeed(0, 0);
        mCurrentPath = path;
    }

    protected virtual void PostPathReqSent(PathRequest request)
    {
    }

    protected virtual void PostPathConsume()
    {
    }

    protected virtual void OnPathFindingFailed()
    {
    }

    /// <param name="bReachEnd">The character has arrived.</param>
    protected virtual void OnPathStop(bool bReachEnd)
    {
    }

    /// <summary>Follows the way for a frame. Answers whether the character moved.</summary>
    protected virtual bool ProcessPathMove()
    {
        if (mCurrentPath is not { } path || !CanMove())
            return false;

        MoveOri = MoveOrientation.Forward;
        while (path.Count > 0 && IsArrived(path.Next))
            path.TakeNext();
        if (path.Count == 0)
        {
            PathStop(true);
            return false;
        }

        var heading = (path.Next - Position).HorizonDirection();
        mfCurSpeed = ResolveCurSpeed(heading.X, heading.Z);

        // A step of a slow machine would lead past the place, and back, for ever.
        var step = MathF.Min(mfCurSpeed * MeanFrameTime(), heading.Length());
        heading = heading.Normalized();
        Advance(PastOthers(PastCorner(heading * step)));
        if (CanRot())
            TurnDir(heading, RotateSpeed > NoTurn ? RotateSpeed : 0);
        PostMoveDelta(heading);
        return true;
    }

    /// <summary>What a step becomes where somebody stands in the way.</summary>
    protected virtual Vector3 PastOthers(Vector3 step) => step;

    /// <summary>
    /// Whoever turns a little before a bend of his way would step over the corner of a closed cell, and stand there if he stopped. He goes past it.
    /// </summary>
    Vector3 PastCorner(Vector3 step)
    {
        if (wayOptions is null || GeometryExtensions.IsWalkable(Position + step) || !GeometryExtensions.IsWalkable(Position))
            return step;

        // What has closed the way since doesn't hold him for ever.
        var past = GeometryExtensions.FixFootStep(Position, step, Time.Delta);
        return past == Vector3.Zero ? step : past;
    }

    protected void DropPath()
    {
        mRequest = null;
        mCurrentPath = null;
    }

    void AskForWay(Vector3 goal, PathOptions options)
    {
        mRequest = new PathRequest(Position, goal, mPathUnitProp, this) { Options = options };
        PathService.Current.Queue(mRequest);
        PostPathReqSent(mRequest);
    }

    bool IsFree(GridPath path, PathOptions options)
    {
        var vehicle = options.IgnoresRoadblock ? null : Grids.Current.Roadblock;
        var from = Position;
        for (var i = 0; i < path.Count; i++)
        {
            if (vehicle?.Crosses(from, path[i]) == true || !GeometryExtensions.CanMoveAmount((path[i] - from).HorizonDirection(), from, 0))
                return false;

            from = path[i];
        }

        return true;
    }

    Quaternion FacingTo(Vector3 position) =>
        (position - Position).HorizonDirection().Normalized() is var way && way == Vector3.Zero ? Transform.Rotation : Rotation.Look(way);
}
