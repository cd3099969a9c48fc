/*
 * Builds a configuration blob in memory by appending values in the order of the calls. Numbers go
 * out bare, while texts and lists get a two-byte count first, so nothing in the blob names a value
 * or its type. A row's Serialize must therefore write in the very order its Deserialize reads.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace CSV;

/// <summary>Writes the values of the configuration blob as <see cref="CSVReader"/> reads them.</summary>
public sealed class CSVWriter
{
    /// <summary>
    /// A text's count is in bytes, two per character: 65535 / 2 gives 32767 characters, or 65534
    /// bytes, which still fits the count.
    /// </summary>
    public const int MaxTextLength = ushort.MaxValue / 2;
    public const int MaxItems = ushort.MaxValue;

    readonly MemoryStream blob = new();

    public byte[] ToArray() => blob.ToArray();

    public void WriteInt(int value) => WriteItems([value]);

    public void WriteLong(long value) => WriteItems([value]);

    public void WriteFloat(float value) => WriteItems([value]);

    public void WriteString(string text)
    {
        if (text.Length > MaxTextLength)
            throw new ArgumentException($"A text of {text.Length} characters is too long: {MaxTextLength} at most.");

        // Counts bytes, as ReadString expects: "abc" gives 6, then six bytes.
        WriteCount(text.Length * 2);
        WriteItems(text.AsSpan());
    }

    public void WriteIntArray(int[] items) => WriteList<int>(items);

    public void WriteFloatArray(float[] items) => WriteList<float>(items);

    public void WriteIntList(List<int> items) => WriteList<int>(CollectionsMarshal.AsSpan(items));

    public void WriteFloatList(List<float> items) => WriteList<float>(CollectionsMarshal.AsSpan(items));

    public void WriteStringList(List<string> items)
    {
        WriteItemCount(items.Count);
        items.ForEach(WriteString);
    }

    void WriteList<T>(ReadOnlySpan<T> items) where T : unmanaged
    {
        WriteItemCount(items.Length);
        WriteItems(items);
    }

    void WriteItemCount(int count)
    {
        if (count > MaxItems)
            throw new ArgumentException($"A list of {count} items is too long: {MaxItems} at most.");

        WriteCount(count);
    }

    void WriteCount(int count)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ushort)];
        // The cast would turn 65536 into 0 without an error, so callers check their limit first.
        BinaryPrimitives.WriteUInt16LittleEndian(bytes, (ushort)count);
        blob.Write(bytes);
    }

    void WriteItems<T>(ReadOnlySpan<T> items) where T : unmanaged => blob.Write(MemoryMarshal.AsBytes(items));
}
