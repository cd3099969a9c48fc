using Game.ServerCore.pb;
using Zell.Network;

/// <summary>Sends requests to the lobby server.</summary>
public sealed class LobbySender(IPacketSender sender) : LoginModuleProxy(sender)
{
    public void C2SApplyEnterMap(int mapId) => C2SApplyEnterMap(new C2SApplyEnterMap { mapId = mapId });
}
