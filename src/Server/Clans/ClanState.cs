namespace Server;

/// <summary>All clans.</summary>
[Saved("clans")]
public sealed class ClanRegister
{
    public List<Clan> All { get; set; } = [];

    /// <summary>Clans and gifts are numbered together.</summary>
    public long LastId { get; set; }
}

/// <summary>What stays with a player when he changes clans.</summary>
[Saved("clan")]
public sealed class ClanState
{
    /// <summary>When he may found or join one again.</summary>
    public long FreeAt { get; set; }

    public long LastSeen { get; set; }

    public ClanDay Today { get; set; } = new();
}

/// <summary>What a player has used up of one day's limits.</summary>
public sealed class ClanDay
{
    public long Day { get; set; }

    /// <summary>Contribution earned by gifts.</summary>
    public int Given { get; set; }

    /// <summary>Contribution by the activity in which it was earned.</summary>
    public Dictionary<int, int> Fought { get; set; } = [];

    /// <summary>Counts by item.</summary>
    public Dictionary<int, int> Bought { get; set; } = [];

    public bool HasWished { get; set; }

    public bool WasRewarded { get; set; }
}

/// <summary>A player has left his clan, or was put out of it.</summary>
public sealed record LeftClan(Player Player, Clan Clan);
