namespace Server;

/// <summary>
/// Tells whoever comes to Low Sallow why the Mayor isn't there: he sees no beginners, and is out for a while once beaten. Then the Town Clerk
/// sits in.
/// </summary>
sealed class OfficeHours : Feature
{
    /// <summary>Minutes from which on the next word is said of how long nobody is back.</summary>
    static readonly int[] spans = [0, 4, 12];

    /// <summary>Players who have read that he doesn't receive them yet.</summary>
    readonly HashSet<Player> told = [];

    protected internal override void OnLeft(Player player) => told.Remove(player);

    protected override void Listen() => On<Arrived>(arrival =>
    {
        var player = arrival.Player;
        if (Field.Of(Server, player) is not { } field || field.AbsenceOf(MonsterGenerator.Mayor) is not { } minutes)
            return;

        var remarks = Server.Feature<Remarks>();
        var clerk = field.AbsenceOf(MonsterGenerator.TownClerk) ?? 0;
        if (player.Get<RoleState>().Level < Field.MayorsLevel && told.Add(player))
            remarks.Say(player, "txt_server_mayor_level", []);
        else if (minutes > 0 && clerk == 0)
            remarks.Say(player, "txt_server_mayor_out", []);
        else if (minutes > 0)
            remarks.Say(player, "txt_server_both_out",
                [Server.Text($"txt_server_expected_{Array.FindLastIndex(spans, span => Math.Min(minutes, clerk) >= span)}")]);
    });
}
