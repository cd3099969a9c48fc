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
        folders.Packaged = packaged;
        folders.Writable = writable;
        World.Current.Get<BuiltIn>().Archive = AssetArchive.Open(Path.Combine(packaged, Resources));
        AddPictures(Path.Combine(packaged, Pictures));
    }

    /// <summary>Lets the pictures that an update has brought go before the packaged ones, which served the first screen.</summary>
    public static void RenewPictures(string file)
    {
        var packaged = Path.Combine(World.Current.Get<DataFolders>().Packaged, Pictures);
        if (!File.Exists(packaged) || !AreAlike(file, packaged))
            AddPictures(file);
    }

    static bool AreAlike(string one, string other)
    {
        const int PieceSize = 0x10000;
        using FileStream first = File.OpenRead(one), second = File.OpenRead(other);
        var left = new byte[PieceSize];
        var right = new byte[PieceSize];
        var areAlike = first.Length == second.Length;
        while (areAlike && first.Read(left) is > 0 and var count)
        {
            second.ReadExactly(right, 0, count);
            areAlike = left.AsSpan(0, count).SequenceEqual(right.AsSpan(0, count));
        }

        return areAlike;
    }

    static void AddPictures(string file)
    {
        foreach (var sheet in AssetArchive.Open(file)?.LoadAll<SpriteSheet>() ?? [])
            PictureBook.Current.Add(sheet);
    }
}
