using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player's visits have changed on one map.</summary>
public sealed class FieldMap
{
    public List<FieldUnit> Units { get; set; } = [];

    /// <summary>The doors that stand open.</summary>
    public List<int> Doors { get; set; } = [];

    /// <summary>The health of the great ones whom the player has fought and not beaten, by kind.</summary>
    public Dictionary<int, int> Fought { get; set; } = [];

    /// <summary>The same of those whom the player has only seen.</summary>
    public Dictionary<int, int> Seen { get; set; } = [];

    /// <summary>When they are shut again, in the server's milliseconds.</summary>
    public long DoorsShutTime { get; set; }

    internal int NextEvent { get; set; }

    /// <summary>What happens there during this visit.</summary>
    public ProtoMapFarmEvent? Event { get; set; }

    public long LastSerial { get; set; }

    /// <summary>How often the player has come there from elsewhere.</summary>
    public int Visits { get; set; }

    /// <summary>The first serials of what has its turn on this visit.</summary>
    public List<int> Turns { get; set; } = [];

    /// <summary>The seconds of play at which the player last left; null for never.</summary>
    public long? Left { get; set; }

    /// <summary>The kinds of things that this visit has given.</summary>
    public HashSet<int> Given { get; set; } = [];

    /// <summary>What has happened there last.</summary>
    public int LastEvent { get; set; }
}
