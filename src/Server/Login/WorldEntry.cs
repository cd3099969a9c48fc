using System.Security.Cryptography;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Shows a role the way to its map, and tells it there all that the client must know.</summary>
sealed class WorldEntry : Feature
{
    public const int HomeMap = MapConfig.Home;

    readonly Dictionary<long, Pass> passes = [];

    protected override void Listen()
    {
        Server.Lobby.Handlers.On<ProtoEnterGameRequest>(GivePass);
        Server.Logic.Handlers.On<ProtoEnterMapRequest>(Enter);
        Server.Logic.Handlers.On<ProtoLogicPingRequest>(
            (client, _) => client.Send(new ProtoLogicPingResponse { svrDttm = Server.Clock.Now }));
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var role = player.Get<RoleState>();
        var vitals = player.Get<VitalState>();
        var info = snapshot.player;
        info.playerId = player.Id;
        info.playerName = role.Name;
        info.roleId = role.Type;
        info.contry = role.Country;
        info.playerHairStyle = role.HairStyle;
        info.playerHairColorId = role.HairColor;
        info.playerBodyColorId = role.BodyColor;
        info.playerLevel = role.Level;
        info.curExp = role.Experience;
        info.curHP = vitals.Health;
        info.curHunger = vitals.Hunger;
        info.curThirsty = vitals.Thirst;
        info.curBrain = vitals.Mind;
        info.physicalPower = vitals.Stamina;
        info.infect = vitals.Infection;
        info.weakTime = vitals.WeakTime;
    }

    protected internal override void OnSecond() =>
        Server.Board.Playing = [.. Server.Players.All.Where(player => player.IsPlaying).Select(player => player.Name)];

    void GivePass(LobbyClient client, ProtoEnterGameRequest request)
    {
        if (client.Account is null || Server.Players.Find(request.playerId) is not { } player
            || !Server.Players.Of(client.Account).Contains(player))
            return;

        client.Player = player;
        player.Lobby = client;
        var pass = new Pass(BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long))), client.IsReconnect);
        passes[player.Id] = pass;
        client.Send(new ProtoEnterGameResponse { token = pass.Token, address = Server.Address, port = Server.Logic.Port });
    }

    /// <summary>A pass that the lobby gave out opens the map once.</summary>
    void Enter(NodeClient client, ProtoEnterMapRequest request)
    {
        if (!passes.TryGetValue(request.playerId, out var pass) || pass.Token != request.token
            || Server.Players.Find(request.playerId) is not { } player)
        {
            client.Leave();
            return;
        }

        passes.Remove(request.playerId);
        if (player.Logic is { } earlier)
        {
            earlier.Leave();
            player.Logic = null;
            Server.Leave(player);
        }

        client.Player = player;
        player.Logic = client;
        var snapshot = new ProtoEnterMapResponse
        {
            player = new ProtoPlayerInfo { roleEquips = new ProtoRoleEquip() },
            mapState = new ProtoPlayerMapState { toMapId = HomeMap, state = LocationState.ArrivedAndEntered },
            friends = new ProtoPlayerFriend(),
            team = new ProtoPlayerTeam(),
            activity = new PBActivityState(),
            reconnect = pass.IsReconnect,
        };
        Server.Enter(player, snapshot);
        client.Send(snapshot);
    }

    sealed record Pass(long Token, bool IsReconnect);
}
