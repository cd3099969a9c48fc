using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class CameraDriven
{
    const float LockedAngle = 48;
    const float LockedFov = 30;
    const float LockedDistance = 20;

    /// <summary>The view aims below the ground, which lifts what it looks at above the row of buildings.</summary>
    const float LockedOffsetHeight = -1.6f;
    const float LockedSmoothness = 0.1f;

    bool mbLockView;
    bool mbResumeTarget;
    Animator? mAnimator;
    float mfAnimTimeRemain;

    static Transform? Player => (SceneUnitContainer.MainPlayer as Component)?.Transform;

    /// <summary>Glides back to the player after the camera was left alone.</summary>
    public void ResumeViewTarget()
    {
        mvLookAtPos = SceneUnitContainer.MainPlayer?.Position ?? mvLookAtPos;
        mvSoftLookAtPos = shownPos;
        mbResumeTarget = true;
    }

    /// <summary>Brings the camera nearer for a moment.</summary>
    /// <param name="durations">The seconds to come nearer, to stay and to go back.</param>
    public void OnDepthEvent(float depthDelta, float[] durations)
    {
        if (durations.Length < 3)
            return;

        var (start, restore) = mCameraDepthEvent is { } running ? (mSoftDistance, running.RestoreDepth) : (ViewDistance, ViewDistance);
        mCameraDepthEvent = new CameraDepthEvent(start, restore, depthDelta, durations);
    }

    /// <summary>Moves the camera along a path of its own.</summary>
    public void PlayAnimation(AnimatorController template, float duration)
    {
        mfAnimTimeRemain = MathF.Max(duration, 1);
        DynamicActivater.useBirdView = true;
        mAnimator = Object.GetOrAdd<Animator>();
        mAnimator.Enabled = true;
        mAnimator.Controller = template;
        mViewTarget = null;
        mAnimator.CrossFade("normal", 0);
    }

    /// <summary>Looks at the whole home from above, for building.</summary>
    public void LockView(bool isLocked)
    {
        mbLockView = isLocked;
        if (!isLocked)
        {
            FollowPlayer();
            ApplyCurrentParameter(true);
            return;
        }

        foreground.Clear();
        StandUpright();
        ViewAngle = mSoftAngle = LockedAngle;
        SwapCamSmoothTime = LockedSmoothness;
        ViewOffsetHeight = LockedOffsetHeight;
        ViewFov = mSoftFov = LockedFov;
        ViewDistance = mSoftDistance = LockedDistance;
        mvLookAtPos = mvSoftLookAtPos = ViewTarget?.Position ?? Vector3.Zero;
        mViewTarget = null;
    }

    /// <summary>Moves the locked view at once.</summary>
    public void LockViewMove(Vector3 offset)
    {
        mvLookAtPos += offset;
        mvSoftLookAtPos += offset;
    }

    /// <summary>Lets the locked view glide to a place.</summary>
    public void LockViewMove2(Vector3 position) => mvLookAtPos = position;

    void ShowLocked()
    {
        const float Near = 0.05f;
        SoftParameters();
        ShowFov();
        UpdatePosition(Vector3.Distance(mvSoftLookAtPos, mvLookAtPos) <= Near ? mvLookAtPos : mvSoftLookAtPos);
        OnLookAtUpdated();
    }

    void WaitForTarget()
    {
        const float Near = 0.1f;
        if (mbResumeTarget)
        {
            SoftParameters();
            if (Vector3.Distance(mvSoftLookAtPos, mvLookAtPos) <= Near)
            {
                mbResumeTarget = false;
                mViewTarget = Player;
            }
            else
                UpdatePosition(mvSoftLookAtPos);
        }

        if (mfAnimTimeRemain <= 0)
            return;

        mfAnimTimeRemain -= Time.Delta;
        if (mfAnimTimeRemain > 0 || mAnimator.Missing() || Player is not { } player)
            return;

        mAnimator.Enabled = false;
        mViewTarget = player;
        DynamicActivater.useBirdView = false;
    }

    /// <summary>Goes a share of the way in each sixtieth of a second: on a slow machine too, the view rests before the next click.</summary>
    void GlideLocked()
    {
        var left = MathF.Pow(1 - Math.Clamp(SwapCamSmoothTime, 0, 1), Time.Delta * 60);
        mvSoftLookAtPos = Vector3.Lerp(mvLookAtPos, mvSoftLookAtPos, left) with { Y = mvLookAtPos.Y };
    }

    void GlideBack(ref SmoothStep step)
    {
        var from = mvSoftLookAtPos;
        var to = mvLookAtPos;
        step.SmoothTime = SwapCamSmoothTime;
        mvSoftLookAtPos = new Vector3(step.Move(from.X, to.X), step.Move(from.Y, to.Y), step.Move(from.Z, to.Z));
    }

    void FollowPlayer()
    {
        if (Player is not { } player)
            return;

        mViewTarget = player;
        mvLookAtPos = player.Position;
        OnLookAtUpdated();
    }

    /// <summary>Answers whether a push decides on the distance now. It ends as soon as the player zooms or builds.</summary>
    bool FollowDepthEvent()
    {
        if (mCameraDepthEvent?.RestoreDepth != ViewDistance)
            mCameraDepthEvent = null;
        if (mCameraDepthEvent is not { } depth)
            return false;

        mSoftDistance = depth.CurrentDepth;
        if (!depth.IsComplete)
            return true;

        ViewDistance = mSoftDistance = depth.RestoreDepth;
        mCameraDepthEvent = null;
        return true;
    }
}
