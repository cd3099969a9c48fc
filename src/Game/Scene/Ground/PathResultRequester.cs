using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Asks whether a place can be reached, and how.</summary>
public sealed class PathResultRequester : IPathConsumer
{
    /// <summary>Whatever the asker wants to keep with the question.</summary>
    public object? Data { get; set; }

    public Vector3 TargetPos { get; private set; }

    /// <summary>The last answer; null until the answer to the last request is there.</summary>
    public PathResult? RequestResult { get; private set; }

    public int attributes => -1;

    public void RequestRouteResult(float r, Vector3 startPos, Vector3 targetPos)
    {
        RequestResult = null;
        TargetPos = targetPos;
        var unit = new GeometryExtensions.ModelProps(r, 0);
        PathService.Current.Queue(new PathRequest(startPos, targetPos, unit, this) { Kind = PathRequestKind.Inquiry });
    }

    public void ConsumePathResult(PathResult result) => RequestResult = result;
}
