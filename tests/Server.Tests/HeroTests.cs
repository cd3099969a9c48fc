using System.Text.Json;
using Game.ServerCore.pb;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class HeroTests : IDisposable
{
    const int Pike = 2, Page = 1402, Lunch = 1451, Bandage = 3100, Kit = 3110, Fists = 1000, Errand = 1;
    const long Serial = 8_000_000_000 + Pike;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVHeroInfo.Add(new()
        {
            iID = Pike,
            iFragmentItemID = Page,
            iMaxStarLevel = 2,
            iListRequiredFragments = [10, 15],
            iListhp = [20, 20, 30],
            iListatk = [8, 8, 9],
            iListStaminaPerStar = [50, 50, 60],
            iIdleStaminaRecovery = 1,
            iOnePointEnergyRecoveryTime = 100,
            iSummonEnergyCost = 20,
            iSummonBattleDuration = 300,
            iRetreatCooldown = 60,
        });
        tables.CSVHeroTask.Add(
            new() { iID = Errand, iDuration = 800, ienergyCost = 30, iListOptionalResourceType = [Wood], iListItemValue = [4] });
        tables.CSVHeroTaskPos.AddRange([new() { iID = 1, iInitUnlock = 1 }, new() { iID = 2, iUnlockGold = 40 }, new() { iID = 3 }]);
        tables.CSVHeroTeamPosUnlock.AddRange([new() { iID = 1, iUnlockLV = 1 }, new() { iID = 2, iUnlockLV = 10 }]);
        tables.CSVItemAll.AddRange(
        [
            new() { iItemID = Page, iItemType = 22 },
            new() { iItemID = Lunch, iItemType = 29, iMaxCount = 5, iParamValue = 40 },
            new() { iItemID = Bandage, iItemType = 12, iMaxCount = 5 },
            new() { iItemID = Kit, iItemType = 12, iMaxCount = 5, fItemValue = 50 },
        ]);
        tables.CSVSupplyItem.Add(new() { iSupplyID = Bandage, iAddHp = 10 });
        tables.CSVSupplyItem.Add(new() { iSupplyID = Kit, iAddHp = 50 });
    });

    readonly TestPlayer edda;

    public HeroTests()
    {
        edda = new TestPlayer(world, "Edda");
        Bags.Give(Page, 10);
        edda.Do.C2SCompoundHeroDebris(new() { heroConfId = Pike });
    }

    Bags Bags => new(world.Server, edda.Player);

    Roster Roster => edda.Player.Get<Roster>();

    Hero Hero => Assert.Single(Roster.Heroes);

    HeroState State => (HeroState)Hero.Action.state;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Letters_are_spent_once_and_only_while_there_is_a_star_to_gain()
    {
        Refused(() => edda.Do.C2SHeroUpStar(new() { heroId = Serial }));
        Bags.Give(Page, 40);
        edda.Do.C2SCompoundHeroDebris(new() { heroConfId = Pike });
        edda.Do.C2SHeroUpStar(new() { heroId = Serial });
        Refused(() => edda.Do.C2SHeroUpStar(new() { heroId = Serial }));

        Assert.Equal((2, 25), (Hero.Stars, Roster.Letters[Page]));
    }

    [Fact]
    public void Whoever_is_alone_finds_five_letters_near_home_in_two_nights_and_the_others_further_off()
    {
        world.Tables.CSVHeroInfo.RemoveAll(row => row.iID != Pike);
        Roster.Heroes.Clear();
        Roster.Letters.Clear();
        var home = world.Tables.CSVMapConfig.Find(map => map.iMapID == 90)!;
        foreach (var (minutes, level, letters) in new[]
        {
            (6, 1, 0), (7, 1, 1), (19, 5, 1), (20, 1, 2), (47, 1, 3), (59, 1, 3), (60, 1, 4), (80, 2, 5), (99, 2, 5), (300, 1, 5), (300, 2, 6),
            (306, 2, 6), (307, 2, 7), (500, 2, 8), (600, 2, 9), (700, 2, 10), (800, 2, 10),
        })
        {
            home.iOpenLv = level;
            edda.Player.Get<PlayTime>().Seconds = minutes * 60;
            world.Server.Raise(new Collected(edda.Player, Wood, 1));
            Assert.Equal((minutes, letters), (minutes, Roster.Letters.GetValueOrDefault(Page)));
        }
    }

    [Theory]
    [InlineData(4, true, false, false)]
    [InlineData(5, true, false, true)]
    [InlineData(5, false, false, false)]
    [InlineData(4, true, true, true)]
    [InlineData(0, false, true, true)]
    public void Nobody_carries_the_first_letters_nor_anybody_elses_before_somebody_has_come(int found, bool isFirst, bool hasCompany, bool carries)
    {
        if (isFirst)
            world.Tables.CSVHeroInfo.RemoveAll(row => row.iID != Pike);
        else
            world.Tables.CSVHeroInfo.Insert(0, new() { iID = 99, iFragmentItemID = Lunch });
        world.Tables.CSVMonsterGenerator.Find(row => row.iID == Monster)!.iListDropId = [77];
        world.Tables.CSVDropNumber.Add(new() { iDropID = 77, iDropLimit = 1, iDropCeiling = 1, iListDropGroupID = { 77 } });
        world.Tables.CSVDropGroup.Add(new() { iDropGroupID = 77, iItemID = Page, iRate = 1, iDropLimit = 1, iDropCeiling = 1 });
        Roster.Letters[Page] = found;
        if (!hasCompany)
            Roster.Heroes.Clear();
        edda.Visit(Bank);
        var lines = world.Server.Feature<GmLines>();
        lines.Run(edda.Player, $"monster:{Monster}:1:1");
        lines.Run(edda.Player, "slay");
        Assert.Equal(carries, edda.Map.Find<ProtoMapResItemUpdateResponse>() is not null);

        world.Tables.CSVSupplyBox.Add(new() { iSupplyBoxID = 77, sRandItemsA = $"{Page}", iCountA = 1, iOpenMoney = 1 });
        edda.Do.RefreshShopSupplyBoxInfoRequest(new());
        Assert.Equal(hasCompany, edda.Map.Take<RefreshShopSupplyBoxInfoResponse>().supplyBoxInfoList[^1].itemList.Count > 0);

        // So it is with one that has been full for longer than there are such rules.
        edda.Player.Get<ShopState>().Boxes[^1].Items = [new() { itemId = Page, itemCount = 8 }];
        edda.Do.RefreshShopSupplyBoxInfoRequest(new());
        Assert.Equal(hasCompany, edda.Map.Take<RefreshShopSupplyBoxInfoResponse>().supplyBoxInfoList[^1].itemList.Count > 0);
    }

    [Fact]
    public void The_team_costs_energy_once_and_ends_with_its_time_but_not_in_a_fight_nor_while_the_player_lies_there()
    {
        Refused(() => Join(2));
        Join(1);
        Join(1);
        Assert.Equal((HeroState.HERO_TEAM, 30), (State, Hero.Energy));

        edda.Player.Get<LocationState>().Stand = new();
        world.Step(301);
        Assert.Equal(HeroState.HERO_TEAM, State);
        edda.Player.Get<LocationState>().Stand = null;
        edda.Player.Get<VitalState>().Health = 0;
        world.Step(1);
        Assert.Equal(HeroState.HERO_TEAM, State);
        edda.Player.Get<VitalState>().Health = 1;
        world.Step(1);
        Assert.Equal(HeroState.HERO_TEAM, State);
        world.Step(10);
        Assert.Equal(HeroState.HEROE_IDLE, State);
        Join(1);
        Assert.Equal((HeroState.HERO_TEAM, 10), (State, Hero.Energy));
    }

    [Fact]
    public void Whose_time_is_up_sees_the_player_home_unless_he_stays_out_and_waits_for_the_late_with_him()
    {
        Join(1);
        Hero.Energy = 0;
        edda.Visit(Bank);
        world.Step(1400);
        Assert.Equal(HeroState.HERO_TEAM, State);
        world.Step(200);
        Assert.Equal(HeroState.HEROE_IDLE, State);

        Join(1);
        world.Step(1400);
        edda.Player.Get<LocationState>().EnterHome();
        world.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 3, sParamVal = "10" });
        edda.Player.Get<WaveState>().Wave = new() { startTime = world.Server.Clock.Now };
        world.Step(20);
        Assert.Equal(HeroState.HERO_TEAM, State);
        edda.Player.Get<WaveState>().Wave = null;
        world.Step(20);
        Assert.Equal(HeroState.HEROE_IDLE, State);
    }

    [Fact]
    public void A_hero_rests_for_as_long_as_the_player_has_slept()
    {
        Join(1);
        SendHome();
        Refused(() => Join(1));
        world.Server.Raise(new HomeSleptThrough(edda.Player, 200_000));
        world.Step(1);
        Assert.Equal(32, Hero.Energy);
        Join(1);
        Assert.Equal(HeroState.HERO_TEAM, State);
    }

    [Fact]
    public void Who_was_only_sent_home_to_be_known_better_comes_along_again_at_once()
    {
        Bags.Give(Page, 40);
        Join(1);
        SendHome();
        edda.Do.C2SHeroUpStar(new() { heroId = Serial });
        Join(1);
        Assert.Equal((2, HeroState.HERO_TEAM), (Hero.Stars, State));
    }

    [Fact]
    public void Whoever_goes_with_the_player_is_whole_again_and_stays_anew_once_he_has_slept()
    {
        Join(1);
        Hero.Wounds = 15;
        world.Step(200);
        Assert.Equal((30, 15), (Hero.Energy, Hero.Wounds));

        world.Server.Raise(new HomeSleptThrough(edda.Player, 60_000));
        Assert.Equal((50, 0), (Hero.Energy, Hero.Wounds));
        world.Step(200);
        Assert.Equal(HeroState.HERO_TEAM, State);
    }

    [Fact]
    public void The_time_outside_a_shared_map_is_not_counted()
    {
        Join(1);
        world.Step(200);
        var link = edda.EnterShared(Lake);
        world.Step(400);
        Assert.Equal(HeroState.HERO_TEAM, State);

        new NodeModuleProxy(link).C2SPlayerLeaveScene(new());
        world.Step(10);
        edda.Map.Forget();
        world.Step(2);
        Assert.InRange(Hero.LeavesTeamAt - world.Server.Clock.Now, 80_000, 90_000);
        world.Step(100);
        Assert.Equal(HeroState.HEROE_IDLE, State);
    }

    [Theory]
    [InlineData(700, 0)]
    [InlineData(797, 5)]
    public void An_errand_yields_once_and_only_at_its_end(int seconds, int wood)
    {
        Refused(() => Send(1, place: 2));
        Send(1);
        world.Step(seconds);
        Send(0);
        Send(0);
        Refused(() => Send(1));

        Assert.Equal((wood, 20), (Bags.CountOf(Wood), Hero.Energy));
    }

    [Fact]
    public void Whoever_is_called_into_the_team_leaves_his_errand()
    {
        Send(1);
        Join(1);
        Assert.Equal((HeroState.HERO_TEAM, 0), (State, Hero.Energy));
    }

    [Fact]
    public void Places_are_bought_in_order_and_once()
    {
        edda.Player.AddGold(100 - edda.Player.Get<Purse>().Gold);
        foreach (var place in (int[])[3, 2, 2])
            edda.Do.C2SUnlockField(new() { index = place });

        Assert.Equal((1, 60), (Roster.BoughtPlaces, edda.Player.Get<Purse>().Gold));
    }

    [Fact]
    public void Whoever_has_played_since_before_places_had_a_price_keeps_them_all()
    {
        Refused(() => Send(1, place: 3));
        Roster.HasAllPlaces = JsonSerializer.Deserialize<Roster>("{}")!.HasAllPlaces;
        Send(1, place: 3);
        Assert.Equal(HeroState.HERO_SENDING, State);
    }

    [Fact]
    public void Nothing_is_used_up_that_does_no_good()
    {
        var lunch = edda.Give(Lunch, 2);
        Refused(Eat);
        Send(1);
        Eat();
        Assert.Equal((50, 1), (Hero.Energy, Bags.CountOf(Lunch)));

        void Eat() => edda.Do.ProtoUseItemRequest(new() { itemSrl = lunch, inventoryType = 1, heroId = Serial });
    }

    [Fact]
    public void Only_a_hero_of_the_team_strikes_and_only_with_his_own_skills()
    {
        edda.Visit(Bank);
        Hit((2, Serial), Fists, (5, Walker));
        Join(1);
        Hit((2, Serial), Swing, (5, Walker));
        Assert.Null(edda.Map.Find<ProtoMapResAttackResponse>());

        Hit((2, Serial), Fists, (5, Walker));
        Assert.Equal(12, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos[0].resHp);
    }

    [Fact]
    public void A_hurt_hero_helps_himself_if_he_may_but_leaves_a_reserve_and_a_beaten_one_goes_home()
    {
        edda.Visit(Bank);
        edda.Give(Bandage, 3);
        Join(1);
        Hero.Wounds = 15;
        world.Step(2);
        Assert.Equal(15, Hero.Wounds);
        edda.Do.C2SHeroTeamAutoAction(new() { type = 1, action = 1 });
        world.Step(6);
        Assert.Equal((5, 2), (Hero.Wounds, Bags.CountOf(Bandage)));
        Hero.Wounds = 15;
        world.Step(2);
        Assert.Equal((15, 2), (Hero.Wounds, Bags.CountOf(Bandage)));

        // A scratch isn't worth a whole bandage.
        edda.Give(Bandage, 2);
        Hero.Wounds = 9;
        world.Step(20);
        Assert.Equal((9, 4), (Hero.Wounds, Bags.CountOf(Bandage)));
        edda.Give(Kit, 4);
        Hero.Wounds = 0;
        world.Step(20);
        Hero.Wounds = 19;
        world.Step(6);
        Assert.Equal((0, 4, 3), (Hero.Wounds, Bags.CountOf(Bandage), Bags.CountOf(Kit)));

        // A player with something on his belt needs no reserve.
        Bags.Take(Bandage, 3);
        Bags.Belt.Add(Kit, 1);
        world.Step(20);
        Hero.Wounds = 15;
        world.Step(6);
        Assert.Equal((5, 0), (Hero.Wounds, Bags.CountOf(Bandage)));

        // Whoever is badly hurt takes from there, too, but not the last two.
        Bags.Belt.Take(Kit, 1);
        Bags.Belt.Add(Bandage, 3);
        foreach (var wounds in (int[])[10, 11, 11])
        {
            world.Step(20);
            Hero.Wounds = wounds;
            world.Step(6);
        }

        Assert.Equal((11, 2), (Hero.Wounds, Bags.Belt.CountOf(Bandage)));

        Hero.Wounds = 5;
        Hit((5, Walker), Scratch, (2, Serial));
        world.Step(3);
        Hit((5, Walker), Scratch, (2, Serial));
        Assert.Equal((HeroState.HEROE_IDLE, 0), (State, Hero.Wounds));
    }

    [Fact]
    public void Dressing_a_hero_takes_its_time_and_waits_while_the_fight_does()
    {
        edda.Visit(Bank);
        Join(1);
        Hero.Wounds = 15;
        edda.Do.ProtoUseItemRequest(new() { itemSrl = edda.Give(Bandage, 1), inventoryType = 1, heroId = Serial });
        Stand(isHeld: true);
        world.Step(20);
        Assert.Equal(13, Hero.Wounds);

        Stand(isHeld: false);
        world.Step(6);
        Assert.Equal(5, Hero.Wounds);

        void Stand(bool isHeld) => edda.Do.C2SMapStand(new() { stand = new() { place = new(), facing = new(), isHeld = isHeld } });
    }

    [Theory]
    [InlineData(7, 61, true)]
    [InlineData(8, 61, false)]
    [InlineData(8, 241, true)]
    public void Who_was_beaten_is_laid_up_for_minutes_unless_his_player_is_a_beginner(int level, int seconds, bool comesAgain)
    {
        edda.Player.Get<RoleState>().Level = level;
        Join(1);
        world.Server.Feature<GmLines>().Run(edda.Player, $"hurtHero:{Pike}:20");
        Hero.Energy = 50;
        world.Step(seconds);
        edda.Do.C2SHeroInTeam(new() { heroId = Serial, type = 1, index = 1 });
        Assert.Equal(comesAgain, State == HeroState.HERO_TEAM);
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void A_hero_of_the_team_helps_up_whoever_has_not_died(bool inTeam, bool hasDied, bool getsUp)
    {
        if (inTeam)
            Join(1);
        edda.Player.Get<VitalState>().Health = 0;
        edda.Player.Get<DeathState>().IsDead = hasDied;
        edda.Do.C2SHeroTreat(new C2SHeroTreat { srcId = Serial });

        Assert.Equal(getsUp, edda.Player.Get<VitalState>().Health > 0);
    }

    void Join(int position) => edda.Do.C2SHeroInTeam(new() { type = 1, heroId = Serial, index = position });

    void SendHome() => edda.Do.C2SHeroInTeam(new() { heroId = Serial });

    void Send(int type, int place = 1) => edda.Do.C2SHeroSend(new() { type = type, heroId = Serial, taskId = Errand, index = place });

    void Hit((int Kind, long Serial) attacker, int skill, (int Kind, long Serial) target) => edda.Do.C2SDungeonFightAction(new()
    {
        opFighter = new() { dungeonFighterType = attacker.Kind, dataid = attacker.Serial },
        skillId = skill,
        hits = { new() { fighter = new() { dungeonFighterType = target.Kind, dataid = target.Serial } } },
    });

    void Refused(Action ask)
    {
        world.Step();
        edda.Map.Forget();
        ask();
        edda.Map.Take<ProtoNoticeMessageResponse>();
    }
}
