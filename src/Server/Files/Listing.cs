using System.Collections.Concurrent;
using System.Globalization;
using Game.ServerCore.pb;

namespace Server.Files;

/// <summary>Puts the server, the roles of its players and its notices on the board.</summary>
sealed class Listing : Feature
{
    const int ServerId = 1;
    const string NoticeKey = "login";

    /// <summary>Read by those who answer web requests.</summary>
    readonly ConcurrentDictionary<string, IReadOnlyList<ListedRole>> roles = new();

    protected override void Listen()
    {
        var port = Server.Lobby.Port.ToString(CultureInfo.InvariantCulture);
        var board = Server.Board;
        board.Servers = [new ListedServer(ServerId, "The Drained Valley", 1, Server.Address, 0, [port], "", 1)];
        board.SavesAt = Server.Players.Disk.Place;
        board.Roles = account => roles.GetValueOrDefault(account, []);
        List<string> accounts = [.. Server.Players.All.Where(player => !player.IsNeighbour).Select(player => player.Account).Distinct()];
        accounts.ForEach(account => Publish(account, 0));

        // To those who have never played nothing is news.
        if (accounts.Count > 0)
            board.Notices = [.. Server.Tables.CSVServerNotice.Where(row => row.sKey == NoticeKey).Select(ReadNotice)];
    }

    protected internal override void OnCreated(Player player) => Publish(player.Account, Server.Clock.Now);

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) => Publish(player.Account, Server.Clock.Now);

    /// <summary>Reads "tab;title;text;closing line"; what is missing stays empty.</summary>
    static Notice ReadNotice(CSV.CSVServerNotice row)
    {
        var parts = row.sValue.Split(';', 4);
        return new Notice(row.iID, Part(0), Part(1), Part(2), Part(3));

        string Part(int index) => parts.ElementAtOrDefault(index) ?? "";
    }

    /// <summary>Games ask by the name that was typed: the account's, or the player's.</summary>
    void Publish(string account, long loginTime)
    {
        ListedRole[] listed = [.. Server.Players.Of(account).Select(player => player.Get<RoleState>()).Select(role =>
            new ListedRole(ServerId, role.Name, role.Level, role.Type, loginTime))];
        foreach (var role in listed)
            roles[role.roleName] = listed;
        roles[account] = listed;
    }
}
