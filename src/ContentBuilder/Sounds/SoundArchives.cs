using ContentBuilder.Archives;
using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Sounds;

/// <summary>Makes sounds from recipes: those of "sounds" are found at "Sound/door", those of "music" at "Music/home".</summary>
public static class SoundArchives
{
    public static void Make(ContentFolder content, ArchiveStore store, Mistakes mistakes)
    {
        foreach (var (folder, path) in new[] { ("sounds", "Sound"), ("music", "Music") })
        {
            string[] files = [.. content.Files(folder, "*.txt")];
            if (files.Length > 0)
                store.Make(path, files, archive => Fill(archive, files, content.Sink(mistakes)));
        }
    }

    static IEnumerable<string> Fill(ArchiveWriter archive, string[] files, MistakeSink mistakes)
    {
        var recipes = files.SelectMany(file => Read(file, mistakes)).ToArray();
        foreach (var clip in recipes.AsParallel().AsOrdered().Select(recipe => recipe.Make()))
            archive.Add(clip.Name, clip);
        return recipes.SelectMany(recipe => recipe.Files);
    }

    static List<SoundRecipe> Read(string file, MistakeSink mistakes)
    {
        var recipes = new List<SoundRecipe>();
        TextLine.ReadAll(file, mistakes, line =>
        {
            var kind = line.Word("what the line is about");
            if (kind == "sound")
                recipes.Add(new SoundRecipe(line));
            else if (recipes.Count > 0)
                recipes[^1].Add(kind, line);
            else
                throw new LineException("a line \"sound\" with a name and a length comes first");
        });
        return recipes;
    }
}
