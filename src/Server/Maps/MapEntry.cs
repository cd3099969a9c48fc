using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players onto their maps and tells them what stands there.</summary>
sealed class MapEntry : Feature
{
    protected override void Listen()
    {
        OnLogic<ProtoPlayerHomeLandRequest>(ShowHome);
        OnLogic<ProtoMapFarmEnterRequest>((player, request) => player.Send(Map(request.mapId)));
    }

    void ShowHome(Player player, ProtoPlayerHomeLandRequest request)
    {
        if (request.playerId == player.Id)
            player.Send(new ProtoPlayerHomeLandResponse { playerId = player.Id, mapRes = Map(WorldEntry.HomeMap) });
    }

    /// <summary>The first copy of a map; copy 0 for a map that has none.</summary>
    ProtoMapFarmEnterResponse Map(int mapId) => new() { stageId = Server.Tables.CSVMapCopy.Find(copy => copy.iMapID == mapId)?.iMapCopyID ?? 0 };
}
