namespace Server;

/// <summary>Something that a player has done. Features raise deeds, and whoever counts them listens.</summary>
public abstract record Deed(Player Player);

/// <param name="MonsterId">A row of the monsters; 0 for a person.</param>
public sealed record Killed(Player Player, int MonsterId) : Deed(Player);

/// <summary>A point of a map was felled, broken or picked.</summary>
public sealed record Gathered(Player Player, int PointId) : Deed(Player);

/// <summary>A chest of a map was opened.</summary>
public sealed record Unpacked(Player Player, long Serial, int PointId) : Deed(Player);

/// <summary>Things were taken from a map.</summary>
public sealed record Collected(Player Player, int ItemId, int Count) : Deed(Player);

/// <summary>Things were made by hand, from a blueprint.</summary>
public sealed record Made(Player Player, int ItemId, int Count) : Deed(Player);

/// <summary>The player has put on clothes or a bag, or taken a weapon in hand, found or made.</summary>
public sealed record Dressed(Player Player, int ItemId) : Deed(Player);

/// <summary>Things were taken out of a bench.</summary>
public sealed record Produced(Player Player, int ItemId, int Count) : Deed(Player);

public sealed record Died(Player Player) : Deed(Player);

/// <summary>The player has come onto a map.</summary>
public sealed record Arrived(Player Player, int MapId) : Deed(Player)
{
    /// <summary>The place is all rooms, and he stands before the first door.</summary>
    public bool IsOutside { get; init; }
}

/// <summary>In a place that is all rooms the player has opened a door, or beaten somebody behind one.</summary>
public sealed record WentIn(Player Player, int MapId) : Deed(Player);

/// <summary>The player has gone into somebody else's home to raid it.</summary>
public sealed record Raided(Player Player) : Deed(Player);

/// <summary>The client has shown a panel that the diary asks for.</summary>
public sealed record Opened(Player Player, int Panel) : Deed(Player);

public sealed record Built(Player Player, int BuildId) : Deed(Player)
{
    /// <summary>It stood there before, in a plainer form.</summary>
    public bool IsImproved { get; init; }
}

/// <summary>The player has moved or taken down a building of his home.</summary>
public sealed record Rearranged(Player Player) : Deed(Player);

public sealed record Studied(Player Player, int DrawingId) : Deed(Player);

public sealed record LevelReached(Player Player, int Level) : Deed(Player);

public sealed record GoldSpent(Player Player, long Gold) : Deed(Player);

/// <summary>The player is there on a new day, the last of so many in a row.</summary>
public sealed record TurnedUp(Player Player, int DaysInARow) : Deed(Player);

/// <summary>A companion of the player has gained a star.</summary>
public sealed record StarGained(Player Player) : Deed(Player);

public sealed record WaveSurvived(Player Player) : Deed(Player);

/// <summary>The player was there when his clan beat a wave off the weir.</summary>
public sealed record WeirWaveHeld(Player Player) : Deed(Player);

/// <summary>The player has earned points of contribution in his clan.</summary>
public sealed record Contributed(Player Player, int Points) : Deed(Player);

/// <summary>A building of somebody else was broken in a raid.</summary>
public sealed record Destroyed(Player Player, int BuildId) : Deed(Player);

/// <summary>The player's home has held against a raid.</summary>
public sealed record Defended(Player Player) : Deed(Player);
