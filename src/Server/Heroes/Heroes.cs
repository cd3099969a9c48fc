using CSV;
using Game.ServerCore.pb;

namespace Server;

/// <summary>Lets heroes join for their letters, gain stars and rest. Every request is answered with the whole list.</summary>
sealed class Heroes : Feature
{
    /// <summary>Milliseconds after a login, when the rest of the news has been read.</summary>
    const int ReminderDelay = 10 * Second;

    /// <summary>Milliseconds in which a player whom the guide takes by the hand has asked somebody to join.</summary>
    const int GuidedDelay = 30 * Second;

    /// <summary>Counts letters to a player's, or takes some. He is told when somebody has written enough of them.</summary>
    public void AddLetters(Player player, int itemId, int count)
    {
        var before = Willing(player);
        var letters = player.Get<Roster>().Letters;
        letters[itemId] = letters.GetValueOrDefault(itemId) + count;
        TellAll(player);
        foreach (var row in Willing(player).Except(before))
            TellOf(player, row, Guide.IsOver(player) ? 0 : GuidedDelay);
    }

    /// <summary>Tells of a hero who has changed.</summary>
    public void Tell(Player player, Hero hero)
    {
        player.Send(new S2CHeroInfoUpdateResult { hero = Server.Tables.Describe(hero) });
        TellAll(player);
        Server.SaveSoon();
    }

    public void TellAll(Player player)
    {
        var roster = player.Get<Roster>();
        var answer = new S2CGetAllHerosInfo { autoUseMedicine = roster.EatsAlone ? 1 : 0 };
        answer.heros.AddRange(roster.Heroes.Select(Server.Tables.Describe));
        answer.debris.AddRange(roster.Letters.Select(letters => new PBItemInfo { id = letters.Key, num = letters.Value }));
        answer.unlockIndex.AddRange(Enumerable.Range(1, Errands.PlacesOf(Server, player)));
        player.Send(answer);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var roster = player.Get<Roster>();
        roster.Heroes.ForEach(hero => Recover(hero));
        if (roster.Heroes.Count == 0 && Willing(player) is [var first, ..])
            TellOf(player, first, Guide.IsOver(player) ? ReminderDelay : GuidedDelay);
    }

    protected internal override void OnSecond(Player player)
    {
        foreach (var hero in player.Get<Roster>().Heroes)
        {
            if (Recover(hero))
                Tell(player, hero);
        }
    }

    protected override void Listen()
    {
        OnLogic<C2SGetAllHerosInfo>((player, _) => TellAll(player));
        OnLogic<C2SCompoundHeroDebris>(Recruit);
        OnLogic<C2SHeroUpStar>(Promote);
        OnWord("hero", (player, words) =>
        {
            var row = Server.Tables.HeroRow(words.Int(0)) ?? throw new GmException($"{words[0]} is no hero");
            var hero = player.Get<Roster>().Heroes.Find(known => known.Id == row.iID) ?? Welcome(player, row.iID);
            hero.Stars = Math.Clamp(words.Int(1, 1), 1, row.iMaxStarLevel);
            Tell(player, hero);
        });
    }

    /// <summary>Those who would join a player if he asked. He can't before he has a place in his team.</summary>
    List<CSVHeroInfo> Willing(Player player)
    {
        var roster = player.Get<Roster>();
        return Server.Tables.CSVHeroTeamPosUnlock.Exists(row => row.iUnlockLV <= player.Get<RoleState>().Level)
            ? Server.Tables.CSVHeroInfo.FindAll(row => !roster.Heroes.Exists(hero => hero.Id == row.iID)
                && row.iListRequiredFragments is [var needed, ..] && roster.Letters.GetValueOrDefault(row.iFragmentItemID) >= needed)
            : [];
    }

    /// <summary>A player who has asked somebody meanwhile needn't be told.</summary>
    void TellOf(Player player, CSVHeroInfo writer, long delay) => Server.Feature<Remarks>().Say(
        player, "txt_server_hero_willing", [writer.sName], delay, () => Willing(player).Contains(writer));

    void Recruit(Player player, C2SCompoundHeroDebris request)
    {
        if (player.Get<Roster>().Heroes.Exists(hero => hero.Id == request.heroConfId))
            TellAll(player);
        else if (Pay(player, request.heroConfId, 0))
            Tell(player, Welcome(player, request.heroConfId));
    }

    void Promote(Player player, C2SHeroUpStar request)
    {
        if (player.Get<Roster>().Find(request.heroId) is not { State: not HeroState.HERO_TEAM } hero)
        {
            player.Tell("txt_server_hero_busy");
        }
        else if (Pay(player, hero.Id, hero.Stars))
        {
            var before = Server.Tables.MostEnergy(hero);
            Server.Feature<Benches>().ChangePace(player, hero.Action.workBuildSrlId, () => hero.Stars++);
            hero.Energy += Server.Tables.MostEnergy(hero) - before;

            // Whoever was only sent home for this comes along again at once.
            if (hero.State == HeroState.HEROE_IDLE && hero.ReadyAt <= Server.Clock.Now + Server.Tables.RowOf(hero).iRetreatCooldown * 1000L)
                hero.ReadyAt = 0;
            Tell(player, hero);
            Server.Raise(new StarGained(player));
        }
    }

    /// <summary>Takes the letters for the step from so many stars to the next, or says why not.</summary>
    bool Pay(Player player, int heroId, int stars)
    {
        var letters = player.Get<Roster>().Letters;
        if (Server.Tables.HeroRow(heroId) is not { } row || stars >= Math.Min(row.iMaxStarLevel, row.iListRequiredFragments.Count)
            || letters.GetValueOrDefault(row.iFragmentItemID) < row.iListRequiredFragments[stars])
        {
            player.Tell("txt_server_hero_letters");
            return false;
        }

        letters[row.iFragmentItemID] = letters.GetValueOrDefault(row.iFragmentItemID) - row.iListRequiredFragments[stars];
        return true;
    }

    Hero Welcome(Player player, int heroId)
    {
        var hero = new Hero { Id = heroId, RestedUntil = Server.Clock.Now };
        hero.Energy = Server.Tables.MostEnergy(hero);
        player.Get<Roster>().Heroes.Add(hero);
        return hero;
    }

    /// <summary>The idle get their energy back, also while nobody plays. Answers whether any came.</summary>
    bool Recover(Hero hero)
    {
        var step = Math.Max(1, Server.Tables.RowOf(hero).iOnePointEnergyRecoveryTime) * (long)Second;
        var steps = (Server.Clock.Now - hero.RestedUntil) / step;
        if (hero.State != HeroState.HEROE_IDLE || steps < 1)
            return false;

        var before = hero.Energy;
        hero.RestedUntil += steps * step;
        hero.Energy = (int)Math.Min(before + steps * Server.Tables.RowOf(hero).iIdleStaminaRecovery, Server.Tables.MostEnergy(hero));
        return hero.Energy != before;
    }
}
