namespace Engine;

/// <summary>A running task, to be waited for or stopped.</summary>
public sealed class TaskHandle : IWaitable
{
    readonly IEnumerator<IWaitable?> steps;
    IWaitable? awaited;
    bool isStepping;

    internal TaskHandle(IEnumerator<IWaitable?> steps, Component? owner)
    {
        this.steps = steps;
        Owner = owner;
    }

    public bool IsDone { get; private set; }

    /// <summary>What stopped the task before its end, if anything did.</summary>
    public Exception? Error { get; private set; }

    internal Component? Owner { get; }

    /// <summary>The task that goes on when this one ends.</summary>
    internal TaskHandle? Outer { get; private set; }

    internal bool WaitsForFrameEnd => awaited == Wait.EndOfFrame;

    /// <summary>Ends the task where it stands. What waits for it goes on at its next step.</summary>
    public void Stop()
    {
        if (IsDone)
            return;

        IsDone = true;
        if (!isStepping)
            steps.Dispose();
    }

    /// <summary>Goes on if what the task waits for is done, up to the next wait.</summary>
    internal void Step(bool frameEnded = false)
    {
        if (isStepping || IsDone || !(WaitsForFrameEnd ? frameEnded : awaited?.IsDone ?? true))
            return;

        isStepping = true;
        try
        {
            do
            {
                if (!steps.MoveNext())
                {
                    IsDone = true;
                    break;
                }

                awaited = steps.Current;
                if (awaited is TaskHandle inner)
                    inner.Outer = this;
            }
            while (!IsDone && awaited is { IsDone: true });
        }
        catch (Exception error)
        {
            IsDone = true;
            Error = error;
            Log.Error("A task failed", error);
        }

        isStepping = false;
        if (!IsDone)
            return;

        steps.Dispose();
        Outer?.Step(frameEnded);
    }
}
