/*
 * Turns a sideways drag into a new heading and a wheel step into distance or tilt. FreeRotate
 * writes only the wanted values; SoftParameters moves the shown ones there, with a smooth time
 * that depends on mFreeRotateState. Letting go leads to WaitMove, the player's step to
 * WaitRestore, and Follow puts the current parameters back once the delay is over.
 */
using System.Numerics;
using Engine;

namespace Zell.Scene;

partial class CameraDriven
{
    const float innerCameraRestoreSpeed = 0.1f;
    const float minCameraDistance = 2.5f;
    const float DegreesPerUnit = 0.18f;
    const float AnglePerUnit = 0.1f;

    Vector2 mLastFreeRotDelta;
    FreeRotateState mFreeRotateState;
    double mfFreeRotateRestoreTime;

    public enum FreeRotateState
    {
        None = 0,
        Rotating = 1,

        /// <summary>The player has let go; the view stays until he walks.</summary>
        WaitMove = 2,

        /// <summary>The view is on its way back.</summary>
        WaitRestore = 3,
    }

    public bool IsFreeRotating { get; private set; }

    /// <summary>Turns the camera sideways and brings it nearer; at the nearest and the farthest it tilts instead.</summary>
    public void FreeRotate(Vector2 delta)
    {
        if (mbForbidenFreeCamera || mbLockView)
            return;

        if (!IsFreeRotating)
            BeginFreeRotation();
        mLastFreeRotDelta = delta;
        // Math.Clamp below throws if its minimum exceeds its maximum, so a zone with a view nearer
        // than 2.5 still gets a valid range.
        var farthest = MathF.Max(minCameraDistance, mCurrentParameter.ViewDistance);
        // The step grows with the distance: at 6, a delta of 50 adds 1; at 3, it adds 0.5.
        var distance = ViewDistance + delta.Y * 0.02f * ViewDistance / 6;
        if (distance < minCameraDistance || distance > farthest)
            Tilt(delta.Y);
        ViewDistance = Math.Clamp(distance, minCameraDistance, farthest);
        ViewDegree += delta.X * DegreesPerUnit;
        // Stored in both parameter sets so that the heading outlasts the restore, which brings
        // back only distance and tilt.
        mGlobalParameter = mGlobalParameter with { ViewDegree = ViewDegree };
        mCurrentParameter = mCurrentParameter with { ViewDegree = ViewDegree };
    }

    public void EnableFreeRotate(bool isOn)
    {
        if (mbForbidenFreeCamera || mbLockView || isOn == IsFreeRotating)
            return;

        if (isOn)
        {
            BeginFreeRotation();
            return;
        }

        // Repeats the last delta as a swing; a caller that wants none passes zero to FreeRotate
        // first, as CameraControls does.
        ViewDegree += mLastFreeRotDelta.X * DegreesPerUnit;
        Tilt(mLastFreeRotDelta.Y);
        mLastFreeRotDelta = Vector2.Zero;
        mFreeRotateState = FreeRotateState.WaitMove;
        IsFreeRotating = false;
    }

    /// <summary>The player has made a step: the camera comes back to him.</summary>
    public void OnPlayerMoved()
    {
        if (mFreeRotateState != FreeRotateState.WaitMove)
            return;

        ViewDistance = mCurrentParameter.ViewDistance;
        ViewAngle = mCurrentParameter.ViewAngle;
        RestoreLater();
    }

    /// <summary>
    /// Unlike a step, this leaves distance and tilt as they are until Follow restores them after
    /// the delay.
    /// </summary>
    public void OnProjectilLanded() => RestoreLater();

    void BeginFreeRotation()
    {
        IsFreeRotating = true;
        mFreeRotateState = FreeRotateState.Rotating;
        // Starts from what is shown, or a glide still under way would jump to its end, as Rotating
        // smooths over 0 seconds.
        ViewAngle = mSoftAngle;
        ViewDegree = mSoftDegree;
    }

    void Tilt(float by) => ViewAngle = Math.Clamp(ViewAngle + by * AnglePerUnit, MinAngle, MaxAngle);

    void RestoreLater()
    {
        mFreeRotateState = FreeRotateState.WaitRestore;
        mfFreeRotateRestoreTime = Time.Now + FreeRotateRestoreDelay;
    }
}
