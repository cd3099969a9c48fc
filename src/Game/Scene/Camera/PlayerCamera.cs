/*
 * Turns the camera messages from the bus into shakes, picture effects and commands to the rig.
 * Handle first takes what concerns the camera itself and leaves the rest to Steer, provided there
 * is a rig. OnFrame adds up the running shakes and writes the sum to the local position, so that
 * shaking leaves the place of the rig alone. Messages arrive between the subscription in OnCreated
 * and its end in OnDestroyed.
 */
using System.Numerics;
using CSV;
using Engine;
using Wyx.Services;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>The main camera: it hears what the game wants of the view, and shakes.</summary>
public sealed partial class PlayerCamera : Component, IWyxHandleMessage<CameraMsg>
{
    const float LeastPush = 0.1f;
    const float NearestZoom = 15;
    const float FarthestZoom = 40;

    /// <summary>
    /// The camera that EnableRendering switched last, kept per thread; until there is one,
    /// IsSwitchedOff is false. Its Enabled is read afresh, so a camera that ShowGrey has turned on
    /// again no longer counts as off.
    /// </summary>
    [ThreadStatic] static Camera? switched;

    readonly List<CameraShake> mShakes = [];

    /// <summary>The camera is there, but shows nothing, since a panel covers the world.</summary>
    public static bool IsSwitchedOff => switched is { IsDestroyed: false, Enabled: false };

    /// <summary>The rig that carries the camera.</summary>
    public CameraDriven? Parent { get; set; }

    public void Handle(CameraMsg message)
    {
        switch (message.Code, message.Data)
        {
            case (CameraMsg.MsgCode.Shake, CSVEvtCameraShake shake):
                Shake(shake);
                break;
            case (CameraMsg.MsgCode.EnableRendering, bool isOn) when Object.Get<Camera>() is { } camera:
                (switched = camera).Enabled = isOn;
                break;
            case (CameraMsg.MsgCode.GreyScale, bool isOn):
                ShowGrey(isOn);
                break;
            case (CameraMsg.MsgCode.WaterWaveEffect, _):
                ShowWave();
                break;
            case (CameraMsg.MsgCode.BlurView, bool isOn):
                ShowBlur(isOn);
                break;
            case (CameraMsg.MsgCode.UpdateGraphicQuality, _):
                RefreshHBAOState();
                break;
            // A message whose data has another type than its case expects ends up here too, and
            // Steer ignores what it can't match.
            default:
                if (Parent.Exists())
                    Steer(Parent, message);
                break;
        }
    }

    /// <summary>Sounds don't depend on where the camera is.</summary>
    public void UpdateSound()
    {
    }

    protected override void OnCreated() => WyxGameService.messageBus.Subscribe(this);

    protected override void OnStarted() => RefreshHBAOState();

    protected override void OnDestroyed() => WyxGameService.messageBus.Unsubscribe(this);

    protected override void OnFrame()
    {
        UpdateImgEffect();
        if (mShakes.Count == 0)
            return;

        var offset = Vector3.Zero;
        for (var i = 0; i < mShakes.Count; i++)
        {
            var shake = mShakes[i];
            // The offset is read before OnUpdate moves the start on, so a shake that ends in this
            // frame still counts in the sum.
            offset += new Vector3(shake.HorizonOffset, shake.VerticalOffset, 0);
            shake.OnUpdate();
            // Stepping back keeps the loop from skipping the shake that has slid into this index.
            if (shake.IsCompelte)
                mShakes.RemoveAt(i--);
        }

        // Once the list is empty, OnFrame returns early, so the camera has to be put back to zero
        // in the very frame in which the last shake goes.
        Transform.LocalPosition = mShakes.Count == 0 ? Vector3.Zero : offset;
    }

    static void Steer(CameraDriven rig, CameraMsg message)
    {
        switch (message.Code, message.Data)
        {
            case (CameraMsg.MsgCode.Dettach, _):
                rig.SetViewTarget(null);
                break;
            case (CameraMsg.MsgCode.Attach, _):
                rig.ResumeViewTarget();
                break;
            case (CameraMsg.MsgCode.FreeRotate, Vector2 delta):
                rig.FreeRotate(delta);
                break;
            case (CameraMsg.MsgCode.StartFreeRotate, _):
                rig.EnableFreeRotate(true);
                break;
            case (CameraMsg.MsgCode.EndFreeRotate, _):
                rig.EnableFreeRotate(false);
                break;
            case (CameraMsg.MsgCode.DistanceMultiply, float factor):
                rig.SetDistanceMultiply(factor);
                break;
            case (CameraMsg.MsgCode.PortalTeleport, bool isInside):
                Teleport(rig, isInside);
                break;
            case (CameraMsg.MsgCode.LockView, bool isLocked):
                rig.LockView(isLocked);
                break;
            case (CameraMsg.MsgCode.LockViewMove, Vector3 offset):
                rig.LockViewMove(offset);
                break;
            case (CameraMsg.MsgCode.LockViewMove2, Vector3 place):
                rig.LockViewMove2(place);
                break;
            case (CameraMsg.MsgCode.Zoom, float nearer):
                // A positive amount brings the camera nearer: from 20, an amount of 8 would give
                // 12 and is held at 15.
                rig.ViewDistance = Math.Clamp(rig.ViewDistance - nearer, NearestZoom, FarthestZoom);
                break;
        }
    }

    /// <summary>
    /// Serves PortalTeleport and ShowGrey alike. The distance of 3 is set past the zoom limits and
    /// lies below NearestZoom, so a later Zoom message brings it to 15 at least.
    /// </summary>
    static void Teleport(CameraDriven rig, bool isInside)
    {
        if (isInside)
        {
            rig.ViewDistance = 3;
            rig.SwapCamSmoothTime = 0.1f;
        }
        else
            rig.ApplyCurrentParameter(true);
    }

    /// <summary>
    /// The shake and the push in depth are judged apart, so a row may cause either, both or
    /// neither. Shakes that overlap run side by side and add up.
    /// </summary>
    void Shake(CSVEvtCameraShake shake)
    {
        if (CameraShake.IsFelt(shake))
            mShakes.Add(new CameraShake(shake));
        if (MathF.Abs(shake.fMoveInDepth) > LeastPush)
            Parent?.OnDepthEvent(shake.fMoveInDepth, shake.fArrMoveInDuration);
    }
}
