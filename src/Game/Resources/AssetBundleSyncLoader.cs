using Engine;
using Zell.Utils;

namespace Zell.AssetLoad;

/// <summary>
/// Loads assets from archives before the call returns. It shares the open archives with the loader that works over several frames.
/// </summary>
public sealed class AssetBundleSyncLoader
{
    static ResourceManager Resources => ResourceManager.Instance;

    public void LoadDependencyBundle(string path)
    {
        path = path.ToLowerInvariant();
        var file = NetFileMgr.GetBundleFilePath(path);
        Resources.SetAssetBundle(path, file.Length == 0 ? null : AssetArchive.Open(file));
    }

    public T? GetObjectFromAB<T>(string path) where T : Asset => GetBundle(path)?.Load<T>(BundlePath.Of(path).Asset);

    public T? GetObjectFromAB<T>(string path, string fileName) where T : Asset => GetBundle(path)?.Load<T>(fileName);

    public T[]? GetAllFromAB<T>(string path) where T : Asset => GetBundle(path)?.LoadAll<T>();

    /// <summary>Whether an archive lists a path.</summary>
    public bool Has(string path)
    {
        var place = BundlePath.Of(path);
        return Open(place.Archive)?.Has(place.Asset) == true;
    }

    public void CleanUp()
    {
    }

    /// <summary>The archive of a path such as "ui/common", opened if need be; null when there is none.</summary>
    internal static AssetArchive? Open(string archivePath)
    {
        if (Resources.GetAssetBundle(archivePath) is { } open)
            return open;

        var file = NetFileMgr.GetBundleFilePath(archivePath);
        if (file.Length == 0)
            return null;

        var archive = World.Current.Get<AssetLibrary>().FindArchive(archivePath) ?? AssetArchive.Open(file);
        Resources.SetAssetBundle(archivePath, archive);
        return archive;
    }

    static AssetArchive? GetBundle(string path)
    {
        if (string.IsNullOrEmpty(path))
            return null;

        var archivePath = BundlePath.Of(path).Archive;
        if (Resources.GetAssetBundle(archivePath) is null && NetFileMgr.GetBundleFilePath(archivePath).Length == 0)
            MyLog.LogWarning($"bundlePath 丢失 ： {archivePath}");
        return Open(archivePath);
    }
}
