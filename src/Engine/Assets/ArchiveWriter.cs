using K4os.Compression.LZ4;

namespace Engine;

/// <summary>Gathers assets and writes them as one archive file.</summary>
public sealed class ArchiveWriter
{
    /// <summary>Another number for each form of the files and of the assets in them; older files must be made anew.</summary>
    public const int Format = ArchiveIndex.Mark;

    readonly List<(string Kind, string Name, ReadOnlyMemory<byte> Data)> entries = [];
    readonly HashSet<(string Kind, string Name)> names = [];

    public int Count => entries.Count;

    public void Add(string name, Asset asset) =>
        Add(asset.GetType(), name, writer => AssetCodecs.Of(asset.GetType()).WriteAsset(writer, asset));

    /// <summary>Adds an asset whose bytes are at hand in the form that its codec reads.</summary>
    public void Add<T>(string name, Action<AssetWriter> write) where T : Asset => Add(typeof(T), name, write);

    /// <summary>Writes the file under another name first, so that an archive is there whole or not at all.</summary>
    public void Save(string path)
    {
        var packed = entries.AsParallel().AsOrdered()
            .Select(entry => entry with { Data = LZ4Pickler.Pickle(entry.Data.Span, LZ4Level.L09_HC) }).ToArray();
        var index = new AssetWriter();
        index.Write(entries.Count);
        var offset = 0L;
        foreach (var (kind, name, data) in packed)
        {
            index.Write(kind);
            index.Write(name);
            index.WriteValue(offset);
            index.Write(data.Length);
            offset += data.Length;
        }

        var head = new AssetWriter();
        head.Write(ArchiveIndex.Mark);
        head.Write(index.Written.Length);

        var draft = path + ".new";
        using (var file = File.Create(draft))
        {
            file.Write(head.Written.Span);
            file.Write(index.Written.Span);
            foreach (var (_, _, data) in packed)
                file.Write(data.Span);
        }

        File.Move(draft, path, true);
    }

    void Add(Type type, string name, Action<AssetWriter> write)
    {
        var kind = AssetCodecs.Of(type).Kind;
        if (!names.Add((kind, name.ToLowerInvariant())))
            throw new ArgumentException($"The archive holds a {kind} \"{name}\" already.");

        var writer = new AssetWriter();
        write(writer);
        entries.Add((kind, name, writer.Written));
    }
}
