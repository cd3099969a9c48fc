/*
 * Reads the text files below "materials" through LookText and adds each look they yield to the
 * archive "Material" under its own path; without such files no archive is made.
 */
namespace ContentBuilder.Archives;

/// <summary>Packs the materials that tables name by path.</summary>
static class MaterialArchive
{
    public static void Make(ContentFolder content, ArchiveStore store, Mistakes mistakes)
    {
        string[] files = [.. content.Files("materials", "*.txt")];
        if (files.Length == 0)
            return;

        store.Make("Material", files, archive =>
        {
            foreach (var (name, material) in files.SelectMany(file => LookText.Read(file, content.Sink(mistakes))))
                archive.Add(name, material);
            return [];
        });
    }
}
