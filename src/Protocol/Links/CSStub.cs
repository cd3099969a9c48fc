namespace Zell.Network;

/// <summary>Base of the classes that decode a TCP link's packets and call a handler for each.</summary>
public class CSStub : IStub
{
    public virtual void ProcessPacket(IInPacket InPacket) { }

    public virtual T Deserialize<T>(Stream s) where T : ProtoMessage, new() => MessageStream.Read<T>(s);
}
