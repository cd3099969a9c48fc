/*
 * Tests in which night a wave of the late arrives, and what a builder, a sleeper, a guest or an
 * early call does to that. Tests count in minutes of a day that has 48, while the server's clock
 * runs in milliseconds. TellNight tells the server how far off dusk is; where it isn't called, the
 * pauses alone decide. A wave's startTime lies ten minutes before its arrival, and UntilArrival
 * gives the minutes to the latter. Tests set State directly to reach a situation, then let the
 * server act on it with Pass.
 */
using System.Numerics;
using Game.ServerCore.pb;
using static Server.Tests.FieldTables;

namespace Server.Tests;

/// <summary>In which nights a wave comes, and how it is put off or called in.</summary>
partial class WaveTests
{
    [Fact]
    public void Nobody_has_lived_through_a_wave_that_found_nothing_to_come_for()
    {
        Put(Crate);
        State.IsFirst = true;
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());

        // A Crate alone draws nobody, so the start gets no answer and the end no record. IsFirst
        // has to stay set, or the very first wave would be used up without anybody having come.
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
        // From here on changes to the home hold the wave off. Four minutes after the last hammer
        // are too few, and so are four after Rearranged, which starts the rest anew; six are
        // enough.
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
    public void Whoever_builds_while_the_hour_of_the_next_stands_on_his_clock_doesnt_put_it_back()
    {
        Put(Lamp);
        TellNight(12);
        State.IsFirst = false;
        State.NextTime = world.Server.Clock.Now + 3 * Minute * 1000;
        Pass(0);
        var told = State.Foretold;
        Build(0);
        Pass(0);

        Assert.NotEqual(0, told);
        Assert.Equal(told, State.Foretold);
    }

    [Fact]
    public void The_second_come_soon_after_the_very_first_and_are_more()
    {
        // Row 2 leaves iLuxuryMin at zero, so one lamp doesn't shut it out; still the very first
        // wave has to take row 1.
        world.Server.Tables.CSVZombieWaveConfig.Add(
            new() { iConfigID = 2, iLuxuryMax = 99, sStartPosition = "0#22", sMonsters = $"{Monster}#3" });
        Put(Lamp);
        Build(0);
        Pass(0);
        Assert.Equal(1, State.Wave!.LuxuryLevel);

        // The next is due fifteen minutes after the first wave and 150 after the second, and a
        // minute less must bring nobody. No night has been told, so it needn't wait for the dark.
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
        // startTime is ten minutes before the arrival, hence the + 10: the next must arrive in 44
        // to 48 minutes. A startTime of 0 comes out far below zero, which is why the other row has
        // no lower bound.
        Assert.InRange((told - world.Server.Clock.Now) / 60_000 + 10, minutes == 0 ? long.MinValue : minutes - 4, minutes);
        if (minutes == 0)
            return;

        // They do set out then.
        Pass((int)((told - world.Server.Clock.Now) / 60_000) + 1);
        Assert.InRange(State.Wave!.startTime - told, 0, Minute * 1000);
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
        // Dark is the latest minute after dusk for the second wave, FirstDark that for the first.
        // With 40 minutes to the next dusk, 8 of the night are gone, and 6 are left until minute
        // 14; with 39 it is 5. With 37 only 3 would be left, so they wait for the next dusk.
        const int Day = 48, Dark = 11, FirstDark = 14;
        var start = world.Server.Clock.Now;
        TellNight(untilDark);
        Put(Lamp);
        Build(0);
        Pass(0);
        Assert.Equal(untilFirst, UntilArrival);

        // Whoever builds on and on until then doesn't keep them away.
        Pass(untilFirst);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());
        while (State.Wave is null)
        {
            Build(1);
            Pass(0);
        }

        // Both arrivals are counted in minutes from start. The second must fall within 11 minutes
        // after a dusk, and 34 to 59 minutes after the first, which is the following night.
        var second = (int)Math.Round((world.Server.Clock.Now - start) / 60_000.0) + UntilArrival;
        Assert.InRange((second - untilDark) % Day, 0, Dark);
        Assert.InRange(second - untilFirst, Day - FirstDark, Day + Dark);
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
        // Two of the ten minutes on the road are over, which leaves 8 if the call changes nothing.
        // Four minutes before dusk and four after it (44) are near enough to the dark; 30 is
        // already 18 minutes past dusk.
        SetOut(2 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());

        Assert.Equal(doesCome ? 0 : 8, UntilArrival);
        Assert.Equal(0, State.Wave!.monsterAppearTime);
    }

    /// <summary>
    /// Dusk falls after 30 and after 78 minutes. A wave due at 25 comes in the first night, so
    /// there is nothing to tell; one due at 60 leaves the first night quiet, and one due at 100
    /// leaves both.
    /// </summary>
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
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void Hosts_hear_only_at_first_that_the_late_come_every_night(int nights, bool isTold)
    {
        State.Nights = nights;
        TellNight(30);
        Put(Lamp);
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Map.Forget();
        edda.Do.ProtoZombieWaveEndRequest(new());

        Assert.Equal(isTold, edda.Map.TakeAll().OfType<ProtoNoticeMessageResponse>().Any(static notice => notice.noticeType == Unhurried));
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
        // Two known nights and level 1 are both needed. Parameter 22 names one monster, so a sum
        // of 1 to 19 means that somebody came, but not one for each of the twenty nights.
        Assert.InRange(strangers, doTheyCome ? 1 : 0, doTheyCome ? Nights - 1 : 0);
    }

    [Fact]
    public void Nobody_turns_up_as_soon_as_the_others_have_gone_because_he_was_due_before()
    {
        world.Tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 22, sParamVal = $"{Monster}#1" });
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        edda.Do.C2SUdpCheckMove(new() { curpos = new Pos() });
        edda.Player.Get<RoleState>().Level = 1;
        TellNight(44);
        State.Nights = 2;
        Pass(0);
        Assert.NotEqual(0, State.StragglerTime);

        // Puts his time a minute ahead, so that it runs out while the wave is there. Once the wave
        // is gone, that time must have been dropped and not be caught up on.
        State.StragglerTime = world.Server.Clock.Now + Minute * 1000;
        SetOut(10 * Minute);
        Pass(2);
        State.Wave = null;
        Pass(0);
        Assert.Null(edda.Map.Find<S2CAddMonsterResource>());
    }

    [Fact]
    public void Who_has_another_sun_after_a_restart_is_met_in_its_night()
    {
        TellNight(20);
        Put(Lamp);
        Build(0);
        Pass(0);
        Assert.Equal(20, UntilArrival);

        // Five of the twenty minutes are left when another dusk is told, and the arrival has to
        // move out to 30. After 25 more, a dusk in 5 minutes agrees with what is left, so nothing
        // shifts.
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
        // With IsFirst set and NextTime now, the wave exists after one pass; otherwise it is due
        // in 15 minutes and State.Wave is still null.
        State.IsFirst = haveSetOut;
        State.NextTime = world.Server.Clock.Now + (haveSetOut ? 0 : 15 * Minute * 1000);
        Pass(0);
        Assert.Equal(haveSetOut, State.Wave is not null);

        // After 25 of the 30 minutes 5 are left. In the other rows 48 are slept, longer than it
        // was to dusk, and the arrival must still lie ahead.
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

        // The minutes slept are taken off the wait: 150 - 28 = 122.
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
        // The hours are carried on by hand: 2 + 48 - 19 = 31 minutes to the next dusk, then 31 -
        // 29 = 2. The second wave belongs to that dusk, and no sleep may carry her past it.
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
        // One lamp has to stay within row 1, and two have to reach the 10 of row 2. Reaching the
        // higher row is what overrides the wait of 150 minutes; the six at the end let the hammer
        // rest.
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
        // TellNight counts to the next dusk, so 3 minutes after dusk is told as 45 before the
        // next.
        TellNight(sinceDusk > 0 ? 48 - sinceDusk : -sinceDusk);
        Put(Lamp);
        State.NextTime = world.Server.Clock.Now + 90 * Minute * 1000L;
        Put(Lamp);
        Build(0);
        // Counts from dusk, so 14 is the last arrival in this night and 48 the next dusk. From
        // minute 12 the hammer's rest alone runs past 14, so they come at 48.
        var minutes = sinceDusk;
        for (; State.Wave is null; minutes++)
            Pass(1);

        Assert.Equal(2, State.Wave.LuxuryLevel);
        Assert.InRange(minutes + UntilArrival, arrival, arrival + 1);
    }

    [Theory]
    [InlineData(47)]
    [InlineData(3)]
    public void More_of_them_wait_for_the_next_night_when_some_have_been_there_in_this_one(int untilDark)
    {
        world.Server.Tables.CSVZombieWaveConfig.Add(
            new() { iConfigID = 2, iLuxuryMin = 10, iLuxuryMax = 99, sStartPosition = "0#22", sMonsters = $"{Monster}#4" });
        TellNight(untilDark);
        Put(Lamp);
        State.NextTime = 1;
        SetOut(10 * Minute);
        edda.Do.ProtoZombieWaveStartRequest(new());
        edda.Do.ProtoZombieWaveEndRequest(new());
        Put(Lamp);
        Build(0);
        // Twelve minutes are more than the hammer's rest, so it is the earlier wave that keeps
        // these away. With 3 minutes to dusk that one came before dark and still counts for this
        // night.
        for (var minute = 0; minute < 12; minute++)
            Pass(1);

        Assert.Null(State.Wave);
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

    /// <summary>
    /// Nobody calls a guest away, but his host's late don't mind company. A minute after the visit his own set out from where they had said.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guests_own_late_wait_until_he_is_home(bool isOnItsWay)
    {
        const int Announced = 7;
        var pike = BefriendPike();
        Put(Lamp);
        pike.Player.Get<HomeState>().Buildings.AddRange(Home.Buildings);
        State.NextTime = world.Server.Clock.Now + 10 * Minute * 1000;
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        if (isOnItsWay)
            SetOut(0);
        State.NextStart = Announced;
        Visit(pike, pike);
        Visit(edda, pike);
        edda.Map.Forget();
        pike.Player.Get<WaveState>().NextTime = State.NextTime;

        Pass(11);
        Assert.Null(State.Wave);
        Assert.NotNull(pike.Player.Get<WaveState>().Wave);
        var told = edda.Map.TakeAll();
        Assert.Single(told.OfType<ProtoNoticeMessageResponse>(), static notice => notice.content == "txt_server_wave_put_off");
        // A wave under way is called off with a startTime of 0. For one that wasn't, the
        // comparison is false both when no state was sent and when it held another time.
        Assert.Equal(isOnItsWay, told.OfType<ProtoZombieWaveStateResponse>().LastOrDefault()?.state.startTime == 0);

        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        // The minute after the visit is tried from both sides: 55 seconds are too few, 65 enough.
        world.Step(Minute - 5);
        Assert.Null(State.Wave);
        world.Step(10);
        Assert.NotNull(State.Wave);
        Assert.Equal(Announced, State.NextStart);
    }

    /// <summary>A minute after a visit they are where they would have been, or near enough that their host can make ready. Later it is too light.</summary>
    [Theory]
    [InlineData(1, 6)]
    [InlineData(7, 4)]
    [InlineData(20, 34)]
    public void A_short_visit_doesnt_put_off_the_night(int minutes, int untilArrival)
    {
        var pike = BefriendPike();
        Put(Lamp);
        TellNight(9);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        // They would arrive in 10 minutes, one after dusk. After 2 + 1 + 1 minutes 6 are left, as
        // without a visit. After 2 + 7 + 1 none would be, so the host is given 4. After 23 it is
        // 14 minutes past dusk, and the next dusk is 57 - 23 = 34 away.
        SetOut(0);
        State.NextTime = world.Server.Clock.Now + 150 * Minute * 1000;
        Pass(2);
        Visit(pike, pike);
        Visit(edda, pike);

        Pass(minutes);
        Assert.Null(State.Wave);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        Pass(1);
        // Without a wave the foretold start counts. Either lies ten minutes before the arrival,
        // hence the - 10 below, which gives a negative number for those already on the road.
        var start = State.Wave?.startTime ?? State.Foretold;
        Assert.Equal(untilArrival - 10, (int)Math.Round((start - world.Server.Clock.Now) / 60_000.0));
    }

    /// <summary>Friends come in among the late, to stand by their host. While he is out nobody gets past them, but they don't wait for ever.</summary>
    [Fact]
    public void Friends_come_in_among_the_late_if_their_host_is_there()
    {
        var pike = BefriendPike();
        Put(Lamp);
        SetOut(10 * Minute);
        Visit(edda, edda);
        Assert.True(IsLetIn(pike));
        edda.Do.ProtoZombieWaveStartRequest(new());
        Assert.NotNull(edda.Map.Find<ProtoZombieWaveStartResponse>());
        Assert.True(IsLetIn(pike));

        pike.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        edda.Map.Forget();
        Assert.False(IsLetIn(pike));
        Assert.False(IsLetIn(pike));
        Assert.Single(edda.Map.TakeAll().OfType<ProtoNoticeMessageResponse>());
        // After 21 minutes the friend gets in although his host hasn't come back.
        Pass(21);
        Assert.True(IsLetIn(pike));
    }

    /// <summary>His host's game leads them. Each of the two hears what the other has struck, and gets his share of whom both have beaten.</summary>
    [Fact]
    public void A_guest_fights_the_late_at_his_hosts_side()
    {
        var pike = BefriendPike();
        Put(Lamp);
        SetOut(10 * Minute);
        Visit(edda, edda);
        Visit(pike, edda);
        Array.ForEach([edda, pike], static fighter => fighter.Give(Hatchet));
        edda.Do.ProtoZombieWaveStartRequest(new());
        var late = edda.Map.Take<ProtoZombieWaveStartResponse>().res;
        var first = late[0];
        Lead(new() { resId = first.resId, place = new Vector3(3, 0, 4) }, new() { resId = late[1].resId, place = new(), isHidden = true });
        Assert.Equal(first.resId, Assert.Single(pike.Map.Take<S2CUdpAddUserScreen>().monsterlist).monsterSrl);
        pike.Map.Forget();
        Lead(new ProtoMapFoe { resId = first.resId, place = new Vector3(5, 0, 4), isFighting = true, speed = 2 });
        Assert.Equal(new Vector3(5, 0, 4), (Vector3)pike.Map.Take<S2CUdpMoveByDespos>().moveMonsters.poslist[0]);
        edda.Do.C2SFoeSkill(new() { resId = first.resId, skillId = 1, facing = new() { x = 1 }, place = new Vector3(6, 0, 4) });
        Assert.Equal(new Vector3(6, 0, 4), (Vector3)pike.Map.Take<S2CUdpBroadcastUseSkill>().pos);
        Lead(new ProtoMapFoe { resId = first.resId, place = new Vector3(5, 0, 4), facing = Vector3.UnitX });
        Assert.Equal(Vector3.UnitX, (Vector3)pike.Map.Take<S2CUdpMonsterStop>().dir);

        var before = pike.Player.Get<RoleState>().Experience;
        // One blow mustn't be enough, or Pike would have no part in it. His is the last, and his
        // experience is compared with what he had before both.
        edda.Strike(first.resId);
        Assert.InRange(pike.Map.Take<S2CUdpFightActionResult>().results[0].hp, 1, first.resHp - 1);
        edda.Map.Forget();
        pike.Strike(first.resId);
        Assert.Equal(0, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos[0].resHp);
        Assert.True(pike.Player.Get<RoleState>().Experience > before);

        // When their host has gone, nobody leads them.
        Lead(new ProtoMapFoe { resId = late[^1].resId, place = new() });
        // The last of them was shown to Pike just above, so that there is somebody to take off his
        // screen when the host leaves.
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        Assert.Contains(late[^1].resId, pike.Map.Take<S2CUdpRemoveUserScreen>().monsterkeys);

        void Lead(params ProtoMapFoe[] foes)
        {
            var stand = new ProtoMapStand { place = new(), facing = new() };
            stand.foes.AddRange(foes);
            edda.Do.C2SMapStand(new() { stand = stand });
        }
    }

    /// <summary>He sees which walls are cracked and which lamps are out, and that they have been mended.</summary>
    [Fact]
    public void A_guest_sees_what_the_late_have_done_to_his_hosts_home()
    {
        var pike = BefriendPike();
        var lamps = Put(Lamp, Lamp);
        SetOut(10 * Minute);
        Visit(edda, edda);
        edda.Do.ProtoZombieWaveStartRequest(new());
        Visit(pike, edda);
        world.Step(2);
        // What he is told on arriving is dropped, so the checks below see only what a change
        // brings.
        pike.Map.Forget();

        State.Damage[lamps[0]] = 1;
        world.Step(2);
        Assert.Equal(lamps[0], Assert.Single(pike.Map.Take<S2CFriendsDamage>().builds).buildSrl);
        edda.Do.ProtoZombieWaveBuildingInfoRequest(new() { putOut = lamps[1] });
        world.Step(2);
        Assert.Equal([lamps[1]], pike.Map.Take<S2CFriendsDamage>().putOut);
        // That all is mended is told by a message with an empty list; when nothing has changed
        // since, none is sent.
        State.Damage.Clear();
        world.Step(2);
        Assert.Empty(pike.Map.Take<S2CFriendsDamage>().builds);
        world.Step(2);
        Assert.Null(pike.Map.Find<S2CFriendsDamage>());
    }

    [Fact]
    public void Who_comes_last_is_as_hardy_as_those_who_face_him()
    {
        const int Landlord = 415;
        var tables = world.Server.Tables;
        tables.CSVMonsterGenerator.Add(new() { iID = Landlord, iMaxHP = 70 });
        tables.CSVZombieWaveConfig[0].sMonsters = $"{Landlord}#1";
        tables.CSVZombieWaveParam.AddRange(
            [new() { iZombieWaveParamID = 15, sParamVal = $"{Landlord}" }, new() { iZombieWaveParamID = 21, sParamVal = "10;10;10" }]);
        tables.CSVEvtBullet.Add(new() { iBulletID = 1, sRotationRange = "0" });
        tables.CSVSkill.Add(new() { iSkillID = FieldTables.Swing, iListBullets = [1], fSkillTotalTime = 1 });
        var pike = BefriendPike();
        Put(Lamp);
        SetOut(10 * Minute);
        Visit(edda, edda);
        Visit(pike, edda);
        edda.Give(Hatchet);
        edda.Do.ProtoZombieWaveStartRequest(new());
        var last = edda.Map.Take<ProtoZombieWaveStartResponse>().res[0];
        edda.Map.Forget();
        // resHp was given while two were at home. With Pike gone the most it can have is halved,
        // with him back it is whole again, and edda has to be told each time.
        pike.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        Assert.Equal(last.resHp / 2, Health());
        Visit(pike, edda);
        Assert.Equal(last.resHp, Health());

        int Health() => Assert.Single(edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos).mostHp;
    }

    /// <summary>
    /// Lands and then reports a place. A player who visits himself comes home, which is how a host
    /// is made to be there.
    /// </summary>
    static void Visit(TestPlayer guest, TestPlayer host)
    {
        guest.Do.ProtoPlayerHomeLandRequest(new() { playerId = host.Id });
        guest.Do.C2SUdpCheckMove(new() { curpos = new Pos() });
    }

    /// <summary>
    /// Drops older messages before asking, or an earlier welcome would count as a new one. It
    /// reports no place afterwards, unlike Visit.
    /// </summary>
    bool IsLetIn(TestPlayer guest)
    {
        guest.Map.Forget();
        guest.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        return guest.Map.Find<ProtoPlayerHomeLandResponse>() is not null;
    }

    /// <summary>
    /// Leaves slept at 0, so the sun is told without anybody having slept. 48 minutes mean that
    /// dusk is just now.
    /// </summary>
    void TellNight(int minutes) => edda.Do.ProtoZombieWaveStateRequest(new() { untilDark = minutes * Minute });
}
