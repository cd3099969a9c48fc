using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Reads the bytes of an asset. Counts and lengths that the bytes can't hold are refused before anything is made for them.
/// </summary>
public sealed class AssetReader(ReadOnlyMemory<byte> data)
{
    readonly List<AssetLink> links = [];
    int position;

    public int Remaining => data.Length - position;

    internal IReadOnlyList<AssetLink> Links => links;

    public byte ReadByte() => Take(1)[0];

    public bool ReadBool() => ReadByte() != 0;

    public int ReadInt() => Read<int>();

    public float ReadFloat() => Read<float>();

    public string ReadText() => Encoding.UTF8.GetString(Take(ReadInt()));

    public string[] ReadTexts()
    {
        var texts = new string[ReadCount(sizeof(int))];
        for (var i = 0; i < texts.Length; i++)
            texts[i] = ReadText();
        return texts;
    }

    public T Read<T>() where T : unmanaged => MemoryMarshal.Read<T>(Take(Unsafe.SizeOf<T>()));

    public T[] ReadArray<T>() where T : unmanaged
    {
        var count = ReadCount(Unsafe.SizeOf<T>());
        return MemoryMarshal.Cast<byte, T>(Take(count * Unsafe.SizeOf<T>())).ToArray();
    }

    /// <summary>Reads the number of things that follow, each at least so many bytes long.</summary>
    public int ReadCount(int leastSize)
    {
        var count = ReadInt();
        return count >= 0 && count <= Remaining / leastSize ? count : throw Damage($"{count} entries can't follow");
    }

    /// <summary>Reads the path of another asset, which is handed over on the main thread as soon as this one is read.</summary>
    public void ReadLink<T>(Action<T> set) where T : Asset
    {
        var path = ReadText();
        if (path.Length > 0)
            links.Add(new AssetLink(path, typeof(T), asset => set((T)asset)));
    }

    ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > Remaining)
            throw Damage($"{count} bytes can't follow");

        var taken = data.Span.Slice(position, count);
        position += count;
        return taken;
    }

    InvalidDataException Damage(string what) => new($"At byte {position} of {data.Length}: {what}.");
}

/// <summary>What an asset wants to know of another one.</summary>
readonly record struct AssetLink(string Path, Type Type, Action<Asset> Set);
