namespace Engine;

/// <summary>Finds the pictures that sprites name, in the sheets that are loaded or else among the assets.</summary>
public sealed class PictureBook
{
    readonly List<SpriteSheet> sheets = [];
    readonly Dictionary<string, SpriteImage> found = new(StringComparer.OrdinalIgnoreCase);

    public static PictureBook Current => World.Current.Get<PictureBook>();

    /// <summary>Grows when names may lead to other pictures than before.</summary>
    public int Version { get; private set; }

    /// <summary>The newest sheet is asked first.</summary>
    public void Add(SpriteSheet sheet)
    {
        sheets.Insert(0, sheet);
        Change();
    }

    /// <summary>The picture of a name, or of the last part of a path; null when there is none.</summary>
    public SpriteImage? Find(string name)
    {
        if (found.TryGetValue(name, out var known) && known.Exists() && known.Texture.Exists())
            return known;

        var image = FindInSheets(name)
            ?? FindInSheets(name[(name.LastIndexOf('/') + 1)..])
            ?? World.Current.Get<AssetLibrary>().Find<SpriteImage>(name);
        if (image.Exists())
            found[name] = image;
        return image.OrNull();
    }

    SpriteImage? FindInSheets(string name)
    {
        foreach (var sheet in sheets)
        {
            if (sheet.Exists() && sheet.Find(name) is { } image)
                return image;
        }

        return null;
    }

    void Change()
    {
        found.Clear();
        Version++;
        World.Current.Get<PanelList>().Touch();
    }
}
