using Game.ServerCore.pb;

namespace Server;

/// <summary>Logs accounts in and tells them their roles.</summary>
sealed class Accounts : Feature
{
    const int LongestName = 64;
    const int LoggedInElsewhere = 1;

    protected override void Listen()
    {
        Server.Lobby.Handlers.On<ProtoLoginRequest>(LogIn);
        Server.Lobby.Handlers.On<ProtoLobbyPingRequest>((client, ping) => client.Send(new ProtoLobbyPingResponse { pingCode = ping.pingCode }));
    }

    /// <summary>Only who was called from the queue gets in, and only once.</summary>
    void LogIn(LobbyClient client, ProtoLoginRequest request)
    {
        if (client.Account is not null || client.Ticket is null || request.ticket != client.Ticket || request.accName.Length is 0 or > LongestName)
        {
            client.Leave();
            return;
        }

        foreach (var other in Server.Lobby.Clients.Where(other => other.Account == request.accName))
            TurnOut(other);

        client.Account = request.accName;
        client.IsReconnect = request.reconnect;
        var answer = new ProtoLoginResponse
        {
            serverDttm = Server.Clock.Now,
            timeZone = Server.Clock.TimeZone,
            accName = request.accName,
            reconnect = request.reconnect,
        };
        answer.players.AddRange(Server.Players.Of(request.accName).Select(Describe));
        client.Send(answer);
    }

    /// <summary>An account plays in one place at a time: the newest login holds.</summary>
    static void TurnOut(LobbyClient client)
    {
        client.Send(new ProtoNoticeMessageResponse { noticeType = LoggedInElsewhere, content = "Your account is being used somewhere else." });
        client.Leave();
        client.Player?.Logic?.Leave();
        client.Player?.Battle?.Leave();
    }

    internal static ProtoBasePlayerInfo Describe(Player player)
    {
        var role = player.Get<RoleState>();
        return new ProtoBasePlayerInfo
        {
            playerId = player.Id,
            playerName = role.Name,
            roleId = role.Type,
            contry = role.Country,
            playerHairStyle = role.HairStyle,
            playerHairColorId = role.HairColor,
            playerBodyColorId = role.BodyColor,
            playerLevel = role.Level,
        };
    }
}
