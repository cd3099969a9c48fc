using Engine;
using Wyx.Services;
using Zell.Messages;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Animates somebody of human shape: by the weapon in hand, crouching, building, fighting or down.</summary>
public class PlayerAnimController(CharacterComponent? owner, Animator? animator, AnimationClip[]? clips)
    : BaseAnimController(owner, animator, clips)
{
    const int HeldToolStyle = 2;

    protected CharacterPlayer? mController => mOwner as CharacterPlayer;

    protected override string StandState
    {
        get
        {
            if (mController?.mWeaponEquip?.EvtModel is { IsAlive: true } held)
                return GetState(held is WeaponLifeOverlay tool ? tool.GetWeaponStyle() : HeldToolStyle, "standcombat");

            return GetState(
                mCurWeaponState,
                IsNearDeath
                    ? "neardead_idle"
                    : IsBuilding ? "building" : IsCrouching ? "crouch_stand" : IsFighting ? "standcombat" : "stand");
        }
    }

    protected override string MoveState => GetState(
        mCurWeaponState,
        IsNearDeath ? "neardead_move" : IsCrouching ? "crouch_move" : IsFighting ? "movecombat" : "move");

    protected override string DeadState
    {
        get
        {
            var current = mCurrentPlayParam?.MState;
            var isDown = current == GetState(mCurWeaponState, "neardead_idle") || current == GetState(mCurWeaponState, "neardead_move");
            return GetState(mCurWeaponState, isDown ? "neardead_dead" : "dead");
        }
    }


    protected bool IsNearDeath => mController?.playerProperty is { IsNearDeathState: true };

    protected bool IsBuilding => HomeSceneContainer.EditUtils is { IsActive: true };

    protected bool IsCrouching => mController is { MotionState: PlayerMotionState.Crouching };

    protected bool IsFighting => mController is { IsInBattle: true };

    public override void ResumeIdle(int cancelState)
    {
        if (!IsIn(cancelState))
            return;

        if (IsCrouching)
            WyxGameService.messageBus.Post(new CharacterMsg(CharacterMsg.MsgCode.ToggleCrouch));
        Play(StandState, AnimatorMState.Stand);
    }

    public override void OnIdleStateSwitch()
    {
        if (mCurrentPlayParam is not { } current)
            return;

        var stand = StandState;
        if (current.AnimState == AnimatorMState.Move && current.MState != MoveState)
        {
            if (ClipOf(MoveState) is not null)
                Play(MoveState, AnimatorMState.Move, false);
        }
        else if (stand != current.MState)
        {
            Change(current.MState, stand);
        }
    }

    protected override int ResovlePlayerWeaponStyle() => (mOwner?.CProperty as PlayerProperty)?.EquipedWeapon?.Raw.iWeaponstyle ?? 0;

    /// <summary>Plays the movement between two ways of standing; the new one follows when it ends.</summary>
    void Change(string from, string to)
    {
        string lying = GetState(mCurWeaponState, "neardead_idle"), building = GetState(mCurWeaponState, "building");
        var crouching = GetState(mCurWeaponState, "crouch_stand");
        if (to == lying)
            ResumeBattleState();

        var change =
            to == lying ? AnimatorMState.NeardeadEnter
            : from == lying ? AnimatorMState.NeardeadExit
            : to == building ? AnimatorMState.BuildEnter
            : from == building ? AnimatorMState.BuildExit
            : to == crouching ? AnimatorMState.CrouchEnter
            : from == crouching ? AnimatorMState.CrouchExit
            : 0;
        var state = GetState(mCurWeaponState, AnimatorMState.GetState(change));
        if (change != 0 && ClipOf(state) is not null)
            PlayMotion(new AnimPlayParameter(state, change) { endEvt = new AnimEndEvt(this) }, false);
    }
}
