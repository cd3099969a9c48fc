/*
 * Walks through a protobuf body with a position and an end that together bound all reads. A
 * message's Read calls Next for a key, then the method for that field's type, or Unknown. Records
 * and packed lists narrow the end to their own block and restore it afterwards, so nested data
 * can't reach into what follows. Bad input ends in a ProtocolException from Fail.
 */
using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Zell.Network;

/// <summary>Reads the fields of a message from bytes that nobody has checked yet.</summary>
ref struct MessageReader(ReadOnlySpan<byte> bytes)
{
    /// <summary>Far above any honest packet; keeps a packet of empty records from filling the memory.</summary>
    const int MostRecords = 20_000;

    readonly ReadOnlySpan<byte> bytes = bytes;
    int position;
    /// <summary>
    /// Never below position: Length and Take check against it before anything moves.
    /// </summary>
    int end = bytes.Length;
    /// <summary>
    /// Where the current field's key begins, so that Unknown can keep the key along with the value.
    /// </summary>
    int fieldStart;
    /// <summary>
    /// Counts over the whole packet at all depths and is never set back.
    /// </summary>
    int records;

    public bool Next(out uint key)
    {
        key = 0;
        if (position >= end)
            return false;

        fieldStart = position;
        ulong number = Number();
        // The low three bits are the wire type and the rest is the field number, so anything below
        // 8 means field 0. The key 10 is field 1 with type 2.
        if (number < 1 << 3 || number > uint.MaxValue)
            Fail("A field has no valid number");
        key = (uint)number;
        return true;
    }

    public int Int() => (int)Number();

    public long Long() => (long)Number();

    public bool Bool() => Number() != 0;

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    public string Text()
    {
        int length = Length();
        return length == 0 ? "" : Encoding.UTF8.GetString(Take(length));
    }

    public T Record<T>(T record) where T : ProtoMessage
    {
        records++;
        if (records > MostRecords)
            Fail("A packet holds too many records");

        int outerEnd = Enter();
        // Next returns false at the narrowed end, which tells the record that its fields are over.
        record.Read(ref this);
        end = outerEnd;
        return record;
    }

    /// <summary>Lists of numbers may also come as one packed block.</summary>
    public void Ints(List<int> values)
    {
        int outerEnd = Enter();
        while (position < end)
            values.Add(Int());
        end = outerEnd;
    }

    public void Longs(List<long> values)
    {
        int outerEnd = Enter();
        while (position < end)
            values.Add(Long());
        end = outerEnd;
    }

    public void Floats(List<float> values)
    {
        int outerEnd = Enter();
        // A block whose length is no multiple of four fails in Take, even if more bytes follow it.
        while (position < end)
            values.Add(Float());
        end = outerEnd;
    }

    /// <summary>Keeps a field that the message doesn't know, and refuses a known one of the wrong type.</summary>
    public void Unknown(uint key, ProtoMessage message, ulong knownNumbers)
    {
        uint number = key >> 3;
        // A shift of a ulong uses only the low six bits of its count, so without the first test
        // field 65 would be taken for field 1.
        if (number < 64 && (knownNumbers >> (int)number & 1) != 0)
            Fail($"Field {number} of {message.GetType().Name} has the wrong type");

        switch (key & 7)
        {
            case 0: Number(); break;
            case 1: Take(sizeof(long)); break;
            case 2: Take(Length()); break;
            case 5: Take(sizeof(int)); break;
            default: Fail("A field has an unknown type"); break;
        }
        (message.UnknownFields ??= []).AddRange(bytes[fieldStart..position]);
    }

    /// <summary>Narrows the reader to the block that starts here; the caller puts the outer end back.</summary>
    int Enter()
    {
        int length = Length();
        int outerEnd = end;
        end = position + length;
        return outerEnd;
    }

    int Length()
    {
        ulong length = Number();
        // Compared as unsigned before the cast, so a huge length can't turn into a negative int.
        if (length > (ulong)(end - position))
            Fail("A length goes beyond the end");
        return (int)length;
    }

    ReadOnlySpan<byte> Take(int length)
    {
        if (length > end - position)
            Fail("The message is cut off");
        position += length;
        return bytes.Slice(position - length, length);
    }

    ulong Number()
    {
        ulong number = 0;
        // Seven bits a byte, lowest first, in at most ten bytes: 0xAC 0x02 gives 44 + (2 << 7) =
        // 300.
        for (int shift = 0; shift < 64; shift += 7)
        {
            if (position >= end)
                Fail("The message is cut off");
            byte part = bytes[position++];
            number |= (ulong)(part & 0x7F) << shift;
            if (part < 0x80)
                return number;
        }
        Fail("A number has too many bytes");
        // Never reached, but the compiler demands a return value, as DoesNotReturn only informs
        // its null analysis.
        return 0;
    }

    [DoesNotReturn]
    static void Fail(string reason) => throw new ProtocolException(reason);
}
