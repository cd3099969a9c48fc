namespace Engine;

/// <summary>An open file of assets. Each asset is loaded once and lives until the archive is unloaded.</summary>
public sealed class AssetArchive
{
    readonly ArchiveIndex index;
    bool isReported;

    AssetArchive(string path, ArchiveIndex index)
    {
        FileName = Path.GetFileName(path);
        this.index = index;
        World.Current.Get<AssetLibrary>().Add(this);
    }

    public string FileName { get; }

    public bool IsOpen { get; private set; } = true;

    /// <summary>The names of all assets of a type.</summary>
    public IEnumerable<string> Names<T>() where T : Asset => index.Entries.Where(entry => entry.Is(typeof(T))).Select(entry => entry.Name);

    public bool Has(string name) => index.Find(name, typeof(Asset)) is not null;

    /// <summary>Opens an archive; null, with an error in the log, when that fails.</summary>
    public static AssetArchive? Open(string path) => Receive(path, () => ArchiveIndex.Open(path));

    public static BackgroundWork<AssetArchive?> OpenAsync(string path) =>
        World.Current.Get<Background>().Run(() => ArchiveIndex.Open(path), result => Receive(path, result));

    /// <summary>The asset of a type and name, whatever the case of its letters; null when there is none or it is damaged.</summary>
    public T? Load<T>(string name) where T : Asset => (T?)Load(name, typeof(T));

    /// <summary>Loads an asset on a worker; its result is null when there is none or it is damaged.</summary>
    public BackgroundWork<T?> LoadAsync<T>(string name) where T : Asset
    {
        var entry = IsOpen ? index.Find(name, typeof(T)) : null;
        return World.Current.Get<Background>().Run(() => Prepare(entry), result => (T?)Receive(entry, result));
    }

    public T[] LoadAll<T>() where T : Asset =>
        [.. index.Entries.Where(entry => entry.Is(typeof(T))).Select(Load).OfType<T>()];

    /// <summary>
    /// Closes the file and unloads what was loaded from it. What still shows such an asset draws nothing. A template that
    /// somebody kept can still be copied.
    /// </summary>
    public void Unload()
    {
        if (!IsOpen)
            return;

        Close();
        foreach (var entry in index.Entries)
            entry.Asset?.Unload();
    }

    /// <summary>Closes the file. What was loaded from it lives on.</summary>
    public void Close()
    {
        if (!IsOpen)
            return;

        IsOpen = false;
        World.Current.Get<AssetLibrary>().Remove(this);
        index.File.Dispose();
    }

    internal Asset? Load(string name, Type type) => index.Find(name, type) is { } entry ? Load(entry) : null;

    static AssetArchive? Receive(string path, Func<ArchiveIndex> open, bool mends = true)
    {
        try
        {
            return new AssetArchive(path, open());
        }
        catch (Exception error)
        {
            if (mends && IsDamage(error) && World.Current.Get<AssetLibrary>().Mend?.Invoke(path) == true)
                return Receive(path, () => ArchiveIndex.Open(path), false);

            Log.Error($"The archive \"{path}\" can't be opened", error);
            return null;
        }
    }

    static bool IsDamage(Exception error) => error is InvalidDataException or EndOfStreamException;

    Asset? Load(ArchiveEntry entry) => entry.Asset ?? Receive(entry, () => Prepare(entry));

    /// <summary>Reads the asset where a worker may.</summary>
    LooseAsset? Prepare(ArchiveEntry? entry) => entry is { Asset: null, Codec.ReadsOnWorker: true } ? index.Read(entry) : null;

    Asset? Receive(ArchiveEntry? entry, Func<LooseAsset?> prepare)
    {
        if (entry is null || !IsOpen)
            return null;

        try
        {
            if (entry.Asset is null)
            {
                var (asset, links) = prepare() ?? index.Read(entry);
                asset.Name = entry.Name;
                entry.Asset = asset;
                Connect(links);
            }
        }
        catch (Exception error)
        {
            Log.Error($"\"{entry.Name}\" in the archive \"{FileName}\" is damaged", error);
            if (!isReported)
                World.Current.Get<AssetLibrary>().Mend?.Invoke(FileName);
            isReported = true;
        }

        return entry.Asset;
    }

    void Connect(IReadOnlyList<AssetLink> links)
    {
        foreach (var link in links)
        {
            if (World.Current.Get<AssetLibrary>().Find(link.Path, link.Type) is { } asset)
                link.Set(asset);
            else
                Log.Warning($"\"{FileName}\" asks for \"{link.Path}\", which is nowhere");
        }
    }
}
