using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Logs accounts in and tells them their roles.</summary>
sealed class Accounts : Feature
{
    const int LongestName = 64;
    const int LoggedInElsewhere = 1;

    protected override void Listen()
    {
        Server.Lobby.Handlers.On<ProtoLoginRequest>((client, request) =>
            LogIn(client, request.accName.Trim(), request.ticket, request.reconnect, request.key, request.signature));
        // A platform's player keeps his id, while his token changes with every login.
        Server.Lobby.Handlers.On<ProtoSDKLoginRequest>((client, request) => LogIn(
            client, request.token == "" ? "" : request.uid.Trim(), request.ticket, request.reconnect, request.key, request.signature));
        Server.Lobby.Handlers.On<ProtoLobbyPingRequest>(
            (client, ping) => client.Send(new ProtoLobbyPingResponse { pingCode = ping.pingCode }));
    }

    /// <summary>Only who was called from the queue gets in, and only once.</summary>
    void LogIn(LobbyClient client, string account, string ticket, bool isReconnect, string key, string signature)
    {
        if (client.Account is not null || client.Ticket is null || ticket != client.Ticket || account.Length is 0 or > LongestName)
        {
            client.Leave();
            return;
        }

        if (!IsOpen(account, LoginKey.IsSigned(key, ticket, signature) ? key : ""))
        {
            client.Send(new ProtoNoticeMessageResponse
            {
                noticeType = LoggedInElsewhere,
                content = Server.Text("txt_server_account_taken", account),
            });
            client.Leave();
            return;
        }

        foreach (var other in Server.Lobby.Clients.Where(other => account.Equals(other.Account, StringComparison.OrdinalIgnoreCase)))
            TurnOut(other);

        client.Account = account;
        client.IsReconnect = isReconnect;
        var answer = new ProtoLoginResponse
        {
            serverDttm = Server.Clock.Now,
            timeZone = Server.Clock.TimeZone,
            accName = account,
            reconnect = isReconnect,
        };
        answer.players.AddRange(Server.Players.Of(account).Select(Describe));
        client.Send(answer);
    }

    bool IsOpen(string account, string key)
    {
        var keys = Server.Get<AccountKeys>();
        if (account.Equals(Server.FreeAccount, StringComparison.OrdinalIgnoreCase))
        {
            keys.Release(account);
            Server.FreeAccount = null;
        }

        return keys.Open(account, key, Server.HostKey);
    }

    /// <summary>An account plays in one place at a time: the newest login holds.</summary>
    void TurnOut(LobbyClient client)
    {
        client.Send(
            new ProtoNoticeMessageResponse { noticeType = LoggedInElsewhere, content = Server.Text("txt_server_account_elsewhere") });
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
