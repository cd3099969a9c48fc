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
        if (!Server.Tables.CSVMapConfig.Any(map => map.iMapID == request.mapId && map.iSyncMap == 1))
            return;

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
        if (!passes.TryGetValue(request.roleId, out var pass) || pass.Token != request.battleToken || Server.Players.Find(request.roleId) is not { } player)
        {
            client.Leave();
            return;
        }

        passes.Remove(request.roleId);
        player.Battle?.Leave();
        client.Player = player;
        player.Battle = client;
        var scene = new S2CEnterScene { sceneId = pass.MapId, mapId = pass.MapId, pos = new Pos() };
        Server.EnterScene(player, scene);
        client.Send(scene);
    }

    sealed record Pass(string Token, int MapId);
}
