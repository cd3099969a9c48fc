using Game.ServerCore.pb;

namespace Server;

/// <summary>A player as a raider, and as somebody who is raided. Times are in the server's milliseconds.</summary>
[Saved("raids")]
public sealed class RaidState
{
    /// <summary>By their place on the world map.</summary>
    public Dictionary<int, RaidOffer> Offers { get; set; } = [];

    /// <summary>How often he has paid for another offer today.</summary>
    public int Refreshes { get; set; }

    /// <summary>The owners of the homes that he has paid to see another instead of, today.</summary>
    public HashSet<long> Declined { get; set; } = [];

    public int LockSkill { get; set; }

    /// <summary>The newest last.</summary>
    public List<RaidRecord> Records { get; set; } = [];

    public long ProtectedUntil { get; set; }

    /// <summary>When the home has lost, within a day of the last time.</summary>
    public List<long> Losses { get; set; } = [];

    /// <summary>By the serial of their cage.</summary>
    public Dictionary<long, PrisonStay> Prisoners { get; set; } = [];

    /// <summary>The second of play at which a neighbour last came.</summary>
    public long NeighbourCame { get; set; }
}

public sealed class RaidOffer
{
    public long OwnerId { get; set; }

    /// <summary>How long it stands; after the raid, how long the place lies in ruins.</summary>
    public long Until { get; set; }

    public bool IsRaided { get; set; }

    /// <summary>When it was last asked for because the one before had run out.</summary>
    public long FreeAsked { get; set; }

    /// <summary>The player has been told of it since he came. An answer before that may have been lost with his link.</summary>
    internal bool IsTold { get; set; }
}

public sealed class RaidRecord
{
    public PbAttackHomeInfo Info { get; set; } = new();

    /// <summary>The player has had it before him.</summary>
    public bool IsSeen { get; set; }

    /// <summary>How often his game has been sent it.</summary>
    public int Sent { get; set; }

    public long PrisonEnd { get; set; }

    public long RevengeEnd { get; set; }
}

public sealed class PrisonStay
{
    public long End { get; set; }

    public int Blows { get; set; }
}

/// <summary>The raids that are under way. Their shares belong to nobody else until they are settled.</summary>
[Saved("openRaids")]
public sealed class OpenRaids
{
    public List<Raid> All { get; set; } = [];
}

public sealed class Raid
{
    public long RaiderId { get; set; }

    public long OwnerId { get; set; }

    public int MapId { get; set; }

    public long End { get; set; }

    public bool IsRevenge { get; set; }

    /// <summary>The likeness of the home. Its boxes hold what is left of the share.</summary>
    public List<ProtoHomeBuilding> Buildings { get; set; } = [];

    /// <summary>What they held at first.</summary>
    public List<ProtoBaseItem> Share { get; set; } = [];

    /// <summary>The hit points that walls have lost, by serial.</summary>
    public Dictionary<long, int> Damage { get; set; } = [];

    public List<long> Opened { get; set; } = [];

    /// <summary>How many picks have broken in a lock, by the serial of its box.</summary>
    public Dictionary<long, int> BrokenPicks { get; set; } = [];

    public ProtoHomeBuilding? Find(long serial) => Buildings.Find(building => building.buildSrl == serial);
}
