using System.Text.Json.Serialization;
using Game.ServerCore.pb;
using Rules;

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

    /// <summary>What floors and walls have taken in the last minutes, by their serials, and when.</summary>
    [JsonIgnore]
    public Dictionary<long, (long Time, List<(int Id, int Count)> Needs)> PaidLately { get; } = [];

    /// <summary>What floors and walls have given back in whose place others went, by their kind and place, and when.</summary>
    [JsonIgnore]
    public Dictionary<(int Kind, int Place, int Side), (long Time, List<(int Id, int Count)> Yield)> ReplacedLately { get; } = [];

    public ProtoHomeBuilding? Find(long serial) => Buildings.Find(building => building.buildSrl == serial);

    public void NotePaid(long serial, List<(int Id, int Count)> needs, long now)
    {
        PaidLately[serial] = (now, [.. TakenLately(serial, now), .. needs]);
        foreach (var (old, _) in PaidLately.Where(paid => TakenLately(paid.Key, now).Count == 0).ToList())
            PaidLately.Remove(old);
    }

    /// <summary>What a floor or a wall has taken in the last minutes; nothing for an older one.</summary>
    public List<(int Id, int Count)> TakenLately(long serial, long now) =>
        PaidLately.TryGetValue(serial, out var paid) && now - paid.Time < HomeRules.Regret * 1000 ? paid.Needs : [];
}
