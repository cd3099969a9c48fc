namespace Zell.UI;

/// <summary>A nation that a role can come from.</summary>
/// <param name="nationName">The name as the player reads it.</param>
/// <param name="nationFlag">The path of its flag.</param>
/// <param name="nationId">Its number on the world map.</param>
public sealed record NationData(string nationName, string nationFlag, int nationId);
