using CSV;

namespace Zell.Character;

/// <summary>One skill of one unit while it is cast.</summary>
public class SKillRuntime(CSVSkill data, CharacterCombat owner)
{
    public CSVSkill Data => data;

    public CharacterCombat Owner => owner;

    public SkillTargetMark? Target { get; set; }

    /// <summary>Seconds since the cast.</summary>
    public float TimePast { get; protected set; }

    public bool IsEnd => TimePast >= data.fSkillTotalTime;
}
