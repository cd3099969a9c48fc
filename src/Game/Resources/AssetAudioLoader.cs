/*
 * Turns sound paths into clips and keeps them by path. LoadInstance answers at once from the kept
 * records or puts the request in a queue; OnUpdate starts a coroutine when none is running, and
 * that empties the queue, reading files on a worker and fetching other addresses by HTTP. Both
 * ways end in Receive, which stores the clip and answers the request. Initialize has to name the
 * owner first, since without it the queue just waits.
 */
using Engine;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Loads sounds from web addresses and from files in the game's folders, one after the other.</summary>
public sealed class AssetAudioLoader : IAssetLoader
{
    readonly Queue<IModelLoadRequset> requestQueue = [];
    readonly Dictionary<string, AssetVO> mAssetVODict = [];
    Component? sceneManager;
    bool mbCoroutinRunning;

    public int CurReqCount => requestQueue.Count;

    public int CurProgressReqCount => 0;

    public void LoadInstance(IModelLoadRequset request)
    {
        if (mAssetVODict.TryGetValue(request.ObjectPath, out var record))
            request.OnObjectLoaded(record);
        else
            requestQueue.Enqueue(request);
    }

    public void Initialize(Component owner) => sceneManager = owner;

    public void OnUpdate()
    {
        if (mbCoroutinRunning || requestQueue.Count == 0 || sceneManager.Missing())
            return;

        mbCoroutinRunning = true;
        sceneManager.Run(ProcessAssetQueue());
    }

    public void CleanUp()
    {
        foreach (var record in mAssetVODict.Values)
            record.Asset?.Unload();
        mAssetVODict.Clear();
    }

    public Material? GetDetailMat(string path) => null;

    public AssetVO? GetAssetVo(string path) => mAssetVODict.GetValueOrDefault(path);

    static bool IsOwn(string path)
    {
        var folders = World.Current.Get<DataFolders>();
        // Full paths resolve any "..", and the separator at the end keeps /data/game from matching
        // /data/game2/a.wav. An empty folder is left out because with the separator it would
        // become the root and match far too much.
        return new[] { folders.Packaged, folders.Writable }.Any(folder => folder.Length > 0
            && Path.GetFullPath(path).StartsWith(Path.GetFullPath(folder + Path.DirectorySeparatorChar), StringComparison.Ordinal));
    }

    IEnumerator<IWaitable?> ProcessAssetQueue()
    {
        try
        {
            while (requestQueue.TryDequeue(out var request))
            {
                if (string.IsNullOrEmpty(request.ObjectPath))
                {
                    MyLog.LogWarning("audio file path 为空");
                    continue;
                }

                if (Uri.TryCreate(request.ObjectPath, UriKind.Absolute, out var address) && address.IsFile)
                {
                    var isOwn = IsOwn(address.LocalPath);
                    // A file outside those folders is not read; its bytes are null, and Receive
                    // treats it like a failed download.
                    var reading = World.Current.Get<Background>().Run(() => isOwn ? File.ReadAllBytes(address.LocalPath) : null);
                    yield return reading;
                    Receive(request, reading.Result);
                    continue;
                }

                using var download = new HttpRequest(request.ObjectPath);
                yield return download;
                Receive(request, download.IsNetworkError ? null : download.Data);
            }
        }
        finally
        {
            // Runs also when an exception ends the loop; if the flag stayed true, OnUpdate would
            // not start another run.
            mbCoroutinRunning = false;
        }
    }

    void Receive(IModelLoadRequset request, byte[]? bytes)
    {
        try
        {
            if (bytes is not null && SoundClip.TryRead(bytes) is { } clip)
                mAssetVODict[request.ObjectPath] = new AssetVO(clip);
            // Looks in the dictionary and not at the clip, so a record from an earlier request for
            // the same path still answers when this read gave nothing.
            if (mAssetVODict.TryGetValue(request.ObjectPath, out var record))
                request.OnObjectLoaded(record);
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
        }

        // Set after a failure too: the state says that the request is finished, not that a sound
        // was delivered.
        request.LoadState = IModelLoadRequset.State.ObjLoaded;
    }
}
