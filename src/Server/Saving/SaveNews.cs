namespace Server;

/// <summary>Tells players when a saved game was damaged, and while nothing can be saved.</summary>
sealed class SaveNews : Feature
{
    /// <summary>Seconds that the client is given to put its screen up.</summary>
    const int Patience = 5;
    const int Reminder = 30;

    readonly Dictionary<Client, int> seconds = [];
    int failedSeconds;

    protected internal override void OnSecond()
    {
        TellOfFailure();
        if (Server.Players.Damaged.Count == 0)
            return;

        foreach (var gone in seconds.Keys.Where(client => client.IsClosed).ToArray())
            seconds.Remove(gone);
        foreach (var client in Server.Logic.Clients.Where(client => client.Player is not null && IsDue(client)))
        {
            var wasHis = Server.Players.Damaged.Remove(client.Player!.Id);
            var wasOfAll = Server.Players.Damaged.Remove(0);
            if (wasHis || wasOfAll)
                client.Player.Tell("txt_server_save_restored");
        }

        // Nobody knows whose a lost file was, so everybody who comes without a role hears of it.
        var isLost = Server.Players.Damaged.Any(id => id != 0 && Server.Players.Find(id) is null);
        foreach (var client in Server.Lobby.Clients.Where(
            client => isLost && client is { Account: not null, Player: null } && IsDue(client)))
            client.Tell(Server.Text("txt_server_save_lost"));
    }

    /// <summary>Counts a second for a client, and is true once.</summary>
    bool IsDue(Client client)
    {
        seconds[client] = seconds.GetValueOrDefault(client) + 1;
        return seconds[client] == Patience;
    }

    void TellOfFailure()
    {
        if (Server.Players.Failure is not { } failure)
        {
            failedSeconds = 0;
            return;
        }

        if (failedSeconds == 0)
            Server.ReportError("The game can't be saved", failure);
        if (failedSeconds++ % Reminder != 0)
            return;

        foreach (var player in Server.Players.All)
            player.Tell("txt_server_save_failed");
    }
}
