using System.Security.Cryptography;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets players onto the maps that the battle server keeps the same for everybody.</summary>
sealed class BattleEntry : Feature
{
    const int TokenLength = 16;

    readonly Dictionary<long, Pass> passes = [];

    protected override void Listen()
    {
        OnLobby<C2SApplyEnterMap>(GivePass);
        Server.Battle.Handlers.On<C2SEnterScene>(Enter);
        Server.Battle.Handlers.On<C2SBattleServerPing>((client, _) => client.Send(new S2CBattleServerPing { nowTime = Server.Clock.Now }));
        OnBattle<C2SPlayerLeaveScene>((player, _) => player.Battle?.Leave());
    }

    void GivePass(Player player, C2SApplyEnterMap request)
    {
        if (Refusal(player, request.mapId) is { } reason)
        {
            player.Tell(reason);
            return;
        }

        var pass = new Pass(Convert.ToHexString(RandomNumberGenerator.GetBytes(TokenLength)), request.mapId);
        passes[player.Id] = pass;
        player.Send(new S2CApplyEnterMap
        {
            mapId = request.mapId,
            server = new ProtoBattleServerBasic
            {
                playerId = player.Id,
                ip = Server.Address,
                port = Server.Battle.Port,
                battleToken = pass.Token,
                sceneId = request.mapId,
            },
        });
    }

    void Enter(NodeClient client, C2SEnterScene request)
    {
        if (!passes.TryGetValue(request.roleId, out var pass) || pass.Token != request.battleToken
            || Server.Players.Find(request.roleId) is not { } player)
        {
            client.Leave();
            return;
        }

        passes.Remove(request.roleId);
        player.Battle?.Leave();
        client.Player = player;
        player.Battle = client;
        if (!Server.Feature<SharedMapRequests>().Maps.TryGetValue(pass.MapId, out var map))
            Server.Feature<SharedMapRequests>().Maps.Add(pass.MapId, map = new SharedMap(Server, Server.Tables.Map(pass.MapId)!));
        map.Enter(player);
    }

    /// <summary>Answers why a player may not go there; null when he has paid with his breath.</summary>
    string? Refusal(Player player, int mapId)
    {
        var now = DateTimeOffset.FromUnixTimeMilliseconds(Server.Clock.Now).AddHours(Server.Clock.TimeZone);
        if (Server.Tables.Map(mapId) is not { iSyncMap: 1 } map || map.iOpenLv > player.Get<RoleState>().Level)
            return "txt_server_way_unknown";
        if (!player.IsUp())
            return "txt_server_unfit_to_travel";
        if (Server.Tables.CSVSyncMap.Find(row => row.iMapID == mapId) is not { } shared)
            return null;
        if (!OpenHours.IsOpen(shared, now))
            return "txt_server_map_closed";
        if (player.Get<VitalState>().Stamina < shared.iStamina)
            return "txt_server_no_stamina";

        new Vitals(Server, player).AddStamina(-shared.iStamina);
        return null;
    }

    sealed record Pass(string Token, int MapId);
}
