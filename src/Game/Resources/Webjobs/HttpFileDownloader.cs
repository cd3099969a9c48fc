using Engine;
using NetFileUtils;
using Zell.Utils;

/// <summary>Fetches one small file and hands it to a handler of its kind.</summary>
public abstract class HttpFileDownloader : INetFileJob
{
    readonly string mUrl;
    HttpRequest? mDataReq;

    /// <param name="url">The address; without one the kind knows it itself.</param>
    /// <param name="timeOut">Seconds; 0 for as long as bytes come in.</param>
    protected HttpFileDownloader(string? url = null, float timeOut = 0)
    {
        mUrl = url ?? FormatUrl();
        mDataReq = new HttpRequest(mUrl, timeOut: timeOut);
    }

    /// <summary>The file has been handed over without an error.</summary>
    public bool IsCompleted { get; private set; }

    public bool IsAborted { get; private set; }

    public float Progress => mDataReq?.Progress ?? 0;

    public void OnUpdate()
    {
        if (mDataReq is not { IsDone: true } || IsCompleted || IsAborted)
            return;

        if (mDataReq.IsNetworkError)
        {
            MyLog.LogError(FailureText(mDataReq.Error, HttpAddress.WithoutQuery(mUrl)));
            IsAborted = true;
            return;
        }

        try
        {
            OnDownloadComplete(mDataReq.Data);
            mDataReq = null;
            IsCompleted = true;
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
            IsAborted = true;
        }
    }

    public void OnDestroy()
    {
        mDataReq?.Dispose();
        mDataReq = null;
    }

    protected virtual string FormatUrl() => "";

    protected virtual string FailureText(string? error, string address) => $"download version file failed : {error} url : {address}";

    protected abstract void OnDownloadComplete(byte[] bytes);
}
