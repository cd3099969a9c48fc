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

    /// <summary>Walls that the late have beaten down, seen from indoors, until something stands there again.</summary>
    public List<ProtoHomeBuilding> Gaps { get; set; } = [];

    /// <summary>Where buildings have stood for which what was left in the garden was cleared away for good.</summary>
    public HashSet<int> ClearedCells { get; set; } = [];

    /// <summary>What a building that has been taken up takes along into the bags, by the serial of its item there.</summary>
    public Dictionary<long, ProtoHomeBuilding> TakenUp { get; set; } = [];

    public long LastSerial { get; set; } = FirstSerial;

    /// <summary>What was put up within the last hour, by its serial.</summary>
    public Dictionary<long, RecentWork> RecentWorks { get; set; } = [];

    /// <summary>A rain barrel has brought the player his first bottle.</summary>
    public bool HasHadBottle { get; set; }

    /// <summary>The kinds of what was put up and taken back within the last hour, and when it was.</summary>
    [JsonIgnore]
    public List<(int Kind, long Time)> Regretted { get; } = [];

    /// <summary>What floors and walls have given back in whose place others went, by their kind and place, and when.</summary>
    [JsonIgnore]
    public Dictionary<(int Kind, int Place, int Side), (long Time, List<(int Id, int Count)> Yield)> ReplacedLately { get; } = [];

    public ProtoHomeBuilding? Find(long serial) => Buildings.Find(building => building.buildSrl == serial);

    /// <summary>Notes what was put up or improved, and what that took.</summary>
    public void NoteWork(long serial, List<(int Id, int Count)> cost, long now)
    {
        RecentWorks[serial] = new(now, Goods.Sum([.. TakenLately(serial, now).Select(static part => (part.itemId, part.itemCount)), .. cost]));
        foreach (var old in RecentWorks.Where(work => !IsRecent(work.Value.Time, now)).Select(static work => work.Key).ToList())
            RecentWorks.Remove(old);
        Regretted.RemoveAll(work => !IsRecent(work.Time, now));
    }

    /// <summary>What a building has taken within the last hour; nothing for an older one.</summary>
    public List<ProtoBaseItem> TakenLately(long serial, long now) =>
        WasPutUpLately(serial, now) ? RecentWorks[serial].Cost : [];

    public bool WasPutUpLately(long serial, long now) => RecentWorks.TryGetValue(serial, out var work) && IsRecent(work.Time, now);

    /// <summary>Takes a building out of the home.</summary>
    public void Remove(ProtoHomeBuilding building, long now)
    {
        Buildings.Remove(building);
        if (RecentWorks.Remove(building.buildSrl, out var work) && IsRecent(work.Time, now))
            Regretted.Add((building.buildId, now));
    }

    /// <summary>Whether a new building only comes back: one of its kind was put up and taken back within the last hour.</summary>
    public bool ComesBack(int kind, long now)
    {
        var last = Regretted.FindLastIndex(work => work.Kind == kind && IsRecent(work.Time, now));
        if (last >= 0)
            Regretted.RemoveAt(last);
        return last >= 0;
    }

    static bool IsRecent(long time, long now) => now - time < HomeRules.Regret * 1000;

    /// <param name="Time">Milliseconds.</param>
    /// <param name="Cost">Nothing for what was ready to be put up.</param>
    public sealed record RecentWork(long Time, List<ProtoBaseItem> Cost);
}
