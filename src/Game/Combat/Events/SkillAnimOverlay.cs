namespace Zell.Character;

/// <summary>The movements in which somebody stands and walks during a skill.</summary>
public sealed record SkillAnimOverlay(string StandAnimName, string MoveAnimName) : ISkillAnimOverlay;
