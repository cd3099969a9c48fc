namespace Server;

/// <summary>A player in a home, be it his own, and what he knows of it.</summary>
sealed class HomeGuest(Player player, Player host)
{
    /// <summary>How the home looked when it was last shown to him.</summary>
    int knownLook = LookOf(host);

    bool knowsOfAttack;

    public Player Player => player;

    public Player Host => host;

    public SharedPlayer Unit { get; } = new(player);

    public HashSet<HomeGuest> ShownTo { get; } = [];

    /// <summary>His game has loaded the home.</summary>
    public bool IsHere { get; set; }

    public long HasCompanyUntil { get; set; }

    /// <summary>The late have reached the home.</summary>
    public bool IsUnderAttack => host.Get<WaveState>().Wave is { monsterAppearTime: > 0 };

    /// <summary>Tells somebody else's guest that the late have come, and shows him what his host has built.</summary>
    public void ShowChanges(NoticeBoards boards)
    {
        if (IsUnderAttack && !knowsOfAttack)
            player.Remark("txt_server_host_attacked", host.Name);
        knowsOfAttack = IsUnderAttack;
        var look = LookOf(host);
        if (look == knownLook)
            return;

        knownLook = look;
        boards.ShowHome(player, host);
    }

    /// <summary>Changes with every building that goes up, moves or goes.</summary>
    static int LookOf(Player host)
    {
        var look = new HashCode();
        foreach (var building in host.Get<HomeState>().Buildings)
            look.Add((building.buildSrl, building.buildId, building.buildPos, building.buildDir));
        return look.ToHashCode();
    }
}
