using System.Diagnostics;

namespace Engine;

/// <summary>Answers path requests one after the other, in the frames after they were made and within a time a frame.</summary>
public sealed class PathService
{
    readonly Queue<PathRequest> waiting = [];
    readonly PathSearch search = new();
    readonly PathSearch urgentSearch = new();
    PathRequest? running;

    public PathService() => World.Current.AddStep(FrameStage.Input, Answer);

    public static PathService Current => World.Current.Get<PathService>();

    /// <summary>The time that searches may take in a frame.</summary>
    public float MillisecondsPerFrame { get; set; } = 4;

    /// <summary>What steps cost in this scene; null for plain distances.</summary>
    public MoveCost? Costs { get; set; }

    public int WaitingCount => waiting.Count + (running is null ? 0 : 1);

    public void Queue(PathRequest request)
    {
        request.Frame = Time.Frame;
        waiting.Enqueue(request);
    }

    /// <summary>Answers at once, whatever time that takes.</summary>
    public PathResult Find(PathRequest request)
    {
        urgentSearch.Begin(request, Costs);
        urgentSearch.Run(long.MaxValue);
        return urgentSearch.TakeResult();
    }

    void Answer()
    {
        var until = Stopwatch.GetTimestamp() + (long)(Background.Budget(MillisecondsPerFrame) / 1000 * Stopwatch.Frequency);
        do
        {
            if (running is null && !StartNext())
                return;

            if (running is null)
                continue;

            if (!search.Run(until))
                return;

            running = null;
            Hand(search.TakeResult());
        }
        while (Stopwatch.GetTimestamp() < until);
    }

    /// <summary>Takes the next request of an earlier frame; false when there is none.</summary>
    bool StartNext()
    {
        if (!waiting.TryPeek(out var request) || request.Frame == Time.Frame)
            return false;

        waiting.Dequeue();
        if (request.Requester is EngineObject { IsDestroyed: true })
            return true;

        if (request.HasDecayed)
        {
            Hand(new PathResult(request, PathStatus.Decayed));
            return true;
        }

        running = request;
        search.Begin(request, Costs);
        return true;
    }

    static void Hand(PathResult result)
    {
        if (result.Request.Requester is EngineObject { IsDestroyed: true })
            return;

        try
        {
            result.Request.Requester.ConsumePathResult(result);
        }
        catch (Exception error)
        {
            Log.Error("A path was asked for, but its answer could not be used", error);
        }
    }
}
