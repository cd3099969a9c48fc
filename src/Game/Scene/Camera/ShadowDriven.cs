/*
 * Keeps a second camera at a fixed angle around ViewTarget, and lets it render only while the bus
 * says that the view is to be rendered. OnCreated and OnStarted note the distances from which this
 * rig and the main one begin. OnLateFrame then places the rig and works out its distance from how
 * far the main one has drawn back since. Without a target the rig stays where it is.
 */
using System.Numerics;
using Engine;
using Wyx.Services;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>Carries a second camera that follows a target with a fixed view, and draws back when the main camera does.</summary>
[Element("ShadowDriven")]
public sealed class ShadowDriven : Component, IWyxHandleMessage<CameraMsg>
{
    const float ShareAhead = 0.33f;

    CameraDriven? mCameraDriver;
    float mfMainCamStartViewDistance;
    float mfShadowCamStartViewDistance;

    public Transform? ViewTarget { get; set; }

    public float ViewDegree { get; set; }

    public float ViewAngle { get; set; } = 30;

    public float ViewDistance { get; set; } = 10;

    public float ViewOffsetHeight { get; set; } = 1;

    /// <summary>How much farther this camera goes away than the main one.</summary>
    public float DistanceSyncRate { get; set; } = 3;

    public Camera? ShadowCamera { get; private set; }

    public void Handle(CameraMsg message)
    {
        if (message is { Code: CameraMsg.MsgCode.EnableRendering, Data: bool isOn } && ShadowCamera.Exists())
            ShadowCamera.Enabled = isOn;
    }

    /// <summary>The camera is placed anew in every frame, so nothing goes stale.</summary>
    public void Invalidate()
    {
    }

    protected override void OnCreated()
    {
        WyxGameService.messageBus.Subscribe(this);
        // While there is a main rig, OnLateFrame counts from this value and overwrites whatever is
        // set in ViewDistance later.
        mfShadowCamStartViewDistance = ViewDistance;
    }

    protected override void OnStarted()
    {
        // The main rig is not known yet, so this first placing goes without the shift ahead.
        Place();
        ShadowCamera = Object.GetBelow<Camera>();
        mCameraDriver = CameraDriven.Main;
        mfMainCamStartViewDistance = mCameraDriver?.ViewDistance ?? 0;
    }

    protected override void OnLateFrame()
    {
        if (ViewTarget.Missing())
            return;

        Place();
        // With a start of 10 here, 20 for the main rig and a rate of 3, a main distance of 22
        // gives 16, while 18 leaves it at 10. It is set after Place, so it shows in the next
        // frame.
        if (mCameraDriver.Exists())
            ViewDistance = mfShadowCamStartViewDistance
                + MathF.Max(0, (mCameraDriver.ViewDistance - mfMainCamStartViewDistance) * DistanceSyncRate);
    }

    protected override void OnDestroyed() => WyxGameService.messageBus.Unsubscribe(this);

    void Place()
    {
        if (ViewTarget.Missing())
            return;

        var turn = Rotation.Yaw(ViewDegree) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, ViewAngle * Rotation.ToRadians);
        var back = Vector3.Transform(-Vector3.UnitZ, turn).Normalized();
        // The point looked at moves along the main camera's view by a third of the distance, so
        // the shift grows as this camera draws back.
        var ahead = mCameraDriver.Exists() ? mCameraDriver.Transform.Forward * (ShareAhead * ViewDistance) : Vector3.Zero;
        Transform.Position = ViewTarget.Position + Vector3.UnitY * ViewOffsetHeight + ahead + back * ViewDistance;
        Transform.Rotation = Rotation.Look(-back);
    }
}
