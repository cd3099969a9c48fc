using System.Collections.Concurrent;
using ContentBuilder.Maps;
using ContentBuilder.Models;

namespace ContentBuilder;

/// <summary>The folder of everything that people write.</summary>
public sealed class ContentFolder(string path)
{
    readonly ConcurrentDictionary<string, Lazy<BuiltModel>> models = [];
    readonly ConcurrentDictionary<string, Lazy<MapText>> maps = [];

    public string Path { get; } = System.IO.Path.GetFullPath(path);

    internal Footprints Footprints { get; } = new(System.IO.Path.Combine(path, "models"));

    /// <summary>A model, built once however many archives hold it.</summary>
    public BuiltModel Model(string file, MistakeSink mistakes) =>
        models.GetOrAdd(System.IO.Path.GetFullPath(file), full => new Lazy<BuiltModel>(() => ModelBuilder.Build(full, mistakes))).Value;

    /// <summary>A map, read once for its scene, its table and its picture.</summary>
    internal MapText Map(string file, MistakeSink mistakes) => maps.GetOrAdd(file, _ => new Lazy<MapText>(() =>
    {
        var map = new MapText(Footprints, mistakes);
        map.Read(file);
        return map;
    })).Value;

    /// <summary>The files of one of its folders, subfolders included, always in the same order.</summary>
    public IEnumerable<string> Files(string folder, string pattern)
    {
        var full = System.IO.Path.Combine(Path, folder);
        return Directory.Exists(full)
            ? Directory.EnumerateFiles(full, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            : [];
    }

    /// <summary>Takes the mistakes that readers of models and movements find.</summary>
    public MistakeSink Sink(Mistakes mistakes) => (file, line, text) => mistakes.Add(Name(file), line, text);

    /// <summary>A file's name as messages show it.</summary>
    public string Name(string file) => System.IO.Path.GetRelativePath(System.IO.Path.GetDirectoryName(Path)!, file).Replace('\\', '/');
}
