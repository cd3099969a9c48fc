namespace Server;

/// <summary>Tells whoever comes to Low Sallow why the Mayor isn't there: he sees nobody below a level, and is out for a while once beaten.</summary>
sealed class OfficeHours : Feature
{
    /// <summary>Players who have read that he doesn't know them yet.</summary>
    readonly HashSet<Player> told = [];

    protected internal override void OnLeft(Player player) => told.Remove(player);

    protected override void Listen() => On<Arrived>(arrival =>
    {
        var player = arrival.Player;
        if (Field.Of(Server, player)?.MayorsAbsence is not { } minutes)
            return;

        if (player.Get<RoleState>().Level < Field.MayorsLevel && told.Add(player))
            Server.Feature<Remarks>().Say(player, "txt_server_mayor_level", []);
        else if (minutes > 0)
            Server.Feature<Remarks>().Say(player, "txt_server_mayor_out", [minutes]);
    });
}
