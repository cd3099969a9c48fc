namespace Server;

/// <summary>A player in a home, be it his own, and what he knows of it.</summary>
sealed class HomeGuest(Player player, Player host)
{
    /// <summary>How the home looked when it was last shown to him.</summary>
    int knownLook = LookOf(host);
    int[] team = TeamOf(player);

    /// <summary>What the late had done there when it was last shown to him.</summary>
    int knownDamage;

    public Player Player => player;

    public Player Host => host;

    public SharedPlayer Unit { get; } = new(player) { IsAtEase = player.IsNeighbour };

    public HashSet<HomeGuest> ShownTo { get; } = [];

    /// <summary>The late whom his game shows in a friend's home, by serial.</summary>
    public Dictionary<long, SeenFoe> Foes { get; } = [];

    /// <summary>His game has loaded the home.</summary>
    public bool IsHere { get; set; }

    /// <summary>His game hasn't loaded the home yet.</summary>
    public bool IsOnHisWay { get; set; } = true;

    /// <summary>He was there until his link broke, and needn't be told where he is.</summary>
    public bool IsBack { get; init; }

    /// <summary>It is his own home, and he is asleep there.</summary>
    public bool IsAbed { get; set; }

    public long HasCompanyUntil { get; set; }

    /// <summary>When a neighbour next finds something to say at his own gate, and how often he has done so unasked.</summary>
    public long NextRemark { get; set; }

    public int RemarksMade { get; set; }

    /// <summary>He knows that the late are on their way to his host.</summary>
    public bool IsWarned { get; set; }

    /// <summary>When a neighbour has last said thanks for a present that he saw.</summary>
    public long LastThanks { get; set; }

    /// <summary>He has called or dismissed a companion since this was last asked.</summary>
    public bool HasTeamChanged()
    {
        var known = team;
        team = TeamOf(player);
        return !team.SequenceEqual(known);
    }

    /// <summary>Shows somebody else's guest what his host has built, and in what light.</summary>
    public void ShowChanges(NoticeBoards boards)
    {
        var look = LookOf(host);
        if (look == knownLook)
            return;

        knownLook = look;
        boards.ShowHome(player, host);
    }

    /// <summary>Shows somebody else's guest which walls the late have beaten, and which lights his host has put out.</summary>
    public void ShowDamage(Waves waves)
    {
        var damage = new HashCode();
        foreach (var (serial, lost) in host.Get<WaveState>().Damage)
            damage.Add((serial, lost));
        foreach (var light in host.Get<WaveState>().Wave?.putOut ?? [])
            damage.Add(light);
        damage.Add(waves.AreAtHomeOf(host));
        if (damage.ToHashCode() is var look && look == knownDamage)
            return;

        knownDamage = look;
        player.Send(waves.DamageOf(host));
    }

    static int[] TeamOf(Player player) => [.. player.Get<Roster>().Team.Select(static hero => hero.Id)];

    /// <summary>
    /// Changes with every building that goes up, moves, goes or is painted, with fires, work, fences and dogs, with what the host gathers, when he
    /// has slept, when the merchant comes to him, and when he sets out or comes home: his bicycle or his van goes with him.
    /// </summary>
    static int LookOf(Player host)
    {
        var look = new HashCode();
        look.Add(Waves.SunOf(host));
        look.Add(host.Get<BlackMarketState>().Visit?.appearanceTime);
        look.Add((host.Get<LocationState>().WalkType, host.Get<LocationState>().HasVanAtHome));
        foreach (var building in host.Get<HomeState>().Buildings)
        {
            look.Add((building.buildSrl, building.buildId, building.buildPos, building.buildDir));
            look.Add((building.color, building.trapFunction is { hp: < 1 }));
            if (building.MakingFunction is { makingID: var piece, lastBurningTime: var fire, itemFuel: var fuel })
                look.Add((piece, fire > 0, fuel is null));
            if (building.dogHouseFucntion is { } kennel && Kennel.Outside(kennel) is { hp: var life, skillHunting: var hunt })
                look.Add((life, hunt?.isHunting));
            if (building.garageFunction is { defaultCarId: var inUse, cars: var cars })
                look.Add((inUse, cars.Find(place => place.car?.id == inUse)?.car?.parts.Sum(static part => part.itemId)));
        }

        look.Add(host.Get<FieldState>().Maps.Values.Sum(static map => map.Units.Count(static unit => unit.Resource.isDone)));
        return look.ToHashCode();
    }
}
