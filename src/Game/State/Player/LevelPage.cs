namespace Zell.GameData;

/// <summary>A page of news for a player: his new level, or under a heading some of what it brings.</summary>
public sealed record LevelPage(int Level, string Heading, LevelGain[] Gains);

/// <summary>Something that a level brings, as it is shown.</summary>
public sealed record LevelGain(string Name, string Icon);
