using CSV;

namespace Server;

/// <summary>A player asks for a shared map. Teams and clans say whose copy is his, or why he may not go.</summary>
public sealed record AskingEntry(Player Player, CSVMapConfig Map)
{
    /// <summary>The id of the team or clan; 0 for the copy of everybody.</summary>
    public long Owner { get; set; }

    /// <summary>The key of a text.</summary>
    public string? Refusal { get; set; }
}

/// <summary>A copy has been made for a player, who is on his way in.</summary>
public sealed record SharedMapOpened(SharedMap Map, Player Player);

/// <summary>A person has come onto a copy and has been told what is there.</summary>
public sealed record SharedMapEntered(SharedMap Map, Player Player);

/// <summary>A person or a neighbour has hurt a monster, which may have fallen by it.</summary>
public sealed record SharedMonsterHurt(SharedMap Map, SharedMonster Monster, Player Player, int Damage);
