using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Asks for a way to be shown, which nobody needs any more after half a second.</summary>
public sealed class QxPathRequester : IPathConsumer
{
    static readonly PathOptions Options = new() { NearestReachable = true };

    public Vector3 TargetPos { get; private set; }

    /// <summary>The last way that was found; null until the answer to the last request is there.</summary>
    public GridPath? RequestResult { get; private set; }

    public int attributes => -1;

    public void RequsteDisplayRoute(float r, Vector3 startPos, Vector3 targetPos)
    {
        RequestResult = null;
        TargetPos = targetPos;
        var unit = new GeometryExtensions.ModelProps(r, 0);
        PathService.Current.Queue(new PathRequest(startPos, targetPos, unit, this) { Options = Options, Lifetime = 0.5f });
    }

    public void ConsumePathResult(PathResult result) => RequestResult = result.Path;
}
