using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Carries the main camera and keeps it at a distance, a height and a turn from what it looks at: mostly the player.</summary>
[Element("CameraDriven")]
public sealed partial class CameraDriven : Component
{
    Camera? mCamera;
    Transform? mViewTarget;
    float mSoftFov;
    float mSoftDistance;
    float mSoftAngle;
    float mSoftDegree;
    float mfViewOffsetRight;
    Vector3 mvLookAtPos;
    Vector3 mvSoftLookAtPos;

    /// <summary>Where the camera looked when it was last placed.</summary>
    Vector3 shownPos;

    CameraParameter mGlobalParameter;
    CameraParameter mCurrentParameter;
    CameraDepthEvent? mCameraDepthEvent;
    [NotCopied] readonly Foreground foreground = new();

    public float ViewFov { get; set; } = 50;

    public float ViewDistance { get; set; } = 8;

    public float ViewAngle { get; set; } = 35;

    public float ViewDegree { get; set; }

    /// <summary>Multiplies the distance at which the camera stands.</summary>
    public float DistanceMultiply { get; set; } = 1;

    public float ViewOffsetHeight { get; set; } = 1;

    public float SwapCamSmoothTime { get; set; } = 0.3f;

    /// <summary>Seconds from the player's first step after a free turn until the whole view is as before.</summary>
    public float FreeRotateRestoreDelay { get; set; } = 1;

    public float MaxAngle { get; set; } = 60;

    public float MinAngle { get; set; } = 16;

    /// <summary>The rig of the main camera, or null.</summary>
    public static CameraDriven? Main => Camera.Main?.Object.Parent?.Get<CameraDriven>();

    public Transform? ViewTarget => mViewTarget.Exists() ? mViewTarget : null;

    public Vector3 LookAtPos => mvLookAtPos;

    /// <summary>How far a locked view has still to glide.</summary>
    public Vector3 WayLeft => mbLockView ? mvLookAtPos - shownPos : default;

    public bool IsFollowTargetDir { get; private set; }

    public void SetViewTarget(Transform? target) => mViewTarget = target;

    public void SetDistanceMultiply(float value) => DistanceMultiply = value;

    public void SetViewOffsetRight(float value) => mfViewOffsetRight = value;

    /// <summary>Lets the camera turn with the player.</summary>
    public void EnableFollowDir(bool isOn) => IsFollowTargetDir = isOn;

    public void SetViewAngle(float value) => ViewAngle = mSoftAngle = value;

    /// <summary>Looks at a point of the world at once.</summary>
    public void UpdatePosition(Vector3 point)
    {
        shownPos = point;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, mSoftDegree * Rotation.ToRadians)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitX, mSoftAngle * Rotation.ToRadians);
        var back = Vector3.Transform(-Vector3.UnitZ, turn).Normalized();
        var (up, right) = ViewTarget is { } target ? (target.Up, target.Right) : (Vector3.UnitY, Vector3.UnitX);
        var focus = point + up * ViewOffsetHeight + right * mfViewOffsetRight;
        var aside = Vector3.Transform(Vector3.UnitX, turn);
        var position = focus + aside * lean.X + BackFrom(aside) * lean.Y + back * (DistanceMultiply * mSoftDistance * (1 + steppedBack));
        var ground = GeometryExtensions.GetGroundHeight(position);
        if (ground != position.Y)
            position.Y = MathF.Max(position.Y, ground + ViewOffsetHeight);
        Transform.Position = position;
        Transform.Rotation = Rotation.Look(-back);
    }

    /// <summary>Moves everything that is shown a step towards what is wanted.</summary>
    public void SoftParameters()
    {
        if (ViewDistance <= 0)
            ViewDistance = 1;

        var step = new SmoothStep(mFreeRotateState switch
        {
            FreeRotateState.Rotating => 0,
            FreeRotateState.WaitRestore => innerCameraRestoreSpeed,
            _ => SwapCamSmoothTime,
        });
        mSoftFov = step.Move(mSoftFov, ViewFov);
        if (!FollowDepthEvent())
            mSoftDistance = step.Move(mSoftDistance, ViewDistance);
        mSoftAngle = step.Turn(mSoftAngle, ViewAngle);
        mSoftDegree = step.Turn(mSoftDegree, ViewDegree);
        if (mbLockView)
            GlideLocked();
        else if (mbResumeTarget)
            GlideBack(ref step);
    }

    /// <summary>Shows what there is to gather around the point that the camera looks at.</summary>
    public void OnLookAtUpdated()
    {
        if (NetData.Instance.FarmMapResource is not null)
            FarmResUtil.PostMainPlayerMoved(mvLookAtPos);
    }

    /// <summary>The rig of the main camera, for a zone, which does nothing without one.</summary>
    internal static CameraDriven? Find()
    {
        if (Camera.Main?.Object.Parent is null)
            MyLog.LogWarning("CameraCollider 无法找到 CameraDriven脚本");
        return Main;
    }

    protected override void OnCreated()
    {
        mCamera = Object.GetBelow<Camera>();
        mSoftFov = ViewFov;
        mSoftDistance = ViewDistance;
        mSoftAngle = ViewAngle;
        mSoftDegree = ViewDegree;
        mGlobalParameter = mCurrentParameter =
            new CameraParameter(ViewFov, ViewDistance, ViewAngle, ViewDegree, ViewOffsetHeight, SwapCamSmoothTime);
        if (mCamera is null)
            return;

        mCamera.FieldOfView = ViewFov;
        mCamera.Object.GetOrAdd<PlayerCamera>().Parent = this;
    }

    protected override void OnStarted()
    {
        if (ViewTarget is { } target)
            UpdatePosition(target.Position);
    }

    /// <summary>What is kept for other scenes must be whole there.</summary>
    protected override void OnDestroyed() => foreground.Clear();

    /// <summary>Comes after all units have moved, so that what the camera follows stands still in the picture.</summary>
    protected override void OnLateFrame()
    {
        if (mbLockView)
            ShowLocked();
        else if (ViewTarget is { } target)
            Follow(target);
        else
            WaitForTarget();
    }

    void Follow(Transform target)
    {
        ShowFov();
        if (IsFollowTargetDir && !IsFreeRotating)
            TurnWith(target);
        SoftParameters();
        if (SceneUnitContainer.MainPlayer is MainPlayerComponent { IsDriving: true } && SceneUnitContainer.Car is ChariotComponent car)
            LeanAhead(car);
        else
            LeanToFoes();
        UpdatePosition(target.Position);
        ShowFov();
        foreground.Update(Transform.Position, target.Position);
        if (mFreeRotateState != FreeRotateState.WaitRestore || Time.Now < mfFreeRotateRestoreTime)
            return;

        ApplyCurrentParameter(false);
        mFreeRotateState = FreeRotateState.None;
    }

    void ShowFov()
    {
        if (mCamera.Exists())
            mCamera.FieldOfView = mSoftFov;
    }

    /// <summary>Looks where the player looks; on a path that it has been sent, it turns no faster than the eye can follow.</summary>
    void TurnWith(Transform target)
    {
        const float FastestTurn = 30;
        var ahead = target.Forward;
        var heading = MathF.CopySign(Rotation.Angle(ahead with { Y = 0 }, Vector3.UnitZ), ahead.X);
        var isLed = SceneUnitContainer.MainPlayer is CharacterMovable { PathFinding: true };
        ViewDegree = isLed ? ViewDegree + Math.Clamp(heading - ViewDegree, -FastestTurn, FastestTurn) : heading;
        SwapCamSmoothTime = 0.15f;
    }
}
