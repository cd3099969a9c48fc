/*
 * Moves another player's character after the messages of his game. OnNetMove turns each message
 * into a state and a goal, and UpdateMove acts on that state: straight on in Moving, towards the
 * end in EndMove, along the correction in MoveCorrect. Only a start puts him at the sent place at
 * once; the other two let him glide there. ApproachStop ends in OnStop, which leads back to Stop.
 */
using System.Numerics;
using Game.ServerCore.pb;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

partial class NetPawn
{
    /// <summary>A character who is further behind than this jumps.</summary>
    const float LongestGlide = 15;

    /// <summary>
    /// So short a way gives no usable direction to turn to.
    /// </summary>
    const float ShortestStep = 0.01f;

    [Engine.NotCopied] readonly SvrMoveEnd mSvrMoveEnd = new();
    [Engine.NotCopied] readonly SvrMoveCorrection mSvrMoveCorrection = new();
    [Engine.NotCopied] readonly ServerMoveCorrection2 mServerMoveCorrection2 = new();
    /// <summary>
    /// Counts only in Moving; the other states take their direction from their own goal.
    /// </summary>
    Vector3 mMoveDir = Vector3.UnitZ;

    public enum MoveState
    {
        Stop = 0,
        Moving = 1,
        EndMove = 2,
        MoveCorrect = 3,
    }

    /// <summary>
    /// Moving has no end of its own: he walks on until another message or OnStop changes the state.
    /// </summary>
    public MoveState mCurMoveState { get; private set; }

    /// <summary>Where he is by now. He is shown where he was a moment ago.</summary>
    public Vector3 Whereabouts => mCurMoveState switch
    {
        MoveState.EndMove => mSvrMoveEnd.EndPos,
        MoveState.MoveCorrect => mServerMoveCorrection2.Foresee(mfCurSpeed),
        _ => Position,
    };

    public void OnNetMove(Vector3 pos, Vector3 dir, UdpCharacterMoveStatus status, long serverTimeStamp)
    {
        if (AnimController is null || !(IsAlive || IsCrawling))
            return;

        // He stood still for that, and his game has ended it.
        if (SkillMgr?.RunningSkill is { Movable: false, Data: { iCanMove: 0, iListMoves: [] } })
            SkillMgr.ForceStopSkill();

        // He knows best how far a blow has pushed him. As it begins he only tells that he has stopped.
        if (status == UdpCharacterMoveStatus.MOVESYNC)
            DropControlMove();
        // Done before the cases, so that start, correction and end all lie on the ground.
        pos = GetExtendHeigth(pos);
        switch (status)
        {
            case UdpCharacterMoveStatus.STARTMOVE:
                mMoveDir = dir;
                mCurMoveState = MoveState.Moving;
                InnerUpdatePosition(pos);
                OnTurn(dir, RotateSpeed);
                break;
            case UdpCharacterMoveStatus.MOVESYNC:
                mCurMoveState = MoveState.MoveCorrect;
                mSvrMoveCorrection.Reset(pos, dir);
                // The glide starts from where he is shown now, not from the place in the last
                // message.
                mServerMoveCorrection2.Set(serverTimeStamp, Position, pos, dir);
                break;
            case UdpCharacterMoveStatus.STOP:
                mSvrMoveEnd.Reset(pos, dir);
                mCurMoveState = MoveState.EndMove;
                break;
        }
    }

    /// <summary>The map server's moves have no time, and aren't followed.</summary>
    public void OnNetMove(UdpCharacterMoveResponse ret)
    {
    }

    public override void OnStop()
    {
        mCurMoveState = MoveState.Stop;
        mfCurSpeed = 0;
        IsMoving = false;
        // The state is reset in any case, but the animation is left alone during a requested turn
        // or on an inactive object.
        if (!mRequestingRotating && Object.ActiveInHierarchy)
            AnimController?.OnStop();
    }

    public bool IsCurRunningSkillCanMove() => SkillMgr?.RunningSkill?.Data.iCanMove == 1;

    protected override void InnerUpdatePosition(Vector3 position)
    {
        base.InnerUpdatePosition(position);
        // Whatever moves him through here is also announced to the scene, jumps included.
        SceneUnitContainer.PostUnitMoved(this, false);
    }

    void UpdateMove()
    {
        // Stands before the early return, so it also runs in frames in which he stands.
        var seconds = MeanFrameTime();
        if (mCurMoveState == MoveState.Stop)
            return;

        // Kept in the field as well, because Whereabouts foresees his place with it. At 5 metres a
        // second, 0.02 seconds make a step of 0.1.
        var speed = mfCurSpeed = ResolveCurSpeed(0, 0);
        if (mCurMoveState == MoveState.Moving)
            Step(seconds * speed * mMoveDir, mMoveDir);
        else if (mCurMoveState == MoveState.EndMove)
            ApproachStop(seconds, speed);
        else
            FollowServer(speed);
    }

    void ApproachStop(float seconds, float speed)
    {
        if (mSvrMoveEnd.MoveStep(seconds, speed, Position, out var step))
        {
            Turn(step, RotateSpeed);
            Step(step, step);
            return;
        }

        Turn(mSvrMoveEnd.EndDir, 0);
        // No step is left, so he is set exactly on the end, which removes any remainder, and only
        // then stopped.
        InnerUpdatePosition(mSvrMoveEnd.EndPos);
        OnStop();
    }

    void FollowServer(float speed)
    {
        // Height is left out, so a slope alone neither makes him jump nor turns him.
        var offset = (mServerMoveCorrection2.NextFrameTargetPos(speed) - Position).HorizonDirection();
        switch (offset.Length())
        {
            case > LongestGlide:
                // At 16 metres he jumps. The start is moved to the end as well, or the next frame
                // would reckon from the old track.
                InnerUpdatePosition(mServerMoveCorrection2.StartPos = mServerMoveCorrection2.EndPos);
                break;
            case < ShortestStep:
                OnTurn(mServerMoveCorrection2.FaceDir, RotateSpeed);
                break;
            case > ShortestStep:
                Turn(offset, RotateSpeed);
                // The whole offset is walked in this frame, as NextFrameTargetPos has already
                // taken the speed into account.
                Step(offset, mServerMoveCorrection2.MoveDir);
                break;
        }
    }

    /// <summary>A character who strikes on the move keeps facing his target.</summary>
    void Turn(Vector3 way, float turnSpeed)
    {
        if (!IsCurRunningSkillCanMove())
            OnTurn(way, turnSpeed);
    }

    /// <summary>
    /// MoveDelta may change its ref argument; that touches only this method's copy, not the
    /// caller's vector.
    /// </summary>
    void Step(Vector3 delta, Vector3 way) => MoveDelta(ref delta, false, way);
}
