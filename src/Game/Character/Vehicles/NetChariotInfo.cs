namespace Zell.Character;

/// <summary>The player's vehicle while he stands beside it, by its serial in the scene.</summary>
public sealed record NetChariotInfo(int NetSrl);
