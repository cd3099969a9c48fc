using System.Collections.Concurrent;
using System.Reflection;
using System.Security.Cryptography;
using Engine;

namespace ContentBuilder.Archives;

/// <summary>
/// The folder of built archives. An archive is made anew only when a file that it was made of has changed, or the builder itself: what
/// each archive was made of is kept beside it.
/// </summary>
public sealed class ArchiveStore
{
    const string Records = "records";

    /// <summary>Ends the name of a file that stands beside its record.</summary>
    const string Answer = ".kept";

    /// <summary>A digest of the code that shapes archives; the builder's project file lists that code.</summary>
    static readonly string builder =
        typeof(ArchiveStore).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(data => data.Key == "ShapingCode").Value!;

    readonly string folder;
    readonly Mistakes mistakes;
    readonly HashSet<string> made = [];
    readonly Dictionary<string, HashSet<string>> assets = [];

    /// <summary>The digests of files that people wrote, which don't change during a build.</summary>
    readonly ConcurrentDictionary<string, string> digests = [];

    public ArchiveStore(string folder, Mistakes mistakes)
    {
        this.folder = folder;
        this.mistakes = mistakes;
        Directory.CreateDirectory(Path.Combine(folder, Records));
    }

    /// <summary>The names of all files of this build.</summary>
    public IEnumerable<string> Files => made.Order(StringComparer.Ordinal);

    public string PathOf(string name) => Path.Combine(folder, name);

    /// <summary>Makes the archive of a path such as "model/late".</summary>
    /// <param name="sources">The files that it is surely made of.</param>
    /// <param name="fill">Adds the assets and returns further files that were read.</param>
    public void Make(string path, IReadOnlyList<string> sources, Func<ArchiveWriter, IEnumerable<string>> fill)
    {
        if (Retain(path, sources))
            return;

        var archive = new ArchiveWriter();
        var files = sources.Concat(fill(archive)).Distinct().ToArray();
        if (mistakes.Any)
            return;

        var name = FileName(path);
        archive.Save(PathOf(name));
        File.WriteAllLines(RecordOf(name), Describe(files));
    }

    /// <summary>Keeps an archive of an earlier build; false when a file that it was made of has changed.</summary>
    public bool Retain(string path) => Retain(path, []);

    /// <summary>What an earlier build found out; null when it didn't, or a file on which it depends has changed.</summary>
    public string? Recall(string name, IReadOnlyList<string> sources)
    {
        var record = RecordOf(name);
        return IsCurrent(record, sources) ? File.ReadAllText(record + Answer) : null;
    }

    /// <summary>Keeps what was found out for later builds.</summary>
    public void Keep(string name, string text, IEnumerable<string> files)
    {
        if (mistakes.Any)
            return;

        File.Delete(RecordOf(name));
        File.WriteAllText(RecordOf(name) + Answer, text);
        File.WriteAllLines(RecordOf(name), Describe(files));
    }

    /// <summary>Whether an archive of this build holds the asset of a path; a path can also mean a whole archive.</summary>
    public bool Has(string path)
    {
        var (archive, name) = AssetLibrary.Split(path);
        return made.Contains(FileName(path)) || Names(FileName(archive)).Contains(name);
    }

    /// <summary>Writes a plain file, unless it stands there already. Programs that hold the old one by another link keep it.</summary>
    public void Write(string name, byte[] data)
    {
        made.Add(name);
        var path = PathOf(name);
        if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(data))
            WholeFile.Write(path, data);
        digests.TryRemove(path, out _);
    }

    /// <summary>Deletes what earlier builds left and this one didn't make.</summary>
    public void RemoveOthers(params ReadOnlySpan<string> kept)
    {
        foreach (var file in Directory.EnumerateFiles(folder))
        {
            if (!made.Contains(Path.GetFileName(file)) && !kept.Contains(Path.GetFileName(file)))
                File.Delete(file);
        }
    }

    public static string FileName(string path) => path.ToLowerInvariant().Replace('/', '~');

    HashSet<string> Names(string file)
    {
        if (assets.TryGetValue(file, out var known))
            return known;

        var archive = made.Contains(file) ? AssetArchive.Open(PathOf(file)) : null;
        archive?.Close();
        return assets[file] = new HashSet<string>(archive?.Names<Asset>() ?? [], StringComparer.OrdinalIgnoreCase);
    }

    bool Retain(string path, IReadOnlyList<string> sources)
    {
        var name = FileName(path);
        made.Add(name);
        return File.Exists(PathOf(name)) && IsCurrent(RecordOf(name), sources);
    }

    string RecordOf(string name) => Path.Combine(folder, Records, name);

    /// <summary>The digests of the builder and of files, as records hold them.</summary>
    IEnumerable<string> Describe(IEnumerable<string> files) => files.Select(file => $"{Digest(file)} {file}").Prepend(builder);

    bool IsCurrent(string record, IReadOnlyList<string> sources)
    {
        if (!File.Exists(record) || File.ReadAllLines(record) is not [var by, .. var lines] || by != builder)
            return false;

        var files = lines.Select(line => (Digest: line[..32], File: line[33..])).ToArray();
        return sources.All(source => files.Any(known => known.File == source))
            && files.All(known => File.Exists(known.File) && Digest(known.File) == known.Digest);
    }

    string Digest(string file) =>
        digests.GetOrAdd(file, static file => Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(file))));
}
