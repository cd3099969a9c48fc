using Engine;
using Zell.Scene;

namespace Zell.AssetLoad;

partial class AssetBundleLoader
{
    /// <summary>So many requests are looked at beforehand while nobody sees the game behind the loading picture.</summary>
    const int Ahead = 24;

    /// <summary>The archives that workers open for requests whose turn comes later, by path.</summary>
    readonly Dictionary<string, BackgroundWork<AssetArchive?>> openings = [];

    /// <summary>The assets that workers read for them, by the key of their record.</summary>
    readonly Dictionary<string, BackgroundWork<Asset?>> readings = [];

    /// <summary>Lets workers begin with what the next requests need, so that not each of them waits for a frame of its own.</summary>
    void LookAhead()
    {
        if (!LoadingSceneComponent.isLoading)
            return;

        foreach (var request in requestQueue.Take(Ahead))
        {
            if (string.IsNullOrEmpty(request.ObjectPath) || request is CustomLoadRequset)
                continue;

            var key = RecordKey(request.ObjectPath);
            var path = BundlePath.Of(key);
            if (mAssetVoDict.ContainsKey(key) || path.Asset.Length == 0)
                continue;

            if (!loadedAssetBundle.TryGetValue(path.Archive, out var archive))
                OpenAhead(path.Archive);
            else if (archive is not null && !readings.ContainsKey(key))
                readings[key] = archive.LoadAsync<Asset>(path.Asset);
        }
    }

    void OpenAhead(string archive)
    {
        if (!openings.ContainsKey(archive) && !mLoadingAssetBundle.Contains(archive) && !GetAllLoadedAssetBundle(archive)
            && NetFileMgr.GetBundleFilePath(archive) is { Length: > 0 } file)
            openings[archive] = AssetArchive.OpenAsync(file);
    }

    /// <summary>Those that are being opened are used by the next run; nobody else would close those that are open.</summary>
    void ForgetAhead(Action<AssetArchive> close)
    {
        readings.Clear();
        foreach (var (path, opening) in openings.Where(static opening => opening.Value.IsDone).ToList())
        {
            openings.Remove(path);
            if (opening.Result is { } archive)
                close(archive);
        }
    }
}
