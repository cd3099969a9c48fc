using Zell.Network;

namespace Protocol.Tests;

/// <summary>Keeps copies of finished packets, as a link does.</summary>
sealed class PacketList : List<CSInPacket>
{
    public void Keep(CSInPacket finished)
    {
        var packet = new CSInPacket();
        packet.CopyFrom(finished);
        Add(packet);
    }
}
