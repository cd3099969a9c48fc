namespace Engine;

/// <summary>
/// Knows the open archives and finds assets by path: the archive's path, a '/' and the asset's name. "UI/Common/MsgBox" is "msgbox" in
/// the archive "ui/common", whose file is named "ui~common". What no archive holds is looked up among the built-in resources.
/// </summary>
public sealed class AssetLibrary
{
    readonly List<AssetArchive> open = [];

    public IReadOnlyList<AssetArchive> Open => open;

    /// <summary>Opens the archive of a path such as "ui/common" when an asset refers to it; null when there is none.</summary>
    public Func<string, AssetArchive?>? Source { get; set; }

    /// <summary>Told the file of an archive that is damaged. Answers whether a good one stands in its place now.</summary>
    public Func<string, bool>? Mend { get; set; }

    public static (string Archive, string Name) Split(string path)
    {
        var slash = path.LastIndexOf('/');
        return slash > 0 ? (path[..slash].ToLowerInvariant(), path[(slash + 1)..]) : ("", path);
    }

    public T? Find<T>(string path) where T : Asset => (T?)Find(path, typeof(T));

    /// <summary>The open archive of a path such as "ui/common".</summary>
    public AssetArchive? FindArchive(string path) =>
        open.Find(archive => string.Equals(archive.FileName.Replace('~', '/'), path, StringComparison.OrdinalIgnoreCase));

    internal Asset? Find(string path, Type type)
    {
        var (archive, name) = Split(path);
        var holder = archive.Length == 0 ? null : FindArchive(archive) ?? Source?.Invoke(archive);
        return holder?.Load(name, type) ?? World.Current.Get<BuiltIn>().Archive?.Load(path, type);
    }

    internal void Add(AssetArchive archive) => open.Add(archive);

    internal void Remove(AssetArchive archive) => open.Remove(archive);
}
