namespace Zell.Network;

/// <summary>Receives every packet of a link.</summary>
public interface IStub
{
    void ProcessPacket(IInPacket InPacket);

    T Deserialize<T>(Stream s) where T : ProtoMessage, new();
}
