namespace Engine;

/// <summary>Lets the running web requests tell the main thread what came in, at the start of each frame.</summary>
public sealed class HttpRequestList
{
    readonly List<HttpRequest> running = [];

    public HttpRequestList() => World.Current.AddStep(FrameStage.Input, HandOver);

    /// <summary>Answers the requests that have no receiver in place of the web: with the next frame, however busy the machine is.</summary>
    public Func<Uri, string>? StandIn { get; set; }

    /// <summary>Seconds that every request may last beyond its limits, so that a busy machine isn't taken for a dead line.</summary>
    public double Grace { get; set; }

    /// <summary>Some request waits for the other side.</summary>
    public bool IsBusy => running.Exists(request => request.IsBusy);

    internal void Add(HttpRequest request) => running.Add(request);

    void HandOver()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
            running[i].HandOver();
        running.RemoveAll(request => request.IsDone);
    }
}
