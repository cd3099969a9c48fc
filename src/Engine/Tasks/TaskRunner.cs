namespace Engine;

/// <summary>Steps the resumable tasks once a frame.</summary>
public sealed class TaskRunner
{
    readonly List<TaskHandle> tasks = [];

    public int Count => tasks.Count;

    /// <summary>Starts a task and takes its first step before returning. With an owner it ends when the owner stops running.</summary>
    public TaskHandle Start(IEnumerator<IWaitable?> steps, Component? owner = null)
    {
        var task = new TaskHandle(steps, owner);
        task.Step();
        if (!task.IsDone)
            tasks.Add(task);
        return task;
    }

    public void StopOwnedBy(Component owner)
    {
        for (var i = 0; i < tasks.Count; i++)
        {
            if (tasks[i].Owner == owner)
                tasks[i].Stop();
        }
    }

    internal void Step() => Step(false);

    internal void StepAfterFrame() => Step(true);

    void Step(bool frameEnded)
    {
        var count = tasks.Count;
        for (var i = 0; i < count; i++)
        {
            if (tasks[i].WaitsForFrameEnd == frameEnded)
                tasks[i].Step(frameEnded);
        }

        tasks.RemoveAll(task => task.IsDone);
    }
}
