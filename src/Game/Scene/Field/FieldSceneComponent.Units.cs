using System.Numerics;
using Engine;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class FieldSceneComponent
{
    CameraDriven? mCameraDriver;

    /// <param name="mbIsReconnect">The player was here when the connection was lost, and goes on where he stood.</param>
    void SpawnPlayers(bool mbIsReconnect)
    {
        SceneUnitContainer.MainPlayer?.DestroySelf();
        if (State.MainPlayerData is not { } player || GameStart is not { } start)
        {
            MyLog.LogError("主角数据为空，无法初始化");
            return;
        }

        var (position, rotation) = (start.Position, start.Rotation);
        State.GuideInfo?.ValidatePlayerInitPos(ref position);
        if (player.IsSyncMap)
        {
            position = player.BornPosition;
        }
        else if (mbIsReconnect && SceneUnitContainer.StartPos != Vector3.Zero)
        {
            position = SceneUnitContainer.StartPos;
            rotation = Rotation.Look(SceneUnitContainer.StartDir);
        }

        CharacterSpawner.SpawnPlayer(player, position, rotation);
        Post(UIMsg.MsgCode.PostMainPlayerSpawned);
    }

    void Respawn(Vector3? place)
    {
        var position = place ?? SceneUnitContainer.MainPlayer?.Position ?? Vector3.Zero;
        SceneUnitContainer.MainPlayer?.DestroySelf();
        if (State.MainPlayerData is not { } player)
            return;

        CharacterSpawner.SpawnPlayer(player, position, Quaternion.Identity);
        Post(UIMsg.MsgCode.PostMainPlayerSpawned);
        Watch((SceneUnitContainer.MainPlayer as Component)?.Transform);
    }

    void SpawnHero()
    {
    }

    void RefreshHero(int state, long netSrl)
    {
    }

    void InitCamera()
    {
        if (Camera.Main is not { } camera)
        {
            mCameraDriver = Object.GetBelow<CameraDriven>();
            if (mCameraDriver is null)
                MyLog.LogError("场景中需要一个有MainCamera Tag的相机作为初始相机");
        }
        else if (camera.Object.Parent is { } rig)
        {
            mCameraDriver = rig.Get<CameraDriven>();
        }

        Watch((SceneUnitContainer.MainPlayer as Component)?.Transform);
    }

    void Watch(Transform? target) => mCameraDriver?.SetViewTarget(target);
}
