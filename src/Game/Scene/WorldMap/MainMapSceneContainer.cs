using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>The way between the world map and the maps on it.</summary>
public static partial class MainMapSceneContainer
{
    const int HomeMapType = 1;

    /// <summary>Asks the server to let the player onto the map at which he has arrived. Its answer loads the map.</summary>
    public static void HandleArrivedEnterMap(bool isReconnect)
    {
        var data = NetData.Instance;
        if (data.MainPlayerData is not { } player)
            return;

        var mapId = player.CurMapState.toMapId;
        if (!LocalData.Instance.MapConfig.TryGetValue(mapId, out var map))
        {
            MyLog.LogError($"There is no map {mapId}");
            return;
        }

        var isHome = map.iMapType == HomeMapType;
        data.MapResReqData = new MapResRequstData(mapId, 0, isReconnect && !isHome);
        if (isHome)
            NetworkManager.Instance.MapProxy?.ProtoPlayerHomeLandRequest(new() { playerId = player.PlayerId });
        else
            NetworkManager.Instance.MapProxy?.ProtoMapFarmEnterRequest(new() { mapId = mapId });
    }
}
