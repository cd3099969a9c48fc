/*
 * Appends fields to a byte array as key, then value, using numbers of seven bits per byte. Callers
 * go through the public methods; each reserves the most room its field can take, then writes at
 * length and moves it on. Number and Put check nothing, so a Reserve must come before them.
 * Records nest: PresentRecord hands this same writer to the record's Write, and InsertLength puts
 * the size in front afterwards. Growth replaces the array, so places are kept as indexes and not
 * as references.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Zell.Network;

/// <summary>Writes the fields of a message into a buffer that grows with them.</summary>
ref struct MessageWriter(byte[] buffer)
{
    const int LongestKey = 5;
    const int LongestNumber = 10;
    const int BytesPerCharacter = 3;
    const int ShortLength = 0x80;

    byte[] buffer = buffer;
    int length;

    /// <summary>
    /// Read this after the last write: once the writer has grown, it is no longer the array passed
    /// in.
    /// </summary>
    public readonly byte[] Buffer => buffer;

    public readonly ReadOnlySpan<byte> Written => buffer.AsSpan(0, length);

    /// <summary>
    /// A negative value is widened with its sign, so -1 takes all ten bytes. Zero is written too;
    /// leaving it out is up to the caller.
    /// </summary>
    public void Int(uint key, int value) => Long(key, value);

    public void Long(uint key, long value)
    {
        Reserve(LongestKey + LongestNumber);
        // Taken only after Reserve, which may have put another array in place.
        ref byte start = ref MemoryMarshal.GetArrayDataReference(buffer);
        length = Put(ref start, Put(ref start, length, key), (ulong)value);
    }

    public void Bool(uint key, bool value) => Long(key, value ? 1 : 0);

    public void Float(uint key, float value)
    {
        Reserve(LongestKey + sizeof(float));
        Number(key);
        BinaryPrimitives.WriteSingleLittleEndian(buffer.AsSpan(length), value);
        length += sizeof(float);
    }

    /// <summary>The peer needs the field, so a text without a value goes out as an empty one.</summary>
    public void Text(uint key, string? value)
    {
        value ??= "";
        int most = value.Length * BytesPerCharacter;
        Reserve(LongestKey + LongestNumber + most);
        Number(key);
        // Up to 42 characters need at most 126 bytes, so the length surely fits one byte. The text
        // can then be encoded first, one place on, and its length filled in behind it, without
        // counting beforehand.
        if (most < ShortLength)
        {
            int bytes = Encoding.UTF8.GetBytes(value, buffer.AsSpan(length + 1));
            buffer[length] = (byte)bytes;
            length += 1 + bytes;
        }
        else
        {
            // The length may take several bytes here, so it must be known before the text can be
            // placed.
            Number((ulong)Encoding.UTF8.GetByteCount(value));
            length += Encoding.UTF8.GetBytes(value, buffer.AsSpan(length));
        }
    }

    public void OptionalText(uint key, string? value)
    {
        if (!string.IsNullOrEmpty(value))
            Text(key, value);
    }

    /// <summary>Inlined, since most optional records are absent.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Record(uint key, ProtoMessage? value)
    {
        if (value is not null)
            PresentRecord(key, value);
    }

    /// <summary>
    /// Each value goes out under its own key, and an empty list writes nothing.
    /// </summary>
    public void Ints(uint key, List<int> values)
    {
        foreach (int value in CollectionsMarshal.AsSpan(values))
            Long(key, value);
    }

    public void Longs(uint key, List<long> values)
    {
        foreach (long value in CollectionsMarshal.AsSpan(values))
            Long(key, value);
    }

    public void Floats(uint key, List<float> values)
    {
        foreach (float value in CollectionsMarshal.AsSpan(values))
            Float(key, value);
    }

    public void Texts(uint key, List<string> values)
    {
        foreach (string value in CollectionsMarshal.AsSpan(values))
            Text(key, value);
    }

    /// <summary>
    /// A null entry is skipped, whereas Texts writes one as an empty text.
    /// </summary>
    public void Records<T>(uint key, List<T> values) where T : ProtoMessage
    {
        foreach (var value in CollectionsMarshal.AsSpan(values))
            Record(key, value);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Unknown(ProtoMessage message)
    {
        if (message.UnknownFields is { } fields)
            PresentUnknown(fields);
    }

    void PresentRecord(uint key, ProtoMessage value)
    {
        Reserve(LongestKey + 1);
        Number(key);
        // The skipped byte is for the length; start is the index of the record's first byte.
        int start = ++length;
        value.Write(ref this);
        InsertLength(start);
    }

    void PresentUnknown(List<byte> fields)
    {
        Reserve(fields.Count);
        CollectionsMarshal.AsSpan(fields).CopyTo(buffer.AsSpan(length));
        length += fields.Count;
    }

    /// <summary>One byte was kept free before the record; a longer length moves the record on.</summary>
    void InsertLength(int start)
    {
        int size = length - start;
        if (size < ShortLength)
        {
            buffer[start - 1] = (byte)size;
            return;
        }

        // The bytes needed beyond the one kept free. A size of 300 takes two, AC 02, so the record
        // moves on by 1.
        int more = size switch
        {
            < 1 << 14 => 1,
            < 1 << 21 => 2,
            < 1 << 28 => 3,
            _ => 4,
        };
        Reserve(more);
        // The record must move before its length is written, or the length would overwrite its
        // first bytes. CopyTo copes with the overlap.
        buffer.AsSpan(start, size).CopyTo(buffer.AsSpan(start + more));
        // Goes back to the free byte, so that Number fills it and the gap; adding size then steps
        // over the moved record.
        length = start - 1;
        Number((ulong)size);
        length += size;
    }

    void Number(ulong value) => length = Put(ref MemoryMarshal.GetArrayDataReference(buffer), length, value);

    /// <summary>Writes a number unchecked, since its caller has reserved the room, and answers the place after it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static int Put(ref byte start, int place, ulong value)
    {
        // Lowest seven bits first; the high bit marks that more bytes follow.
        while (value >= ShortLength)
        {
            Unsafe.Add(ref start, place++) = (byte)(value | ShortLength);
            value >>= 7;
        }
        Unsafe.Add(ref start, place++) = (byte)value;
        return place;
    }

    void Reserve(int bytes)
    {
        if (buffer.Length - length < bytes)
            Grow(bytes);
    }

    /// <summary>
    /// Doubling keeps copies rare; the other bound serves an empty buffer or one large field.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    void Grow(int bytes) => Array.Resize(ref buffer, Math.Max(buffer.Length * 2, length + bytes));
}
