using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using static Game.ServerCore.pb.UdpCharacterMoveStatus;

namespace Zell.Character;

partial class MainPlayerComponent : INetCombator
{
    /// <summary>Seconds between two reports of somebody who walks against a wall.</summary>
    const float BlockedSyncDuration = 0.33f;

    /// <summary>How much of a step the ground must take away for it to count as blocked.</summary>
    const float BlockedMargin = 0.01f;

    UdpCharacterMoveStatus mPrevMoveStatus = STOP;
    double mfLastMoveSyncSentTime;
    Vector3 mfLastSendVel = Vector3.UnitZ;
    bool mbMoveAgainstObstacle;

    /// <summary>What the others last heard; null when a new link may have forgotten it.</summary>
    EBattlePlayerPose? toldPose = EBattlePlayerPose.Stand;

    static BattleSender? Battle => NetworkManager.Instance.BattleProxy;

    static BattleSender? Onlookers => NetworkManager.Instance.Onlookers;

    /// <summary>Keeps the place in which the player is, also while he is alone there.</summary>
    static BattleSender? PlaceKeeper => Battle ?? NetworkManager.Instance.HomeProxy;

    EBattlePlayerPose Pose => (IsFakingDeath, IsCreeping, isOnGuard) switch
    {
        (true, _, _) => EBattlePlayerPose.PlayDead,
        (_, true, _) => EBattlePlayerPose.Crouch,
        (_, _, true) => EBattlePlayerPose.StandCombat,
        _ => EBattlePlayerPose.Stand,
    };

    /// <summary>Tells those who see the player where he is and how he moves.</summary>
    public void SendUdpMove(UdpCharacterMoveStatus status) => SendUdpMove(Onlookers, status);

    /// <summary>Says where the player stands, also when he is still alone.</summary>
    public void TellPlace()
    {
        toldPose = null;
        SendUdpMove(PlaceKeeper, STOP);
    }

    public void SendUdpSkill(int skillId) => Onlookers?.C2SUdpSendFightAction(skillId, ToDir(Direction));

    public UdpPlayerEnterRequest CreatePlayerEnterMapProto() => new()
    {
        playerId = myPlayerInfo?.PlayerId ?? 0,
        mainAnchor = new() { position = NetUtility.ToNetVec(Position), direction = NetUtility.ToNetVec(Direction) },
    };

    public override void TeleportTo(Vector3 position)
    {
        base.TeleportTo(position);
        SceneUnitContainer.PostUnitMoved(this, false);
        SendUdpMove(MOVESYNC);
    }

    public override bool SnycAppearance()
    {
        var isChanged = base.SnycAppearance();
        if (isChanged && (myPlayerInfo is { IsSyncMap: true } || Onlookers is not null))
            NetworkManager.Instance.MapProxy?.ProtoUdpPlayerInfoUpdate(new());
        return isChanged;
    }

    public override void OnSkillCasted(int skillId)
    {
        base.OnSkillCasted(skillId);

        // He rises for it.
        crouchesAgain = (crouchesAgain || MotionState == PlayerMotionState.Crouching) && IsWork(skillId);
        Post(UIMsg.MsgCode.StopUICrouch, true);
        hasWornWeapon = false;
        if (SkillMgr?.RunningSkill is { } skill)
        {
            if (IsRescueSkill(skillId))
                BeginRescue(skill.Data.fSkillTotalTime);

            // They see by his pose that he plays dead, and for how long.
            if (skillId != myPlayerInfo?.csvData.iFakeDeadSkill)
                SendUdpSkill(skillId);
        }

        mPrevMoveStatus = STOP;
    }

    public override void OnSkillEnd(int skillId, bool bForceCancel)
    {
        base.OnSkillEnd(skillId, bForceCancel);
        isOnGuard = IsInBattle;
        if (IsRescueSkill(skillId) && mnRescureTargetNetSN >= 1)
            EndRescue();
    }

    /// <summary>On a shared map only the server says what a hit does.</summary>
    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        if (!IsAlive || mbInSafeZone || (attackerProp.faction == EFaction.Monster && CheckUnableAttack()))
            return;

        if (attackerProp.faction != EFaction.Hero)
        {
            LeaveBoxWhenStruck();
            IsInBattle = true;
        }

        if (!NetworkManager.Instance.Sync2UdpSvr)
            base.OnAttacked(attackerProp, bulletCenter);
        else if (SceneUnitContainer.GetUnit(attackerProp.ownerSrl) is MainPlayerComponent
            or AIDriveComponent { CProperty.Faction: EFaction.Monster or EFaction.EnemyPlayer })
            SendUdpAISkillAttacked(attackerProp, SkillMgr is { IsEndure: true }, bulletCenter, 0);
    }

    /// <summary>The battle server finds out by itself what its monsters hit, and is told nothing.</summary>
    public void SendUdpAISkillAttacked(AttackProperty attackerProp, bool isEndure, Vector3 checkCenter, int atkType)
    {
    }

    public void OnNetSkillStart(UdpSkillInfo info) => MyLog.LogError("玩家主角不可能处理OnNetSkillStart消息");

    /// <summary>The player has cast his own skill before the server tells of it.</summary>
    public void OnNetSkillStart(S2CUdpBroadcastUseSkill ret)
    {
    }

    public void OnNetSkillAttacked(UdpSkillAttackResult ret, int atkUnitSrl)
    {
        OnTurn(NetUtility.ToVec(ret.defDirection), 0);
        BuffMgr?.OnNetAttacked(ret, atkUnitSrl);
        ObeyBuffs();
    }

    public void OnNetSkillAttacked(ActionResult actionResult, int atkerUnitSrl)
    {
        BuffMgr?.OnNetAttacked(actionResult, atkerUnitSrl);
        ObeyBuffs();

        // Whoever is in the middle of a blow of his own stands firm, which others may have seen otherwise.
        if (!actionResult.hitAct || IsControlledMoving)
            return;

        SendUdpMove(MOVESYNC);
        if (!IsMoving)
            SendUdpMove(STOP);
    }

    protected override bool ProcessPathMove()
    {
        // He stops beside whoever stands there. A door or a way out takes the very place.
        if (CanMove() && RecentReqType == EAIMoveType.TaskGuide && PathEnd is { } end && Bystanders.IsTaken(Position, end))
        {
            PathStop(true);
            return false;
        }

        var hasMoved = base.ProcessPathMove();
        if (hasMoved && Onlookers is not null)
            SyncFreeStep(Direction, false);
        return hasMoved;
    }

    /// <summary>Whoever strikes back at once isn't pushed any farther, which others have seen otherwise.</summary>
    public override void ForceStop()
    {
        var wasCarried = IsControlledMoving;
        base.ForceStop();
        if (!wasCarried)
            return;

        SendUdpMove(MOVESYNC);
        SendUdpMove(STOP);
    }

    protected override void PreControlMoveComplete()
    {
        base.PreControlMoveComplete();
        SendUdpMove(SKILLSYNC);
    }

    void SendUdpMove(BattleSender? listener, UdpCharacterMoveStatus status)
    {
        if (listener is null)
            return;

        mPrevMoveStatus = status;
        var place = new Pos { x = Position.X, y = Position.Y, z = Position.Z };
        var facing = ToDir(Heading);
        if (status == STARTMOVE)
            listener.C2SUdpCheckMove(place);
        else if (status == STOP)
            listener.C2SUdpRoleStop(place, facing);
        else if (status is MOVESYNC or SKILLSYNC)
            listener.C2SUdpRoleMove(place, facing);
    }

    /// <summary>Also while he is alone, for those who come later.</summary>
    void ShowPose()
    {
        if (Pose == toldPose || PlaceKeeper is not { } keeper)
            return;

        toldPose = Pose;
        keeper.C2SPlayerPoseChange(Pose);
    }

    static Dir ToDir(Vector3 way) => new() { x = way.X, y = way.Y, z = way.Z };

    void ObeyBuffs()
    {
        if (BuffMgr is { IsAllowSkill: false })
            SkillMgr?.ForceStopSkill();
        if (BuffMgr is { IsAllowMove: false })
            mPrevMoveStatus = STOP;
    }

    /// <param name="asked">The step that the stick asked for.</param>
    /// <param name="applied">What the ground allowed of it.</param>
    /// <param name="oldOri">How the player went before.</param>
    void SyncJoystickStep(Vector3 asked, Vector3 applied, MoveOrientation oldOri)
    {
        var wasBlocked = mbMoveAgainstObstacle;
        mbMoveAgainstObstacle = applied.Length() + BlockedMargin < asked.Length();
        if (!mbMoveAgainstObstacle)
            SyncFreeStep(asked, wasBlocked || MoveOri != oldOri);
        else if (!wasBlocked || Time.Real - mfLastMoveSyncSentTime > BlockedSyncDuration)
            SendMoveSync();
    }

    /// <summary>Reports the start of a move, a sharp turn, and otherwise every so often.</summary>
    void SyncFreeStep(Vector3 way, bool isNews)
    {
        var vel = mfCurSpeed == 0 ? Vector3.Zero : way.HorizonDirection().Normalized();
        if (mPrevMoveStatus == STOP)
            SendUdpMove(STARTMOVE);
        else if (isNews || Rotation.Angle(mfLastSendVel, vel) > NetUtility._MinMoveSendDeltaAngle
            || Time.Real - mfLastMoveSyncSentTime > NetUtility._MoveSyncDuration)
            SendMoveSync();
        else
            return;

        mfLastSendVel = vel;
    }

    void SendMoveSync()
    {
        SendUdpMove(MOVESYNC);
        mfLastMoveSyncSentTime = Time.Real;
    }
}
