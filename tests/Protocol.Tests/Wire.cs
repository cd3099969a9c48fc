using Zell.Network;

namespace Protocol.Tests;

/// <summary>A link whose packets pass through real frames into a list.</summary>
sealed class Wire : IPacketSender
{
    readonly CSInPacket assembling = new();
    int sendKey;
    int receiveKey;

    public PacketList Received { get; } = [];

    public void Send(int protocol_code, MemoryStream dataStream)
    {
        var packet = new CSOutPacket();
        packet.EncodeINT(protocol_code);
        packet.EncodeBuffer(dataStream.ToArray());
        var pieces = new List<byte[]>();
        packet.MakeBufferList(pieces, ref sendKey);
        foreach (byte[] piece in pieces)
            assembling.AppendReceived(piece, piece.Length, ref receiveKey, Received.Keep);
    }
}
