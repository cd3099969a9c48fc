using System.Buffers;
using K4os.Compression.LZ4;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// The list of assets at the head of an archive file: a mark, the length of the list, the list, then the assets' packed bytes.
/// </summary>
sealed class ArchiveIndex
{
    public const int Mark = 0x34415644;

    const int HeadSize = 8;

    /// <summary>No byte can stand for more than this many.</summary>
    const long MostPacked = 255;

    readonly Dictionary<string, List<ArchiveEntry>> byName = new(StringComparer.OrdinalIgnoreCase);

    ArchiveIndex(SafeFileHandle file)
    {
        File = file;
        var length = RandomAccess.GetLength(file);
        var head = new AssetReader(Read(file, 0, new byte[Math.Min(length, HeadSize)]));
        if (head.ReadInt() != Mark)
            throw new InvalidDataException("This is no asset archive.");

        var indexLength = head.ReadInt();
        if (indexLength < 0 || indexLength > length - HeadSize)
            throw new InvalidDataException("The archive's list is cut short.");

        var start = HeadSize + (long)indexLength;
        var reader = new AssetReader(Read(file, HeadSize, new byte[indexLength]));
        for (var count = reader.ReadCount(20); count > 0; count--)
        {
            var codec = AssetCodecs.Find(reader.ReadText());
            var entry = new ArchiveEntry(codec, reader.ReadText(), reader.Read<long>() + start, reader.ReadInt());
            if (entry.Offset < start || entry.Length < 0 || entry.Offset > length - entry.Length)
                throw new InvalidDataException($"\"{entry.Name}\" lies outside the archive.");

            Add(entry);
        }
    }

    public SafeFileHandle File { get; }

    public List<ArchiveEntry> Entries { get; } = [];

    /// <summary>Opens a file and reads its list. Can run on a worker.</summary>
    public static ArchiveIndex Open(string path)
    {
        var file = System.IO.File.OpenHandle(
            path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, FileOptions.RandomAccess);
        try
        {
            return new ArchiveIndex(file);
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    public ArchiveEntry? Find(string name, Type type) => byName.GetValueOrDefault(name)?.Find(entry => entry.Is(type));

    /// <summary>Hands the bytes of an asset to its codec. Can run on a worker, where the codec can.</summary>
    public LooseAsset Read(ArchiveEntry entry)
    {
        // Borrowed, since every few large arrays that are thrown away bring on a full collection.
        using var packedRoom = MemoryPool<byte>.Shared.Rent(entry.Length);
        var packed = Read(File, entry.Offset, packedRoom.Memory[..entry.Length]).Span;
        var size = LZ4Pickler.UnpickledSize(packed);
        if (size < 0 || size > packed.Length * MostPacked)
            throw new InvalidDataException($"{packed.Length} bytes can't stand for {size}.");

        using var room = MemoryPool<byte>.Shared.Rent(size);
        LZ4Pickler.Unpickle(packed, room.Memory.Span[..size]);
        var reader = new AssetReader(room.Memory[..size]);
        return new LooseAsset(entry.Codec!.ReadAsset(reader), reader.Links);
    }

    static Memory<byte> Read(SafeFileHandle file, long offset, Memory<byte> data)
    {
        for (var done = 0; done < data.Length;)
        {
            var count = RandomAccess.Read(file, data.Span[done..], offset + done);
            done += count > 0 ? count : throw new EndOfStreamException("The archive ends early.");
        }

        return data;
    }

    void Add(ArchiveEntry entry)
    {
        Entries.Add(entry);
        if (!byName.TryGetValue(entry.Name, out var same))
            byName[entry.Name] = same = [];

        // A caller who asks for a thing of any type means the template, not a mesh or skeleton that has its name.
        same.Insert(entry.Is(typeof(Template)) ? 0 : same.Count, entry);
    }
}

/// <summary>An asset that doesn't know yet the others that it refers to.</summary>
sealed record LooseAsset(Asset Asset, IReadOnlyList<AssetLink> Links);

/// <summary>Where an asset stands in its archive, and the asset once it is loaded.</summary>
sealed class ArchiveEntry(AssetCodec? codec, string name, long offset, int length)
{
    /// <summary>Null when this program knows no such kind of asset.</summary>
    public AssetCodec? Codec => codec;

    public string Name => name;

    public long Offset => offset;

    public int Length => length;

    public Asset? Asset { get; set; }

    public bool Is(Type type) => codec is not null && type.IsAssignableFrom(codec.Type);
}
