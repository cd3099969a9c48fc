using Engine;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>Loads sounds from web addresses, one after the other.</summary>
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

                using var download = new HttpRequest(request.ObjectPath);
                yield return download;
                Receive(request, download);
            }
        }
        finally
        {
            mbCoroutinRunning = false;
        }
    }

    void Receive(IModelLoadRequset request, HttpRequest download)
    {
        try
        {
            if (!download.IsNetworkError && SoundClip.TryRead(download.Data) is { } clip)
                mAssetVODict[request.ObjectPath] = new AssetVO(clip);
            if (mAssetVODict.TryGetValue(request.ObjectPath, out var record))
                request.OnObjectLoaded(record);
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
        }

        request.LoadState = IModelLoadRequset.State.ObjLoaded;
    }
}
