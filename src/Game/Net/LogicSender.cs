using Game.ServerCore.pb;
using Zell.Character;
using Zell.Network;

/// <summary>Sends requests to the logic server.</summary>
public sealed class LogicSender(IPacketSender sender) : NodeModuleProxy(sender)
{
    public void C2SHeroTreat(long heroNetSrl) => C2SHeroTreat(new C2SHeroTreat { targetId = heroNetSrl });

    /// <summary>Asks for the server of the team's dungeon. There is only one line, whichever is named.</summary>
    public void ProtoUdpMapRequest(int lineId, int mapId, long roomId)
    {
        NetworkManager.Instance.UdpMapInfoCallback = new UDPMapInfoRTTeamMapCreateCallback();
        ProtoUdpMapRequest(new ProtoUdpMapRequest { mapId = mapId, roomId = roomId });
    }
}
