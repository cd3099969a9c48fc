using Game.ServerCore.pb;

namespace Zell.Network;

/// <summary>Waits for the answer to a request for a map server.</summary>
public interface IUdpMapInfoCallback
{
    ProtoUdpMapResponse? UdpMapInfo { get; }

    void OnSucc(ProtoUdpMapResponse ret);

    void OnFailed();
}
