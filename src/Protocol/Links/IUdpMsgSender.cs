namespace Zell.Network;

/// <summary>The link to a map server, as its proxy sees it.</summary>
public interface IUdpMsgSender
{
    void SendMessage(int proto_code, byte[] buf, DeliveryMethod method);

    void SendMessage(int proto_code, MemoryStream stream, DeliveryMethod method);
}
