using Zell.Network;

namespace Game.ServerCore.pb;

/// <summary>Finds messages by their ids, for tools and logs that don't know the class beforehand.</summary>
public static partial class MessageCatalog
{
    public static int IdOf(ProtoMessage message) => message.Id;

    /// <summary>The class name that stands for an id, for logs.</summary>
    public static string NameOf(int id) => Create(id)?.GetType().Name ?? id.ToString();

    /// <summary>The message of this id read from its body, or nothing when no message has the id.</summary>
    public static ProtoMessage? Decode(int id, ReadOnlySpan<byte> body) =>
        Create(id) is { } message ? MessageCodec.Fill(message, body) : null;
}
