using Engine;

namespace ContentBuilder.Archives;

/// <summary>
/// Checks what people wrote as templates and puts those of the interface and the effects into archives, one for each folder of their paths:
/// "UI/Common/NetWait" becomes "NetWait" in "UI/Common". Pieces and styles are put in here, so that the game needs no other file for them.
/// </summary>
public static class TemplateArchives
{
    static readonly string[] packed = ["UI/", "Effect/", "EPerfab/"];

    /// <summary>Makes the archives and returns all templates.</summary>
    /// <param name="content">The folder that holds the files.</param>
    /// <param name="store">Takes the archives.</param>
    /// <param name="hasPicture">Whether the interface has a picture of a name.</param>
    /// <param name="textKeys">The keys of all texts.</param>
    /// <param name="mistakes">Takes what is wrong.</param>
    public static TemplateLibrary Make(
        ContentFolder content, ArchiveStore store, Func<string, bool> hasPicture, IEnumerable<string> textKeys, Mistakes mistakes)
    {
        var files = content.Files("templates", "*.xml").ToArray();
        var library = new TemplateLibrary(new KnownNames(hasPicture, [.. textKeys]), new ElementKinds()) { IsPartial = true };
        foreach (var file in files)
            library.Add(content.Name(file), File.ReadAllText(file));
        foreach (var error in library.Check())
            mistakes.Add(error.File, error.Line, error.Text);

        foreach (var folder in library.Paths.Where(path => packed.Any(path.StartsWith)).GroupBy(FolderOf))
        {
            store.Make(folder.Key, files, archive =>
            {
                foreach (var path in folder)
                    Add(archive, path, library.Write(path));
                return [];
            });
        }

        return library;
    }

    static string FolderOf(string path) => path[..path.LastIndexOf('/')];

    static void Add(ArchiveWriter archive, string path, string markup) =>
        archive.Add<Template>(path[(path.LastIndexOf('/') + 1)..], writer =>
    {
        writer.Write(path);
        writer.Write(markup);
    });

    /// <summary>Knows which names in templates the game will find.</summary>
    sealed class KnownNames(Func<string, bool> hasPicture, HashSet<string> textKeys) : ITemplateAssets
    {
        static readonly string[] keyBeginnings = ["txt_", "text_", "tex_", "tet_", "msg_"];

        public Asset? Find(Type type, string path) => null;

        public bool Knows(string kind, string name) => kind switch
        {
            "picture" => hasPicture(name),
            "text" => textKeys.Contains(name) || !keyBeginnings.Any(beginning => name.StartsWith(beginning, StringComparison.Ordinal)),
            _ => true,
        };
    }
}
