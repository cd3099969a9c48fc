namespace Zell.Character;

/// <summary>One thing that happens at a moment of a skill.</summary>
public interface ISkillEvent
{
    /// <summary>It has happened in this cast.</summary>
    bool Invoked { get; }

    /// <summary>Seconds after the cast.</summary>
    float CallTime { get; }

    bool IsCallable(float localTime);

    void Call(SKillRuntime? caller);

    void Reset();
}
