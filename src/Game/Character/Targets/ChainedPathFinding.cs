using System.Numerics;

namespace Zell.Character;

/// <summary>The places of a move that has several legs.</summary>
public sealed class ChainedPathFinding
{
    readonly Queue<Vector3> mTargets = new();

    public bool Valid => mTargets.Count > 0;

    public void AppendTarget(Vector3 point) => mTargets.Enqueue(point);

    public Vector3 Pop() => mTargets.Dequeue();

    public Vector3 Peek() => mTargets.Peek();
}
