using Engine;

namespace Zell;

/// <summary>Opens what comes with the program and is there before any other file: built-in resources and the interface's pictures.</summary>
public static class PackagedFiles
{
    const string Resources = "resources";
    const string Pictures = "pictures";

    /// <param name="packaged">The folder that the content builder fills.</param>
    /// <param name="writable">The folder in which this run keeps its files; empty when it keeps none.</param>
    public static void Open(string packaged, string writable)
    {
        var folders = World.Current.Get<DataFolders>();
        (folders.Packaged, folders.Writable) = (packaged, writable);
        World.Current.Get<BuiltIn>().Archive = AssetArchive.Open(Path.Combine(packaged, Resources));
        foreach (var sheet in AssetArchive.Open(Path.Combine(packaged, Pictures))?.LoadAll<SpriteSheet>() ?? [])
            PictureBook.Current.Add(sheet);
    }
}
