namespace Zell.Network;

/// <summary>A received packet: an id and the body of one message.</summary>
public interface IInPacket
{
    int DecodeINT();

    /// <summary>The rest of the payload; the read position moves to its end.</summary>
    MemoryStream DecodeToStream();
}
