using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.Character;

/// <summary>Changes to another server of the map that the player is on.</summary>
public sealed class UDPMapInfoReloadCallback : IUdpMapInfoCallback
{
    public ProtoUdpMapResponse? UdpMapInfo { get; set; }

    public void OnSucc(ProtoUdpMapResponse ret) => NetworkManager.Instance.Migrate2UdpSvr(ret.info);

    public void OnFailed()
    {
    }
}
