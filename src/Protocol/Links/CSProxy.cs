namespace Zell.Network;

/// <summary>Base of the classes that send the game's requests, one method a message.</summary>
public class CSProxy
{
    public void Serialize<T>(Stream s, T data) where T : ProtoMessage => s.Write(MessageCodec.EncodeShared(data));

    protected void Send(IPacketSender link, int id, ProtoMessage message)
    {
        var stream = new MemoryStream();
        Serialize(stream, message);
        link.Send(id, stream);
    }

    protected void Send(IUdpMsgSender link, int id, ProtoMessage message, DeliveryMethod method)
    {
        var stream = new MemoryStream();
        Serialize(stream, message);
        link.SendMessage(id, stream, method);
    }
}
