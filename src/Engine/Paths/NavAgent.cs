using System.Numerics;

namespace Engine;

/// <summary>Walks its object to a destination over the grid, turns it along the way and keeps it apart from other agents.</summary>
public sealed class NavAgent : Component, IPathUnit, IPathConsumer, IMovingObject
{
    /// <summary>How near a corner counts as reached, in seconds of walking.</summary>
    const float CornerTime = 0.05f;

    /// <summary>
    /// The seconds without getting on after which an agent looks for another way, or is content to stand in the crowd around its goal.
    /// </summary>
    const float Patience = 0.5f;

    /// <summary>How far from its goal, in radii, an agent still counts as standing around it.</summary>
    const float Crowd = 8;

    static readonly PathOptions Options = new() { EscapeCells = 4, NearestReachable = true };
    static readonly PathOptions StraightOptions = Options with { IgnoresRoadblock = true };

    [NotCopied] PathRequest? request;
    [NotCopied] GridPath? path;
    [NotCopied] GridPath? straight;
    [NotCopied] Vector3 destination;
    [NotCopied] float stuckTime;

    public float Radius { get; set; } = 0.5f;

    public int Attributes { get; set; }

    public ClimbLimits Limits { get; set; }

    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>Degrees a second.</summary>
    public float AngularSpeed { get; set; } = 360;

    /// <summary>Whether the agent turns its object along the way.</summary>
    public bool UpdateRotation { get; set; } = true;

    /// <summary>Goes for the very thing that others go round.</summary>
    public bool IgnoresRoadblock { get; set; }

    /// <summary>Stands still without forgetting the way.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Moves in place of the agent, when there is somebody who does.</summary>
    [field: NotCopied]
    public IMoveUnit? Mover { get; set; }

    public Vector3 Velocity { get; set; }

    /// <summary>The way is still being looked for.</summary>
    public bool PathPending => request is not null;

    public bool HasPath => path is not null;

    /// <summary>The way isn't straight, or is still being looked for.</summary>
    public bool IsOnDetour => request is not null || path is { Count: > 1 };

    /// <summary>
    /// Where the agent goes. Unless it can walk there straight, setting it looks for a way, which is there some frames later.
    /// </summary>
    public Vector3 Destination
    {
        get => destination;
        set
        {
            destination = value;
            if (IsStraightWay(value))
            {
                request = null;
                path = (straight ??= new GridPath(value)).LeadTo(value);
                return;
            }

            request = new PathRequest(Transform.Position, value, this, this) { Options = IgnoresRoadblock ? StraightOptions : Options };
            PathService.Current.Queue(request);
        }
    }

    /// <summary>The length of the rest of the way; 0 without one, also when none was found.</summary>
    public float RemainingDistance
    {
        get
        {
            var length = 0f;
            var place = Transform.Position;
            for (var i = 0; i < (path?.Count ?? 0); i++)
            {
                length += Flat(path![i] - place).Length();
                place = path[i];
            }

            return length;
        }
    }

    /// <summary>Where the agent stood on the ground when it last moved or was asked.</summary>
    internal Vector3 Place { get; private set; }

    /// <summary>Forgets the way and the destination.</summary>
    public void ResetPath()
    {
        request = null;
        path = null;
        Velocity = Vector3.Zero;
    }

    public void ConsumePathResult(PathResult result)
    {
        if (result.Request != request)
            return;

        request = null;
        path = result.Path;
    }

    /// <summary>Looks for the way anew, walking on meanwhile.</summary>
    internal void Reroute()
    {
        if (path is not null && request is null)
            Destination = destination;
    }

    internal void NotePlace() => Place = Flat(Transform.Position);

    protected override void OnShown() => NavMesh.Current.Add(this);

    protected override void OnHidden()
    {
        NavMesh.Current.Remove(this);
        ResetPath();
    }

    protected override void OnFrame()
    {
        if (path is null || IsStopped || Time.Delta <= 0)
        {
            Halt();
            return;
        }

        var place = Transform.Position;
        while (path.Count > 1 && Flat(path.Next - place).Length() <= Speed * CornerTime)
            path.TakeNext();
        var way = Flat(path.Next - place);
        var heading = way.Normalized();
        if (path.Count == 1 && way.Length() <= 0.01f)
        {
            path = null;
            Halt();
            return;
        }

        Velocity = NavMesh.Current.Steer(this, heading) * MathF.Min(Speed, path.Count == 1 ? way.Length() / Time.Delta : Speed);
        Walk(place);
        NotePlace();
        if (UpdateRotation)
            Turn(heading);
        NoteProgress(Vector3.Dot(Transform.Position - place, heading));
    }

    static Vector3 Flat(Vector3 vector) => vector with { Y = 0 };

    bool IsStraightWay(Vector3 goal)
    {
        var place = Transform.Position;
        return Grids.Current.GetGrid(place) is { } grid && grid.GetCell(place).HasRoom(this) && grid.GetCell(goal) is { Exists: true } end
            && end.HasRoom(this) && PathSmoother.IsClear(place, goal, grid, this)
            && (IgnoresRoadblock || Grids.Current.Roadblock?.Crosses(place, goal) != true);
    }

    void Halt()
    {
        if (Velocity == Vector3.Zero)
            return;

        Velocity = Vector3.Zero;
        Mover?.Stop();
    }

    void Walk(Vector3 place)
    {
        if (Mover is not null)
        {
            Mover.Move(Velocity, Time.Delta);
            return;
        }

        var step = Velocity * Time.Delta;
        if (Grids.Current.GetGrid(place) is { } grid)
        {
            if (grid.GetCell(place).HasRoom(this))
                step = grid.Slide(place, step, this);
            place += step;
            if (grid.TrySampleHeight(place, out var height))
                place.Y = height;
        }

        Transform.Position = place;
    }

    void NoteProgress(float distance)
    {
        stuckTime = distance < Speed * Time.Delta * 0.2f ? stuckTime + Time.Delta : 0;
        if (stuckTime < Patience)
            return;

        stuckTime = 0;
        if (RemainingDistance < Radius * Crowd)
            path = null;
        else
            Reroute();
    }

    void Turn(Vector3 heading)
    {
        if (Mover is not null)
        {
            Mover.Rotate(heading, AngularSpeed, Time.Delta);
            return;
        }

        var angle = Rotation.Angle(Transform.Forward, heading);
        var part = angle > 0 ? MathF.Min(AngularSpeed * Time.Delta / angle, 1) : 1;
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Rotation.Look(heading), part);
    }
}
