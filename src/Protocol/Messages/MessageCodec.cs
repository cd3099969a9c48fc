namespace Zell.Network;

/// <summary>Turns whole messages into bytes and back.</summary>
public static class MessageCodec
{
    const int FirstBufferSize = 4096;

    [ThreadStatic] static byte[]? buffer;

    public static byte[] Encode(ProtoMessage message) => EncodeShared(message).ToArray();

    /// <summary>The bytes stand in a buffer that the next message of this thread uses again.</summary>
    public static ReadOnlySpan<byte> EncodeShared(ProtoMessage message)
    {
        var writer = new MessageWriter(buffer ?? new byte[FirstBufferSize]);
        message.Write(ref writer);
        buffer = writer.Buffer;
        return writer.Written;
    }

    public static T Decode<T>(ReadOnlySpan<byte> body) where T : ProtoMessage, new() => Fill(new T(), body);

    /// <summary>Reads a body into a message that may already hold values.</summary>
    public static T Fill<T>(T message, ReadOnlySpan<byte> body) where T : ProtoMessage
    {
        var reader = new MessageReader(body);
        message.Read(ref reader);
        return message;
    }
}
