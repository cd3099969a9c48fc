using System.Diagnostics;
using Engine;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>
/// Loads assets from archives, some milliseconds a frame. A run serves requests until the queue is empty, its time is spent, or a
/// request needs an archive of movements; the next frame begins a new run.
/// </summary>
public sealed partial class AssetBundleLoader : IAssetLoader
{
    const string DetailMark = "_light";

    /// <summary>Open archives by path; null where opening failed.</summary>
    readonly Dictionary<string, AssetArchive?> loadedAssetBundle = [];
    readonly Queue<IModelLoadRequset> requestQueue = [];
    readonly List<IModelLoadRequset> curProgressRequestQueue = [];
    readonly Dictionary<string, AnimationClip[]> mAnimationClipsPool = [];
    readonly Dictionary<string, Material> mCharacterDetailMatPool = [];
    readonly Dictionary<string, AssetVO> mAssetVoDict = [];

    /// <summary>The archives whose files are being opened.</summary>
    readonly List<string> mLoadingAssetBundle = [];

    Component? sceneManager;
    Stopwatch mWatch = new();
    bool mbCoroutinRunning;
    int mnLastRun;

    /// <summary>The milliseconds that a run may last.</summary>
    public float mfMaxLoadTimeSlot { get; set; } = 15;

    public int CurReqCount => requestQueue.Count;

    public int CurProgressReqCount => curProgressRequestQueue.Count;

    public void LoadInstance(IModelLoadRequset request)
    {
        if (!TryGetAsset(request))
            requestQueue.Enqueue(request);
    }

    public void Initialize(Component owner)
    {
        mWatch = new Stopwatch();
        sceneManager = owner;
    }

    public void OnUpdate()
    {
        if (mbCoroutinRunning || requestQueue.Count == 0 || sceneManager.Missing())
            return;

        mbCoroutinRunning = true;
        sceneManager.Run(ProcessAssetBundleQueue(++mnLastRun));
    }

    /// <summary>Closes all archives and unloads what was loaded. Requests that wait are still served.</summary>
    public void CleanUp() => Forget(archive => archive.Unload());

    /// <summary>Closes all archives so that newer files can take their places. What is shown goes on showing.</summary>
    public void Renew() => Forget(archive => archive.Close());


    public Material? GetDetailMat(string path) => mCharacterDetailMatPool.GetValueOrDefault(path);

    public AssetVO? GetAssetVo(string path) => mAssetVoDict.GetValueOrDefault(path);

    public AssetArchive? GetAssetBundle(string path) => string.IsNullOrWhiteSpace(path) ? null : loadedAssetBundle.GetValueOrDefault(path);

    public void SetAssetBundle(string path, AssetArchive? ab)
    {
        if (!string.IsNullOrWhiteSpace(path))
            loadedAssetBundle[path] = ab;
    }

    void Forget(Action<AssetArchive> close)
    {
        mbCoroutinRunning = false;
        ForgetAhead(close);
        foreach (var archive in loadedAssetBundle.Values)
        {
            if (archive is not null)
                close(archive);
        }

        loadedAssetBundle.Clear();
        mAssetVoDict.Clear();
        curProgressRequestQueue.Clear();
        mAnimationClipsPool.Clear();
        mCharacterDetailMatPool.Clear();
    }

    static string RecordKey(string objectPath) => objectPath.IndexOf('.') is >= 0 and var dot ? objectPath[..dot] : objectPath;

    /// <summary>Completes a request at once when its asset is loaded.</summary>
    bool TryGetAsset(IModelLoadRequset request)
    {
        if (request is UIPreloadLoadRequset)
            return false;

        try
        {
            if (!mAssetVoDict.TryGetValue(RecordKey(request.ObjectPath), out var record))
                return false;

            if (request.AnimationPath is { Length: > 0 } moves && moves != record.ClipsPath)
            {
                if (!mAnimationClipsPool.TryGetValue(moves, out var clips))
                    return false;
                request.OnAnimLoaded(clips);
            }

            request.OnObjectLoaded(record);
            return true;
        }
        catch (Exception error)
        {
            MyLog.LogError(error);
            return false;
        }
    }

    /// <summary>Takes over an archive that another part of the game has opened.</summary>
    bool GetAllLoadedAssetBundle(string loadPath)
    {
        if (World.Current.Get<AssetLibrary>().FindArchive(loadPath) is not { } archive)
            return false;

        loadedAssetBundle[loadPath] = archive;
        return true;
    }

    void GrabAnimClips(string path, AssetArchive? archive)
    {
        if (archive?.LoadAll<AnimationClip>() is { Length: > 0 } clips)
            mAnimationClipsPool.TryAdd(path, clips);
    }

    void GrabDetailMats(string objectPath, AssetArchive archive)
    {
        var folder = objectPath[..Math.Max(objectPath.LastIndexOf('/'), 0)];
        foreach (var name in archive.Names<Material>().Where(name => name.Contains(DetailMark, StringComparison.Ordinal)))
        {
            if (archive.Load<Material>(name) is { } material)
                mCharacterDetailMatPool.TryAdd($"{folder}/Materials/{name}", material);
        }
    }
}
