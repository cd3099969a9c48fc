namespace Engine;

/// <summary>Lets the running web requests tell the main thread what came in, at the start of each frame.</summary>
public sealed class HttpRequestList
{
    readonly List<HttpRequest> running = [];

    public HttpRequestList() => World.Current.AddStep(FrameStage.Input, HandOver);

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
