using Engine;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A part of the map with a view of its own, which depends on the side from which the player comes in.</summary>
[Element("CameraCollider")]
public sealed class CameraCollider : Component, ITriggerListener
{
    CameraDriven? mCameraDriven;
    bool mbReverse;
    bool mbFollowTargetDir;

    public float ViewDistance { get; set; } = 8;

    public float ViewOffsetHeight { get; set; } = 1;

    /// <summary>The player can't turn the camera in here.</summary>
    public bool ForbidFreeCamera { get; set; }

    public float SmoothTime { get; set; } = 0.3f;

    public float ViewAngle { get; set; } = 35;

    public float ViewDegree { get; set; }

    /// <summary>The scene's usual view comes back when the player leaves.</summary>
    public bool RestoreGlobal { get; set; }

    /// <summary>The view for those who come from behind.</summary>
    public float ReverseViewAngle { get; set; } = 35;

    public float ReverseViewDegree { get; set; }

    public bool ReverseRestoreGlobal { get; set; }

    public void OnEntered(Collider other)
    {
        if (mCameraDriven.Missing() || !IsPlayer(other))
            return;

        var side = (other.Transform.Position - Transform.Position).HorizonDirection();
        mbReverse = Rotation.Angle(Transform.Forward.HorizonDirection(), side) > 90;
        mbFollowTargetDir = mCameraDriven.IsFollowTargetDir;
        mCameraDriven.EnableFollowDir(false);
        var (angle, degree) = mbReverse ? (ReverseViewAngle, ReverseViewDegree) : (ViewAngle, ViewDegree);
        mCameraDriven.ChangeParameterByCollider(ViewDistance, angle, degree, ViewOffsetHeight, SmoothTime, ForbidFreeCamera);
    }

    public void OnLeft(Collider other)
    {
        if (mCameraDriven.Missing() || !IsPlayer(other))
            return;

        mCameraDriven.EnableFollowDir(mbFollowTargetDir);
        if (mbReverse ? ReverseRestoreGlobal : RestoreGlobal)
            mCameraDriven.ApplyGlobalParameter();
        if (ForbidFreeCamera)
            mCameraDriven.DisableFreeCamera();
    }

    protected override void OnStarted() => mCameraDriven = CameraDriven.Find();

    static bool IsPlayer(Collider other) => other.Object.Tag == "Player";
}
