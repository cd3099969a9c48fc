using System.Text.Json;
using ContentBuilder.Models;
using ContentBuilder.Tables;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>The resources that the game has before it opens any archive, each under its whole path.</summary>
static class BuiltInArchive
{
    public const string Name = "resources";

    public static void Make(ContentFolder content, ArchiveStore store, byte[] tables, Mistakes mistakes)
    {
        var startTexts = content.Files("start", "*.txt").ToArray();
        var templates = Directory.GetFiles(Path.Combine(content.Path, "templates"), "*.xml").Order(StringComparer.Ordinal).ToArray();
        var states = Path.Combine(content.Path, "clips", "_states.txt");
        var looks = content.Files("looks", "*.txt").ToArray();
        var models = ModelArchives.BuiltInFiles(content);
        store.Make(Name, [.. startTexts, .. templates, .. looks, .. models, states, store.PathOf("csvdata.bytes")], archive =>
        {
            archive.Add("LocalData/csvdata", new TextAsset(tables));
            archive.Add("Coder/internal_txt", new TextAsset(StartTexts(content, startTexts, mistakes)));
            archive.Add("Animation/BaseController", ControllerBuilder.Build(states, content.Sink(mistakes)));
            foreach (var (path, look) in looks.SelectMany(file => LookText.Read(file, content.Sink(mistakes))))
                archive.Add(path, look);
            foreach (var file in templates)
                archive.Add($"Templates/{Path.GetFileNameWithoutExtension(file)}", new TextAsset(File.ReadAllBytes(file)));
            return ModelArchives.Fill(content, archive, "Coder", models, content.Sink(mistakes), hasPaths: true);
        });
    }

    /// <summary>The texts that the game shows while it brings its files up to date.</summary>
    static string StartTexts(ContentFolder content, IEnumerable<string> files, Mistakes mistakes)
    {
        var entries = files
            .SelectMany(file => TextFile.Entries(content.Name(file), File.ReadLines(file), mistakes))
            .Select(entry => new { msgkey = entry.Key, zh = entry.Text });
        return JsonSerializer.Serialize(new { msgs = entries });
    }
}
