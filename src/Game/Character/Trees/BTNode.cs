using Engine;

namespace BT;

public enum BTResult
{
    Ended = 1,
    Running = 2,
}

/// <summary>A node of a behaviour tree: it is asked whether it may run, and then run step by step.</summary>
public class BTNode(BTPrecondition? precondition = null)
{
    List<BTNode>? _children;
    double _lastTimeEvaluated;

    /// <summary>Only for the log.</summary>
    public string name { get; set; } = "";

    /// <summary>Null until the first child is added.</summary>
    public List<BTNode>? children => _children;

    public BTPrecondition? precondition { get; } = precondition;

    /// <summary>The blackboard, from the moment the node is activated.</summary>
    public Database database { get; private set; } = null!;

    /// <summary>The seconds that must pass between two evaluations.</summary>
    public float interval { get; set; }

    public bool activated { get; private set; }

    /// <summary>Binds the node and all below it to a blackboard, once.</summary>
    public virtual void Activate(Database db)
    {
        if (activated)
            return;

        database = db;
        precondition?.Activate(db);
        foreach (var child in _children ?? [])
            child.Activate(db);
        activated = true;
    }

    /// <summary>Whether the node may run now.</summary>
    public bool Evaluate() => CheckTimer() && activated && precondition?.Check() != false && DoEvaluate();

    public virtual BTResult Tick() => BTResult.Ended;

    /// <summary>Abandons what is running.</summary>
    public virtual void Clear()
    {
    }

    public virtual void AddChild(BTNode? node)
    {
        _children ??= [];
        if (node is not null)
            _children.Add(node);
    }

    public virtual void RemoveChild(BTNode? node)
    {
        if (node is not null)
            _children?.Remove(node);
    }

    protected virtual bool DoEvaluate() => true;

    bool CheckTimer()
    {
        if (Time.Now - _lastTimeEvaluated <= interval)
            return false;

        _lastTimeEvaluated = Time.Now;
        return true;
    }
}
