using Game.ServerCore.pb;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class WaveTests : IDisposable
{
    const int Lamp = 1, Fence = 2, Crate = 3;
    const int Minute = 60;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVHomeBuildModel.AddRange(
        [
            new() { iBuildID = Lamp, iType = 5, iSize = 1, iLuxury = 5, iMaxHP = 10 },
            new() { iBuildID = Fence, iType = 5, iSize = 1, iFunctionType = (int)BuildingFunction.Fence, sFunctionParam = "10;1", iMaxHP = 10 },
            new() { iBuildID = Crate, iType = 5, iSize = 1, iLuxury = 5 },
        ]);
        tables.CSVZombieWaveConfig.Clear();
        tables.CSVZombieWaveConfig.Add(
            new() { iConfigID = 1, iLuxuryMax = 99, iDestroyLimit = 10, sStartPosition = "0#22", sMonsters = $"{Monster}#2" });
        tables.CSVZombieWaveParam.Clear();
        foreach (var (id, value) in new[] { (1, "150"), (3, "10"), (4, "30"), (5, "20"), (6, $"{Lamp}"), (7, "5"),
            (8, "15"), (9, "48"), (10, "11"), (12, "14"), (13, "4") })
            tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = id, sParamVal = value });
    });

    readonly TestPlayer edda;

    public WaveTests() => edda = new TestPlayer(world, "Edda");

    HomeState Home => edda.Player.Get<HomeState>();

    WaveState State => edda.Player.Get<WaveState>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_wave_on_its_way_can_neither_be_begun_nor_ended()
    {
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
        request.builds.AddRange(Put(Crate, Fence, Fence, Lamp, Lamp, Lamp));
        Home.Find(request.builds[3])!.MakingFunction = new() { itemProduction = { new() { itemId = Silver, itemCount = 3 } } };
        world.Tables.CSVAchievement.Add(new() { iAchieveType = 1, iBaseType = 10, sParamValue = $"{Silver}#9" });
        SetOut(41 * Minute);
        edda.Do.ProtoZombieWaveEndRequest(request);

        var record = edda.Map.Take<ProtoZombieWaveEndResponse>().attackRecord!;
        Assert.Equal([(Lamp, 2)], record.drops.Select(item => (item.itemId, item.itemCount)));
        Assert.Equal([Crate, Fence, Fence, Lamp], Home.Buildings.TakeLast(4).Select(building => building.buildId));
        Assert.Equal([0, 10], request.builds.Skip(1).Take(2).Select(serial => Home.Find(serial)!.trapFunction!.hp));
        Assert.Equal(3, edda.Player.Get<AchievementState>().Counts[1]);
        Assert.Null(State.Wave);
    }

    /// <summary>Those who know him take it with them, but for half of what it was made of.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_the_very_first_beat_down_their_host_can_mend(bool isFirst)
    {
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
        Assert.Equal(isFirst ? 0 : 2, new Bags(world.Server, edda.Player).CountOf(Silver));
        if (!isFirst)
            return;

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
        edda.Do.ProtoZombieWaveStartRequest(new());
        var late = edda.Map.Take<ProtoZombieWaveStartResponse>().res;
        Assert.Equal(2, late.Count);

        // A guest's number names him alone.
        Assert.All(late, monster => Assert.Null(world.Server.Players.Find(monster.resId)));
        Assert.Null(edda.Map.Find<ProtoZombieWaveStartResponse>());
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

    [Fact]
    public void A_host_who_lies_dead_reads_how_a_visit_went_once_he_is_up_at_home()
    {
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoZombieWaveEndRequest(new());
        Assert.Null(edda.Map.Take<ProtoZombieWaveEndResponse>().attackRecord);

        edda.Do.ProtoDeathResquest(new());
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        Assert.Single(edda.Map.Take<ProtoPlayerHomeLandResponse>().attackRecordList);
    }

    [Fact]
    public void Nobody_has_lived_through_a_wave_that_found_nothing_to_come_for()
    {
        Put(Crate);
        State.IsFirst = true;
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());

        Assert.Null(edda.Map.Find<ProtoZombieWaveStartResponse>());
        Assert.All(edda.Map.TakeAll().OfType<ProtoZombieWaveEndResponse>(), answer => Assert.Null(answer.attackRecord));
        Assert.Null(State.Wave);
        Assert.True(State.IsFirst);
        Assert.Empty(edda.Player.Get<AchievementState>().Counts);
    }

    [Fact]
    public void Only_the_very_first_set_out_before_the_hammer_has_rested()
    {
        Put(Lamp);
        Build(0);
        Build(0);
        Pass(0);
        Assert.NotNull(State.Wave);

        State.Wave = null;
        Build(149);
        Build(4);
        Pass(4);
        world.Server.Raise(new Rearranged(edda.Player));
        Pass(4);
        Assert.Null(State.Wave);
        Pass(2);
        Assert.NotNull(State.Wave);
    }

    [Fact]
    public void The_second_come_soon_after_the_very_first_and_are_more()
    {
        world.Server.Tables.CSVZombieWaveConfig.Add(
            new() { iConfigID = 2, iLuxuryMax = 99, sStartPosition = "0#22", sMonsters = $"{Monster}#3" });
        Put(Lamp);
        Build(0);
        Pass(0);
        Assert.Equal(1, State.Wave!.LuxuryLevel);

        foreach (var pause in new[] { 15, 150 })
        {
            Pass(10);
            edda.Do.ProtoZombieWaveStartRequest(new());
            edda.Do.ProtoZombieWaveEndRequest(new());
            Pass(pause - 1);
            Assert.Null(State.Wave);
            Pass(1);
            Assert.Equal(2, State.Wave!.LuxuryLevel);
        }
    }

    /// <summary>The second come the night after, and those after them a night later still, of whom nobody needs to know yet.</summary>
    [Theory]
    [InlineData(true, 48)]
    [InlineData(false, 0)]
    public void Who_knows_the_late_is_told_a_day_before_when_the_next_come(bool isFirst, int minutes)
    {
        TellNight(1);
        Put(Lamp);
        Build(0);
        State.IsFirst = isFirst;
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());
        Pass(2);
        Assert.Null(State.Wave);
        edda.Map.Forget();
        TellNight(47);
        var told = edda.Map.Take<ProtoZombieWaveStateResponse>().state.startTime;
        Assert.InRange((told - world.Server.Clock.Now) / 60_000 + 10, minutes == 0 ? long.MinValue : minutes - 4, minutes);
        if (minutes == 0)
            return;

        // They do set out then.
        Pass((int)((told - world.Server.Clock.Now) / 60_000) + 1);
        Assert.InRange(State.Wave!.startTime - told, 0, Minute * 1000);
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
        tables.CSVZombieWaveConfig[0].sMonsters += $";{Joiner}#1;{Follower}#2";
        if (!isNew)
            tables.CSVZombieWaveConfig.Insert(0, new() { iConfigID = 2 });
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 11, sParamVal = "24;30;40" });
        tables.CSVWeapon.AddRange([new() { iWeaponID = Bat, iDamage = held }, new() { iWeaponID = Axe, iDamage = carried }]);
        tables.CSVEquipment.Add(new() { iEquipID = Coat, iArmor = worn });
        var own = edda.Player.Get<Belongings>();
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
        edda.Player.Get<Belongings>().Pocket = [new() { itemId = Bat }];
        Put(Lamp);

        foreach (var kind in new[] { areSturdy ? Sturdy : Monster, Monster })
        {
            world.Server.Feature<GmLines>().Run(edda.Player, "wave:1:10m");
            edda.Do.ProtoZombieWaveStartRequest(new());
            Assert.All(edda.Map.Take<ProtoZombieWaveStartResponse>().res, late => Assert.Equal(kind, late.resDataId));
            edda.Do.ProtoZombieWaveEndRequest(new());
            edda.Map.Forget();
        }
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
        world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 14, sParamVal = $"{Jogger}#2;{Dog}#1" });
        world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 15, sParamVal = $"{Landlord};{Trainer}" });
        Put(Lamp);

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

    /// <summary>Nobody comes sooner than in ten minutes, unless the night would be over by then; and he stays for a while.</summary>
    [Theory]
    [InlineData(31, 31)]
    [InlineData(5, 10)]
    [InlineData(48, 10)]
    [InlineData(46, 10)]
    [InlineData(40, 6)]
    [InlineData(39, 5)]
    [InlineData(37, 37)]
    public void The_first_and_the_second_come_in_the_dark(int untilDark, int untilFirst)
    {
        TellNight(untilDark);
        Put(Lamp);
        Build(0);
        Pass(0);
        Assert.Equal(untilFirst, UntilArrival);

        // Whoever builds on and on until then doesn't keep them away.
        Pass(untilFirst);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());
        var minutes = untilFirst;
        for (; State.Wave is null; minutes++)
        {
            Build(1);
            Pass(0);
        }

        Assert.InRange((minutes + UntilArrival - untilDark) % 48, 0, 11);
        Assert.InRange(minutes + UntilArrival - untilFirst, 48 - 11, 48 + 11);
    }

    [Theory]
    [InlineData(20, false)]
    [InlineData(4, true)]
    [InlineData(44, true)]
    [InlineData(30, false)]
    public void Those_on_their_way_come_at_once_when_their_host_calls_them_in_the_dark(int untilDark, bool doesCome)
    {
        Put(Lamp);
        TellNight(untilDark);
        SetOut(2 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());

        Assert.Equal(doesCome ? 0 : 8, UntilArrival);
        Assert.Equal(0, State.Wave!.monsterAppearTime);
    }

    [Theory]
    [InlineData(25, 0)]
    [InlineData(60, 1)]
    [InlineData(100, 2)]
    public void Who_is_at_home_hears_once_a_night_that_nobody_comes(int untilNext, int nights)
    {
        Put(Lamp);
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        edda.Do.C2SUdpCheckMove(new() { curpos = new Pos() });
        TellNight(30);
        State.NextTime = world.Server.Clock.Now + untilNext * Minute * 1000L;
        State.IsFirst = false;
        edda.Map.Forget();

        for (var minute = 0; minute < 100 && State.Wave is null; minute++)
            Pass(1);
        Assert.Equal(nights, edda.Map.TakeAll().OfType<ProtoNoticeMessageResponse>().Count());
    }

    [Theory]
    [InlineData(2, 1, true)]
    [InlineData(2, 0, false)]
    [InlineData(1, 1, false)]
    public void In_some_nights_that_seem_to_be_over_somebody_turns_up_by_himself(int known, int level, bool doTheyCome)
    {
        const int Nights = 20;
        world.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 22, sParamVal = $"{Monster}#1" });
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        edda.Do.C2SUdpCheckMove(new() { curpos = new Pos() });
        edda.Player.Get<RoleState>().Level = level;
        TellNight(30);
        State.Nights = known;
        for (var minute = 0; minute < Nights * 48; minute++)
            Pass(1);

        var strangers = edda.Map.TakeAll().OfType<S2CAddMonsterResource>().Sum(static told => told.monster.Count);
        Assert.InRange(strangers, doTheyCome ? 1 : 0, doTheyCome ? Nights - 1 : 0);
    }

    [Fact]
    public void Who_has_another_sun_after_a_restart_is_met_in_its_night()
    {
        TellNight(20);
        Put(Lamp);
        Build(0);
        Pass(0);
        Assert.Equal(20, UntilArrival);

        Pass(15);
        TellNight(30);
        Pass(0);
        Assert.Equal(30, UntilArrival);
        Pass(25);
        TellNight(5);
        Assert.Equal(5, UntilArrival);
    }

    /// <summary>Also those who are only known to come; and nobody can sleep past them.</summary>
    [Theory]
    [InlineData(true, 25, 5)]
    [InlineData(true, 48, 1)]
    [InlineData(false, 25, 5)]
    [InlineData(false, 48, 1)]
    public void A_night_that_a_sleeper_has_brought_nearer_brings_them_with_it(bool haveSetOut, int slept, int left)
    {
        Put(Lamp);
        TellNight(30);
        State.IsFirst = haveSetOut;
        State.NextTime = world.Server.Clock.Now + (haveSetOut ? 0 : 15 * Minute * 1000);
        Pass(0);
        Assert.Equal(haveSetOut, State.Wave is not null);

        edda.Do.ProtoZombieWaveStateRequest(new() { untilDark = left * Minute, slept = slept * Minute });
        Pass(0);
        Assert.Equal(left, UntilArrival);
    }

    [Fact]
    public void Whoever_sleeps_from_visit_to_visit_brings_the_next_nearer()
    {
        Put(Lamp);
        TellNight(30);
        State.IsFirst = false;
        State.NextTime = world.Server.Clock.Now + 150 * Minute * 1000L;
        edda.Do.ProtoZombieWaveStateRequest(new() { untilDark = 2 * Minute, slept = 28 * Minute });

        Assert.Equal(122, (int)Math.Round((State.NextTime - world.Server.Clock.Now) / 60_000.0));
    }

    /// <summary>He has called the very first in a little before nightfall, and the second are to come the night after.</summary>
    [Fact]
    public void Whoever_sleeps_until_the_next_evening_is_met_by_the_second()
    {
        Put(Lamp);
        TellNight(2);
        State.IsFirst = true;
        State.NextTime = 1;
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());
        Pass(0);
        edda.Do.ProtoZombieWaveStateRequest(new() { untilDark = 31 * Minute, slept = 19 * Minute });
        Pass(0);
        edda.Do.ProtoZombieWaveStateRequest(new() { untilDark = 2 * Minute, slept = 29 * Minute });
        Pass(0);

        Assert.Equal(2, UntilArrival);
    }

    [Fact]
    public void A_home_that_grows_warm_enough_for_more_of_them_need_not_wait_for_its_turn()
    {
        var tables = world.Server.Tables.CSVZombieWaveConfig;
        tables[0].iLuxuryMax = 9;
        tables.Add(new() { iConfigID = 2, iLuxuryMin = 10, iLuxuryMax = 99, sStartPosition = "0#22", sMonsters = $"{Monster}#4" });
        Put(Lamp);
        State.NextTime = world.Server.Clock.Now + 150 * Minute * 1000L;
        Build(0);
        Put(Lamp);
        Build(0);
        Pass(6);

        Assert.Equal(2, State.Wave!.LuxuryLevel);
    }

    /// <summary>They hurry, and come in the next night only when too little is left of this one.</summary>
    [Theory]
    [InlineData(-20, 0)]
    [InlineData(3, 14)]
    [InlineData(8, 14)]
    [InlineData(12, 48)]
    public void More_of_them_come_in_the_night_in_which_a_home_has_grown_warm_enough(int sinceDusk, int arrival)
    {
        world.Server.Tables.CSVZombieWaveConfig.Add(
            new() { iConfigID = 2, iLuxuryMin = 10, iLuxuryMax = 99, sStartPosition = "0#22", sMonsters = $"{Monster}#4" });
        TellNight(sinceDusk > 0 ? 48 - sinceDusk : -sinceDusk);
        Put(Lamp);
        State.NextTime = world.Server.Clock.Now + 90 * Minute * 1000L;
        Put(Lamp);
        Build(0);
        var minutes = sinceDusk;
        for (; State.Wave is null; minutes++)
            Pass(1);

        Assert.Equal(2, State.Wave.LuxuryLevel);
        Assert.InRange(minutes + UntilArrival, arrival, arrival + 1);
    }

    [Theory]
    [InlineData(false, false, 3)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 0)]
    public void Neighbours_thank_a_host_who_has_kept_everything(bool isLampLost, bool isPoor, int thanks)
    {
        world.Server.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 20, sParamVal = $"{Wood}#3#1;{Wood}#9#99" });
        Put(Lamp);
        State.PoorUntil = isPoor ? long.MaxValue : 0;
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        if (isLampLost)
            State.Destroyed.Add(Lamp);
        var before = new Bags(world.Server, edda.Player).CountOf(Wood);
        edda.Do.ProtoZombieWaveEndRequest(new());

        Assert.Equal(thanks, new Bags(world.Server, edda.Player).CountOf(Wood) - before);
    }

    /// <summary>Those who are on their way to a home that grows warmer are joined by the others, whose turn it isn't.</summary>
    [Fact]
    public void After_the_nights_of_the_guests_all_but_the_first_take_turns()
    {
        var tables = world.Server.Tables;
        tables.CSVZombieWaveConfig[0].iLuxuryMax = 9;
        foreach (var (id, least) in new[] { (2, 0), (3, 10), (4, 0), (5, 10) })
            tables.CSVZombieWaveConfig.Add(
                new() { iConfigID = id, iLuxuryMin = least, iLuxuryMax = 99, sStartPosition = "0#22", sMonsters = $"{Monster}#1" });
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 14, sParamVal = $"{Monster}#0;{Monster}#0" });
        Put(Lamp);
        List<int> rows = [];
        for (var night = 1; night < 7; night++)
        {
            State.Nights = night;
            State.Wave = null;
            State.NextTime = 1;
            Pass(0);
            rows.Add(State.Wave!.LuxuryLevel);
        }

        Put(Lamp);
        Build(0);
        Assert.Equal([2, 2, 4, 2, 4, 2, 3], rows.Append(State.Wave!.LuxuryLevel));
    }

    [Fact]
    public void A_home_that_has_long_been_warm_enough_is_noticed_once_its_owner_is_there()
    {
        Put(Lamp);
        Pass(4);
        Assert.Null(State.Wave);
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        Pass(0);
        Assert.NotNull(State.Wave);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_comes_before_company_has_been_gone_for_a_minute(bool isOnItsWay)
    {
        var pike = BefriendPike();
        foreach (var player in (TestPlayer[])[edda, pike])
        {
            player.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
            player.Do.C2SUdpCheckMove(new() { curpos = new Pos() });
        }

        Put(Lamp);
        pike.Player.Get<HomeState>().Buildings.AddRange(Home.Buildings);
        var pikes = pike.Player.Get<WaveState>();
        State.NextTime = pikes.NextTime = world.Server.Clock.Now + 10 * Minute * 1000;
        if (isOnItsWay)
            SetOut(0);
        edda.Map.Forget();

        Pass(8);
        Assert.Equal(isOnItsWay, State.Wave is not null);
        Pass(2);
        Pass(2);
        Assert.Null(State.Wave);
        Assert.Null(pikes.Wave);
        var told = edda.Map.TakeAll();
        Assert.Single(told.OfType<ProtoNoticeMessageResponse>());
        Assert.Equal(isOnItsWay, told.OfType<ProtoZombieWaveStateResponse>().LastOrDefault()?.state.startTime == 0);

        pike.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        world.Step(Minute - 5);
        Assert.Null(State.Wave);
        world.Step(10);
        Assert.NotNull(State.Wave);
        Assert.NotNull(pikes.Wave);
    }

    [Fact]
    public void Friends_are_turned_away_while_the_late_are_there()
    {
        var pike = BefriendPike();
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        edda.Do.C2SUdpCheckMove(new() { curpos = new Pos() });
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Map.Forget();

        Assert.False(IsLetIn(pike));
        Assert.False(IsLetIn(pike));
        Assert.Single(edda.Map.TakeAll().OfType<ProtoNoticeMessageResponse>());
        Pass(21);
        Assert.False(IsLetIn(pike));

        // They don't wait for ever for an owner who has fled.
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        Assert.True(IsLetIn(pike));
    }

    [Fact]
    public void A_wave_that_arrives_while_a_friend_is_on_his_way_waits()
    {
        var pike = BefriendPike();
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        Assert.True(IsLetIn(pike));
        edda.Do.ProtoZombieWaveStartRequest(new());
        Assert.Null(edda.Map.Find<ProtoZombieWaveStartResponse>());
        Assert.Null(State.Wave);
    }

    /// <summary>Pike stands on the world map.</summary>
    TestPlayer BefriendPike()
    {
        var pike = new TestPlayer(world, "Pike");
        edda.Player.Get<FriendState>().Friends.Add(pike.Id);
        pike.Player.Get<FriendState>().Friends.Add(edda.Id);
        pike.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        return pike;
    }

    bool IsLetIn(TestPlayer guest)
    {
        guest.Map.Forget();
        guest.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        return guest.Map.Find<ProtoPlayerHomeLandResponse>() is not null;
    }

    int UntilArrival => (int)Math.Round((State.Wave!.startTime - world.Server.Clock.Now) / 60_000.0) + 10;

    void TellNight(int minutes) => edda.Do.ProtoZombieWaveStateRequest(new() { untilDark = minutes * Minute });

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

    void SetOut(int secondsAgo) => State.Wave = new() { LuxuryLevel = 1, startTime = world.Server.Clock.Now - secondsAgo * 1000L };

    long[] Put(params int[] ids)
    {
        var plot = new HomePlot(world.Tables, Home);
        return [.. ids.Select((id, x) => plot.Add(plot.Model(id)!, new Spot(x, 5)).buildSrl)];
    }
}
