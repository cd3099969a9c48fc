using System.Numerics;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;
using static Zell.GameData.NetPlayerMapState;

namespace Zell.Scene;

partial class MainMapSceneContainer
{
    const float CurveWidth = 1;

    /// <summary>The player's way. It is made for his first journey and hidden between two.</summary>
    [field: ThreadStatic] public static MainMapMoveCurve? MapMoveCurve { get; set; }

    /// <summary>The way of a wave, as long as it marches.</summary>
    [field: ThreadStatic] public static HomeZombieMoveCurve? ZombieMoveCurve { get; set; }

    static LogicSender? Server => NetworkManager.Instance.MapProxy;

    /// <summary>
    /// Asks to set out, or to hurry. A player who sets out for anything but his team's dungeon leaves the team, unless his things lie there.
    /// </summary>
    public static void RequestMove(int mapId, int walkType)
    {
        if (Walk?.state != Walking && State is { NetTeamDataInfo: { } team, AllTeamMapStateDatas: { } dungeons }
            && dungeons.GetTeamMapState(mapId) == NetTeamMapStateData.TeamMapState.None && !dungeons.MayFetch(team.MapId))
            NetworkManager.Instance.LoginProxy?.ProtoOutTeamRequest(new());
        Server?.ProtoMapMoveRequest(new() { goMapId = mapId, walkType = walkType });
    }

    /// <summary>Shows the journey that the player is on.</summary>
    public static void HandleMovingMap()
    {
        if (State.MainPlayerData is not { CurMapState: var walk } player
            || UnitOf(walk.fromMapId) is not { } start || UnitOf(walk.toMapId) is not { } goal)
            return;

        EndWait();
        if (!Tables.Mounts.TryGetValue(walk.walkType, out var mount))
            return;

        var distance = MathF.Max(1, Vector3.Distance(start.Position, goal.Position));
        walk.ResumeMove(MathF.Floor(distance * mount.fMoveTimeUnit) + 1, MathF.Floor(distance * mount.fSpeedUpStaminaUnit));
        if (walk.walkType is < Mount_Walk or > Mount_Van)
            return;

        var code = walk.walkType switch
        {
            Mount_Walk or Mount_Bike_Walk => UIMsg.MsgCode.NormalMoving,
            Mount_Run or Mount_Bike_Run => UIMsg.MsgCode.SpeedMoving,
            _ => UIMsg.MsgCode.CarMoving,
        };
        player.MyMountId = walk.walkType <= Mount_Run ? 0 : mount.iBuildID;
        RebuildMapMoveCurve(code != UIMsg.MsgCode.NormalMoving);
        Post(code);
    }

    public static void RebuildMapMoveCurve(bool bRun)
    {
        if (Walk is not { } walk || UnitOf(walk.fromMapId) is not { } start || UnitOf(walk.toMapId) is not { } goal)
            return;

        MapMoveCurve ??= new MainMapMoveCurve(bRun);
        MapMoveCurve.SetActive(true, bRun);
        if (walk.walkType == Mount_AirPlane)
            MapMoveCurve.BuildMesh([start.Position, goal.Position], CurveWidth);
        else
            MapMoveCurve.BuildMesh(start.Transform, goal.Transform, CurveWidth, 0);
    }

    public static void EndMapMove()
    {
        MapMoveCurve?.SetActive(false, false);
        PurgeLimitMaps();
    }

    /// <summary>The player stands before a place, on the world map.</summary>
    public static void HandleArriveMap()
    {
        if (Walk is not { } walk)
            return;

        EndMapMove();
        if (LoadingSceneComponent.LoadSceneName != LoadingConfig.mainMap)
        {
            LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
            return;
        }

        EndWait();
        if (Tables.MapConfig.GetValueOrDefault(walk.fromMapId)?.iMapType == MapTypes.LimitTimeMap)
            Server?.PBRandomGameMapListRequest(new());
    }

    /// <summary>Asks the server to let the player onto the map at which he has arrived. Its answer loads the map.</summary>
    public static void HandleArrivedEnterMap(bool isReconnect)
    {
        if (State.MainPlayerData is not { } player)
            return;

        var mapId = player.CurMapState.toMapId;
        if (State.GuideInfo?.GuideType == NetGuideInfo.EGuideType.Narrate)
        {
            player.OnNarrateGuide();
            mapId = LocalData.NarrateGuideMapId;
        }

        RequestEntry(mapId, isReconnect);
    }

    /// <param name="mapId">The player's home, or a map that he has for himself.</param>
    /// <param name="isOnScreen">Only what stands on the map is wanted.</param>
    public static void RequestEntry(int mapId, bool isOnScreen)
    {
        if (State.MainPlayerData is not { } player)
            return;

        if (!Tables.MapConfig.TryGetValue(mapId, out var map))
        {
            MyLog.LogError($"There is no map {mapId}");
            return;
        }

        var isHome = map.iMapType == MapTypes.HomeMap;
        State.MapResReqData = new MapResRequstData(mapId, 0, isOnScreen && !isHome);
        if (isHome)
            Server?.ProtoPlayerHomeLandRequest(new() { playerId = player.PlayerId });
        else
            Server?.ProtoMapFarmEnterRequest(new() { mapId = mapId });
    }

    /// <summary>Asks to see a friend's home. The player counts as a visitor only once the answer has come.</summary>
    public static void RequestVisit(long friendId)
    {
        State.MapResReqData = new MapResRequstData(LocalData.DefaultHomeMapId, 0, false);
        Server?.ProtoPlayerHomeLandRequest(new() { playerId = friendId });
    }

    public static void RebuildZombieMoveCurve()
    {
        if (State.ZWaveState is not { } wave || UnitOf(LocalData.DefaultHomeMapId) is not { } home)
            return;

        ZombieMoveCurve ??= new HomeZombieMoveCurve();
        ZombieMoveCurve.SetActive(true, false);
        ZombieMoveCurve.BuildMesh(wave.StartPos, home.Transform, CurveWidth, 0);
    }

    public static void EndZombieMoveCurve()
    {
        ZombieMoveCurve?.DestorySelf();
        ZombieMoveCurve = null;
    }
}
