/*
 * Brings the queued files into the update folder as drafts. The constructor starts the coroutine
 * Download, which takes one file at a time, has its draft checked in the background, fetches it
 * only if it isn't whole, and then checks it again. Judge moves the file to CompletedFiles, or
 * drops the draft and aborts. The job's holder calls OnUpdate, which compares the counts to set
 * IsCompleted, and OnDestroy, which ends the work.
 */
using Engine;
using Zell.Utils;

namespace NetFileUtils;

/// <summary>Downloads files one after the other and checks each. What an earlier try brought whole is not fetched again.</summary>
public sealed class NetGameFileDownloader : INetFileJob
{
    readonly NetGameFileList list;
    readonly Queue<NetGameFileInfo> mqFiles;
    readonly int mnNeedDownloadCount;
    readonly UpdateFolder target;
    readonly TaskHandle task;
    HttpRequest? request;

    public NetGameFileDownloader(NetGameFileList list, Queue<NetGameFileInfo> qFiles, UpdateFolder target, Component owner)
    {
        this.list = list;
        mqFiles = qFiles;
        // Counted before the coroutine starts, because Download takes the files out of this same
        // queue.
        mnNeedDownloadCount = qFiles.Count;
        this.target = target;
        task = owner.Run(Download());
    }

    /// <summary>The files that have come and are what their list says.</summary>
    public Queue<NetGameFileInfo> CompletedFiles { get; } = [];

    /// <summary>The list of the whole version, to take the place of the old one.</summary>
    public byte[] List => list.FileListDataRaw;

    public bool IsCompleted { get; private set; }

    public bool IsAborted { get; private set; }

    /// <summary>It was aborted because the disk took nothing.</summary>
    public bool IsUnwritable { get; private set; }

    /// <summary>It was aborted because what came is of no use to this program.</summary>
    public bool IsUnusable { get; private set; }

    /// <summary>
    /// With 3 of 4 files done this is 0.75; Math.Max keeps an empty queue from dividing by zero.
    /// </summary>
    public float Progress => CompletedFiles.Count / (float)Math.Max(mnNeedDownloadCount, 1);

    /// <summary>
    /// An empty queue completes at the first call. A file that failed has left the queue without
    /// being counted, so an aborted job doesn't complete.
    /// </summary>
    public void OnUpdate() => IsCompleted = CompletedFiles.Count == mnNeedDownloadCount;

    public void OnDestroy()
    {
        // The coroutine is stopped first, so that it doesn't resume on a disposed request.
        task.Stop();
        request?.Dispose();
    }

    IEnumerator<IWaitable?> Download()
    {
        while (!IsAborted && mqFiles.TryDequeue(out var file))
        {
            var check = Check(file);
            yield return check;
            if (check.Result != DraftState.Whole)
            {
                var address = $"{list.DownloadPath.TrimEnd('/')}/{Uri.EscapeDataString(file.Filename)}";
                var handler = new FileDownloadHandler(target.DraftOf(file.Filename), NetFileMgr.FileBuffer, file.Length);
                request = new HttpRequest(address, handler);
                yield return request;
                IsUnwritable = handler.IsUnwritable;
                // An answer that is too long doesn't end the job here: it goes on to the second
                // check, and Judge decides.
                if (IsUnwritable || request.IsNetworkError && !handler.IsTooLong)
                {
                    target.DropDraft(file);
                    Abort($"download res file failed : {request.Error} filename : {file.Filename}");
                    yield break;
                }

                check = Check(file);
                yield return check;
            }

            Judge(file, check.Result);
        }
    }

    BackgroundWork<DraftState> Check(NetGameFileInfo file) => World.Current.Get<Background>().Run(() => target.CheckDraft(file));

    void Judge(NetGameFileInfo file, DraftState state)
    {
        if (state == DraftState.Whole)
        {
            CompletedFiles.Enqueue(file);
            return;
        }

        // The draft is dropped before the abort, so that a later try doesn't find it; IsAborted
        // then ends the loop in Download.
        target.DropDraft(file);
        IsUnusable = state == DraftState.Unusable;
        Abort(state switch
        {
            DraftState.Wrong => $"File downloaded, but file MD5 is different with http file defined... {file.Filename}",
            DraftState.Unusable => $"{file.Filename} is cut off, or written for another edition of the game",
            _ => $"File downloaded, but file size is different with http file defined... {file.Filename}",
        });
    }

    void Abort(string reason)
    {
        MyLog.LogError(reason);
        IsAborted = true;
    }
}
