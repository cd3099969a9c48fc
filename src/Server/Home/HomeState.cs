using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player has built at home. A building's record also holds what lies in it and what it is doing.</summary>
[Saved("home")]
public sealed class HomeState
{
    /// <summary>Above the serials of all that stands on maps, among which a parked vehicle is found.</summary>
    const long FirstSerial = 9_000_000_000;

    public List<ProtoHomeBuilding> Buildings { get; set; } = [];

    /// <summary>What a building that has been taken up takes along into the bags, by the serial of its item there.</summary>
    public Dictionary<long, ProtoHomeBuilding> TakenUp { get; set; } = [];

    public long LastSerial { get; set; } = FirstSerial;

    public ProtoHomeBuilding? Find(long serial) => Buildings.Find(building => building.buildSrl == serial);
}
