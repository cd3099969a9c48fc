using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class FieldSceneComponent
{
    /// <summary>A host often stands where he came in, so his guest begins beside that place.</summary>
    static readonly Vector3 besideHost = new(1.5f, 0, 0);

    CameraDriven? mCameraDriver;

    /// <summary>Somebody's model or clothes are still to come.</summary>
    static bool AreBodiesAwaited => ResourceManager.Instance is not { CurReqCount: 0, CurProgressReqCount: 0 };

    /// <param name="mbIsReconnect">The player was here when the connection was lost, and goes on where he stood.</param>
    void SpawnPlayers(bool mbIsReconnect)
    {
        SceneUnitContainer.MainPlayer?.DestroySelf();
        if (State.MainPlayerData is not { } player || GameStart is not { } start)
        {
            MyLog.LogError("主角数据为空，无法初始化");
            return;
        }

        var position = start.Position;
        var rotation = start.Rotation;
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
        else if (player.IsFriendHome)
        {
            position += besideHost;
        }
        else if (State.FarmMapResource?.Stand is { } stand)
        {
            position = stand.place;
            rotation = Rotation.Look(stand.facing);
        }

        if (player is { IsSyncMap: false, IsFriendHome: false, CurHP: > 0 } && State.FarmMapResource is { Stand.foes.Count: > 0 })
        {
            Respite.Current.OnBack(position);
            if (!IsOwnHome)
                Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_back_in_danger"), true);
        }

        LoadingSceneComponent.SetWaitJob.Add(LoadingConfig.wait_job_load_mainplayer);
        var wasCollecting = SceneUnitContainer.WasCollecting;
        CharacterSpawner.SpawnPlayer(player, position, rotation).IsCollecting = wasCollecting;
        SpawnMyCar(player.CurMapState.HasVan ? player.MyCar : null, start.Position);
        Run(StopWaitingForPlayer());
        Post(UIMsg.MsgCode.PostMainPlayerSpawned);
    }

    /// <summary>The garage's vehicle stands on the maps that the player has for himself, but not in his home.</summary>
    void SpawnMyCar(ChariotProperty? car, Vector3 start)
    {
        SceneUnitContainer.Car?.DestroySelf();
        if (car is { ProtoData: not null } && mLocalMapCfg is { iMapType: >= MapTypes.ResMap and <= MapTypes.NpcHomeMap })
        {
            var seat = State.FarmMapResource?.Stand is { isDriving: true } stand ? stand : null;
            CharacterSpawner.SpawnerMyCar(car, seat?.place ?? start, seat is not null);
        }
    }

    /// <summary>A player whose clothes can't be had comes onto the map all the same.</summary>
    static IEnumerator<IWaitable?> StopWaitingForPlayer()
    {
        const int QuietFrames = 10;
        for (var quiet = 0; quiet < QuietFrames; quiet++)
        {
            yield return null;
            if (AreBodiesAwaited)
                quiet = 0;
        }

        LoadingSceneComponent.SetWaitJob.Remove(LoadingConfig.wait_job_load_mainplayer);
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

    void InitCamera()
    {
        if (Camera.Main is not { } camera)
        {
            mCameraDriver = Object.GetBelow<CameraDriven>() ?? mCameraDriver;
            if (mCameraDriver.Missing())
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
