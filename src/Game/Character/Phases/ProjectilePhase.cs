using System.Numerics;

namespace Zell.Character;

/// <summary>Hides a character that flies through the air in something, until that has landed.</summary>
public class ProjectilePhase : ICharacterPhase
{
    readonly CharacterCombat mOwner;
    readonly Vector3 mDestPos;
    bool mbResumed;

    public ProjectilePhase(CharacterCombat owner, Vector3 dest)
    {
        mOwner = owner;
        mDestPos = dest;
        owner.Show(false, false);
    }

    public float Life => mbResumed ? 0 : 1;

    public virtual void OnProjectileCabLoaded() => mOwner.TeleportTo(mDestPos);

    public void OnCabLanded() => ResumeCharacter();

    public void Update()
    {
    }

    public void PhaseEnd() => ResumeCharacter();

    public void DestroyPhase() => ResumeCharacter();

    public void OnDead() => ResumeCharacter();

    public void OnAnimEnd()
    {
    }

    protected virtual void ResumeCharacter()
    {
        if (mbResumed)
            return;

        mOwner.Show(true, false);
        mbResumed = true;
    }
}
