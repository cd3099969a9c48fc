using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Logs accounts in and tells them their roles.</summary>
sealed class Accounts : Feature
{
    const int LongestName = 64;

    /// <summary>A notice with which a game closes its links, and says why in a box.</summary>
    const int Dismissal = 1;

    protected override void Listen()
    {
        Server.Lobby.Handlers.On<ProtoLoginRequest>((client, request) =>
            LogIn(client, Server.Players.AccountOf(request.accName.Trim()),
                new Pass(request.ticket, request.key, request.signature), request.reconnect));

        // A platform's player keeps his id, while his token changes with every login.
        Server.Lobby.Handlers.On<ProtoSDKLoginRequest>((client, request) => LogIn(
            client,
            request.token == "" ? "" : request.uid.Trim(),
            new Pass(request.ticket, request.key, request.signature),
            request.reconnect));
        Server.Lobby.Handlers.On<ProtoLobbyPingRequest>(
            (client, ping) => client.Send(new ProtoLobbyPingResponse { pingCode = ping.pingCode }));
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

    /// <summary>Only who was called from the queue gets in, and only once.</summary>
    void LogIn(LobbyClient client, string account, Pass pass, bool isReconnect)
    {
        if (client.Account is not null || client.Ticket is null || pass.Ticket != client.Ticket || account.Length is 0 or > LongestName)
        {
            client.Leave();
            return;
        }

        if (!IsOpen(account, pass.ProvedKey))
        {
            Dismiss(client, Server.Text("txt_server_account_taken", account));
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
        Dismiss(client, Server.Text("txt_server_account_elsewhere"));
        client.Player?.Logic?.Leave();
        client.Player?.Battle?.Leave();
    }

    static void Dismiss(LobbyClient client, string reason)
    {
        client.Send(new ProtoNoticeMessageResponse { noticeType = Dismissal, content = reason });
        client.Leave();
    }

    /// <summary>What a game shows at the door.</summary>
    /// <param name="Ticket">From the queue.</param>
    /// <param name="Key">The public half of the key to its player's accounts.</param>
    /// <param name="Signature">Of the ticket, with that key.</param>
    sealed record Pass(string Ticket, string Key, string Signature)
    {
        /// <summary>Empty unless the game really has the key.</summary>
        public string ProvedKey => LoginKey.IsSigned(Key, Ticket, Signature) ? Key : "";
    }
}
