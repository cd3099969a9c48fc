using ContentBuilder.Models;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>Puts the movements of each kind of body into one archive: "clips/human/stand.txt" becomes "stand" in "Anim/human".</summary>
static class ClipArchives
{
    public static void Make(ContentFolder content, ArchiveStore store, Mistakes mistakes)
    {
        foreach (var body in content.Files("clips", "*.txt").Where(file => !Path.GetFileName(file).StartsWith('_')).GroupBy(file => Path.GetDirectoryName(file)!))
            store.Make($"Anim/{Path.GetFileName(body.Key)}", [.. body], archive => Fill(archive, body, content.Sink(mistakes)));
    }

    static IEnumerable<string> Fill(ArchiveWriter archive, IEnumerable<string> files, MistakeSink mistakes)
    {
        var clips = files.AsParallel().AsOrdered().Select(file => ClipBuilder.Build(file, mistakes)).ToArray();
        foreach (var (clip, _) in clips)
            archive.Add(clip.Name, clip);
        return clips.SelectMany(clip => clip.Files);
    }
}
