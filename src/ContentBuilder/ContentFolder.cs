using ContentBuilder.Models;

namespace ContentBuilder;

/// <summary>The folder of everything that people write.</summary>
public sealed class ContentFolder(string path)
{
    public string Path { get; } = System.IO.Path.GetFullPath(path);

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
