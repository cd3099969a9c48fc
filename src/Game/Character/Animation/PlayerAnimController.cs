/*
 * Works out the pose of a human body anew on each read. StandState goes by a fixed order: a held
 * model, near death, building, crouching, fighting. When the pose changes, OnIdleStateSwitch
 * either swaps the move state or has Change play a linking movement. The end of that movement
 * reaches OnPlayEnd, which plays whatever StandState is by then. mCurWeaponState is set in
 * ResetState, so a new weapon shows only after that call.
 */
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
            // The style of the held model replaces mCurWeaponState here, and a live one comes
            // before even near death.
            if (mController?.mWeaponEquip?.EvtModel is { IsAlive: true } held)
                return GetState(held is WeaponLifeOverlay tool ? tool.GetWeaponStyle() : HeldToolStyle, "standcombat");

            if (IsNearDeath)
                return GetState(mCurWeaponState, "neardead_idle");
            if (IsBuilding)
                return GetState(mCurWeaponState, "building");
            if (IsCrouching)
                return GetState(mCurWeaponState, "crouch_stand");

            return GetState(mCurWeaponState, IsFighting ? "standcombat" : "stand");
        }
    }

    protected override string MoveState
    {
        get
        {
            if (IsNearDeath)
                return GetState(mCurWeaponState, "neardead_move");
            if (IsCrouching)
                return GetState(mCurWeaponState, "crouch_move");

            return GetState(mCurWeaponState, IsFighting ? "movecombat" : "move");
        }
    }

    protected override string DeadState
    {
        get
        {
            var current = mCurrentPlayParam?.MState;
            // Goes by the state last played: during "neardead_enter" the answer is still "dead".
            var isDown = current == GetState(mCurWeaponState, "neardead_idle") || current == GetState(mCurWeaponState, "neardead_move");
            return GetState(mCurWeaponState, isDown ? "neardead_dead" : "dead");
        }
    }


    protected bool IsNearDeath => mController?.playerProperty is { IsNearDeathState: true };

    /// <summary>
    /// Asks the scene and not the owner, so it holds for each controller alike.
    /// </summary>
    protected bool IsBuilding => HomeSceneContainer.EditUtils is { IsActive: true };

    protected bool IsCrouching => mController is { MotionState: PlayerMotionState.Crouching };

    protected bool IsFighting => mController is { IsInBattle: true };

    public override void ResumeIdle(int cancelState)
    {
        if (!IsIn(cancelState))
            return;

        // MotionState isn't changed here; for the main player the toggle is asked for by message.
        if (IsCrouching && mOwner is MainPlayerComponent)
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
            // A walker whose MoveState is unchanged comes here too: "move" to "building" can play
            // build_enter, while "move" to "stand" finds nothing and walks on.
            Change(current.MState, stand);
        }
    }

    /// <summary>
    /// 0 without a weapon; AddByTable files nothing under 0, so the plain states show.
    /// </summary>
    protected override int ResovlePlayerWeaponStyle() => (mOwner?.CProperty as PlayerProperty)?.EquipedWeapon?.Raw.iWeaponstyle ?? 0;

    /// <summary>Plays the movement between two ways of standing; the new one follows when it ends.</summary>
    void Change(string from, string to)
    {
        if (to == GetState(mCurWeaponState, "neardead_idle"))
            ResumeBattleState();

        var change = ChangeBetween(from, to);
        var state = GetState(mCurWeaponState, AnimatorMState.GetState(change));
        // Without a clip for the link the body keeps its current state.
        if (change != 0 && ClipOf(state) is not null)
            PlayMotion(new AnimPlayParameter(state, change) { endEvt = new AnimEndEvt(this) }, false);
    }

    /// <summary>Lying matters more than building, and that more than crouching. 0 when no movement leads from one to the other.</summary>
    int ChangeBetween(string from, string to)
    {
        (string State, int Enter, int Exit)[] changes =
        [
            ("neardead_idle", AnimatorMState.NeardeadEnter, AnimatorMState.NeardeadExit),
            ("building", AnimatorMState.BuildEnter, AnimatorMState.BuildExit),
            ("crouch_stand", AnimatorMState.CrouchEnter, AnimatorMState.CrouchExit),
        ];
        foreach (var (state, enter, exit) in changes)
        {
            var name = GetState(mCurWeaponState, state);
            // From "crouch_stand" to "building" gives BuildEnter, 13, in the second round, before
            // the row for crouching is reached.
            if (to == name)
                return enter;
            if (from == name)
                return exit;
        }

        // Also reached while a link runs: from "crouch_enter" to "stand" nothing matches, and the
        // end of that link plays StandState.
        return 0;
    }
}
