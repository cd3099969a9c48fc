using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Network;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>The homes that the server offers for a raid, one for each of their places on the world map.</summary>
public sealed class NetRobMap
{
    const int FramesBetweenChecks = 8;

    readonly Dictionary<int, NetRobberyMapInfo> mMaps = [];

    /// <summary>The places of the homes on which the player takes revenge, oldest first.</summary>
    public List<int> RevengeMaps { get; } = [];

    /// <summary>The places of the homes that the player may raid now, the nearest first.</summary>
    public IEnumerable<int> OpenHomes => mMaps.Values.Where(static home => home is { HasRobbed: false, TimeLeft: > 0 })
        .Select(static home => home.MapId).OrderBy(DistanceTo);

    /// <summary>The home of which the server has told last. It knows how many the player has turned down today, at any place.</summary>
    public NetRobberyMapInfo? Latest => mMaps.Values.MaxBy(static home => home.SystemTime);

    public NetRobberyMapInfo? GetInfo(int mapId) => mMaps.GetValueOrDefault(mapId);

    public void RemoveInfo(int mapId)
    {
        if (mMaps.Remove(mapId))
            RevengeMaps.Remove(mapId);
    }

    /// <summary>Puts a home in the place of the one before. Places that are unknown or closed stay empty.</summary>
    public void ResetMapInfo(RobberyPlyaerInfo record)
    {
        RemoveInfo(record.mapId);
        if (!LocalData.Instance.MapConfig.TryGetValue(record.mapId, out var map) || MainMapSceneContainer.IsClosedHome(map))
            return;

        var target = mMaps[record.mapId] = new NetRobberyMapInfo(record);
        if (target.IsRevengeMap)
            RevengeMaps.Add(record.mapId);
    }

    /// <summary>Puts the homes on the world map, and asks for some when only revenge is left.</summary>
    public void InitMapInfo()
    {
        foreach (var mapId in mMaps.Keys)
            MainMapSceneContainer.ResetNpcHome(mapId);
        if (mMaps.Values.All(target => target.IsRevengeMap))
            NetworkManager.Instance.MapProxy?.GetRobberyPlyaerRequest(new());
    }

    public void OnUpdate()
    {
        if (Time.Frame % FramesBetweenChecks != 0)
            return;

        foreach (var target in mMaps.Values)
            target.TryRefreshMap();
    }

    static float DistanceTo(int mapId) => Vector3.Distance(PlaceOf(mapId), PlaceOf(NetData.Instance.MainPlayerData?.CurMapId ?? 0));

    static Vector3 PlaceOf(int mapId) =>
        LocalData.Instance.MapConfig.TryGetValue(mapId, out var map) ? MainMapSceneContainer.PlaceOf(map) : default;
}
