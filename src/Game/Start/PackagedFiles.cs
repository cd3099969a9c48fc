using Engine;

namespace Zell;

/// <summary>
/// Opens what comes with the program and is there before any other file: built-in resources and the interface's pictures.
/// </summary>
public static class PackagedFiles
{
    public const string Pictures = "pictures";

    const string Resources = "resources";

    /// <param name="packaged">The folder that the content builder fills.</param>
    /// <param name="writable">The folder in which this run keeps its files; empty when it keeps none.</param>
    public static void Open(string packaged, string writable)
    {
        var folders = World.Current.Get<DataFolders>();
        (folders.Packaged, folders.Writable) = (packaged, writable);
        World.Current.Get<BuiltIn>().Archive = AssetArchive.Open(Path.Combine(packaged, Resources));
        AddPictures(Path.Combine(packaged, Pictures));
    }

    /// <summary>Lets the pictures that an update has brought go before the packaged ones, which served the first screen.</summary>
    public static void RenewPictures(string file)
    {
        var packaged = Path.Combine(World.Current.Get<DataFolders>().Packaged, Pictures);
        if (!File.Exists(packaged) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(File.ReadAllBytes(packaged)))
            AddPictures(file);
    }

    static void AddPictures(string file)
    {
        foreach (var sheet in AssetArchive.Open(file)?.LoadAll<SpriteSheet>() ?? [])
            PictureBook.Current.Add(sheet);
    }
}
