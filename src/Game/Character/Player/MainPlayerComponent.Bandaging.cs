using System.Numerics;

namespace Zell.Character;

/// <summary>A player who stands still while his dressings do their work is seen to wind them on. Whatever else he does comes first.</summary>
partial class MainPlayerComponent
{
    bool isWinding;

    bool HasHandsForBandage => myPlayerInfo is { Mending: > 0 } && IsAlive && mInputAI is null && mySkillMgr is { RunningSkill: null }
        && !IsMoving && !PathFinding && stickWay == Vector3.Zero && !isAttackHeld && !IsBeset && !IsDriving && !IsFakingDeath
        && MotionState == PlayerMotionState.Stand;

    void WindBandage()
    {
        if (HasHandsForBandage == isWinding)
            return;

        isWinding = !isWinding;
        mWeaponEquip?.Show(!isWinding && !mIsOpenChest);
        if (isWinding)
            AnimController?.OnSkill("skill_bandage", 1);
        else if (IsAlive && !IsMoving && mySkillMgr is { RunningSkill: null })
            AnimController?.ResumeIdle(AnimatorMState.Skill);
    }
}
