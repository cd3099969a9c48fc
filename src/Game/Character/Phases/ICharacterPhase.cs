namespace Zell.Character;

/// <summary>A state that a character is in for a while.</summary>
public interface ICharacterPhase
{
    /// <summary>Seconds that are left; the state ends at 0.</summary>
    float Life { get; }

    void Update();

    void PhaseEnd();

    /// <summary>Another state of the same kind takes its place.</summary>
    void DestroyPhase();

    void OnDead();

    void OnAnimEnd();
}
