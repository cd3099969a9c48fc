using System.Numerics;

namespace Engine;

/// <summary>The grid seen as a navigation mesh: places to stand on, ways with corners, and agents that keep apart.</summary>
public sealed class NavMesh : IPathConsumer
{
    /// <summary>The part of their radii that agents keep between them.</summary>
    const float Touch = 0.8f;

    static readonly PathUnit Anybody = new(0);

    readonly List<NavMeshBuilder> builders = [];
    readonly List<NavAgent> agents = [];

    /// <summary>The directions away from those whom the steered agent touches.</summary>
    readonly List<Vector3> touched = [];

    int notedFrame = -1;

    public static NavMesh Current => World.Current.Get<NavMesh>();

    /// <summary>Finds the open place nearest to a point, within a radius.</summary>
    public static bool FindPlace(Vector3 point, float radius, out Vector3 place)
    {
        place = point;
        if (Grids.Current.GetGrid(point) is not { } grid)
            return false;

        var cell = grid.FindNearest(point, Anybody, (int)MathF.Ceiling(radius / grid.CellSize));
        if (!cell.Exists)
            return false;

        var reach = new Vector3(grid.CellSize * 0.49f);
        place = Vector3.Clamp(point, cell.Position - reach, cell.Position + reach);
        place.Y = grid.TrySampleHeight(place, out var height) ? height : cell.Position.Y;
        return Vector2.Distance(new Vector2(place.X, place.Z), new Vector2(point.X, point.Z)) <= radius;
    }

    /// <summary>Like <see cref="FindPlace"/>, but there is only a mesh where a builder made one.</summary>
    public bool SamplePosition(Vector3 point, float radius, out Vector3 place)
    {
        place = point;
        return IsBuiltAt(point) && FindPlace(point, radius, out place);
    }

    /// <summary>
    /// Lists the corners of the way between two points, both included. Without a way there are none, and the answer is false.
    /// </summary>
    public bool CalculatePath(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Clear();
        var options = new PathOptions { EscapeCells = 2, NearestReachable = true };
        if (PathService.Current.Find(new PathRequest(from, to, Anybody, this) { Options = options }).Path is not { } path)
            return false;

        while (path.Count > 0)
            corners.Add(path.TakeNext());
        return true;
    }

    void IPathConsumer.ConsumePathResult(PathResult result)
    {
    }

    internal void Add(NavMeshBuilder builder) => builders.Add(builder);

    internal void Remove(NavMeshBuilder builder) => builders.Remove(builder);

    internal void Add(NavAgent agent)
    {
        agents.Add(agent);
        agent.NotePlace();
    }

    internal void Remove(NavAgent agent) => agents.Remove(agent);

    /// <summary>Lets the agents on a builder's mesh look for their ways anew.</summary>
    internal void Reroute(NavMeshBuilder builder)
    {
        foreach (var agent in agents)
        {
            if (builder.Covers(agent.Transform.Position))
                agent.Reroute();
        }
    }

    /// <summary>Turns an agent's heading away from others around it, and stops it before it would walk into them.</summary>
    internal Vector3 Steer(NavAgent agent, Vector3 heading)
    {
        if (notedFrame != Time.Frame)
            NotePlaces();

        touched.Clear();
        foreach (var other in agents)
        {
            var away = agent.Place - other.Place;
            var reach = agent.Radius + other.Radius;
            if (away.LengthSquared() >= reach * reach || other == agent)
                continue;

            var distance = away.Length();
            away = distance > Rotation.Smallest ? away / distance : Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(agent.Id * 137.5f));
            heading += away * (1 - distance / reach);
            if (distance < reach * Touch)
                touched.Add(away);
        }

        foreach (var away in touched)
            heading += away * MathF.Max(-Vector3.Dot(heading, away), 0);
        return heading.LengthSquared() > 1 ? heading.Normalized() : heading;
    }

    /// <summary>Everybody is compared with everybody, so each place is read only once a frame.</summary>
    void NotePlaces()
    {
        notedFrame = Time.Frame;
        foreach (var agent in agents)
            agent.NotePlace();
    }

    bool IsBuiltAt(Vector3 point)
    {
        foreach (var builder in builders)
        {
            if (builder.Covers(point))
                return true;
        }

        return false;
    }
}
