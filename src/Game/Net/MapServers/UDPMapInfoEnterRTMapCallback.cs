/*
 * Keeps the answer in UdpMapInfo, then asks the logic server to let the player onto the map for
 * his nation; it doesn't change servers itself, and a failure leaves everything as it was.
 */
using Game.ServerCore.pb;
using Zell.Network;

namespace Zell.Character;

/// <summary>Asks to enter a nation's battle once its server is known.</summary>
public sealed class UDPMapInfoEnterRTMapCallback(int nation, int map) : IUdpMapInfoCallback
{
    public int mNationId { get; } = nation;

    public int mMapId { get; } = map;

    public ProtoUdpMapResponse? UdpMapInfo { get; set; }

    public void OnSucc(ProtoUdpMapResponse ret)
    {
        UdpMapInfo = ret;
        NetworkManager.Instance.MapProxy?.ProtoWorldEnterRTMapRequest(new() { nationId = mNationId, mapId = mMapId });
    }

    public void OnFailed()
    {
    }
}
