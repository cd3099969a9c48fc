using System.Numerics;
using CSV;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>The world map: the places on it, and the ways between them.</summary>
public static partial class MainMapSceneContainer
{
    const int FramesBetweenPurges = 10;
    const float RayHeight = 1000;
    const float RayLength = 1200;

    [ThreadStatic] static Dictionary<int, int>? allMapUnits;

    /// <summary>The serials of the places' units, by map.</summary>
    public static Dictionary<int, int> AllMapUnits => allMapUnits ??= [];

    /// <summary>The world map is the scene. News of places that come at another time put nothing into the wrong one.</summary>
    [field: ThreadStatic] public static bool IsShown { get; private set; }

    static NetData State => NetData.Instance;

    static LocalData Tables => LocalData.Instance;

    static NetPlayerMapState? Walk => State.MainPlayerData?.CurMapState;

    public static MainMapUnit? UnitOf(int mapId) =>
        AllMapUnits.TryGetValue(mapId, out var serial) ? SceneUnitContainer.GetUnit<MainMapUnit>(serial).OrNull() : null;

    public static Vector3 PlaceOf(CSVMapConfig map) => map.fArrPosition is [var x, var z, ..] ? new Vector3(x, 0, z) : default;

    /// <summary>A home that is always shown, and never offered for a raid.</summary>
    public static bool IsClosedHome(CSVMapConfig map) => map.sOpenCondition.Contains('1', StringComparison.Ordinal);

    public static void Init()
    {
        IsShown = true;
        foreach (var map in Tables.MapConfig.Values.Where(IsAlwaysShown))
            SpawnUnit(map, map.sMapModelPath, PlaceOf(map), map.fangle);
        RebuildRandomMaps();
    }

    /// <summary>Puts a place on the ground of the world map, instead of any that its map had before.</summary>
    public static MainMapUnit SpawnUnit(CSVMapConfig data, string modelPath, Vector3 startPos, float angle)
    {
        Remove(data.iMapID);
        var item = new SceneObject("mapUnitObj") { Layer = Layers.Number(MainMapUnit.LayerName) };
        var down = new Ray(startPos + Vector3.UnitY * RayHeight, -Vector3.UnitY);
        item.Transform.Position = Physics.Current.Cast(down, out var ground, RayLength, 1 << Layers.Default) ? ground.Point : startPos;
        item.Transform.Rotation = Rotation.Yaw(angle);
        item.Transform.LocalScale = new Vector3(MainMapUnit.Scale);
        var unit = item.Add<MainMapUnit>();
        unit.RegisterToSceneMgr();
        unit.Init(data);
        ResourceManager.Instance.LoadInstance(new SceneItemLoadReq(modelPath, unit.Srl));
        AllMapUnits[data.iMapID] = unit.Srl;
        return unit;
    }

    public static void RebuildRandomMaps()
    {
        if (!IsShown || State.RandomMap is not { } maps)
            return;

        foreach (var mapId in maps.lAllRandomMaps)
        {
            if (maps.GetLimitMapProperty(mapId) is not { } map || (map.RemainTime <= 0 && MayGo(mapId)))
                continue;

            if (Tables.MapConfig.TryGetValue(mapId, out var row))
                SpawnUnit(row, row.sMapModelPath, map.StartPos, map.Angle);
            else
                MyLog.LogError($"MapConfig中不存在该mapId的数据={mapId}");
        }
    }

    public static void DestroyRandomMaps() => State.RandomMap?.lAllRandomMaps.ForEach(Remove);

    /// <summary>Shows the home that is offered for a raid as it is now: whole, in ruins, or no longer.</summary>
    public static void ResetNpcHome(int mapId)
    {
        if (!IsShown || !Tables.MapConfig.TryGetValue(mapId, out var row) || State.RobMap.GetInfo(mapId) is not { } home)
            return;

        Remove(mapId);
        if (home.IsRevengeMap && IsSpent(home) && MayGo(mapId))
            return;

        var model = home.HasRobbed && Tables.HomeRobSetting.TryGetValue(mapId, out var setting)
            ? setting.sRuinModelPath
            : row.sMapModelPath;
        Post(UIMsg.MsgCode.AddNpcHomeCell, SpawnUnit(row, model, PlaceOf(row), row.fangle).Srl);
    }

    /// <summary>Forgets the places, which go with their scene.</summary>
    public static void Clear()
    {
        IsShown = false;
        AllMapUnits.Clear();
        MapMoveCurve?.DestorySelf();
        MapMoveCurve = null;
        EndZombieMoveCurve();
    }

    public static void OnUpdate()
    {
        if (Time.Frame % FramesBetweenPurges == 0)
            PurgeLimitMaps();
    }

    /// <summary>Takes away the places whose time is over, and revenge that has been taken.</summary>
    public static void PurgeLimitMaps()
    {
        if (State.RandomMap is { } maps)
        {
            foreach (var mapId in maps.lAllRandomMaps)
            {
                if (MayGo(mapId) && maps.GetLimitMapProperty(mapId) is { RemainTime: <= 0 })
                    Remove(mapId);
            }
        }

        foreach (var mapId in State.RobMap.RevengeMaps)
        {
            if (MayGo(mapId) && State.RobMap.GetInfo(mapId) is { } home && IsSpent(home))
                Remove(mapId);
        }
    }

    static bool IsAlwaysShown(CSVMapConfig map) => map.sMapModelPath.Length > 0 && map.iMapType switch
    {
        MapTypes.HomeMap or MapTypes.ResMap or MapTypes.BattleMap or MapTypes.FieldSyncMap or MapTypes.TeamMap => true,
        MapTypes.NpcHomeMap => IsClosedHome(map),
        _ => false,
    };

    /// <summary>No place goes while the player travels, and never the one at which he stands.</summary>
    static bool MayGo(int mapId) => Walk is { state: not NetPlayerMapState.Walking } walk && walk.toMapId != mapId;

    static bool IsSpent(NetRobberyMapInfo home) => home.HasRobbed || home.MatchValidTime <= 0;

    static void Remove(int mapId)
    {
        UnitOf(mapId)?.DestroySelf();
        if (AllMapUnits.Remove(mapId))
            Post(UIMsg.MsgCode.RemoveMapCell, mapId);
    }
}
