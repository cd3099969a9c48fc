using System.Numerics;
using Engine;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Character;

/// <summary>A character that walks: by the stick, along paths on the grid, or where a skill or a hit takes it.</summary>
public abstract partial class CharacterMovable : CharacterComponent, IAIMoveable, IMovingObject
{
    /// <summary>How near counts as arrived.</summary>
    public const float min_arrive_distance = 0.25f;

    const string NoCollider = "CharacterComponent需要BoxCollider";

    FrameTimes frameTimes;
    IControlMove? mCurrentCtrlMove;

    public MoveOrientation MoveOri { get; set; }

    public bool IsInBattle { get; set; }

    /// <summary>The running skill lets the character walk.</summary>
    public bool IsBattleMove { get; set; }

    /// <summary>The game time at which the last skill ended that let the character walk; 0 for none.</summary>
    public float BattleTime { get; set; }

    public bool IsMoving { get; set; }

    public float CurSpeed => mfCurSpeed;

    public bool IsControlledMoving => mCurrentCtrlMove is not null;

    /// <summary>Where the character goes now, in units a second.</summary>
    public Vector3 Velocity => Direction * mfCurSpeed;

    public virtual float CurMinAtkRange => 0.5f;

    /// <summary>Seconds for a full turn.</summary>
    protected virtual float RotateSpeed => CProperty?.Attr.TurnSpeed ?? 0;

    protected float mfCurSpeed { get; set; }

    /// <summary>The move that has the character's place in its hands.</summary>
    protected IControlMove? CurrentCtrlMove => mCurrentCtrlMove;

    public virtual bool CanMove() => CProperty?.Attr.MoveSpeed > 0;

    public virtual bool CanRot() => true;

    public virtual void CancelSkill()
    {
    }

    public virtual void ClearHatred()
    {
    }

    /// <summary>Takes the character's place in hand. A move that is in force ends at once.</summary>
    public void ApplyContrlMove(IControlMove move)
    {
        DropControlMove();
        mCurrentCtrlMove = move;
    }

    /// <summary>A character needs no preparing for a move that takes it in hand, nor any tidying after it.</summary>
    public void OnControlMoveStart()
    {
    }

    public void OnControlMoveStop()
    {
    }

    public void RefreshPosOrDir(Vector3 position, Quaternion rotation)
    {
        InnerUpdatePosition(position);
        Transform.Rotation = rotation;
    }

    /// <summary>Goes a step, unless something holds the character.</summary>
    /// <param name="delta">The step; it takes what the ground allows of it.</param>
    /// <param name="bfix">Lets the ground stop the step.</param>
    /// <param name="vef">The direction in which the legs go.</param>
    public virtual void MoveDelta(ref Vector3 delta, bool bfix, Vector3 vef)
    {
        if (!CanMove())
            return;

        IsMoving = true;
        MoveDeltaOnly(ref delta, bfix);
        PostMoveDelta(vef);
    }

    /// <summary>Ends every move and puts the character on the ground.</summary>
    public virtual void ForceStop()
    {
        if (PathFinding)
        {
            DropPath();
            OnPathStop(false);
        }

        OnStop();
        DropControlMove();
        InnerUpdatePosition(GetExtendHeigth(Position));
    }

    /// <summary>To be called when the character stands still.</summary>
    public virtual void OnStop()
    {
        ForgetFrameTimes();
        mfCurSpeed = 0;
        IsMoving = false;
        if (Object.ActiveInHierarchy)
            AnimController?.OnStop();
    }

    public override void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
    {
        base.OnModelLoaded(template, clips, modelPath);
        if (mBoundCollider.Exists())
            mPathUnitProp = new PathUnit(mBoundCollider.Size.HorizonSize());
    }

    /// <summary>The place on the ground at a position.</summary>
    protected static Vector3 GetExtendHeigth(Vector3 position) => position with { Y = GeometryExtensions.GetGroundHeight(position) };

    /// <summary>The speed for a direction, in units a second.</summary>
    protected virtual float ResolveCurSpeed(float dx, float dz) => CProperty?.Attr.MoveSpeed ?? 0;

    protected virtual void MoveDeltaOnly(ref Vector3 delta, bool bfix)
    {
        if (bfix)
            delta = FixStep(delta);
        Advance(delta);
    }

    /// <summary>What is left of a step beside what stands in the way.</summary>
    protected virtual Vector3 FixStep(Vector3 delta) => GeometryExtensions.FixFootStep(Position, delta, Time.Delta);

    /// <summary>Tells the animation and the scene of a step.</summary>
    protected virtual void PostMoveDelta(Vector3 delta) => TellStep(delta, false);

    protected void TellStep(Vector3 delta, bool endedSkill)
    {
        if (Object.ActiveInHierarchy)
            AnimController?.OnMove(
                mfCurSpeed, endedSkill, Vector3.Transform(delta, Quaternion.Conjugate(Transform.Rotation)), IsBattleMove);
        SceneUnitContainer.PostUnitMoved(this, false);
    }

    protected override void OnStart() => ValidateComponents();

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdatePostionNRotation();
        UpdateControlMove();
    }

    /// <summary>Runs while the ended move is still in force.</summary>
    protected virtual void PreControlMoveComplete()
    {
    }

    protected virtual void ValidateComponents()
    {
        if (mBoundCollider.Exists())
            return;

        mBoundCollider = Object.Get<BoxCollider>();
        if (mBoundCollider is null)
            MyLog.LogError(NoCollider);
        if (Object.Get<RigidBody>() is not null)
            return;

        var body = Object.Add<RigidBody>();
        body.IsKinematic = true;
        body.Locks = BodyLocks.MoveY | BodyLocks.Turn;
    }

    protected virtual void UpdateControlMove()
    {
        if (mCurrentCtrlMove is not { } move)
            return;

        var place = move.CurrentPosition;
        InnerUpdatePosition(move.ForceGround ? GetExtendHeigth(place with { Y = Position.Y }) : place);
        if (!move.IsComplete)
            return;

        move.OnComplete();
        PreControlMoveComplete();
        if (mCurrentCtrlMove == move)
            mCurrentCtrlMove = null;
    }

    /// <summary>Goes a little way out of those in whom the character stands.</summary>
    protected void StepOutOf(IReadOnlyList<ICharacterUnit> others)
    {
        const float Shoulders = 0.9f, Pace = 1;
        var way = Vector3.Zero;
        for (var i = 0; i < others.Count; i++)
        {
            if (others[i] != this && others[i].IsAlive && others[i].Position.HorizonDistance(Position) < Shoulders)
                way += WayFrom(others[i].Position);
        }

        if (way == Vector3.Zero)
            return;

        var step = way.Normalized() * (Pace * Time.Delta);
        GeometryExtensions.FixupMoveAmount(ref step, Position, 0);
        InnerUpdatePosition(Position + step);
    }

    /// <summary>Away from a place; from one's own each goes another way.</summary>
    Vector3 WayFrom(Vector3 place)
    {
        const float Turn = 137;
        var way = (Position - place).HorizonDirection();
        return way.Length() > 0.01f ? way.Normalized() : Vector3.Transform(Vector3.UnitX, Rotation.Yaw(Srl * Turn));
    }

    protected void DropControlMove()
    {
        mCurrentCtrlMove?.ForceCompelte();
        mCurrentCtrlMove = null;
    }

    /// <summary>Counts this frame and answers what the last ones took.</summary>
    protected float MeanFrameTime() => frameTimes.Add(Time.Delta);

    protected void ForgetFrameTimes() => frameTimes.Clear();

    /// <summary>Goes a step over the ground.</summary>
    protected void Advance(Vector3 delta)
    {
        var place = GetExtendHeigth(Position);
        InnerUpdatePosition(place + delta.HorizonDirection());
    }
}
