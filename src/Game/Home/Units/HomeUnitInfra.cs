using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A floor, a wall, or a door that opens for the player.</summary>
public class HomeUnitInfra : HomeUnit
{
    const float OpenAngle = 90;
    const float FullSwingTime = 0.3f;
    const float ShortestSwingTime = 0.1f;

    SceneObject? mDoor;
    bool mbDoorOpen;
    float doorAngle;
    float swingStart;
    float mfDoorRotPast;
    float mfDoorRotDuration = 1;

    float WantedAngle => mbDoorOpen ? OpenAngle : 0;

    public override void RefreshMoveState(int curOri)
    {
        base.RefreshMoveState(curOri);
        if (NetHomeBuild.IsWall(Model))
            ValidateWallFace(curOri);
    }

    public override bool UnregisterToSceneMgr()
    {
        if (NetHomeBuild.IsWall(Model))
            HomeSceneContainer.OnWallObstacleDisabled(BuildingProp.CellId);
        return base.UnregisterToSceneMgr();
    }

    /// <summary>A door is open while the player stands on one of its two cells, unless he is a raider.</summary>
    public override void UpdateState()
    {
        if (Building is null || HomeSceneContainer.Ground is not { } ground || NetData.Instance.HomeData is RobNetHomeLand
            || SceneUnitContainer.MainPlayer is not { } player)
            return;

        var cell = ground.GetCellID(player.Position);
        if (cell == BuildingProp.CellId || cell == BuildingProp.DoorConnectCellId)
            OpenDoor();
        else
            CloseDoor();
    }

    /// <summary>All walls along a line show the same face, from whichever cell they were built.</summary>
    public void ValidateWallFace(int ori)
    {
        if (mLoadedGo?.Find("Wall") is { } face)
            face.Transform.LocalRotation = Rotation.Yaw(ori is NetHomeBuild.ori_left or NetHomeBuild.ori_back ? 180 : 0);
    }

    public void OpenDoor()
    {
        if (Swing(true))
            DisableObstacles();
    }

    public void CloseDoor()
    {
        if (Swing(false))
            EnableObstacles();
    }

    public void InvalidatObstacle()
    {
        if (!mbDoorOpen)
            EnableObstacles();
    }

    protected override void PostInitiateModel(SceneObject model)
    {
        if (NetHomeBuild.IsWall(Model))
        {
            mDoor = NetHomeBuild.IsDoor(Model) ? Tools.FindTransformContainName(model, "Door") : null;
            Tools.RecursiveUnifyLayer(model, Layers.Obstacles);
            ValidateWallFace(BuildingProp.Orientation);
        }
        else if (NetHomeBuild.IsFloor(Model))
        {
            Tools.RecursiveUnifyLayer(model, Layers.Terrain);
            (SceneUnitContainer.MainPlayer as CharacterMovable)?.ForceStop();
            HomeSceneContainer.OnFloorLoaded(Position);
        }
        else
        {
            base.PostInitiateModel(model);
        }
    }

    protected override void OnUpdate()
    {
        if (mDoor is null || doorAngle == WantedAngle)
            return;

        mfDoorRotPast += Time.Delta;
        doorAngle = mfDoorRotPast >= mfDoorRotDuration
            ? WantedAngle
            : float.Lerp(swingStart, WantedAngle, mfDoorRotPast / mfDoorRotDuration);
        mDoor.Transform.LocalRotation = Rotation.Yaw(doorAngle);
        if (doorAngle == WantedAngle)
            Post(CharacterMsg.MsgCode.RefreshNavMesh);
    }

    protected override void SetObstacleAttr(GridCell cell)
    {
        HomeObstacles.Current.Add(cell, true);
        cell.SetBlocked(true);
    }

    protected override void ClearObstacleAttr(GridCell cell)
    {
        if (HomeObstacles.Current.Remove(cell, true))
            cell.SetBlocked(false);
    }

    /// <summary>False when there is no door, or it is that way already.</summary>
    bool Swing(bool open)
    {
        if (mDoor is null || mbDoorOpen == open)
            return false;

        mbDoorOpen = open;
        swingStart = doorAngle;
        mfDoorRotPast = 0;
        mfDoorRotDuration = MathF.Max(MathF.Abs(WantedAngle - swingStart) / OpenAngle * FullSwingTime, ShortestSwingTime);
        return true;
    }
}
