/*
 * Decodes straight from a memory stream's own buffer where that is accessible, and otherwise from
 * a copy of the remaining bytes.
 */
namespace Zell.Network;

/// <summary>Reads one message from a stream to the stream's end.</summary>
static class MessageStream
{
    public static T Read<T>(Stream stream) where T : ProtoMessage, new()
    {
        if (stream is MemoryStream memory && memory.TryGetBuffer(out var held))
        {
            int start = (int)memory.Position;
            // Leaves the stream at its end, just as CopyTo does below.
            memory.Position = memory.Length;
            return MessageCodec.Decode<T>(held.AsSpan(start));
        }

        var copy = new MemoryStream();
        stream.CopyTo(copy);
        return MessageCodec.Decode<T>(copy.GetBuffer().AsSpan(0, (int)copy.Length));
    }
}
