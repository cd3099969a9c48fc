namespace Zell.Network;

/// <summary>Base of the classes that send the game's requests, one method a message.</summary>
public class CSProxy
{
    [ThreadStatic] static MemoryStream? shared;

    public void Serialize<T>(Stream s, T data) where T : ProtoMessage => s.Write(MessageCodec.EncodeShared(data));

    protected void Send(IPacketSender link, int id, ProtoMessage message) => link.Send(id, Write(message));

    protected void Send(IUdpMsgSender link, int id, ProtoMessage message, DeliveryMethod method) =>
        link.SendMessage(id, Write(message), method);

    /// <summary>Links copy the bytes at once, so that all messages can use one stream.</summary>
    MemoryStream Write(ProtoMessage message)
    {
        shared ??= new MemoryStream();
        shared.SetLength(0);
        Serialize(shared, message);
        return shared;
    }
}
