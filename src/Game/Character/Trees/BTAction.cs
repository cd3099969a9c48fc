/*
 * Turns repeated ticks into one Enter, an Execute per tick and one Exit. The status remembers
 * between ticks whether Enter has been called, and both an ended Execute and Clear go through
 * Leave. Subclasses override the three steps.
 */
using Zell.Utils;

namespace BT;

/// <summary>A leaf of a tree: something that is entered, done over some steps, and left.</summary>
public class BTAction(BTPrecondition? precondition = null) : BTNode(precondition)
{
    BTActionStatus _status = BTActionStatus.Ready;

    enum BTActionStatus
    {
        Ready = 1,
        Running = 2,
    }

    public override BTResult Tick()
    {
        if (_status == BTActionStatus.Ready)
        {
            Enter();
            _status = BTActionStatus.Running;
        }

        var result = Execute();
        if (result != BTResult.Running)
            Leave();
        return result;
    }

    public override void Clear() => Leave();

    public override void AddChild(BTNode? node) => MyLog.LogError("BTAction: Cannot add a node into BTAction.");

    public override void RemoveChild(BTNode? node) => MyLog.LogError("BTAction: Cannot remove a node into BTAction.");

    protected virtual void Enter() => Note("Enter");

    protected virtual void Exit() => Note("Exit");

    /// <summary>
    /// Unless overridden, the action runs on until somebody clears it.
    /// </summary>
    protected virtual BTResult Execute() => BTResult.Running;

    void Leave()
    {
        // An action that has ended is already Ready, so a Clear that follows, as from BTSequence,
        // does not call Exit twice.
        if (_status == BTActionStatus.Ready)
            return;

        Exit();
        _status = BTActionStatus.Ready;
    }

    void Note(string step)
    {
        if (BTConfiguration.ENABLE_BTACTION_LOG)
            MyLog.Log($"{step} {name} [{GetType().Name}]");
    }
}
