namespace Zell.Character;

/// <summary>What a skill was cast at.</summary>
public sealed class SkillTargetMark
{
    /// <summary>The serial of the unit; 0 for none.</summary>
    public int UnitSrl { get; set; }
}
