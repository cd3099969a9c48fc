using System.Numerics;
using Game.ServerCore.pb;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed partial class FieldMapTests : IDisposable
{
    /// <summary>The serial of the first monster that the map's places don't hold.</summary>
    const long FirstBrought = 1_100_001;

    readonly ServerWorld world = new(AddTo);
    readonly TestPlayer edda;

    public FieldMapTests() => edda = new TestPlayer(world, "Edda");

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhoDiesLeavesABagAndIsBackWhenItsTimeHasCome()
    {
        edda.Give(Hatchet);
        var monster = edda.Visit(Bank).mapRes.Single(unit => unit.resId == Walker);
        Assert.Equal((1, Monster, 20, false), (monster.resType, monster.resDataId, monster.resHp, monster.isDone));

        // 12² / 12 for each blow, since nobody defends himself.
        edda.Strike(Walker);
        Assert.Equal(8, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos.Single().resHp);
        Assert.Null(edda.Map.Find<ProtoMapResItemUpdateResponse>());
        edda.Strike(Walker);
        Assert.Equal(0, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos.Single().resHp);
        Assert.Equal((Silver, 2),
            edda.Map.Take<ProtoMapResItemUpdateResponse>().item.Select(item => (item.itemId, item.itemCount)).Single());
        Assert.Equal(6, edda.Map.Take<ProtoUpdateExpAndLevelInfoResponse>().addExp);

        Assert.Equal(2, edda.Enter(Bank).mapRes.Single(unit => unit.resId == Walker).items.Single().itemCount);
        edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = Walker, scrInventoryType = 3 });
        Assert.Equal(0, edda.Map.Take<ProtoMapResItemUpdateResponse>().item.Single().itemCount);
        Assert.Equal(2, edda.Map.Take<ProtoUpdateSilverInfoResponse>().silver);

        Assert.True(edda.Enter(Bank).mapRes.Single(unit => unit.resId == Walker).isDone);
        world.Step(1800);
        Assert.False(edda.Enter(Bank).mapRes.Single(unit => unit.resId == Walker).isDone);
    }

    [Theory]
    [InlineData(8, false)]
    [InlineData(9, true)]
    public void TheMayorWalksFromLevelNine(int level, bool walks)
    {
        world.Server.Tables.CSVMonsterGenerator.Add(new() { iID = 121, iMaxHP = 20 });
        world.Server.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1011, iInMapSrl = 9, iDataType = 1, iDataId = 121 });
        edda.Player.Get<RoleState>().Level = level;
        Assert.Equal(walks, edda.Visit(Bank).mapRes.Exists(unit => unit.resDataId == 121));
    }

    [Fact]
    public void TheTownClerkIsInWhileTheMayorIsOut()
    {
        world.Tables.CSVMonsterGenerator.AddRange([new() { iID = 121, iMaxHP = 8, iRefreshTime = 1800 }, new() { iID = 159, iMaxHP = 8 }]);
        world.Tables.CSVMapResourceConfig.AddRange(
        [
            new() { iMapCopyID = 1011, iInMapSrl = 9, iDataType = 1, iDataId = 121 },
            new() { iMapCopyID = 1011, iInMapSrl = 11, iDataType = 1, iDataId = 159 },
        ]);
        edda.Player.Get<RoleState>().Level = 9;
        edda.Give(Hatchet);
        Assert.DoesNotContain(edda.Visit(Bank).mapRes, static unit => unit.resDataId == 159);
        edda.Strike(9);
        Assert.Contains(edda.Enter(Bank).mapRes, static unit => unit.resDataId == 159);
        world.Step(1800);
        Assert.DoesNotContain(edda.Enter(Bank).mapRes, static unit => unit.resDataId == 159);
    }

    [Theory]
    [InlineData(0, false, 20)]
    [InlineData(0, true, 20)]
    [InlineData(125, false, 20)]
    [InlineData(125, true, 360)]
    public void SomebodyWithASecondHalfWithstandsWhatAPlayerBrings(int secondHabits, bool isArmed, int health)
    {
        PlaceMayor(secondHabits);
        if (isArmed)
            edda.Give(Hatchet);
        Assert.Equal(health, VisitMayor());
    }

    [Fact]
    public void WhoeverHasFoughtHimInVainHasAnEasierFightWithABetterWeapon()
    {
        PlaceMayor(secondHabits: 125);
        edda.Give(Hatchet);
        var weapon = world.Tables.CSVWeapon.Find(static row => row.iWeaponID == Hatchet)!;
        weapon.iDamage -= 2;
        Assert.Equal(300, VisitMayor());

        // Without a blow between them he soon reckons with whatever comes.
        weapon.iDamage += 2;
        Assert.Equal(300, VisitMayor());
        weapon.iDamage += 4;
        Assert.Equal(360, VisitMayor());
        weapon.iDamage -= 4;
        edda.Strike(9);
        weapon.iDamage += 4;
        Assert.Equal(360, VisitMayor());
        weapon.iDamage += 14;
        Assert.Equal(450, VisitMayor());
    }

    void PlaceMayor(int secondHabits)
    {
        world.Tables.CSVGlobalParam.Add(new() { sKey = "SecondHalfVigour", sValue = "110#5;121#60" });
        world.Tables.CSVSkill.Add(new() { iSkillID = FieldTables.Swing, fSkillTotalTime = 2, iListBullets = [1] });
        world.Tables.CSVEvtBullet.Add(new() { iBulletID = 1 });
        world.Tables.CSVMonsterGenerator.Add(new() { iID = 121, iMaxHP = 20, iAI2 = secondHabits });
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1011, iInMapSrl = 9, iDataType = 1, iDataId = 121 });
        edda.Player.Get<RoleState>().Level = 9;
    }

    /// <summary>Answers the health that he has when the player arrives.</summary>
    int VisitMayor() => edda.Visit(Bank).mapRes.Single(static unit => unit.resId == 9).resHp;

    [Theory]
    [InlineData(12, Monster, false)]
    [InlineData(13, 131, true)]
    public void OthersMoveToAPlaceForAnOldHandAndFillItsBoxes(int level, int kind, bool areFilled)
    {
        world.Tables.CSVGlobalParam.Add(new() { sKey = $"Successors{Bank}", sValue = $"13;1;{Monster}#131" });
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1011, iInMapSrl = 10, iDataType = 1, iDataId = Monster });
        edda.Player.Get<RoleState>().Level = level;
        var units = edda.Visit(Bank).mapRes;
        Assert.Equal((Monster, kind), (KindOf(Walker), KindOf(10)));
        Assert.Equal(areFilled, units.Single(static unit => unit.resId == Cupboard).items.Exists(static item => item.itemId == Silver));

        int KindOf(long serial) => units.Single(unit => unit.resId == serial).resDataId;
    }

    /// <summary>Serials 20 and 21 take turns, and 22 is there on every visit but the first. One of the many is out each time.</summary>
    [Fact]
    public void NoVisitIsLikeTheLast()
    {
        world.Tables.CSVMapCopy.Find(static copy => copy.iMapID == Bank)!.sCollectRes = "20#20,21#21;22#22";
        foreach (var serial in Enumerable.Range(10, 13))
            world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1011, iInMapSrl = serial, iDataType = 1, iDataId = Monster });
        edda.Visit(Bank);
        string[] visits = [Come(), Come(), Come(), Come()];
        Assert.Equal(
            ["10,11,12,13,14,16,17,19,20,22", "10,12,13,15,16,18,19,21,22", "11,12,14,15,17,18,19,20,22", "10,11,13,14,15,16,17,18,21,22"], visits);

        // Whoever only steps out and in again finds all as it was.
        Assert.Equal(visits[3], StepIn());

        string Come()
        {
            edda.Player.Get<FieldState>().LastVisited = 901;
            return StepIn();
        }

        string StepIn()
        {
            edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
            return string.Join(',', edda.Enter(Bank).mapRes.Select(static unit => unit.resId).Where(static serial => serial is >= 10 and < 23));
        }
    }

    [Theory]
    [InlineData("", 20)]
    [InlineData("2:1", 21)]
    [InlineData("2:1,2:21", 20)]
    public void WhatThePlayerHasJustMetElsewhereWaitsForItsTurn(string met, int expected)
    {
        world.Tables.CSVMapCopy.Find(static copy => copy.iMapID == Bank)!.sCollectRes = "20#20,21#21";
        world.Tables.CSVMapResourceConfig.AddRange(
        [
            new() { iMapCopyID = 1011, iInMapSrl = 20, iDataType = 2, iDataId = 1 },
            new() { iMapCopyID = 1011, iInMapSrl = 21, iDataType = 2, iDataId = 21 },
        ]);
        edda.Player.Get<FieldState>().MetByTurns.AddRange(met.Split(','));
        edda.Player.Get<FieldState>().Maps[1011] = new FieldMap { Visits = 1 };
        Assert.Equal(expected, edda.Visit(Bank).mapRes.Single(static unit => unit.resId >= 20).resId);
    }

    /// <summary>A cupboard isn't empty because a willow had been felled there before the map was rebuilt.</summary>
    [Theory]
    [InlineData(2, 1, false)]
    [InlineData(1, Monster, false)]
    [InlineData(9, 41, true)]
    public void WhatIsNewOnAMapIsntUsedUp(int type, int kind, bool isDone)
    {
        var used = new ProtoMapResource { resId = Cupboard, resType = type, resDataId = kind, isDone = true };
        edda.Player.Get<FieldState>().Maps[1011] = new FieldMap { Units = { new FieldUnit { Resource = used, ReturnTime = long.MaxValue } } };
        Assert.Equal(isDone, edda.Visit(Bank).mapRes.Single(static unit => unit.resId == Cupboard).isDone);
    }

    [Theory]
    [InlineData(600, 588, 5, 588)]
    [InlineData(600, 588, 6, 594)]
    [InlineData(600, 588, 30, 600)]
    [InlineData(600, 300, 90, 500)]
    [InlineData(200, 188, 30, 188)]
    public void OnlyAGreatOneRecoversOnceHeIsLeftAloneAndNotFromEverything(int health, int beaten, int seconds, int left)
    {
        world.Tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!.iMaxHP = health;
        edda.Give(Hatchet);
        edda.Visit(Bank);
        edda.Strike(Walker);
        var walker = edda.Player.Get<FieldState>().Maps[1011].Units.Single(static unit => unit.Resource.resId == Walker).Resource;
        walker.resHp = beaten;
        for (var second = 0; second < seconds; second++)
            world.Step(1);
        Assert.Equal(left, walker.resHp);
    }

    [Fact]
    public void WhoComesBackToTheGameOnHisDoorstepGoesIn()
    {
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        Assert.Equal(0, edda.Player.Get<LocationState>().Entered);
        var state = edda.Return().Take<ProtoEnterMapResponse>().mapState;
        Assert.Equal((90, 2), (state.toMapId, state.state));
    }

    [Fact]
    public void APlaceComesForAPlayerWhoStepsOntoTheWorldMap()
    {
        world.Tables.CSVMapLimit.Add(new() { iMapID = Bank, iLongTime = 7200, iShortTime = 1800, sLevelCondition = "1;99", sPosition = "3#4" });

        // Another is for others. It stays away however long ago 1970 was.
        world.Tables.CSVMapLimit.Add(new() { iMapID = Bank + 1, iLongTime = 7200, iShortTime = 1800, sLevelCondition = "98;99", sPosition = "3#4" });
        world.Server.SetClock(new(2040, 1, 1, 12, 0, 0, default));
        Assert.Equal(0, Ask().Single().pastTime);
        world.Step(1801);
        Assert.Empty(Ask());
        world.Step(7100);
        Assert.Empty(Ask());
        world.Step(7200);
        Assert.Equal(0, Ask().Single().pastTime);

        // It waits for whoever has died there.
        edda.Visit(Bank);
        world.Step(1700);
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoDeathResquest(new());
        edda.Do.ProtoMapReviveRequest(new() { mapType = 2 });
        var place = Ask().Single();
        Assert.Equal(3600, place.durationTime - place.pastTime);

        List<PBRandomGameMap> Ask()
        {
            edda.Map.Forget();
            edda.Do.PBRandomGameMapListRequest(new());
            return edda.Map.Take<PBRandomGameMapListResponse>().gameMaps;
        }
    }

    [Theory]
    [InlineData(FieldTables.Walker, 1000)]
    [InlineData(FieldTables.Walker, Scratch)]
    [InlineData(Reeds, Swing)]
    [InlineData(77, Swing)]
    public void BlowsThatCannotBeAreNotCounted(long unit, int skill)
    {
        edda.Give(Hatchet);
        edda.Visit(Bank);
        edda.Strike(unit, skill);
        Assert.Null(edda.Map.Find<ProtoMapResAttackResponse>());
    }

    [Theory]
    [InlineData(Bank, 1, null)]
    [InlineData(Bank, 2, null)]
    [InlineData(Bank, 5, "txt_server_no_vehicle")]
    [InlineData(107, 1, "txt_server_way_needs_level")]
    [InlineData(108, 1, "txt_server_no_vehicle")]
    [InlineData(Lake, 1, "txt_server_map_gone")]
    [InlineData(77, 1, "txt_server_cannot_set_out")]
    public void JourneysNeedAWayThatThePlayerCanGo(int goal, int walkType, string? refusal)
    {
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        edda.Do.ProtoMapMoveRequest(new() { goMapId = goal, walkType = walkType });
        Assert.Equal(refusal, edda.Map.Find<ProtoNoticeMessageResponse>()?.content);
        Assert.Equal(refusal is null, edda.Map.Find<ProtoMapMoveResponse>()?.mapState is { state: 1 } state && state.toMapId == goal);
    }

    [Fact]
    public void WhoIsStillOnTheWayCantEnterButCanRunTheRest()
    {
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        edda.Do.ProtoMapMoveRequest(new() { goMapId = Bank, walkType = 1 });
        Assert.Equal(15000, edda.Map.Take<ProtoMapMoveResponse>().mapState.arriveTime, 20.0);
        edda.Do.ProtoMapFarmEnterRequest(new() { mapId = Bank });
        Assert.Equal("txt_server_not_arrived", edda.Map.Take<ProtoNoticeMessageResponse>().content);

        world.Step(8);
        edda.Do.ProtoMapMoveRequest(new() { goMapId = Bank, walkType = 2 });
        Assert.Equal(0, edda.Map.Take<ProtoMapMoveResponse>().mapState.state);
        Assert.Equal(95, edda.Map.Take<ProtoUpdatephysicalPowerResponse>().curPhysicalPower);

        // Hurrying when the way is over costs nothing and is no mistake.
        edda.Do.ProtoMapMoveRequest(new() { goMapId = Bank, walkType = 2 });
        Assert.Equal(0, edda.Map.Take<ProtoMapMoveResponse>().mapState.state);
        Assert.Null(edda.Map.Find<ProtoUpdatephysicalPowerResponse>());
        Assert.Equal(1011, edda.Enter(Bank).stageId);
    }

    [Fact]
    public void OnlySoManyMonstersComeAsTheTablesSend()
    {
        edda.Give(Hatchet);
        edda.Visit(Bank);
        world.Tables.CSVSceneSpawnMonster.Add(new() { iMapID = Bank, iListMonsterTeamID = [1] });
        world.Tables.CSVSpawnMonster.Add(new() { iMonsterTeamID = 1, sMonsterIDAndNum = $"{Monster}#2" });
        Assert.Equal((0, 2, 0), (Ask(131), Ask(Monster), Ask(Monster)));

        // After a lost link a monster that was killed stays away for its time, and the other one goes on after the player.
        Kill(FirstBrought);
        edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = FirstBrought, scrInventoryType = 3 });
        edda.Map.Forget();
        Assert.DoesNotContain(edda.Enter(Bank).mapRes, unit => unit.resId >= FirstBrought);
        Assert.Equal(FirstBrought + 1, edda.Map.Take<S2CAddMonsterResource>().monster.Single().resId);
        Assert.Equal(0, Ask(Monster));
        world.Step(1800);
        edda.Enter(Bank);
        Assert.Equal(1, Ask(Monster));

        // The next visit has its events from the beginning, whoever fell in the last.
        foreach (var monster in edda.Map.Take<S2CAddMonsterResource>().monster)
            Kill(monster.resId);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        edda.Enter(Bank);
        Assert.Equal(2, Ask(Monster));

        // Nobody comes to a player who is sent elsewhere until his game has left the last map, where the same numbers may be taken.
        world.Server.Feature<GmLines>().Run(edda.Player, $"map:{Bank}");
        Assert.Equal(0, Ask(Monster));
        edda.Enter(Bank);
        Assert.Equal(2, Ask(Monster));

        int Ask(int id)
        {
            edda.Map.Forget();
            edda.Do.C2SAddMonsterResource(new() { pos = new Pos { x = 3, y = 4 }, monster = { new Pair { key = id, value = 50 } } });
            return edda.Map.Find<S2CAddMonsterResource>()?.monster.Count ?? 0;
        }
    }

    [Theory]
    [InlineData(1, 480, false)]
    [InlineData(2, 479, false)]
    [InlineData(2, 480, true)]
    public void SomeSpareBeginners(int level, int played, bool comes)
    {
        edda.Visit(Bank);
        edda.Player.Get<RoleState>().Level = level;
        edda.Player.Get<PlayTime>().Seconds = played;
        world.Tables.CSVSceneSpawnMonster.Add(new() { iMapID = Bank, iInitialState = 2, iListMonsterTeamID = [1] });
        world.Tables.CSVSpawnMonster.Add(new() { iMonsterTeamID = 1, sMonsterIDAndNum = $"{Monster}#1" });
        edda.Do.C2SAddMonsterResource(new() { pos = new Pos { x = 3, y = 4 }, monster = { new Pair { key = Monster, value = 1 } } });
        Assert.Equal(comes, edda.Map.Find<S2CAddMonsterResource>() is not null);
    }

    [Theory]
    [InlineData(12, true, Monster)]
    [InlineData(13, true, 131)]
    [InlineData(13, false, Monster)]
    public void ARaidWakesStrongerOnesForAnOldHand(int level, bool isRaid, int kind)
    {
        const int homeOfAStranger = 5;
        edda.Visit(Bank);
        edda.Player.Get<RoleState>().Level = level;
        if (isRaid)
            world.Tables.CSVMapConfig.Single(static map => map.iMapID == Bank).iMapType = homeOfAStranger;
        world.Tables.CSVGlobalParam.Add(new() { sKey = $"Successors{Bank}", sValue = $"13;0;{Monster}#131" });
        world.Tables.CSVSceneSpawnMonster.Add(new() { iMapID = Bank, iListMonsterTeamID = [1] });
        world.Tables.CSVSpawnMonster.Add(new() { iMonsterTeamID = 1, sMonsterIDAndNum = $"{Monster}#1" });
        edda.Do.C2SAddMonsterResource(new() { pos = new Pos { x = 3, y = 4 }, monster = { new Pair { key = Monster, value = 1 } } });
        Assert.Equal(kind, edda.Map.Take<S2CAddMonsterResource>().monster.Single().resDataId);
    }

    [Fact]
    public void WhoeverIsSentToATakenPlaceStandsBesideIt()
    {
        edda.Visit(Bank);
        world.Tables.CSVSceneSpawnMonster.Add(new() { iMapID = Bank, iListMonsterTeamID = [1] });
        world.Tables.CSVSpawnMonster.Add(new() { iMonsterTeamID = 1, sMonsterIDAndNum = $"{Monster}#2" });
        var first = Send();
        var second = Send();
        Assert.Equal((3, 4), (first.X, first.Y));
        Assert.InRange(Vector2.Distance(first, second), 1, 1.5f);

        Vector2 Send()
        {
            edda.Map.Forget();
            edda.Do.C2SAddMonsterResource(new() { pos = new Pos { x = 3, y = 4 }, monster = { new Pair { key = Monster, value = 1 } } });
            var place = edda.Map.Take<S2CAddMonsterResource>().monster.Single().pos;
            return new(place[0], place[1]);
        }
    }

    [Fact]
    public void AFightGoesOnWhereThePlayerHasBrokenItOff()
    {
        edda.Give(Hatchet);
        edda.Visit(Bank);
        edda.Strike(Walker);
        var foe = new ProtoMapFoe { resId = Walker, place = new Pos { x = 4, z = 5 }, isHunting = true };
        edda.Do.C2SMapStand(new() { stand = new() { place = new Pos { x = 3, z = 5 }, facing = new Dir { x = 1 }, foes = { foe } } });
        var back = edda.Enter(Bank);
        Assert.Equal((8, 3, 4), (HealthIn(back), back.stand!.place.x, back.stand.foes.Single().place.x));

        // Once nobody is after him any more, they recover as before.
        edda.Do.C2SMapStand(new());
        back = edda.Enter(Bank);
        Assert.Equal((20, null), (HealthIn(back), back.stand));

        // Nor does it go on when he has got away.
        edda.Do.C2SMapStand(new() { stand = new() { place = new Pos { x = 3 }, facing = new Dir() } });
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        Assert.Null(edda.Enter(Bank).stand);

        static int HealthIn(ProtoMapFarmEnterResponse map) => map.mapRes.Single(unit => unit.resId == Walker).resHp;
    }

    [Fact]
    public void TheDeadDoNotPileUp()
    {
        world.Tables.CSVWeapon.ForEach(weapon => weapon.fAttackTimesPerDurability = 0);
        edda.Give(Hatchet);
        var before = edda.Visit(Bank).mapRes.Count;
        world.Server.Feature<GmLines>().Run(edda.Player, $"monster:{Monster}:0:0:60");
        for (var i = 0; i < 60; i++)
            Kill(FirstBrought + i);
        Assert.Equal(before + 40, edda.Enter(Bank).mapRes.Count);
    }

    void Kill(long monster)
    {
        for (var blow = 0; blow < 2; blow++)
        {
            world.Step(1);
            edda.Strike(monster);
        }
    }
}
