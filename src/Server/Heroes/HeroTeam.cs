using Game.ServerCore.pb;
using Rules;

namespace Server;

/// <summary>Lets heroes go with the player for a while, for some energy. Afterwards they are whole.</summary>
[After(typeof(Heroes))]
sealed class HeroTeam : Feature
{
    const int Joins = 1;

    /// <summary>Minutes for which a hero who was beaten is laid up, and from which level of his player on.</summary>
    const int SickLeave = 4, SickLeaveLevel = 8;

    const long Minute = 60 * Second;

    /// <summary>Whose time would end within this goes home with the first, so that the player hears of it once.</summary>
    const long Together = 10 * Second;

    /// <summary>Whose time is up goes from home. Only a player who stays out for longer than this after it is left elsewhere.</summary>
    const long Outing = 20 * Minute;

    /// <summary>For so long it has been calm before anybody goes, and the player has been where he is.</summary>
    const long Calm = 10 * Second;

    /// <summary>Sends a hero home, and tells so.</summary>
    public void Dismiss(Player player, Hero hero)
    {
        Leave(hero, Server.Clock.Now);
        Server.Feature<Heroes>().Tell(player, hero);
    }

    /// <summary>Sends a hero home who has no hit points left. Beginners have him back as soon as anybody else.</summary>
    public void CarryHome(Player player, Hero hero)
    {
        var name = Server.Tables.RowOf(hero).sName;
        var isLaidUp = player.Get<RoleState>().Level >= SickLeaveLevel;
        Leave(hero, Server.Clock.Now);
        if (isLaidUp)
            hero.ReadyAt = Math.Max(hero.ReadyAt, Server.Clock.Now + SickLeave * Minute);
        Server.Feature<Heroes>().Tell(player, hero);
        if (isLaidUp)
            player.Tell("txt_server_hero_laid_up", name, SickLeave);
        else
            player.Tell("txt_server_hero_beaten", name);
    }

    /// <summary>Nobody's time runs out while the player is away.</summary>
    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        foreach (var hero in player.Get<Roster>().Team)
            BeginTime(hero);
    }

    protected internal override void OnSecond(Player player)
    {
        var isOnSharedMap = Server.Feature<SharedMaps>().Of(player) is not null;
        if (isOnSharedMap || IsNeeded(player))
            Disturb(player);
        else
            SendHome(player);
        foreach (var hero in player.Get<Roster>().Team)
        {
            if (isOnSharedMap)
                Wait(hero);
            else if (hero.Waits)
                Rejoin(player, hero);
        }
    }

    protected override void Listen()
    {
        OnLogic<C2SHeroInTeam>((player, request) =>
        {
            var hero = player.Get<Roster>().Find(request.heroId);
            if (hero is not null && request.type == Joins)
                Join(player, hero, request.index);
            else if (hero?.State == HeroState.HERO_TEAM)
                Dismiss(player, hero);
            else
                Server.Feature<Heroes>().TellAll(player);
        });
        On<SharedMapEntered>(entry => TellWhoWaits(entry.Player));
        On<Arrived>(arrival => Disturb(arrival.Player));
        On<HomeShown>(shown => Disturb(shown.Owner));
        On<HomeSleptThrough>(SleepOn);
    }

    /// <summary>Runs once a second. The time that a hero spends outside a shared map isn't taken from his player's.</summary>
    static void Wait(Hero hero)
    {
        hero.Waits = true;
        hero.LeavesTeamAt += Second;
    }

    /// <summary>Whoever rests has rested for as long as the player has slept, and the team has slept it off.</summary>
    void SleepOn(HomeSleptThrough night)
    {
        foreach (var hero in night.Owner.Get<Roster>().Heroes)
        {
            if (hero.State == HeroState.HEROE_IDLE)
            {
                hero.ReadyAt -= night.Span;
                hero.RestedUntil -= night.Span;
            }
            else if (hero.State == HeroState.HERO_TEAM && night.Span >= HomeRules.Nap * Second)
            {
                hero.Mending = 0;
                hero.Energy = Math.Max(hero.Energy, Server.Tables.MostEnergy(hero));
                BeginTime(hero);
                Server.Feature<HeroFights>().Hurt(night.Owner, hero.Serial, -hero.Wounds);
            }
        }

        Server.Feature<Heroes>().TellAll(night.Owner);
    }

    void BeginTime(Hero hero) => hero.LeavesTeamAt = Server.Clock.Now + (long)Server.Tables.RowOf(hero).iSummonBattleDuration * Second;

    void Disturb(Player player) => player.Get<Roster>().CalmSince = Server.Clock.Now;

    /// <summary>Somebody fights, lies there or sleeps, or the late are on their way to where he is: no moment for his companions to go.</summary>
    bool IsNeeded(Player player)
    {
        var place = player.Get<LocationState>();
        var host = Server.Feature<HomeCompany>().HostOf(player) ?? player;
        return place.Stand is not null || !player.IsUp() || Server.Feature<Beds>().IsAsleep(player)
            || (place.Entered == WorldEntry.HomeMap && Server.Feature<Waves>().AreComingTo(host));
    }

    /// <summary>Whoever has stayed for all of his time can be called again at once, however tired he was.</summary>
    void SendHome(Player player)
    {
        var now = Server.Clock.Now;
        var roster = player.Get<Roster>();
        if (now < roster.CalmSince + Calm)
            return;

        var isAtHome = player.Get<LocationState>().Entered == WorldEntry.HomeMap && !Server.Feature<HomeCompany>().IsVisiting(player);
        var due = isAtHome ? now : now - Outing;
        var team = roster.Team.ToList();
        if (!team.Exists(hero => hero.LeavesTeamAt <= due))
            return;

        var leaving = team.FindAll(hero => hero.LeavesTeamAt <= due + Together);
        foreach (var hero in leaving)
        {
            Leave(hero, now);
            hero.ReadyAt = 0;
            hero.Energy = Math.Max(hero.Energy, Server.Tables.RowOf(hero).iSummonEnergyCost);
            Server.Feature<Heroes>().Tell(player, hero);
        }

        if (leaving is [var only])
            player.Remark("txt_server_hero_home", Server.Tables.RowOf(only).sName);
        else
            player.Remark("txt_server_heroes_home");
    }

    void Rejoin(Player player, Hero hero)
    {
        hero.Waits = false;
        Server.Feature<Heroes>().Tell(player, hero);
    }

    /// <summary>No hero goes where other players are, so that a player who has called some would look for them there.</summary>
    void TellWhoWaits(Player player)
    {
        var names = string.Join(", ", player.Get<Roster>().Team.Select(hero => Server.Tables.RowOf(hero).sName));
        if (names != "")
            Server.Feature<Remarks>().Say(player, "txt_server_hero_outside", [names], isPassing: true);
    }

    void Join(Player player, Hero hero, int position)
    {
        if (Refusal(player, hero, position) is { } refusal)
        {
            player.Tell(refusal, Server.Tables.RowOf(hero).sName);
            return;
        }

        // The client brings only those into the field who were idle just before.
        if (hero.State == HeroState.HERO_WORK)
            Server.Feature<HeroWork>().Release(player, hero);
        else if (hero.State == HeroState.HERO_SENDING)
            Server.Feature<Errands>().Recall(player, hero);
        if (hero.State != HeroState.HERO_TEAM)
        {
            hero.Energy -= Server.Tables.RowOf(hero).iSummonEnergyCost;
            BeginTime(hero);
        }

        hero.Action = new() { state = (int)HeroState.HERO_TEAM, teamIndex = position };
        Server.Feature<Heroes>().Tell(player, hero);
        Server.Feature<Waves>().SeeCompany(player);
    }

    string? Refusal(Player player, Hero hero, int position) => hero switch
    {
        _ when !Server.Tables.CSVHeroTeamPosUnlock.Exists(row => row.iID == position && row.iUnlockLV <= player.Get<RoleState>().Level)
            || player.Get<Roster>().Heroes.Exists(other => other != hero && other.Action.teamIndex == position) => "txt_server_hero_place",
        { State: HeroState.HERO_TEAM } => null,
        { State: HeroState.HERO_WORK } when hero.ReadyAt > Server.Clock.Now => "txt_server_hero_begun",
        _ when hero.ReadyAt > Server.Clock.Now => "txt_server_hero_pause",
        _ when hero.Energy < Server.Tables.RowOf(hero).iSummonEnergyCost => "txt_server_hero_tired",
        _ => null,
    };

    void Leave(Hero hero, long time)
    {
        hero.Rest(time);
        hero.Wounds = 0;
        hero.Mending = 0;
        hero.LeavesTeamAt = 0;
        hero.ReadyAt = time + (long)Server.Tables.RowOf(hero).iRetreatCooldown * Second;
    }
}
