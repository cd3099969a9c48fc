using Game.ServerCore.pb;

namespace Zell.GameData;

partial class NetFarmMapResource
{
    /// <summary>A map about which the server says nothing.</summary>
    public NetFarmMapResource(int mapId) => MapId = mapId;

    public NetFarmMapResource(int mapId, ProtoMapFarmEnterResponse proto)
        : this(mapId) => MapCopyId = proto.stageId;

    public int MapId { get; }

    /// <summary>The copy of the map that the player is on; 0 when the server said nothing.</summary>
    public int MapCopyId { get; }

    /// <summary>The scene that has been filled from this state; 0 for none yet.</summary>
    public int FieldInstanceId { get; private set; }

    public void SetInstance(int instId) => FieldInstanceId = instId;
}
