using Engine;
using Wyx.Services;
using Zell.Messages;

namespace Zell.Scene;

/// <summary>A view that a message or a scene event switches on.</summary>
[Element("CameraTrigger")]
public sealed class CameraTrigger : Component, IWyxHandleMessage<CameraTriggerMsg>
{
    CameraDriven? mCameraDriven;

    public float ViewDistance { get; set; } = 8;

    public float ViewOffsetHeight { get; set; } = 1;

    /// <summary>How far to the right of the player the camera looks.</summary>
    public float ViewOffsetRight { get; set; }

    public float SmoothTime { get; set; } = 0.3f;

    public float ViewAngle { get; set; } = 35;

    public float ViewDegree { get; set; }

    /// <summary>The camera stands in front of whom it looks at.</summary>
    public bool ForceFaceTarget { get; set; }

    /// <summary>Kept with the zone; <see cref="Resume"/> goes back to the usual view whatever it says.</summary>
    public bool RestoreGlobal { get; set; }

    public void Handle(CameraTriggerMsg message)
    {
        if (message.Code == CameraTriggerMsg.MsgCode.Activate)
            ApplyParameter();
    }

    public void ApplyParameter()
    {
        if (mCameraDriven.Missing())
            return;

        var degree = ViewDegree;
        if (ForceFaceTarget && mCameraDriven.ViewTarget is { } target)
            degree += target.Angles.Y + 180;
        mCameraDriven.ChangeParameterByCollider(ViewDistance, ViewAngle, degree, ViewOffsetHeight, SmoothTime, false);
        mCameraDriven.SetViewOffsetRight(ViewOffsetRight);
    }

    /// <summary>Goes back to the usual view of the scene, as fast as it came.</summary>
    public void Resume()
    {
        if (mCameraDriven.Missing())
            return;

        mCameraDriven.ApplyGlobalParameter();
        mCameraDriven.SwapCamSmoothTime = SmoothTime;
    }

    protected override void OnCreated() => WyxGameService.messageBus.Subscribe(this);

    protected override void OnStarted() => mCameraDriven = CameraDriven.Find();

    protected override void OnDestroyed() => WyxGameService.messageBus.Unsubscribe(this);
}
