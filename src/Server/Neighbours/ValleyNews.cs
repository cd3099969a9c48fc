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

    /// <summary>What a neighbour says of a player's newest deed; null when it is old, or he has spoken of it.</summary>
    public string? Comment(Player neighbour, Player person)
    {
        var known = person.Get<Acquaintance>();
        if (known.Deed.Length == 0 || Server.Clock.Now > known.DeedTime + Freshness || known.DeedHeard.Contains(neighbour.Id))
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

    void Remember(Deed deed)
    {
        if (deed.Player.IsNeighbour || NameOf(deed) is not { } name)
            return;

        var known = deed.Player.Get<Acquaintance>();
        known.Deed = name;
        known.DeedTime = Server.Clock.Now;
        known.DeedHeard.Clear();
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
