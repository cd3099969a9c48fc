using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class SharedMapTests : IDisposable
{
    readonly ServerWorld world = new(AddTo);
    readonly TestPlayer edda;
    readonly TestClient battle;

    public SharedMapTests()
    {
        edda = new TestPlayer(world, "Edda");
        edda.Give(Hatchet);
        battle = Enter(edda);
    }

    SharedMap Map => world.Server.Feature<SharedMaps>().Of(edda.Player)!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void EverybodySeesWhoAndWhatIsThere()
    {
        var scene = battle.Take<S2CEnterScene>();
        Assert.Equal((Lake, 50001002, false), (scene.mapId, scene.collectResList.Single().resId, scene.collectResList.Single().done));
        Assert.Equal(Monster, battle.Take<S2CUdpAddUserScreen>().monsterlist.Single().monsterId);

        var pike = new TestPlayer(world, "Pike");
        var other = Enter(pike);
        var newcomer = battle.Take<S2CUdpAddUserScreen>().rolelist.Single();
        Assert.Equal("Pike", newcomer.playerName);
        Assert.DoesNotContain(newcomer.attrs, static value => value.type == (int)EAttrType.Infect);
        Assert.Equal(["Edda", "Pike"], other.Take<S2CUdpAddUserScreen>().rolelist.Select(player => player.playerName));

        Move(other, 1, 1);
        Assert.Equal(pike.Id, battle.Take<S2CUdpRoleMove>().roleid);
        Assert.Null(other.Find<S2CUdpRoleMove>());
        new NodeModuleProxy(other).C2SPlayerLeaveScene(new());
        world.Step(1);
        Assert.Equal([pike.Id], battle.Take<S2CUdpRemoveUserScreen>().roleids);
    }

    [Theory]
    [InlineData(9, 131)]
    [InlineData(10, Monster)]
    [InlineData(15, Monster)]
    [InlineData(16, 131)]
    public void WhoIsOnAMapDependsOnWhoOpensIt(int level, int kind)
    {
        using var other = new ServerWorld(static tables =>
        {
            AddTo(tables);
            tables.CSVGlobalParam.Add(new() { sKey = $"Predecessors{Lake}", sValue = $"10;{Monster}#131" });
            tables.CSVGlobalParam.Add(new() { sKey = $"Successors{Lake}", sValue = $"16;0;{Monster}#131" });
            tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 50001, iInMapSrl = 10, iDataType = 1, iDataId = Monster, sPosInfo = "0#0#0" });
        });
        var visitor = new TestPlayer(other, "Edda");
        visitor.Player.Get<RoleState>().Level = level;
        Enter(visitor);
        var natives = other.Server.Feature<SharedMaps>().Of(visitor.Player)!.Monsters;
        Assert.Equal(kind, natives.All[^1].Kind.iID);
        Assert.Equal((false, level >= 10), (natives.AreTooStrongFor(level + 1), natives.AreTooStrongFor(9)));
    }

    [Fact]
    public void ManySmallStepsCarryNoFurtherThanOneLeap()
    {
        for (var step = 1; step <= 257; step++)
            Move(battle, 3.9f * step, 0);
        Assert.InRange(Map.Find(edda.Player)!.Place.X, 3, 4);
        Assert.Equal(3.9f, battle.Take<S2CUdpRoleStop>().pos.x);
    }

    [Fact]
    public void NobodyIsHurtAtFirstOrByFriendsAndABurstOfHitsCountsAsOne()
    {
        var pike = new TestPlayer(world, "Pike");
        Enter(pike);
        Map.Monsters.All.Single().Health = 0;
        world.Tables.CSVSkill.Add(new() { iSkillID = Swing, fCtrlLimitTime = 1 });
        Hit(pike.Id);
        Assert.Null(battle.Find<S2CUdpFightActionResult>());
        world.Step(10);
        for (var hit = 0; hit < 20; hit++)
            Hit(pike.Id);
        Assert.Equal(pike.Player.Get<VitalState>().Health, battle.Take<S2CUdpFightActionResult>().results.Single().hp);
        Assert.Null(battle.Find<S2CUdpFightActionResult>());

        edda.Player.Get<FriendState>().Friends.Add(pike.Id);
        world.Step(10);
        Hit(pike.Id);
        Assert.Null(battle.Find<S2CUdpFightActionResult>());
    }

    [Fact]
    public void NobodyIsHurtBehindTheLoadingPictureNorWithinAMomentAfterIt()
    {
        var pike = new TestPlayer(world, "Pike");
        var his = pike.EnterShared(Lake, isLoading: true);
        Map.Monsters.All.Single().Health = 0;
        world.Step(20);
        Hit(pike.Id);
        Move(his, Map.Find(pike.Player)!.Place.X, Map.Find(pike.Player)!.Place.Z);
        world.Step(2);
        Hit(pike.Id);
        Assert.Null(battle.Find<S2CUdpFightActionResult>());
        world.Step(2);
        Hit(pike.Id);
        Assert.Equal(pike.Id, battle.Take<S2CUdpFightActionResult>().results.Single().fighterinfo.dataid);
    }

    [Fact]
    public void AGameThatNeverSaysThatItHasLoadedProtectsNobodyForLong()
    {
        var pike = new TestPlayer(world, "Pike");
        pike.EnterShared(Lake, isLoading: true);
        Map.Monsters.All.Single().Health = 0;
        world.Step(59);
        Hit(pike.Id);
        Assert.Null(battle.Find<S2CUdpFightActionResult>());
        world.Step(4);
        Hit(pike.Id);
        Assert.Equal(pike.Id, battle.Take<S2CUdpFightActionResult>().results.Single().fighterinfo.dataid);
    }

    [Fact]
    public void WhoeverStrikesAnotherPlayerIsProtectedNoLonger()
    {
        world.Step(10);
        Map.Monsters.All.Single().Health = 0;
        var pike = new TestPlayer(world, "Pike");
        pike.Give(Hatchet);
        var his = Enter(pike);
        Hit(pike.Id);
        Assert.Null(battle.Find<S2CUdpFightActionResult>());

        Hit(his, pike, edda.Id);
        Assert.Equal(edda.Id, battle.Take<S2CUdpFightActionResult>().results.Single().fighterinfo.dataid);
        world.Step(1);
        Hit(pike.Id);
        Assert.Equal(pike.Id, battle.Take<S2CUdpFightActionResult>().results.Single().fighterinfo.dataid);
    }

    [Fact]
    public void WaysLeadAroundWalls()
    {
        var ground = new Ground(new() { sPosInfo = "1#1#0", sListServerCollider = ["6", "6", "0#5#1", "6", "6", "6"] });
        List<Vector3> way = [];
        Vector3 from = new(-2.5f, 0, -2.5f), goal = new(-2.5f, 0, 2.5f);
        Assert.False(ground.IsClear(from, goal));
        Assert.True(ground.FindWay(from, goal, 0, way));
        Assert.All(way.Prepend(from).Zip(way), leg => Assert.True(ground.IsClear(leg.First, leg.Second)));
        Assert.InRange(Vector3.Distance(way[^1], goal), 0, 1);
        Assert.False(new Ground(new() { sPosInfo = "1#1#0", sListServerCollider = ["6", "6", "0#6", "6", "6", "6"] })
            .FindWay(from, goal, 0, []));
    }

    [Fact]
    public void WhatFallsBeyondTheBorderLiesBeforeIt()
    {
        var ground = new Ground(new() { sPosInfo = "1#1#0", sListServerCollider = [.. Enumerable.Repeat("20", 20)] });
        var place = ground.KeepInland(new(9, 0, -1));
        Assert.True(ground.IsInland(place));
        Assert.Equal(-1, place.Z);
    }

    [Fact]
    public void WaysLeadAroundACarAndOutOfIt()
    {
        var ground = new Ground(new() { sPosInfo = "1#1#0", sListServerCollider = ["6", "6", "6", "6", "6", "6"] });
        ground.Close(Vector3.Zero, new(0.6f, 1.6f), 90);
        float[] steps = [-2.5f, -1.5f, -0.5f, 0.5f, 1.5f, 2.5f];
        Assert.Equal([true, false, false, false, false, true], steps.Select(x => ground.IsFree(new(x, 0, 0.5f))));
        Assert.Equal([true, true, false, false, true, true], steps.Select(z => ground.IsFree(new(0.5f, 0, z))));
        List<Vector3> way = [];
        Assert.True(ground.FindWay(new(0.5f, 0, 0.5f), new(0.5f, 0, -2.5f), 0, way));
        Assert.True(ground.IsFree(way[^1]));
    }

    [Fact]
    public void WhatLiesAroundAChestAtTheBorderLeadsNobodyOffTheMap()
    {
        world.Tables.CSVMapResourceConfig.Add(
            new() { iMapCopyID = 50001, sPosInfo = "0.5#0.5#0", sListServerCollider = [.. Enumerable.Repeat("40", 40)] });
        world.Server.Feature<SharedMaps>().Close(Map);
        Enter(edda);
        const float Border = 6.5f;
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(Map.Around(new Vector3(Border - 0.1f, 0, 0), 1).X, 0, Border));
    }

    [Fact]
    public void NobodyWalksThroughAChest()
    {
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 50001, sPosInfo = "0.5#0.5#0", sListServerCollider = ["20"] });
        world.Server.Feature<SharedMaps>().Close(Map);
        Enter(edda);
        Assert.Equal([true, false, false, true], new[] { 3.3f, 3.8f, 4.2f, 4.7f }.Select(x => Map.Ground.IsFree(new(x, 0, 0))));
    }

    [Fact]
    public void SomeGroundIsSafe()
    {
        var ground = new Ground(new() { sPosInfo = "1#1#0", sListServerCollider = ["1#0#-2#1"] });
        float[] places = [-1.5f, -0.5f, 0.5f, 1.5f];
        Assert.Equal([false, true, true, false], places.Select(x => ground.IsSafe(new(x, 0, 0))));
        Assert.Equal([true, true, true, false], places.Select(x => ground.IsFree(new(x, 0, 0))));
    }

    [Fact]
    public void SafeGroundSheltersNobodyWhoHasJustStruckAnother()
    {
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 50001, sPosInfo = "1#1#0", sListServerCollider = ["2#0#-2"] });
        world.Server.Feature<SharedMaps>().Close(Map);
        var pike = new TestPlayer(world, "Pike");
        pike.Give(Hatchet);
        var hers = Enter(edda);
        var his = Enter(pike);
        Map.Monsters.All.Single().Health = 0;
        world.Step(10);
        var striker = Map.Find(edda.Player)!;
        striker.Place = new(-1.5f, 0, 0);
        Map.Find(pike.Player)!.Place = new(-0.5f, 0, 0);
        Hit(hers, edda, pike.Id);
        Assert.Equal(pike.Id, his.Take<S2CUdpFightActionResult>().results.Single().fighterinfo.dataid);

        striker.Place = new(0.5f, 0, 0);
        Hit(hers, edda, pike.Id);
        Assert.Null(his.Find<S2CUdpFightActionResult>());
        Hit(his, pike, edda.Id);
        Assert.Equal(edda.Id, his.Take<S2CUdpFightActionResult>().results.Single().fighterinfo.dataid);
        world.Step(10);
        Hit(his, pike, edda.Id);
        Assert.Null(his.Find<S2CUdpFightActionResult>());
    }

    [Fact]
    public void AMonsterComesCloserStrikesAndFalls()
    {
        world.Step(10);
        var move = battle.Take<S2CUdpMoveByDespos>().moveMonsters;
        Assert.Equal((1, 8f), (move.aiState, move.poslist[0].z));
        for (var step = 0; step < 40 && battle.Find<S2CUdpFightActionResult>() is null; step++)
            world.Step(0.25);
        var hit = battle.Take<S2CUdpFightActionResult>().results.Single();
        Assert.Equal((edda.Id, -10, 90), (hit.fighterinfo.dataid, hit.damage, hit.hp));

        Hit(move.uniqueId);
        Hit(move.uniqueId);
        Assert.Equal(8, battle.Take<S2CUdpFightActionResult>().results.Single().hp);
        Assert.Equal(0, battle.Take<S2CUdpFightActionResult>().results.Single().hp);
        battle.Take<S2CUdpAddPickupScreen>();
        new NodeModuleProxy(battle).C2SPickupItem(new() { pickUpSrl = battle.Take<S2CUdpAddPickupScreen>().pickuplist.Single().pickUpSrl });
        battle.Take<S2CUdpRemovePickupScreen>();
        Assert.Equal(2, edda.Map.Take<ProtoUpdateSilverInfoResponse>().silver);
    }

    [Fact]
    public void AMonsterAnswersABlowHoweverFarItIsFromHome()
    {
        Map.Monsters.All.Single().Health = 0;
        world.Step(10);
        var monster = Map.Monsters.Spawn(Monster, new Vector3(0, 0, 90))!;
        monster.Place = new Vector3(0, 0, 1);
        world.Step(0.25);
        Assert.Null(monster.Enemy);
        Hit(monster.Serial);
        world.Step(1);
        Assert.NotNull(monster.Enemy);
    }

    [Theory]
    [InlineData(100, 8, false)]
    [InlineData(300, 2, false)]
    [InlineData(300, 8, true)]
    public void SomebodyGreatGoesForWhoShootsAtHimForAWhileWhoeverElseStrikes(int health, float distance, bool isHeld)
    {
        var pike = new TestPlayer(world, "Pike");
        Enter(pike);
        var marksman = Map.Find(edda.Player)!;
        var other = Map.Find(pike.Player)!;
        var monster = Map.Monsters.All.Single();
        monster.Kind.iMaxHP = health;
        marksman.Place = monster.Place + Vector3.UnitX * distance;
        monster.Answer(marksman, 0);
        monster.Answer(other, 4000);
        Assert.Same(isHeld ? marksman : other, monster.Enemy);
        monster.Answer(other, 5000);
        monster.Answer(marksman, 6000);
        monster.Answer(other, 7000);
        Assert.Same(other, monster.Enemy);
    }

    /// <summary>Else a team could beat the Ferryman twice before the gates close, and be rewarded twice.</summary>
    [Theory]
    [InlineData(SharedMap.OfAll, 1)]
    [InlineData(SharedMap.OfTeam, 0)]
    public void OthersFollowWithinAQuarterOfAnHourButATeamMeetsNobodyTwice(int mapType, int standing)
    {
        world.Tables.CSVMapConfig.Single(static map => map.iMapID == Lake).iMapType = mapType;
        var monster = Map.Monsters.All.Single();
        monster.Health = 1;
        monster.Place = Map.Find(edda.Player)!.Place;
        Hit(monster.Serial);
        Assert.False(monster.IsUp);
        world.Step(16 * 60);
        Assert.Equal(standing, Map.Monsters.All.Count);
    }

    [Theory]
    [InlineData(0, 30)]
    [InlineData(60, 0)]
    public void AMonsterTurnsFromWhoFallsToWhoStandsAndOnlyTheWeakDieAtOnce(int weakTime, int secondsLeft)
    {
        world.Tables.CSVCharacter[0].iNearDeathTime = 30;
        var pike = new TestPlayer(world, "Pike");
        var his = Enter(pike);
        world.Step(10);
        var monster = Map.Monsters.All.Single();
        monster.Enemy = Map.Find(edda.Player);
        edda.Player.Get<VitalState>().WeakTime = weakTime;
        edda.Player.Get<VitalState>().Health = 0;
        his.Forget();
        world.Step(0.25);
        Assert.Same(Map.Find(pike.Player), monster.Enemy);
        var fall = his.Take<S2CUdpFightActionResult>().results.Single();
        Assert.Equal((edda.Id, 0), (fall.fighterinfo.dataid, fall.hp));
        Assert.InRange(fall.deathTime - world.Server.Clock.Now, secondsLeft * 1000 - 250, secondsLeft * 1000);
    }

    [Fact]
    public void AllWhoHaveStruckAMonsterLearnFromItAndEarnForTheWatch()
    {
        world.Tables.CSVMapConfig.Single(map => map.iMapID == Lake).iMapType = SharedMap.OfClan;
        var always = "00:00-24:00";
        world.Tables.CSVClanActivity.Add(new()
        {
            iActivityID = 1,
            iMapId = Lake,
            sWeek1 = always,
            sWeek2 = always,
            sWeek3 = always,
            sWeek4 = always,
            sWeek5 = always,
            sWeek6 = always,
            sWeek7 = always,
        });
        var members = new[] { "Ben", "Pike", "Odd" }.Select(name => new TestPlayer(world, name)).ToList();
        foreach (var member in members)
        {
            member.Give(Hatchet);
            world.Server.Feature<GmLines>().Run(member.Player, "clan:Oars");
        }

        var links = members.ConvertAll(Enter);
        var map = world.Server.Feature<SharedMaps>().Of(members[0].Player)!;
        world.Server.Feature<GmLines>().Run(members[0].Player, "banish");
        var monster = map.Monsters.Spawn(Monster, Vector3.Zero)!;
        Hit(links[0], members[0], monster.Serial);
        Hit(links[1], members[1], monster.Serial);
        Assert.False(monster.IsUp);
        Assert.Equal([6, 6, 0], members.Select(member => member.Player.Get<RoleState>().Experience));
        Assert.Equal([2, 2, 0], world.Server.Get<ClanRegister>().All[0].Members.Select(member => member.Contribution));

        // The bank is clear thanks to the two, and not to whoever has only looked on.
        world.Step(4);
        Assert.Equal([true, true, false], members.Select(static member =>
            member.Map.TakeAll().OfType<ProtoNoticeMessageResponse>().Any(static notice => notice.content == "txt_server_clan_bank_clear")));
    }

    [Theory]
    [InlineData("0#-20", true)]
    [InlineData("0#20", false)]
    public void AMonsterSeesOverAFenceButLetsGoWhenNoWayLeadsAroundIt(string fence, bool isSeen)
    {
        var plan = Enumerable.Repeat("20", 20).ToList();
        plan[14] = fence;
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 50001, sPosInfo = "1#1#0", sListServerCollider = plan });
        world.Server.Feature<SharedMaps>().Close(Map);
        Enter(edda);
        var monster = Map.Monsters.All.Single();
        var hunts = 0;
        for (var second = 0; second < 24; second++)
        {
            world.Step(1);
            hunts += monster.Enemy is null ? 0 : 1;
        }

        Assert.InRange(hunts, isSeen ? 5 : 0, isSeen ? 8 : 0);
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0, -1, false)]
    [InlineData(2, 1.4f, false)]
    public void ABlowHitsOnlyTheGroundThatItMarks(float x, float z, bool isHit)
    {
        world.Tables.CSVSkill.Add(new() { iSkillID = Scratch, iListBullets = [1], fSkillTotalTime = 1 });
        world.Tables.CSVEvtBullet.Add(new() { iBulletID = 1, fStartTime = 0.9f, iAreaType = 3, fListShapeParam = [2, 90, 3] });
        Map.Monsters.All.Single().Health = 0;
        world.Step(10);
        Map.Monsters.Spawn(Monster, new Vector3(0, 0, 1.9f));
        world.Step(0.5);
        battle.Take<S2CUdpBroadcastUseSkill>();
        Move(battle, x, z);
        world.Step(1);
        Assert.Equal(isHit, battle.Find<S2CUdpFightActionResult>() is not null);
    }

    /// <summary>Pike stands before the fence, Edda behind it.</summary>
    [Theory]
    [InlineData("20", 2)]
    [InlineData("0#-20", 1)]
    public void ALeapHitsNobodyBehindWhatStopsIt(string fence, int hits)
    {
        var plan = Enumerable.Repeat("20", 20).ToList();
        plan[8] = fence;
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 50001, sPosInfo = "1#1#0", sListServerCollider = plan });
        world.Tables.CSVSkill.Add(new() { iSkillID = Scratch, iListBullets = [1], iListMoves = [1], fSkillTotalTime = 2 });
        world.Tables.CSVEvtMove.Add(new() { iMoveID = 1, fDuration = 1, fSpeed = 5 });
        world.Tables.CSVEvtBullet.Add(new() { iBulletID = 1, fStartTime = 1, iAreaType = 2, fListShapeParam = [1, 1, 3], fMoveSpeed = 5, fLifeTime = 1 });
        world.Server.Feature<SharedMaps>().Close(Map);
        var link = Enter(edda);
        var pike = new TestPlayer(world, "Pike");
        Enter(pike);
        Map.Monsters.All.Single().Health = 0;
        world.Step(10);
        Map.Find(pike.Player)!.Place = new Vector3(0, 0, -3.5f);
        Map.Monsters.Spawn(Monster, new Vector3(0, 0, -5.5f));
        world.Step(0.5);
        world.Step(1);
        Assert.Equal(hits, link.Take<S2CUdpFightActionResult>().results.Count);
    }

    /// <summary>A game tells of a walk only four times a second.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverIsRunningOffTheMarkedGroundIsntHeldToHisLastWord(bool stops)
    {
        world.Tables.CSVSkill.Add(new() { iSkillID = Scratch, iListBullets = [1], fSkillTotalTime = 1 });
        world.Tables.CSVEvtBullet.Add(new() { iBulletID = 1, fStartTime = 0.9f, iAreaType = 3, fListShapeParam = [2, 90, 3] });
        Map.Monsters.All.Single().Health = 0;
        world.Step(10);
        Map.Monsters.Spawn(Monster, new Vector3(0, 0, 1.9f));
        world.Step(0.5);
        var fall = battle.Take<S2CUdpBroadcastUseSkill>().useSkillMill + 900;
        while (world.Server.Clock.Now < fall - 200)
            world.Step(0.01);
        Move(battle, 0, -0.4f);
        if (stops)
            new NodeModuleProxy(battle).C2SUdpRoleStop(new() { srcpos = new Pos { z = -0.4f }, dir = new Dir { z = 1 } });
        world.Step();
        world.Step(0.3);
        Assert.Equal(stops, battle.Find<S2CUdpFightActionResult>() is not null);
    }

    [Theory]
    [InlineData(11, Scratch)]
    [InlineData(10, Swing)]
    public void SomeFightInAnotherWayOnceHalfOfTheirHealthIsGone(int health, int skill)
    {
        const int Later = 102;
        world.Tables.CSVMonsterAI.Add(new() { iAIID = Later, iListSkills = [Swing] });
        world.Tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!.iAI2 = Later;
        Map.Monsters.All.Single().Health = 0;
        world.Step(10);
        Map.Monsters.Spawn(Monster, new Vector3(0, 0, 1.9f), health);
        world.Step(0.5);
        Assert.Equal(skill, battle.Take<S2CUdpBroadcastUseSkill>().skillid);
    }

    [Theory]
    [InlineData(Swing, true)]
    [InlineData(Scratch, false)]
    public void OthersSeeOnlyTheSkillsThatAPlayerHas(int skill, bool isSeen)
    {
        var other = Enter(new TestPlayer(world, "Pike"));
        world.Tables.CSVSkill.Add(new() { iSkillID = skill });
        new NodeModuleProxy(battle).C2SUdpSendFightAction(new() { operation = new() { skillId = skill, dir = new Dir { z = 1 } } });
        Assert.Equal(isSeen, other.Find<S2CUdpBroadcastUseSkill>() is not null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyALostLinkEarnsAFreeWayBack(bool hasLeft)
    {
        if (hasLeft)
        {
            new NodeModuleProxy(battle).C2SPlayerLeaveScene(new());
            edda.Do.ProtoQuitCurMapRequest(new() { mapType = SharedMap.OfAll });
        }

        world.Step(1);
        edda.Player.Logic!.Leave();
        world.Step(1);
        Assert.Equal(hasLeft ? 0 : Lake, edda.Player.Get<SharedMapState>().LostMap);
    }

    [Fact]
    public void NobodyHearsWhoHasNoTransmitter()
    {
        var other = Enter(new TestPlayer(world, "Pike"));
        Assert.False(IsHeard());
        world.Tables.CSVHomeBuildModel.Add(new() { iBuildID = 4315, iType = 5, iFunctionType = 13 });
        edda.Player.Get<HomeState>().Buildings.Add(new() { buildId = 4315 });
        Assert.True(IsHeard());

        bool IsHeard()
        {
            new NodeModuleProxy(battle).C2SChatAroundMessage(new() { msg = new() { content = "Hello" } });
            return other.Find<S2CChatAroundMessage>() is not null;
        }
    }

    [Fact]
    public void AChestOpensOnceForAllAndSpillsWhatItHolds()
    {
        var chest = battle.Take<S2CEnterScene>().collectResList.Single().resSrl;
        battle.Take<S2CUdpAddPickupScreen>();
        new NodeModuleProxy(battle).C2SOpenCollectResource(new() { resSrl = chest });
        new NodeModuleProxy(battle).C2SOpenCollectResource(new() { resSrl = chest });
        Assert.True(battle.Take<S2CUpdateProtoCollectResourceBasic>().collectResList.Single().done);
        Assert.Equal((Wood, 3), battle.Take<S2CUdpAddPickupScreen>().pickuplist.Select(drop => (drop.itemid, drop.num)).Single());
        Assert.Null(battle.Find<S2CUdpAddPickupScreen>());

        // Whoever comes to emptied chests hears when there is something in them again.
        var pike = new TestPlayer(world, "Pike");
        Enter(pike);
        world.Step(10);
        Assert.Contains(pike.Map.TakeAll().OfType<ProtoNoticeMessageResponse>(), static notice => notice.content == "txt_server_map_empty");
        world.Step(7200 / 3);
        Assert.False(Map.Loot.Chests.Single().done);
    }

    [Fact]
    public void WhoeverClearsASharedMapCarriesMuchOfAFewKinds()
    {
        MixFood(world.Tables);
        battle.Take<S2CUdpAddPickupScreen>();
        world.Server.Dice = new Random(7);
        for (var box = 0; box < 60; box++)
            Map.Loot.Scatter([Mixed], Map.Find(edda.Player)!, Vector3.Zero);
        var finds = battle.TakeAll().OfType<S2CUdpAddPickupScreen>().SelectMany(static news => news.pickuplist);
        Assert.InRange(finds.DistinctBy(static drop => drop.itemid).Count(), 2, FoodKinds * 3 / 4);
    }

    [Fact]
    public void AmongWhatSeveralHaveLostAPlayersOwnThingsComeFirst()
    {
        battle.Take<S2CUdpAddPickupScreen>();
        var bags = new Bags(world.Server, edda.Player);
        Map.Loot.Scatter([new() { itemId = Wood, itemCount = 3 }, new() { itemId = Wood, itemCount = 4 }], Vector3.Zero, edda.Player);
        Map.Loot.Scatter([new() { itemId = Wood, itemCount = 5 }], Vector3.Zero, new TestPlayer(world, "Pike").Player);
        battle.Take<S2CUdpAddPickupScreen>();
        var pikes = battle.Take<S2CUdpAddPickupScreen>().pickuplist.Single().pickUpSrl;
        foreach (var carried in (int[])[7, 12])
        {
            new NodeModuleProxy(battle).C2SPickupItem(new() { pickUpSrl = pikes });
            world.Step();
            Assert.Equal(carried, bags.CountOf(Wood));
        }
    }

    [Fact]
    public void OfWhatSomebodyElseHasLostOneKindLiesInAHeapAndIsTakenAtOnce()
    {
        battle.Take<S2CUdpAddPickupScreen>();
        Map.Loot.Scatter(
            [new() { itemId = Wood, itemCount = 3 }, new() { itemId = Wood, itemCount = 4 }], Vector3.Zero, new TestPlayer(world, "Pike").Player);
        var heap = battle.Take<S2CUdpAddPickupScreen>().pickuplist;
        Assert.Equal<Vector3>(heap[0].pos, heap[1].pos);
        new NodeModuleProxy(battle).C2SPickupItem(new() { pickUpSrl = heap[0].pickUpSrl });
        world.Step();
        Assert.Equal(7, new Bags(world.Server, edda.Player).CountOf(Wood));
    }

    [Fact]
    public void WhatAPlayerHasLostWaitsForHimAndACrashDoublesNoneOfIt()
    {
        const int Full = 20, Slots = 10;
        edda.Give(Wood, Full);
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoDeathResquest(new());
        edda.Player.Logic!.Leave();
        world.Step(3600);

        // A friend with little room takes what he can.
        var pike = new TestPlayer(world, "Pike");
        pike.Give(Wood, Full * Slots - 5);
        var link = Enter(pike);
        var lost = link.Take<S2CUdpAddPickupScreen>().pickuplist.Single(thing => thing.itemid == Wood);
        new NodeModuleProxy(link).C2SPickupItem(new() { pickUpSrl = lost.pickUpSrl });
        world.Step();
        world.Server.Kill();
        world.Restart();
        Assert.Equal(Full * Slots, new Bags(world.Server, pike.Player).CountOf(Wood));
        var left = edda.Player.Get<SharedMapState>().Losses.Single().Things.Single(thing => thing.itemId == Wood);
        Assert.Equal(Full - 5, left.itemCount);
    }

    [Fact]
    public void WhatLayOnACopyThatHasClosedLiesOnTheNextOne()
    {
        edda.Give(Wood, 3);
        var copy = Map;
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoDeathResquest(new());
        edda.Do.ProtoMapReviveRequest(new());
        world.Server.Feature<SharedMaps>().Close(copy);
        var lying = Enter(edda).TakeAll().OfType<S2CUdpAddPickupScreen>().SelectMany(screen => screen.pickuplist);
        Assert.Equal([Wood, Hatchet], lying.Select(thing => thing.itemid).Order());

        // Nobody walks about here in what was his, so he isn't warned of himself.
        world.Step(10);
        var warning = world.Server.Text("txt_server_late_self_near");
        Assert.DoesNotContain(edda.Map.TakeAll().OfType<ProtoNoticeMessageResponse>(), notice => notice.content == warning);
    }

    static TestClient Enter(TestPlayer visitor) => visitor.EnterShared(Lake);

    static void Move(TestClient link, float x, float z) =>
        new NodeModuleProxy(link).C2SUdpRoleMove(new() { srcpos = new Pos { x = x, z = z }, dir = new Dir { z = 1 } });

    void Hit(long monster) => Hit(battle, edda, monster);

    static void Hit(TestClient link, TestPlayer striker, long victim)
    {
        var request = new C2SUdpHitTarget { skillid = Swing, opfighter = new() { fightertype = 1, dataid = striker.Id } };
        request.aimfighter.Add(new() { fighter = new() { fightertype = 2, dataid = victim } });
        new NodeModuleProxy(link).C2SUdpHitTarget(request);
    }
}
