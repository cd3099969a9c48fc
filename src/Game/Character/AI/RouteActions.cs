using System.Numerics;
using BT;
using Zell.Character;

namespace Zell.AI;

/// <summary>An action that walks a route, a leg at a time.</summary>
public abstract class BTActionRoute(IAIMoveable? mover, Queue<Vector3>? route) : BTActionMove(mover, null)
{
    protected override bool DoEvaluate() => route is { Count: > 0 } && mMover is not { PathFinding: true };

    protected override BTResult Execute(IAIMoveable mover)
    {
        if (route is null || mover.PathFinding)
            return BTResult.Running;

        return route.Count > 0 && NextNode(mover, route) is { } node ? Go(mover, node, EAIMoveType.PathNode) : BTResult.Ended;
    }

    /// <summary>Where the next leg leads; null for nowhere now.</summary>
    protected abstract Vector3? NextNode(IAIMoveable mover, Queue<Vector3> nodes);
}

/// <summary>Goes to the first place of a route. Taking it off the route is the walker's business.</summary>
public sealed class BTActionMoveTarget(IAIMoveable? mover, Queue<Vector3>? pathNode) : BTActionRoute(mover, pathNode)
{
    protected override Vector3? NextNode(IAIMoveable mover, Queue<Vector3> nodes) => mover.PathMovable ? nodes.Peek() : null;
}

/// <summary>Walks a route once.</summary>
public sealed class BTActionPathMove(IAIMoveable? mover, Queue<Vector3>? pathNode) : BTActionRoute(mover, pathNode)
{
    protected override Vector3? NextNode(IAIMoveable mover, Queue<Vector3> nodes)
    {
        if (!mover.PathMovable)
            return null;

        return mover.IsArrived(nodes.Peek()) ? nodes.Dequeue() : nodes.Peek();
    }
}

/// <summary>Walks a route there and back for ever.</summary>
public sealed class BTActionPathPingPong(IAIMoveable? mover, Queue<Vector3>? pathNode) : BTActionRoute(mover, pathNode)
{
    readonly Stack<Vector3> mPending = [];

    protected override Vector3? NextNode(IAIMoveable mover, Queue<Vector3> nodes)
    {
        var node = nodes.Dequeue();
        mPending.Push(node);
        if (nodes.Count > 0)
            return node;

        while (mPending.TryPop(out var passed))
            nodes.Enqueue(passed);
        return node;
    }
}
