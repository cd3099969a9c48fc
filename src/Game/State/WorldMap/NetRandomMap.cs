using Game.ServerCore.pb;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The places that come and go, and when the lasting ones are full again.</summary>
public sealed class NetRandomMap
{
    readonly Queue<int> qRandomMapIds = [];
    readonly Dictionary<int, RandomMapProperty> _AllRandomMaps = [];
    readonly List<int> _AllRandomMapList = [];
    readonly Dictionary<int, TimeMapProperty> _TimeMaps = [];

    public NetRandomMap(List<PBRandomGameMap> mapList) => ResetRandomMap(mapList);

    /// <summary>The ids of the places, in the server's order.</summary>
    public List<int> lAllRandomMaps => _AllRandomMapList;

    /// <summary>Takes the places that are there now. All that are new will be announced, but for the one where the player is.</summary>
    public void ResetRandomMap(List<PBRandomGameMap> mapList)
    {
        qRandomMapIds.Clear();
        _AllRandomMapList.Clear();
        _AllRandomMaps.Clear();
        foreach (var entry in mapList)
        {
            var map = new RandomMapProperty(entry.mapId, entry.durationTime, entry.pastTime, entry.pos);
            if (!_AllRandomMaps.TryAdd(entry.mapId, map))
            {
                MyLog.LogError($"NetRandomMap构造中_AllRandomMapList已经存在该mapId={entry.mapId}");
                continue;
            }

            _AllRandomMapList.Add(entry.mapId);
            if (map.IsNeedShowTips && entry.mapId != NetData.Instance.MainPlayerData?.CurMapId)
                qRandomMapIds.Enqueue(entry.mapId);
        }
    }

    /// <summary>Announces the next place that is new, but not over the way back to where the player's link was lost.</summary>
    public void LoadRandomMapTips()
    {
        if (NetData.Instance.MainPlayerData is { CurMapState.LostMapId: not 0 } || !qRandomMapIds.TryDequeue(out var mapId))
            return;

        if (!_AllRandomMaps.ContainsKey(mapId) || !MainMapSceneContainer.AllMapUnits.ContainsKey(mapId))
            MyLog.LogError($"_AllRandomMapList或者AllMapUnits中不存在mapId的数据={mapId}");
        else if (MainMapSceneContainer.UnitOf(mapId) is not null)
            Post(UIMsg.MsgCode.ShowLimitMap, mapId);
    }

    /// <summary>Takes the next place that has not been announced; 0 when there is none.</summary>
    public int GetRandomMapId() => qRandomMapIds.TryDequeue(out var mapId) ? mapId : 0;

    public RandomMapProperty? GetLimitMapProperty(int mapId) => _AllRandomMaps.GetValueOrDefault(mapId);

    public void AddMapRefreshTime(List<PBTimeUpdateGameMap> pbTimeMaps)
    {
        _TimeMaps.Clear();
        foreach (var entry in pbTimeMaps)
        {
            if (!_TimeMaps.TryAdd(entry.mapId, new TimeMapProperty(entry.mapId, entry.updateTime, entry.boxes, entry.boxesLeft)))
                MyLog.LogError($"AddMapRefreshTime时候_MapRefreshTimes中有重复的mapId={entry.mapId}");
        }
    }

    /// <summary>Seconds until a map is full again.</summary>
    public int GetMapRefreshTime(int mapId) => GetVisited(mapId)?.TimeLeft ?? 0;

    /// <summary>What is known of a map on which the player has been; null of any other.</summary>
    public TimeMapProperty? GetVisited(int mapId) => _TimeMaps.GetValueOrDefault(mapId);
}
