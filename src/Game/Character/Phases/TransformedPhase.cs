namespace Zell.Character;

/// <summary>A character that is something else until told otherwise.</summary>
public sealed class TransformedPhase(CharacterCombat owner) : ICharacterPhase
{
    bool mbResumed;

    public CharacterCombat Owner => owner;

    public float Life => mbResumed ? 0 : 1;

    public void End() => mbResumed = true;

    public void Update()
    {
    }

    public void PhaseEnd()
    {
    }

    public void DestroyPhase()
    {
    }

    public void OnDead()
    {
    }

    public void OnAnimEnd()
    {
    }
}
