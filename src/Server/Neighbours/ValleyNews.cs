using CSV;

namespace Server;

/// <summary>
/// Remembers what each player has last done that is worth talking about. Each neighbour speaks of it once. Of the Mayor's end the player
/// hears on the spot.
/// </summary>
sealed class ValleyNews : Feature
{
    /// <summary>How long it is news, in milliseconds.</summary>
    const long Freshness = 48 * 3_600_000L;

    /// <summary>
    /// What a neighbour says of a player's newest deed; null when it is old, when he has spoken of it, and while the late are at the home of
    /// whoever would read it: he would praise a night that isn't over.
    /// </summary>
    public string? Comment(Player neighbour, Player person)
    {
        var known = person.Get<Acquaintance>();
        if (known.Deed.Length == 0 || Server.Clock.Now > known.DeedTime + Freshness || known.DeedHeard.Contains(neighbour.Id)
            || IsBesetListener(neighbour, person))
            return null;

        known.DeedHeard.Add(neighbour.Id);
        return Server.Text($"txt_neighbour_{neighbour.Id}_{known.Deed}");
    }

    protected override void Listen()
    {
        On<Deed>(Remember);
        On<Killed>(deed =>
        {
            if (deed.MonsterId == KnownIds.MonsterGenerator.Mayor)
                deed.Player.Remark("txt_server_mayor_fell");
        });
    }

    bool IsBesetListener(Player neighbour, Player person) => Server.Players.All.Any(player =>
        player.IsPlaying && (player == person || Server.Feature<Clans>().AreMates(player, neighbour)) && Server.Feature<Waves>().AreAtHomeOf(player));

    void Remember(Deed deed)
    {
        if (deed.Player.IsNeighbour || NameOf(deed) is not { } name)
            return;

        var known = deed.Player.Get<Acquaintance>();
        if (known.Deed != name)
            known.DeedHeard.Clear();
        known.Deed = name;
        known.DeedTime = Server.Clock.Now;
    }

    /// <summary>As the neighbours' lines about it are called.</summary>
    static string? NameOf(Deed deed) => deed switch
    {
        Died => "died",
        WaveSurvived => "wave",
        Killed { MonsterId: KnownIds.MonsterGenerator.Mayor } => "mayor",
        Killed { MonsterId: KnownIds.MonsterGenerator.Ferryman } => "ferryman",
        Raided => "raid",
        Defended => "held",
        Built { BuildId: KnownIds.HomeBuildModel.Car } => "car",
        _ => null,
    };
}
