using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace CSV;

/// <summary>Reads the values of the configuration blob, front to back.</summary>
public sealed class CSVReader(ReadOnlyMemory<byte> blob)
{
    int position;

    /// <summary>The number of rows of the next table; 0 when no further table follows.</summary>
    public int ReadRowCount() => blob.Length - position < sizeof(int) ? 0 : ReadInt();

    /// <summary>The edition for which the tables before it were written; null when they have no mark.</summary>
    public long? ReadEdition() => blob.Length - position < sizeof(long) ? null : ReadLong();

    public int ReadInt() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));

    public long ReadLong() => BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));

    public float ReadFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    /// <summary>Reads a text as it was stored: half a surrogate pair passes too.</summary>
    public string ReadString()
    {
        var length = ReadCount();
        if (length % 2 != 0 || length > blob.Length - position)
            throw new ArgumentException($"A text of {length} bytes is cut off.");

        var text = Take(length);
        return string.Create(length / 2, text, static (units, bytes) => bytes.CopyTo(MemoryMarshal.AsBytes(units)));
    }

    public int[] ReadIntArray() => ReadArray<int>();

    public long[] ReadLongArray() => ReadArray<long>();

    public float[] ReadFloatArray() => ReadArray<float>();

    public List<int> ReadIntList() => ReadList<int>();

    public List<long> ReadLongList() => ReadList<long>();

    public List<float> ReadFloatList() => ReadList<float>();

    public List<string> ReadStringList()
    {
        var list = new List<string>();
        for (var left = ReadCount(); left > 0; left--)
            list.Add(ReadString());
        return list;
    }

    int ReadCount() => BinaryPrimitives.ReadUInt16LittleEndian(Take(sizeof(ushort)));

    T[] ReadArray<T>() where T : unmanaged => MemoryMarshal.Cast<byte, T>(TakeItems<T>()).ToArray();

    List<T> ReadList<T>() where T : unmanaged
    {
        var list = new List<T>();
        list.AddRange(MemoryMarshal.Cast<byte, T>(TakeItems<T>()));
        return list;
    }

    ReadOnlySpan<byte> TakeItems<T>() where T : unmanaged => Take(ReadCount() * Unsafe.SizeOf<T>());

    ReadOnlySpan<byte> Take(int length)
    {
        if (length > blob.Length - position)
            throw new BlobEndException();

        var bytes = blob.Span.Slice(position, length);
        position += length;
        return bytes;
    }
}
