using System.Numerics;

namespace Engine;

/// <summary>A question for a way from one place to another.</summary>
public sealed class PathRequest(Vector3 from, Vector3 to, IPathUnit unit, IPathConsumer requester)
{
    readonly double madeAt = Time.Real;

    public Vector3 From { get; } = from;

    public Vector3 To { get; } = to;

    public IPathUnit Unit { get; } = unit;

    public IPathConsumer Requester { get; } = requester;

    public PathRequestKind Kind { get; init; }

    public PathOptions Options { get; init; } = PathOptions.Default;

    /// <summary>The seconds after which nobody needs the answer; 0 for ever.</summary>
    public float Lifetime { get; init; }

    /// <summary>The game time of the request.</summary>
    public double TimeStamp { get; init; } = Time.Now;

    public bool HasDecayed => Lifetime > 0 && Time.Real - madeAt > Lifetime;

    internal int Frame { get; set; }
}
