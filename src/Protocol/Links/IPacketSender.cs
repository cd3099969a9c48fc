namespace Zell.Network;

/// <summary>A TCP link, as the proxies see it. It copies the bytes before it returns.</summary>
public interface IPacketSender
{
    void Send(int protocol_code, MemoryStream dataStream);
}
