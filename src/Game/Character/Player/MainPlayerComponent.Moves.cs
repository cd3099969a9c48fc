using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class MainPlayerComponent
{
    /// <summary>How far, in cells, somebody who is stuck looks for open ground.</summary>
    const int EscapeCells = 8;

    readonly Detour detour = new();
    readonly Bystanders bystanders = new(Bystanders.StopPlayer);
    CameraDriven? mCameraDriver;
    Camera? mainCamera;

    /// <summary>The stick drives the player.</summary>
    bool mbInputMove;

    /// <summary>A way is being looked for.</summary>
    bool __hasPendingPathReq;

    /// <summary>Where the player has been sent, while the way there is being looked for; null when he goes anywhere by himself.</summary>
    Vector3? sentTo;

    bool mbInSafeZone;

    /// <summary>The places to go through one after another; null for none.</summary>
    public ChainedPathFinding? mChainedPathFind { get; private set; }

    /// <summary>The player has not set out, because his own vehicle stands in the only way.</summary>
    public bool IsBarred { get; private set; }

    public override bool MoveTo(Vector3 position, EAIMoveType moveType) => !__hasPendingPathReq && base.MoveTo(position, moveType);

    /// <summary>Leaves everything and goes to a place, or as near to it as one gets.</summary>
    /// <param name="purpose">Only a way to the way out may lead over the map's border, at which one leaves it.</param>
    public void RequestPathMove(Vector3 destPos, EAIMoveType purpose = EAIMoveType.TaskGuide)
    {
        var leaves = purpose == EAIMoveType.GotoMapPortal;
        CancelFakeDeath();
        CancelOpenBox();
        StopAutoCollecting();
        DropInputAI();
        SkillMgr?.ForceStopSkill();
        ForceStop();

        // Nobody waits for the answer to an earlier question.
        __hasPendingPathReq = false;
        isSentOut = leaves;
        if (!leaves)
            WayOptions = WalkOptions with { Within = Inland };
        var goal = leaves ? destPos : KeepInland(destPos);
        goal = (SceneUnitContainer.Car as ChariotComponent)?.Outside(goal) ?? goal;
        sentTo = MoveTo(goal, purpose) ? goal : null;
        WayOptions = WalkOptions;
    }

    public void UpdatePosition(Vector3 pos)
    {
        InnerUpdatePosition(pos);
        SceneUnitContainer.PostUnitMoved(this, false);
    }

    /// <summary>
    /// Goes a step as the stick says. Whoever takes over from auto mode, or is hunted, doesn't finish the work in his hands first.
    /// </summary>
    /// <param name="direction">The direction over the ground; zero while the stick is in the middle.</param>
    public void OnJoystickMoved(Vector3 direction)
    {
        if (!IsAlive && !IsCrawling)
            return;

        var oldOri = MoveOri;
        if (mySkillMgr is { IsCastingFarmSkill: true } && (IsCollecting || Danger.Current.IsNear))
            mySkillMgr.ForceStopSkill();
        StopAutoCollecting();
        if (CanMove())
            direction = HomeSceneContainer.DrawIn(Position, direction) ?? detour.Lead(Position, direction, Time.Delta);
        if (CanRot())
            OnTurn(direction, RotateSpeed);
        if (SkillMgr is not null)
            SkillMgr.CachedMoveDirection = CanMove() ? null : direction;
        if (CanMove())
            Step(direction, oldOri);
        mbInputMove = true;
    }

    public void OnJoystickMoveEnd()
    {
        if (AnimController is null)
            return;

        LetGoOfStick();
        if (CanMove())
            OnStop();
    }

    public override void OnTurn(Vector3 desiredHeading, float desiredTurnSpeed)
    {
        MoveOri = MoveOrientation.Forward;
        base.OnTurn(desiredHeading, desiredTurnSpeed);
        PutToolAway();
    }

    public override void OnStop()
    {
        mfCurSpeed = 0;
        if (!mRequestingRotating && !mbInputMove && Object.ActiveInHierarchy)
            AnimController?.OnStop();
        IsMoving = false;
        IsInBattle = false;
        SendUdpMove(UdpCharacterMoveStatus.STOP);
        if (IsFakingDeath)
            return;

        var mobs = SceneUnitContainer.Mobs;
        for (var i = 0; i < mobs.Count; i++)
        {
            if (mobs[i] is AIDriveComponent mob && SceneUnitContainer.IsInVisableQuad(mob))
                mob.OnMainPlayerStop(mnSceneSrl, Position);
        }
    }

    protected override void PostPathReqSent(PathRequest request)
    {
        __hasPendingPathReq = true;
        sentTo = null;
        IsBarred = false;
    }

    protected override void PostPathConsume() => __hasPendingPathReq = false;

    protected override void OnPathStop(bool bReachEnd)
    {
        mCameraDriver.OrNull()?.EnableFollowDir(false);
        if (!bReachEnd && RecentReqType == EAIMoveType.Chained)
            mChainedPathFind = null;
        mInputAI?.OnAIMoveStop();
    }

    /// <summary>Acts where the player stands, and frees one who stands where nobody can.</summary>
    protected override void OnPathFindingFailed()
    {
        mInputAI?.OnAIMoveStop();
        if (Grids.Current.GetGrid(Position) is not { } grid)
            return;

        var cell = grid.GetCell(Position);
        if (!cell.Exists)
        {
            WyxGameService.messageBus.Post(new FieldSceneMsg(FieldSceneMsg.MsgCode.Restore2StartPos));
            return;
        }

        if (cell.IsWalkable(0))
            return;

        var open = GeometryExtensions.GetNearestWalkableCell(grid, Position, Position, false, EscapeCells, mPathUnitProp);
        if (open.Exists)
            TeleportTo(open.Position);
    }

    protected override Vector3 PastOthers(Vector3 step)
    {
        if (RecentReqType is not (EAIMoveType.TaskGuide or EAIMoveType.GotoVehicle))
            return step;

        var past = bystanders.Pass(Position, step, Time.Delta);
        return past == step ? step : GeometryExtensions.FixFootStep(Position, past, Time.Delta);
    }

    protected override void PostMoveDelta(Vector3 delta)
    {
        base.PostMoveDelta(delta);
        if (CameraDriven.Main is { } camera && camera.ViewTarget == Transform)
            camera.OnPlayerMoved();
        PutToolAway();
    }

    protected override float ResolveCurSpeed(float dx, float dz)
    {
        CurMoveSpeed = base.ResolveCurSpeed(dx, dz);
        if (!IsBattleMove || IsCrawling || myPlayerInfo is null || BlowWatch.IsRed(Position))
            return CurMoveSpeed;

        var way = new Vector3(dx, 0, dz);
        if (way != Vector3.Zero)
            CurMoveSpeed *= myPlayerInfo.csvData.GetSpeedPre(Rotation.Angle(way, Direction));
        if (SkillMgr?.RunningSkill?.Data is { iCanMove: not 0 } skill)
            CurMoveSpeed *= skill.iMovePercent / 100f;
        return CurMoveSpeed;
    }

    protected override void InnerUpdatePosition(Vector3 position)
    {
        base.InnerUpdatePosition(position);
        CompactMapLoader.playerCenter = position;
        UpdateInSafeZone();
        HomeSceneContainer.OnMainPlayerMoved(position);
        FarmResUtil.PostMainPlayerMoved(position);
        FollowGround(position);
        NetData.Instance.GuideInfo?.OnMainPlayerMoved(position);
    }

    /// <summary>
    /// Tells the player that he has entered a safe zone, and ends an attack that goes on by itself. Whoever holds the button is told more.
    /// </summary>
    void UpdateInSafeZone()
    {
        var isSafe = SafeZone.IsInSafeZone(Position);
        if (isSafe && !mbInSafeZone)
        {
            var holdsOn = isAttackHeld;
            Post(CharacterMsg.MsgCode.UseSkill, CharacterMsg.UseSkillPressUp);
            isAttackHeld = isHoldWaiting = holdsOn;
            if (!IsSheltered)
                ShowTip("txt_safe_zone_refused");
            else if (!holdsOn)
                ShowTip("txt_safe_zone_entered");
        }

        mbInSafeZone = isSafe;
    }

    /// <summary>Whether a way ends far from where the player was sent, and would lead there if his vehicle stood elsewhere.</summary>
    bool EndsBehindVehicle(GridPath way)
    {
        const float Near = 1;
        if (Grids.Current.Roadblock is null || sentTo is not { } goal || way.Last.HorizonDistance(goal) <= Near)
            return false;

        var options = WalkOptions with { IgnoresRoadblock = true, Within = isSentOut ? null : Inland };
        return PathService.Current.Find(new PathRequest(Position, goal, mPathUnitProp, this) { Options = options }).Path is { } open
            && open.Last.HorizonDistance(goal) <= Near;
    }

    void LetGoOfStick()
    {
        mbInputMove = false;
        detour.End();
        ForgetFrameTimes();
    }

    void Step(Vector3 direction, MoveOrientation oldOri)
    {
        CancelFakeDeath();
        if (mnRescureTargetNetSN != 0)
            SkillMgr?.ForceStopSkill();
        PathStop(false);
        mfCurSpeed = ResolveCurSpeed(direction.X, direction.Z);
        var asked = direction.HorizonDirection() * mfCurSpeed * MeanFrameTime();
        var step = bystanders.Pass(Position, asked, Time.Delta);
        MoveDelta(ref step, true, direction);
        if (Onlookers is not null)
            SyncJoystickStep(asked, step, oldOri);
    }

    /// <summary>Two players can come to stand in one another, as at a gate through which both have come. Whoever has nothing to do steps aside.</summary>
    void MakeRoom()
    {
        const float Shoulders = 0.6f, Room = 1;
        if (Time.Frame % ColliderCheckFrames != 0 || PathFinding)
            return;

        var others = SceneUnitContainer.FriendPlayers;
        for (var i = 0; i < others.Count; i++)
        {
            if (others[i] is not NetPawn { IsAlive: true, IsMoving: false, NetInfo: { } who } other
                || other.Position.HorizonDistance(Position) >= Shoulders || !CanReachFor(0) || !CanMove()
                || Danger.Current.IsNear || Danger.IsFoeBeside())
                continue;

            // From the very same spot each of them goes another way.
            var way = (Position - other.Position).HorizonDirection();
            var aside = way.Length() > 0.01f ? way.Normalized() : Vector3.UnitX * MathF.Sign(who.PlayerId - (myPlayerInfo?.PlayerId ?? 0));
            MoveTo(other.Position + aside * Room, EAIMoveType.TaskGuide);
            return;
        }
    }

    /// <summary>A player who goes on or turns has done with gathering.</summary>
    void PutToolAway()
    {
        mySkillMgr?.CancelAutoLifeSkill();
        if (mySkillMgr is not { IsCastingFarmSkill: true })
            mWeaponEquip?.OnOwnerMoved();
    }
}
