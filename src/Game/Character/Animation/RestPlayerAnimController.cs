using Engine;

namespace Zell.Character;

/// <summary>Animates somebody who may rest, sleep or look into a box at home.</summary>
public sealed class RestPlayerAnimController(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips)
    : PlayerAnimController(owner, animator, clips)
{
    protected override string StandState => GetState(mCurWeaponState, (IsNearDeath, IsBuilding, mController?.MotionState) switch
    {
        (true, _, _) => "neardead_idle",
        (_, true, _) => "building",
        (_, _, PlayerMotionState.OpenBox) => "box_opening",
        (_, _, PlayerMotionState.Crouching) => "crouch_stand",
        (_, _, PlayerMotionState.Resting) => "resting",
        (_, _, PlayerMotionState.Sleeping) => "sleep",
        _ => IsFighting ? "standcombat" : "stand",
    });
}
