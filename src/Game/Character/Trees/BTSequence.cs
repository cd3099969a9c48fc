/*
 * Steps through its children by an index that outlasts the tick. Evaluate asks only the child
 * whose turn it is, Tick runs that child, and each later child gets its first tick in a later
 * pass.
 */
namespace BT;

/// <summary>Runs its children one after the other. When one may not go on, it begins with the first again.</summary>
public sealed class BTSequence(BTPrecondition? precondition = null) : BTNode(precondition)
{
    const int Nobody = -1;

    int _activeIndex = Nobody;

    public override BTResult Tick()
    {
        if (children is not { Count: > 0 })
            return BTResult.Ended;

        var index = _activeIndex = Math.Max(_activeIndex, 0);
        var result = children[index].Tick();
        if (result != BTResult.Ended)
            return result;

        children[index].Clear();
        // With three children, the end of child 0 gives index 1 and Running; the end of child 2
        // gives Nobody and Ended.
        _activeIndex = index + 1 < children.Count ? index + 1 : Nobody;
        return _activeIndex == Nobody ? BTResult.Ended : BTResult.Running;
    }

    public override void Clear()
    {
        _activeIndex = Nobody;
        for (var i = 0; i < children?.Count; i++)
            children[i].Clear();
    }

    protected override bool DoEvaluate()
    {
        if (children is not { Count: > 0 })
            return true;
        if (_activeIndex == Nobody)
            return children[0].Evaluate();
        // A child also refuses while its interval has not passed, and that too resets the
        // sequence.
        if (children[_activeIndex].Evaluate())
            return true;

        children[_activeIndex].Clear();
        _activeIndex = Nobody;
        return false;
    }
}
