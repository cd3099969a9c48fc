using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets heroes help at the benches of the home, one at each.</summary>
sealed class HeroWork : Feature
{
    const int Begins = 1;

    /// <summary>Seconds for which a helper waits at a bench that has nothing to do: its player may be about to bring more.</summary>
    const int Patience = 60;

    /// <summary>How good the hero at a bench is; 0 without one.</summary>
    public static float AbilityAt(LocalServer server, Player player, long buildSrl) =>
        At(player, buildSrl) is { } hero ? server.Tables.Ability(hero) : 0;

    public void Release(Player player, Hero hero)
    {
        Server.Feature<Benches>().ChangePace(player, hero.Action.workBuildSrlId, () => hero.Rest(Server.Clock.Now));
        Server.Feature<Heroes>().Tell(player, hero);
    }

    /// <summary>Nobody stays at a bench that is gone, or where nothing is left to do.</summary>
    protected internal override void OnSecond(Player player)
    {
        foreach (var hero in player.Get<Roster>().Heroes)
        {
            if (hero.State != HeroState.HERO_WORK)
                continue;

            var bench = Bench.Of(Server, player, player.Get<HomeState>().Find(hero.Action.workBuildSrlId));
            hero.IdleSeconds = bench is { HasWork: true } ? 0 : hero.IdleSeconds + 1;
            if (bench is null || hero.IdleSeconds > Patience)
                Release(player, hero);
        }
    }

    protected override void Listen() => OnLogic<C2SHeroWork>((player, request) =>
    {
        var hero = player.Get<Roster>().Find(request.heroId);
        if (request.type == Begins)
            Begin(player, hero, request.buildingSrlId);
        else if (hero?.State == HeroState.HERO_WORK)
            Release(player, hero);
        else
            Server.Feature<Heroes>().TellAll(player);
    });

    static Hero? At(Player player, long buildSrl) =>
        player.Get<Roster>().Heroes.Find(hero => hero.State == HeroState.HERO_WORK && hero.Action.workBuildSrlId == buildSrl);

    void Begin(Player player, Hero? hero, long buildSrl)
    {
        var building = player.Get<HomeState>().Find(buildSrl);
        var isBench = Server.Tables.CSVHomeBuildModel.Exists(
            row => row.iBuildID == building?.buildId && row.iFunctionType == (int)BuildingFunction.Bench);
        if (hero?.State != HeroState.HEROE_IDLE || !isBench)
        {
            player.Tell(isBench ? "txt_server_hero_busy" : "txt_server_hero_place");
            return;
        }

        if (At(player, buildSrl) is { } before)
            Release(player, before);
        Server.Feature<Benches>().ChangePace(
            player, buildSrl, () => hero.Action = new() { state = (int)HeroState.HERO_WORK, workBuildSrlId = buildSrl });
        Server.Feature<Heroes>().Tell(player, hero);
    }
}
