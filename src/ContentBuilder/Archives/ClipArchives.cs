using ContentBuilder.Models;
using ContentBuilder.Tables;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>
/// Puts the movements of each kind of body into one archive: "clips/human/stand.txt" becomes "stand" in "Anim/human".
/// A folder within another one also gets the clips of that one which it lacks.
/// </summary>
static class ClipArchives
{
    public static void Make(ContentFolder content, ArchiveStore store, Mistakes mistakes)
    {
        var bodies = content.Files("clips", "*.txt").Where(file => !Path.GetFileName(file).StartsWith('_')).ToLookup(Path.GetDirectoryName);
        foreach (var body in bodies)
        {
            string[] files = [.. body.UnionBy(bodies[Path.GetDirectoryName(body.Key)], Path.GetFileName)];
            store.Make($"Anim/{Path.GetFileName(body.Key)}", files, archive => Fill(archive, files, content.Sink(mistakes)));
        }
    }

    /// <summary>Tells of every blow whose movement nobody has: whoever strikes it would stand still.</summary>
    public static void CheckBlows(ContentFolder content, ContentTables tables, Mistakes mistakes)
    {
        var names = content.Files("clips", "*.txt").Select(Path.GetFileNameWithoutExtension).ToHashSet();
        foreach (var blow in tables.Rows.CSVEvtAnimation.Where(blow => !names.Contains(blow.sAnimName)))
            mistakes.Add(tables.PlaceOf(blow), $"sAnimName: there is no clip {blow.sAnimName}.");
    }

    static IEnumerable<string> Fill(ArchiveWriter archive, IEnumerable<string> files, MistakeSink mistakes)
    {
        var clips = files.AsParallel().AsOrdered().Select(file => ClipBuilder.Build(file, mistakes)).ToArray();
        foreach (var (clip, _) in clips)
            archive.Add(clip.Name, clip);
        return clips.SelectMany(clip => clip.Files);
    }
}
