namespace Zell.Network;

/// <summary>Base of the class that decodes the map server's messages.</summary>
public class RTStub
{
    public virtual void ProcessPacket(long identifier, IInPacket InMsg) { }

    public T Deserialize<T>(Stream s) where T : ProtoMessage, new() => MessageStream.Read<T>(s);
}
