namespace Zell.Character;

/// <summary>How somebody stands and moves during a skill.</summary>
public interface ISkillAnimOverlay
{
    string StandAnimName { get; }

    string MoveAnimName { get; }
}
