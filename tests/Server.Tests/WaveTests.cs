/*
 * Plays one host, Edda, against a test server to check how a wave of monsters against her home is
 * announced, met, ended and reported. A test first shapes the tables, her state and her plot
 * (Put), then sets a wave going with SetOut or a GM line, sends the start and end requests through
 * edda.Do and reads the answers from edda.Map. The wave, its damage and the count of nights live
 * in her WaveState, which the tests also write directly to reach a case without playing up to it.
 * xUnit builds the class anew for each case, so each has its own world.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed partial class WaveTests : IDisposable
{
    const int Lamp = 1, Fence = 2, Crate = 3;
    /// <summary>
    /// In seconds, as SetOut takes them, whereas Clock.Now and startTime count in milliseconds.
    /// </summary>
    const int Minute = 60;

    /// <summary>The kind of a notice that a player who fights hears afterwards.</summary>
    const int Unhurried = 101;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        // Two lamps of luxury 5 make up the iDestroyLimit of 10 in the wave's row below. Apart
        // from its id, the crate differs from a lamp only in having no iMaxHP.
        tables.CSVHomeBuildModel.AddRange(
        [
            new() { iBuildID = Lamp, iType = 5, iSize = 1, iLuxury = 5, iMaxHP = 10 },
            new() { iBuildID = Fence, iType = 5, iSize = 1, iFunctionType = (int)BuildingFunction.Fence, sFunctionParam = "10;1", iMaxHP = 10 },
            new() { iBuildID = Crate, iType = 5, iSize = 1, iLuxury = 5 },
        ]);
        tables.CSVZombieWaveConfig.Clear();
        tables.CSVZombieWaveConfig.Add(
            new() { iConfigID = 1, iLuxuryMax = 99, iDestroyLimit = 10, sStartPosition = "0#22", sMonsters = $"{Monster}#2" });
        // Emptied first, so that only the parameters listed here apply. Rows 11, 14 to 18, 20, 23,
        // 24 and 26 are absent, and a test whose rule needs one adds it itself.
        tables.CSVZombieWaveParam.Clear();
        foreach (var (id, value) in new[] { (1, "150"), (3, "10"), (4, "30"), (5, "20"), (6, $"{Lamp}"), (7, "5"),
            (8, "15"), (9, "48"), (10, "11"), (12, "14"), (13, "4") })
            tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = id, sParamVal = value });
    });

    readonly TestPlayer edda;

    public WaveTests() => edda = new TestPlayer(world, "Edda");

    HomeState Home => edda.Player.Get<HomeState>();

    /// <summary>
    /// The state that the server itself works on: a night count or damage written here is what the
    /// next request finds.
    /// </summary>
    WaveState State => edda.Player.Get<WaveState>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_wave_on_its_way_can_neither_be_begun_nor_ended()
    {
        // Five minutes are too early; the tests that meet a wave let ten go by. The start request
        // gets no answer at all, the end request gets one without a record.
        SetOut(5 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());

        Assert.Null(edda.Map.Find<ProtoZombieWaveStartResponse>());
        Assert.Null(edda.Map.Take<ProtoZombieWaveEndResponse>().attackRecord);
        Assert.Equal(0, State.Wave!.monsterAppearTime);
    }

    [Fact]
    public void A_wave_that_nobody_met_takes_its_targets_until_it_has_enough_and_beats_down_one_fence()
    {
        var request = new ProtoZombieWaveEndRequest();
        // The crate is listed first and yet stays. The first fence falls to 0 and the second keeps
        // its 10. Two of the three lamps go, as 5 + 5 reaches the limit of 10, and the third is
        // left.
        request.builds.AddRange(Put(Crate, Fence, Fence, Lamp, Lamp, Lamp));
        // Index 3 is the first lamp. The achievement counts the 3 silver that it has ready, not
        // the silver that comes back from the lamps' own material.
        Home.Find(request.builds[3])!.MakingFunction = new() { itemProduction = { new() { itemId = Silver, itemCount = 3 } } };
        world.Tables.CSVAchievement.Add(new() { iAchieveType = 1, iBaseType = 10, sParamValue = $"{Silver}#9" });
        world.Tables.Building(Lamp)!.sNeedItem = $"{Silver};4";
        // No start request comes before the end, so this wave is settled from the list of builds
        // in the request.
        SetOut(41 * Minute);
        edda.Do.ProtoZombieWaveEndRequest(request);

        var told = edda.Map.TakeAll();
        var record = told.OfType<ProtoZombieWaveEndResponse>().Single().attackRecord!;
        Assert.Equal([(Lamp, 2)], record.drops.Select(item => (item.itemId, item.itemCount)));
        Assert.Equal([Crate, Fence, Fence, Lamp], Home.Buildings.TakeLast(4).Select(building => building.buildId));
        Assert.Equal([0, 10], request.builds.Skip(1).Take(2).Select(serial => Home.Find(serial)!.trapFunction!.hp));
        Assert.Equal(3, edda.Player.Get<AchievementState>().Counts[1]);
        Assert.Null(State.Wave);

        // What was saved out of all of them is told once.
        Assert.Single(told.OfType<ProtoNoticeMessageResponse>(), static notice => notice.noticeType == Unhurried);
    }

    /// <summary>Those who know him take it with them, but for half of what it was made of.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_the_very_first_beat_down_their_host_can_mend(bool isFirst)
    {
        // Half of 4 silver is 2, which the bags hold once the lamp is lost. The very first wave
        // leaves the lamp standing but damaged, and reports it in otherPlayerdrops instead of
        // drops.
        world.Tables.Building(Lamp)!.sNeedItem = $"{Silver};4:{Silver + 1};1";
        var request = new ProtoZombieWaveEndRequest();
        request.builds.AddRange(Put(Lamp));
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        State.IsFirst = isFirst;
        SetOut(41 * Minute);
        edda.Do.ProtoZombieWaveEndRequest(request);
        var record = edda.Map.Take<ProtoZombieWaveEndResponse>().attackRecord!;
        Assert.Equal(isFirst ? (0, 1) : (1, 0), (record.drops.Count, record.otherPlayerdrops.Count));
        Assert.Equal(isFirst, Home.Find(request.builds[0]) is not null);
        Assert.Equal(!isFirst, Home.ClearedCells.Count > 0);
        Assert.Equal(isFirst ? 0 : 2, new Bags(world.Server, edda.Player).CountOf(Silver));
        if (!isFirst)
            return;

        // The first repair takes one of the 3 silver, the second finds nothing damaged and takes
        // nothing, hence 2 and 2. The pocket holds none of the second material, and the mending
        // goes through all the same.
        edda.Player.Get<Belongings>().Pocket = [new() { itemId = Silver, itemCount = 3 }];
        foreach (var left in new[] { 2, 2 })
        {
            edda.Do.ProtoRepairHomeTrapperRequest(new() { buildSrl = request.builds[0] });
            Assert.Equal(left, edda.Player.Get<Belongings>().Pocket.Sum(item => item.itemCount));
        }
        Assert.Empty(State.Damage);
    }

    [Fact]
    public void A_wave_that_was_beaten_off_takes_nothing_that_it_only_aimed_at()
    {
        var request = new ProtoZombieWaveEndRequest();
        request.builds.AddRange(Put(Lamp));
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        // The second request must go unanswered, or the game would be told of the same crowd
        // twice. That crowd is the 2 of sMonsters.
        edda.Do.ProtoZombieWaveStartRequest(new());
        var late = edda.Map.Take<ProtoZombieWaveStartResponse>().res;
        Assert.Equal(2, late.Count);

        // A guest's number names him alone.
        Assert.All(late, monster => Assert.Null(world.Server.Players.Find(monster.resId)));
        Assert.Null(edda.Map.Find<ProtoZombieWaveStartResponse>());
        // The lamp is named here just as in a lost wave, but this one was met with a start request
        // and is won, so the list costs nothing.
        edda.Do.ProtoZombieWaveEndRequest(request);

        Assert.True(edda.Map.Take<ProtoZombieWaveEndResponse>().attackRecord!.isVictory);
        Assert.NotNull(Home.Find(request.builds[0]));
    }

    [Fact]
    public void Nobody_takes_away_what_the_late_have_their_hands_on()
    {
        var lamp = Put(Lamp)[0];
        var place = Home.Find(lamp)!.buildPos;
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        // Clear tries to move the lamp and then to remove it (code 2). One check covers both
        // failures: the lamp is still found, and at its old place. After the end request the same
        // calls succeed.
        Clear();
        Assert.Equal(place, Home.Find(lamp)!.buildPos);

        edda.Do.ProtoZombieWaveEndRequest(new());
        Clear();
        Assert.Null(Home.Find(lamp));

        void Clear()
        {
            edda.Do.ProtoHomeMoveBuildRequest(new() { buildSrl = lamp, buildPos = new Spot(9, 9).CellId });
            edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = lamp, code = 2 });
        }
    }

    [Theory]
    [InlineData(true, 15)]
    [InlineData(false, 0)]
    public void What_is_improved_under_their_blows_is_as_beaten_as_before(bool areThere, int lost)
    {
        // The improved lamp becomes a crate under the same serial. It had lost 5 of 10, so half of
        // the crate's 30 is lost too, which is 15. If the wave ends first, no damage is left to
        // carry over.
        world.Tables.Building(Lamp)!.iNextLevel = Crate;
        world.Tables.Building(Crate)!.iMaxHP = 30;
        var lamp = Put(Lamp)[0];
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        State.Damage[lamp] = 5;
        if (!areThere)
            edda.Do.ProtoZombieWaveEndRequest(new());
        edda.Do.ProtoHomeBuildLevelUpRequest(new() { buildSrl = lamp });

        Assert.Equal(Crate, Home.Find(lamp)!.buildId);
        Assert.Equal(lost, State.Damage.GetValueOrDefault(lamp));
    }

    /// <summary>He may be busy when he hears of it. He is told again until his game has shown it.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_host_who_lies_on_the_ground_reads_how_a_visit_went_once_he_is_up(bool isHelped, bool hasRead)
    {
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        // Drops the answer to this landing, so that the last line reads the answer to the later
        // one.
        edda.Map.Forget();
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        // Has to come before the end request, for a host without health gets no record in the
        // answer.
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoZombieWaveEndRequest(new());
        Assert.Null(edda.Map.Take<ProtoZombieWaveEndResponse>().attackRecord);

        if (isHelped)
        {
            edda.Player.Get<VitalState>().Health = 10;
            world.Step(2);
            var record = edda.Map.Take<ProtoZombieWaveEndResponse>().attackRecord!;
            // A record is acknowledged by its destructionTime. Once pushed it isn't pushed again,
            // but until it is acknowledged the next landing still lists it.
            if (hasRead)
                edda.Do.ProtoZombieWaveBuildingInfoRequest(new() { seen = { record.destructionTime } });
            world.Step(2);
            Assert.Null(edda.Map.Find<ProtoZombieWaveEndResponse>());
        }

        edda.Do.ProtoDeathResquest(new());
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        Assert.Equal(hasRead ? 0 : 1, edda.Map.Take<ProtoPlayerHomeLandResponse>().attackRecordList.Count);
    }

    /// <summary>Until the game has loaded his home, there is nothing that could show it.</summary>
    [Fact]
    public void A_host_who_comes_back_reads_at_home_what_he_left_unread()
    {
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());
        edda.Player.Logic!.Leave();
        world.Step(1);
        var map = edda.Return();
        world.Step(2);
        // The landing is sent and read on the map that Return gave. No seen was sent before she
        // left, so the record is still unread.
        new NodeModuleProxy(map).ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        Assert.Single(map.Take<ProtoPlayerHomeLandResponse>().attackRecordList);
    }

    /// <summary>
    /// A good weapon in the bag counts like one in the hand, but of two only the better one. One joins the first, but never against the unarmed.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 0, true, 2)]
    [InlineData(10, 12, 0, true, 4)]
    [InlineData(10, 12, 6, true, 5)]
    [InlineData(30, 12, 30, true, 5)]
    [InlineData(10, 5, 0, false, 3)]
    public void Some_follow_the_others_to_who_is_well_armed_or_knows_them(int held, int carried, int worn, bool isNew, int late)
    {
        const int Follower = 408, Joiner = 413, Bat = 2025, Axe = 2045, Coat = 2501;
        var tables = world.Server.Tables;
        tables.CSVMonsterGenerator.Add(new() { iID = Follower, iMaxHP = 50, iListClanDamage = [18, 5, 2070] });
        tables.CSVMonsterGenerator.Add(new() { iID = Joiner, iMaxHP = 50, iListClanDamage = [-15, 5, 2070] });
        // The expected numbers fit whole groups: the 2 plain ones alone, 2 + 2 followers = 4, 2 +
        // 1 joiner = 3, and all of them = 5.
        tables.CSVZombieWaveConfig[0].sMonsters += $";{Joiner}#1;{Follower}#2";
        // The wave still uses row 1, which it finds by LuxuryLevel, but that row no longer stands
        // first in the table. This alone makes the host one who isn't new.
        if (!isNew)
            tables.CSVZombieWaveConfig.Insert(0, new() { iConfigID = 2 });
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 11, sParamVal = "24;30;40" });
        tables.CSVWeapon.AddRange([new() { iWeaponID = Bat, iDamage = held }, new() { iWeaponID = Axe, iDamage = carried }]);
        tables.CSVEquipment.Add(new() { iEquipID = Coat, iArmor = worn });
        var own = edda.Player.Get<Belongings>();
        // With 10 in the hand, a carried 5 changes nothing (2 come), while a carried 12 brings 4.
        // Armour of 6 on top of that brings all 5.
        own.Worn = new() { [WornAt.Weapon] = new() { itemId = Bat }, [WornAt.Torso] = new() { itemId = Coat } };
        own.Pocket = [new() { itemId = Axe }];

        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());

        Assert.Equal(late, edda.Map.Take<ProtoZombieWaveStartResponse>().res.Count);
    }

    [Theory]
    [InlineData(4, 0, false)]
    [InlineData(6, 0, true)]
    [InlineData(4, 20, true)]
    public void The_first_night_brings_sturdier_ones_to_who_is_strong_and_the_next_nights_dont(int level, int held, bool areSturdy)
    {
        const int Sturdy = 418, Bat = 2025;
        var tables = world.Server.Tables;
        tables.CSVMonsterGenerator.Add(new() { iID = Sturdy, iMaxHP = 70 });
        tables.CSVWeapon.Add(new() { iWeaponID = Bat, iDamage = held });
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 11, sParamVal = "10;20;90" });
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 16, sParamVal = $"{Monster}#{Sturdy}#2" });
        edda.Player.Get<RoleState>().Level = level;
        // The weapon is only carried, not worn, and still its 20 makes a host of level 4 count as
        // strong. Without it, level 4 is too low and level 6 is enough.
        edda.Player.Get<Belongings>().Pocket = [new() { itemId = Bat }];
        Put(Lamp);

        // The second round expects the plain kind in each case, as the end request of the first
        // has closed the first night. The GM line sets up a wave that can be met at once.
        foreach (var kind in new[] { areSturdy ? Sturdy : Monster, Monster })
        {
            world.Server.Feature<GmLines>().Run(edda.Player, "wave:1:10m");
            edda.Do.ProtoZombieWaveStartRequest(new());
            Assert.All(edda.Map.Take<ProtoZombieWaveStartResponse>().res, late => Assert.Equal(kind, late.resDataId));
            edda.Do.ProtoZombieWaveEndRequest(new());
            edda.Map.Forget();
        }
    }

    /// <summary>Nobody shall look on while his friends do the work. On the first night, or with a single friend, they are as always.</summary>
    [Theory]
    [InlineData(0, 2, 70)]
    [InlineData(1, 1, 70)]
    [InlineData(1, 2, 98)]
    public void Who_comes_to_a_host_with_several_companions_is_hardier(int nights, int company, int hitPoints)
    {
        world.Server.Tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!.iMaxHP = 70;
        // With 40 in row 26, 70 hit points grow by 40 percent to 98. That takes both a night gone
        // by and a second companion in the team.
        world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 26, sParamVal = "40" });
        State.Nights = nights;
        edda.Player.Get<Roster>().Heroes.AddRange(
            Enumerable.Range(1, company).Select(static id => new Hero { Id = id, Action = new() { state = (int)HeroState.HERO_TEAM } }));
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());

        Assert.All(edda.Map.Take<ProtoZombieWaveStartResponse>().res, late => Assert.Equal(hitPoints, late.resHp));
    }

    [Fact]
    public void Who_is_there_when_a_companion_is_called_grows_hardier()
    {
        const int Pike = 2;
        // A request names a hero by this number plus his id, so Pike is 8,000,000,002.
        const long FirstHero = 8_000_000_000;
        var tables = world.Server.Tables;
        tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!.iMaxHP = 70;
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 26, sParamVal = "40" });
        tables.CSVHeroInfo.Add(new() { iID = Pike, iListStaminaPerStar = [50] });
        tables.CSVHeroTeamPosUnlock.Add(new() { iID = 2, iUnlockLV = 1 });
        State.Nights = 1;
        edda.Player.Get<Roster>().Heroes.AddRange([new() { Id = 1, Action = new() { state = (int)HeroState.HERO_TEAM } }, new() { Id = Pike }]);
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        // With one companion the monsters came with 70. The second one raises their present and
        // their greatest hit points alike to 98, and the game hears of it in
        // ProtoMapResAttackResponse.
        edda.Do.C2SHeroInTeam(new() { heroId = FirstHero + Pike, type = 1, index = 2 });

        var late = edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos;
        Assert.Equal([(98, 98), (98, 98)], late.Select(static one => (one.resHp, one.mostHp)));
    }

    /// <summary>Those who wait at the edge of the plot keep nobody from it.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(30, true)]
    public void Once_the_first_have_fallen_their_host_can_mend(int wait, bool canMend)
    {
        // Nobody is struck down here. The first number of the habits decides the case: with 0 the
        // monsters are in the way at once, with 30 they still wait when the repair is asked for.
        world.Server.Tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!.iListClanDamage = [wait, 4, 2070];
        var lamp = Put(Lamp)[0];
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        State.Damage[lamp] = 5;
        // Damage and Beaten are both kept by serial, and one repair has to clear the two together.
        State.Beaten[lamp] = Lamp;
        edda.Do.ProtoRepairHomeTrapperRequest(new() { buildSrl = lamp });

        // What is whole again isn't written down as damaged in the morning.
        Assert.Equal((canMend, canMend), (State.Damage.Count == 0, State.Beaten.Count == 0));
    }

    /// <summary>On the first night nobody knows him yet. Each companion also counts for a level of his host.</summary>
    [Theory]
    [InlineData(0, 9, true, "101,101,415")]
    [InlineData(1, 8, false, "101,101,415")]
    [InlineData(1, 8, true, "461,461,415,471")]
    public void Companions_bring_old_acquaintances_upon_their_host(int nights, int level, bool hasCompany, string late)
    {
        const int Sturdy = 461, Acquaintance = 471, Last = 415, Pike = 2;
        var tables = world.Server.Tables;
        tables.CSVMonsterGenerator.AddRange(
            new[] { Sturdy, Acquaintance, Last }.Select(static kind => new CSV.CSVMonsterGenerator { iID = kind, iMaxHP = 70 }));
        tables.CSVZombieWaveConfig[0].sMonsters += $";{Last}#1";
        // Row 24 swaps Monster (101) for 461 from level 9 on: level 8 and one companion make 9,
        // level 8 alone doesn't. Row 23 ties 471 to hero 2, who is in the team, and 461 to hero 1,
        // who isn't, so only 471 is added. Before the first night is over, neither row has any
        // effect.
        tables.CSVZombieWaveParam.AddRange(
        [
            new() { iZombieWaveParamID = 15, sParamVal = $"{Last}" },
            new() { iZombieWaveParamID = 23, sParamVal = $"{Acquaintance}#{Pike};{Sturdy}#1" },
            new() { iZombieWaveParamID = 24, sParamVal = $"{Monster}#{Sturdy}#9" },
        ]);
        State.Nights = nights;
        edda.Player.Get<RoleState>().Level = level;
        if (hasCompany)
            edda.Player.Get<Roster>().Heroes.Add(new() { Id = Pike, Action = new() { state = (int)HeroState.HERO_TEAM } });
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());

        Assert.Equal(late, string.Join(',', edda.Map.Take<ProtoZombieWaveStartResponse>().res.Select(static walker => walker.resDataId)));
    }

    /// <summary>
    /// He hears beforehand who that is. Who wants one thing, or follows the others, leaves nobody his place. Somebody else comes last, also to
    /// who isn't armed.
    /// </summary>
    [Fact]
    public void Each_of_the_next_nights_brings_somebody_else_along()
    {
        const int Jogger = 402, Dog = 414, Lamplighter = 407, Landlord = 415, Trainer = 416;
        foreach (var (kind, habits) in new List<(int, List<int>)> { (Jogger, [0, 4, 2070]), (Dog, [0, 4, 2077]), (Lamplighter, [0, 2, 2075, Lamp]),
            (Landlord, [110, 4, 2070, Lamp]), (Trainer, [110, 4, 2070, Lamp]) })
            world.Server.Tables.CSVMonsterGenerator.Add(new() { iID = kind, iMaxHP = 50, iListClanDamage = habits });
        world.Server.Tables.CSVMonsterGenerator.Find(row => row.iID == Monster)!.iListClanDamage = [0, 4, 2070];
        world.Server.Tables.CSVZombieWaveConfig[0].sMonsters = $"{Monster}#2;{Lamplighter}#1;{Landlord}#1";
        // Each guest takes as many of the plain places as his number says: the jogger both, the
        // dog one of the two. Row 15 lets landlord and trainer fill the last place in turn.
        world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 14, sParamVal = $"{Jogger}#2;{Dog}#1" });
        world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 15, sParamVal = $"{Landlord};{Trainer}" });
        Put(Lamp);

        // Each row begins with the guest who is announced, 0 for nobody, followed by the monsters
        // in the order in which they come. After two guests the list is used up, so the fourth
        // night has none.
        foreach (int[] kinds in new int[][]
        {
            [0, Monster, Monster, Lamplighter, Landlord], [Jogger, Jogger, Jogger, Lamplighter, Trainer], [Dog, Monster, Dog, Lamplighter, Landlord],
            [0, Monster, Monster, Lamplighter, Trainer],
        })
        {
            world.Server.Feature<GmLines>().Run(edda.Player, "wave:1:10m");
            var guest = edda.Map.Take<ProtoZombieWaveStateResponse>().state.guest;
            edda.Do.ProtoZombieWaveStartRequest(new());
            Assert.Equal(kinds, edda.Map.Take<ProtoZombieWaveStartResponse>().res.Select(late => late.resDataId).Prepend(guest));
            edda.Do.ProtoZombieWaveEndRequest(new());
            edda.Map.Forget();
        }
    }

    /// <summary>Those who were announced already are told of anew. Later he takes his turn again.</summary>
    [Fact]
    public void Whoever_was_beaten_at_his_own_place_leaves_his_turn_to_somebody_else()
    {
        const int Sexton = 442, Driver = 443, Stoker = 445, SextonAtHisChurch = 154, DriverAtHisLorry = 156;
        // Each of the first two stands at his own place under one id and comes as a guest under
        // another. In these rows only sName ties the two together.
        foreach (var (kind, name) in new List<(int, string)>
            { (SextonAtHisChurch, "Sexton"), (DriverAtHisLorry, "Driver"), (Sexton, "Sexton"), (Driver, "Driver"), (Stoker, "Stoker") })
            world.Server.Tables.CSVMonsterGenerator.Add(new() { iID = kind, sName = name, iMaxHP = 50, iMonsterAI = kind });
        foreach (var row in new[] { 17, 18 })
            world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = row, sParamVal = $"{Driver};{Sexton};{Stoker}" });
        world.Server.Tables.CSVZombieWaveConfig[0].sMonsters = $"{Driver}#1";
        Put(Lamp);
        // The elements run from left to right, so each list is a sequence of steps. Driver is
        // announced and then beaten, Sexton takes his turn and comes, and the next turn is
        // Stoker's.
        Assert.Equal([Driver, Sexton, Sexton, Stoker], [Announce(), Beat(DriverAtHisLorry), Come(), Announce()]);
        State.Nights = 0;
        // With the nights back at 0, Driver leads again although he was beaten before. Beating
        // Sexton out of turn changes nothing yet, but once Driver falls too, the turn passes over
        // both to Stoker.
        Assert.Equal([Driver, Driver, Stoker, Stoker], [Announce(), Beat(SextonAtHisChurch), Beat(DriverAtHisLorry), Come()]);

        int Announce()
        {
            edda.Map.Forget();
            world.Server.Feature<GmLines>().Run(edda.Player, "wave:1:10m");
            return edda.Map.Take<ProtoZombieWaveStateResponse>().state.guest;
        }

        int Beat(int kind)
        {
            // Forgetting first makes sure that the state read below was sent for this kill. It is
            // sent even if the guest stays the same.
            edda.Map.Forget();
            world.Server.Raise(new Killed(edda.Player, kind));
            return edda.Map.Take<ProtoZombieWaveStateResponse>().state.guest;
        }

        int Come()
        {
            edda.Do.ProtoZombieWaveStartRequest(new());
            var who = edda.Map.Take<ProtoZombieWaveStartResponse>().res[0].resDataId;
            edda.Do.ProtoZombieWaveEndRequest(new());
            State.Nights++;
            return who;
        }
    }

    [Theory]
    [InlineData(false, false, 3)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 0)]
    public void Neighbours_thank_a_host_who_has_kept_everything(bool isLampLost, bool isPoor, int thanks)
    {
        world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 20, sParamVal = $"{Wood}#3#1;{Wood}#9#99" });
        Put(Lamp);
        // With long.MaxValue the host is poor whatever the clock says. He then gets no wood, but a
        // notice instead.
        State.PoorUntil = isPoor ? long.MaxValue : 0;
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        // Written by hand in place of a real loss; Destroyed holds the building's id, not its
        // serial.
        if (isLampLost)
            State.Destroyed.Add(Lamp);
        var before = new Bags(world.Server, edda.Player).CountOf(Wood);
        edda.Do.ProtoZombieWaveEndRequest(new());

        Assert.Equal(thanks, new Bags(world.Server, edda.Player).CountOf(Wood) - before);
        Assert.Equal(isPoor, edda.Map.TakeAll().OfType<ProtoNoticeMessageResponse>().Any(static notice => notice.content.Contains("beaten_soon")));
    }

    /// <summary>Those who are on their way to a home that grows warmer are joined by the others, whose turn it isn't.</summary>
    [Fact]
    public void After_the_nights_of_the_guests_all_but_the_first_take_turns()
    {
        var tables = world.Server.Tables;
        // One lamp gives luxury 5, which fits rows 1, 2 and 4; rows 3 and 5 begin at 10.
        tables.CSVZombieWaveConfig[0].iLuxuryMax = 9;
        foreach (var (id, least) in new[] { (2, 0), (3, 10), (4, 0), (5, 10) })
            tables.CSVZombieWaveConfig.Add(
                new() { iConfigID = id, iLuxuryMin = least, iLuxuryMax = 99, sStartPosition = "0#22", sMonsters = $"{Monster}#1" });
        // Two guests who take 0 places: they change no crowd, but nights 1 and 2 are theirs, and
        // both use row 2.
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 14, sParamVal = $"{Monster}#0;{Monster}#0" });
        Put(Lamp);
        List<int> rows = [];
        for (var night = 1; night < 7; night++)
        {
            State.Nights = night;
            State.Wave = null;
            // A time long past: with no wave under way, the steps in Pass then send a new one.
            State.NextTime = 1;
            Pass(0);
            rows.Add(State.Wave!.LuxuryLevel);
        }

        // The second lamp lifts the luxury to 10, and Built moves the wave that is already on its
        // way from row 2 to row 3.
        Put(Lamp);
        Build(0);
        Assert.Equal([2, 2, 4, 2, 4, 2, 3], rows.Append(State.Wave!.LuxuryLevel));
    }

    /// <summary>Pike stands on the world map.</summary>
    TestPlayer BefriendPike()
    {
        var pike = new TestPlayer(world, "Pike");
        // Each player has a list of his own, so the friendship is written on both sides.
        edda.Player.Get<FriendState>().Friends.Add(pike.Id);
        pike.Player.Get<FriendState>().Friends.Add(edda.Id);
        pike.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        return pike;
    }

    /// <summary>
    /// Minutes until the wave can be met, which is ten minutes after startTime. Ten minutes after
    /// setting out this gives -10 + 10 = 0, and with a start 4 minutes ahead 14. There must be a
    /// wave.
    /// </summary>
    int UntilArrival => (int)Math.Round((State.Wave!.startTime - world.Server.Clock.Now) / 60_000.0) + 10;

    /// <summary>
    /// Only raises the event; the building itself has to be placed with Put.
    /// </summary>
    void Build(int minutesLater)
    {
        world.Server.Clock.Advance(minutesLater * Minute);
        world.Server.Raise(new Built(edda.Player, Lamp));
    }

    void Pass(int minutes)
    {
        world.Server.Clock.Advance(minutes * Minute);
        world.Step(2);
    }

    /// <summary>
    /// Replaces whatever wave there is with one of row 1, without announcing it. For 41 minutes,
    /// 2,460 seconds, startTime lies 2,460,000 milliseconds back.
    /// </summary>
    void SetOut(int secondsAgo) => State.Wave = new() { LuxuryLevel = 1, startTime = world.Server.Clock.Now - secondsAgo * 1000L };

    /// <summary>
    /// Places the buildings side by side from x = 0 and returns their serials in the order of ids,
    /// so that an index into one fits the other. Each call begins at x = 0 again, and each id needs
    /// its row in the building table.
    /// </summary>
    long[] Put(params int[] ids)
    {
        var plot = new HomePlot(world.Tables, Home);
        return [.. ids.Select((id, x) => plot.Add(plot.Model(id)!, new Spot(x, 5)).buildSrl)];
    }
}
