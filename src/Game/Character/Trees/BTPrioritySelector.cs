namespace BT;

/// <summary>Runs the first of its children that may run, and cuts a later one short for it.</summary>
public sealed class BTPrioritySelector(BTPrecondition? precondition = null) : BTNode(precondition)
{
    BTNode? _activeChild;

    public override BTResult Tick()
    {
        var result = _activeChild?.Tick() ?? BTResult.Ended;
        if (result != BTResult.Running)
            Clear();
        return result;
    }

    public override void Clear()
    {
        _activeChild?.Clear();
        _activeChild = null;
    }

    protected override bool DoEvaluate()
    {
        if (children is null)
            return true;

        foreach (var child in children)
        {
            if (!child.Evaluate())
                continue;

            if (child != _activeChild)
                Clear();
            _activeChild = child;
            return true;
        }

        Clear();
        return false;
    }
}
