using Game.ServerCore.pb;

namespace Server;

/// <summary>The GM words that send a player onto a map at once, and keep the monsters off the maps that he enters.</summary>
sealed class MapWords : Feature
{
    protected override void Listen()
    {
        OnWord("map", (player, words) => Send(player, words.Int(0)));
        OnWord("calm", (player, words) => player.Get<FieldState>().IsCalm = words.Int(0, 1) != 0);
    }

    void Send(Player player, int mapId)
    {
        if (player.Get<VitalState>().Health <= 0)
            throw new GmException("the player is down");

        var map = Server.Tables.Map(mapId) ?? throw new GmException($"there is no map {mapId}");
        if (map.iMapType == RaidOffers.RaidMap)
            throw new GmException("somebody's home opens only to a raid");

        if (map.iSyncMap == 1)
        {
            Server.Feature<BattleEntry>().Admit(player, mapId, isOrdered: true);
            return;
        }

        var place = player.Get<LocationState>();
        place.Jump(mapId);
        player.Send(new ProtoMapMoveResponse { mapState = place.Describe(Server.Clock.Now) });
    }
}
