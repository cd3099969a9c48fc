using Game.ServerCore.pb;

namespace Server;

/// <summary>Teams for dungeons. So far it only tells who stands before one.</summary>
// The rest is not built yet.
sealed class Teams : Feature
{
    protected override void Listen()
    {
        OnLobby<ProtoTeamDungeonMapAwaitRequest>(ListWaiting);
        OnLobby<ProtoSearchTeamRequest>((player, _) => player.Tell("txt_server_not_yet"));
    }

    void ListWaiting(Player player, ProtoTeamDungeonMapAwaitRequest request)
    {
        var answer = new ProtoTeamDungeonMapAwaitResponse { mapId = request.mapId };
        answer.outers.AddRange(
            from other in Server.Players.All
            where other.IsPlaying
            let place = other.Get<LocationState>()
            where place.Map == request.mapId && place.Entered == 0 && !place.IsWalking(Server.Clock.Now)
            let role = other.Get<RoleState>()
            select new ProtoTeamDungeonOuter { playerId = other.Id, playerName = role.Name, roleId = role.Type, level = role.Level });
        answer.playerNum = answer.outers.Count;
        player.Lobby?.Send(answer);
    }
}
