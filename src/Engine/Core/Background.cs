namespace Engine;

/// <summary>Runs work beside the game, on worker threads, and hands the results over at the start of a frame.</summary>
public sealed class Background
{
    readonly List<BackgroundJob> jobs = [];

    public Background() => World.Current.AddStep(FrameStage.Input, HandOver);

    /// <summary>Lets the work run within the frame that hands its result over, so that a test always sees the same.</summary>
    public bool RunsInFrame { get; set; }

    /// <summary>Lets work with a budget take as long as it needs, so that a slow machine plays the same game.</summary>
    public bool LiftsBudgets { get; set; }

    /// <summary>The milliseconds that such work may take in a frame.</summary>
    public static float Budget(float milliseconds) => World.Current.Get<Background>().LiftsBudgets ? int.MaxValue : milliseconds;

    /// <summary>Starts work that touches nothing of the game.</summary>
    public BackgroundWork<T> Run<T>(Func<T> work) => Run(work, result => result());

    /// <summary>Starts work that touches nothing of the game, and lets the main thread make something of the result.</summary>
    /// <param name="work">What a worker does.</param>
    /// <param name="finish">Takes the result by a call that fails as the work did.</param>
    public BackgroundWork<T> Run<TWork, T>(Func<TWork> work, Func<Func<TWork>, T> finish)
    {
        var handle = new BackgroundWork<T>();
        var task = new Task<TWork>(work);
        jobs.Add(new BackgroundJob(task, () => handle.Finish(() => finish(task.GetAwaiter().GetResult))));
        if (!RunsInFrame)
            task.Start(TaskScheduler.Default);
        return handle;
    }

    void HandOver()
    {
        var count = jobs.Count;
        for (int i = 0, left = count; left > 0; left--)
        {
            var job = jobs[i];
            if (RunsInFrame && job.Task.Status == TaskStatus.Created)
                job.Task.RunSynchronously(TaskScheduler.Default);
            if (!job.Task.IsCompleted)
            {
                i++;
                continue;
            }

            jobs.RemoveAt(i);
            job.Finish();
        }
    }

    readonly record struct BackgroundJob(Task Task, Action Finish);
}

/// <summary>Work that runs beside the game and ends with a result, or with nothing when it fails.</summary>
public sealed class BackgroundWork<T> : IWaitable
{
    public bool IsDone { get; private set; }

    public T? Result { get; private set; }

    /// <summary>What made the work fail, if it did.</summary>
    public Exception? Error { get; private set; }

    internal void Finish(Func<T> result)
    {
        try
        {
            Result = result();
        }
        catch (Exception error)
        {
            Error = error;
        }

        IsDone = true;
    }
}
