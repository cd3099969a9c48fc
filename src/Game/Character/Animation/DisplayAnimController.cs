using Engine;

namespace Zell.Character;

/// <summary>Animates a figure of the interface, which only ever stands.</summary>
public sealed class DisplayAnimController(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips)
    : PlayerAnimController(owner, animator, clips)
{
    protected override string StandState => GetState(mCurWeaponState, "stand");
}
