using Game.ServerCore.pb;
using static Server.Tests.FieldTables;

namespace Server.Tests;

/// <summary>Who comes to a map for the player, or calls for help there.</summary>
partial class FieldMapTests
{
    /// <summary>A parcel for which there is no room comes by post.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHelpsSomebodyInTroubleDrawsAPresent(bool isLaden)
    {
        var trouble = GetIntoTrouble();
        Assert.Equal([(1, 1), (4, 3)], trouble.Select(unit => (unit.resType, unit.pos[0])));

        edda.Do.ProtoMapTakeEvtItemListRequest(new() { evtId = 7 });
        Assert.Null(edda.Map.Find<ProtoMapTakeEvtItemListResponse>());
        edda.Strike(trouble[0].resId);
        edda.Strike(trouble[0].resId);
        edda.Do.ProtoMapTakeEvtItemListRequest(new() { evtId = 7 });
        Assert.Equal((1, Wood), (edda.Map.Find<ProtoMapTakeEvtItemListResponse>()!.awardState,
            edda.Map.Find<ProtoMapTakeEvtItemListResponse>()!.items.Single().itemId));
        while (isLaden && new Bags(world.Server, edda.Player) is { Pocket.IsFull: false })
            edda.Give(Hatchet);
        edda.Do.ProtoMapGetEvtItemAwardRequest(new() { evtId = 7 });
        edda.Do.ProtoMapGetEvtItemAwardRequest(new() { evtId = 7 });
        Assert.Equal(2, edda.Map.Take<ProtoMapGetEvtItemAwardResponse>().awardState);
        Assert.Equal((isLaden ? 0 : 2, isLaden ? 2 : 0),
            (new Bags(world.Server, edda.Player).CountOf(Wood),
                edda.Player.Get<PostBox>().Mails.SelectMany(mail => mail.items).Sum(item => item.itemCount)));

        // Nobody is in trouble again because the player has ended the game and come back. On the next visit somebody may be.
        Assert.Null(edda.Enter(Bank).mapEvt);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        Assert.NotNull(edda.Enter(Bank).mapEvt);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 2)]
    public void WhoLeavesWithoutHisPresentIsGivenItIfHeHasHelped(bool hasHelped, int wood)
    {
        var trouble = GetIntoTrouble();
        for (var blows = hasHelped ? 2 : 0; blows > 0; blows--)
            edda.Strike(trouble[0].resId);
        for (var times = 0; times < 2; times++)
        {
            edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
            Assert.Equal(wood, new Bags(world.Server, edda.Player).CountOf(Wood));
        }
    }

    /// <summary>Neither the hatchet that he carries nor the wood that fills his crate.</summary>
    [Fact]
    public void NobodyIsGivenWhatHeHasEnoughOf()
    {
        var trouble = GetIntoTrouble($"{Hatchet}#1;{Wood}#2;{Silver}#3");
        edda.Player.Get<HomeState>().Buildings.Add(
            new() { buildSrl = 99, deptFunction = new() { inventory = { new() { itemSrl = 98, itemId = Wood, itemCount = 8 } } } });
        edda.Strike(trouble[0].resId);
        edda.Strike(trouble[0].resId);
        edda.Do.ProtoMapTakeEvtItemListRequest(new() { evtId = 7 });
        Assert.Equal(2, edda.Map.Find<ProtoMapTakeEvtItemListResponse>()!.awardIndex);
    }

    /// <summary>Each blow counts as long as it takes.</summary>
    [Fact]
    public void WhoIsInTroubleStrikesBackAndSoonTires()
    {
        var trouble = GetIntoTrouble();
        var blow = new C2SDungeonFightAction { opFighter = new() { dungeonFighterType = 4, dataid = trouble[1].resId }, skillId = Scratch };
        blow.hits.Add(new() { fighter = new() { dungeonFighterType = 5, dataid = trouble[0].resId } });
        Assert.Equal([10, 0], [Strike(), Strike()]);

        world.Tables.CSVMonsterGenerator.Find(row => row.iID == Monster)!.iMaxHP = 30;
        world.Step(2);
        Assert.Equal(1, Strike());

        int Strike()
        {
            var before = trouble[0].resHp;
            edda.Map.Forget();
            edda.Do.C2SDungeonFightAction(blow);
            return before - (trouble[0].resHp = edda.Map.Find<ProtoMapResAttackResponse>()?.attackResInfos.Single().resHp ?? before);
        }
    }

    [Fact]
    public void NobodyIsInTroubleWhileSheTradesAtHomeNorTradesWhileSheIsInTrouble()
    {
        const int Walk = 480;
        const int Quiet = 1200;
        world.Tables.CSVHomeFixedFunc.Add(new() { iConfigID = 1, iType = 1, iNPCID = 131 });
        Assert.True(GoHome());
        Leave(1);
        Assert.Empty(GetIntoTrouble());
        Leave(2);

        edda.Player.Get<PlayTime>().Seconds += Walk + Quiet;
        Assert.NotEmpty(edda.Enter(Bank).mapEvt!.res);
        Leave(2);
        Assert.False(GoHome());
        edda.Player.Get<PlayTime>().Seconds += Walk;
        Assert.True(GoHome());

        void Leave(int mapType) => edda.Do.ProtoQuitCurMapRequest(new() { mapType = mapType });

        bool GoHome()
        {
            edda.Do.ProtoMapMoveRequest(new() { goMapId = 90, walkType = 1 });
            world.Step(60);
            edda.Map.Forget();
            edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
            return edda.Map.Take<ProtoPlayerHomeLandResponse>().blackmarketeer is not null;
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(600, 2)]
    public void WhoSatByHisFireAMomentAgoIsNotInTroubleElsewhere(int seconds, int inTrouble)
    {
        const int Quarry = 102;
        world.Tables.CSVMapConfig.Add(new() { iMapID = Quarry, iMapType = 2, fArrPosition = [3, 5] });
        world.Tables.CSVMapCopy.Add(new() { iMapID = Quarry, iMapCopyID = 1021 });
        world.Tables.CSVMapCollectPoint.Add(new() { iCollectPointID = 51, iCollectType = 6, iFunc = 2, iNpcConfigID = 131 });
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1021, iInMapSrl = 1, iDataType = 2, iDataId = 51, sPosInfo = "1#1#0" });
        edda.Player.Get<PlayTime>().Seconds = 480 - seconds;
        edda.Visit(Quarry);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        edda.Player.Get<FieldState>().LastTrouble = null;
        Assert.Equal(inTrouble, GetIntoTrouble().Count);
    }

    [Theory]
    [InlineData(2, false, false)]
    [InlineData(5, false, true)]
    [InlineData(5, true, false)]
    public void WhoComesTooLateFindsNobodyToHelp(int seconds, bool hasBegun, bool isTold)
    {
        world.Tables.CSVMapEvt.Add(new() { iMapEvtID = 7, sRewardItemId = $"{Wood}#2" });
        world.Tables.CSVMapEvtConfig.AddRange(
        [
            new() { iMapEvtID = 7, iDataType = 1, iDataId = Monster, sPosInfo = "1#2#0" },
            new() { iMapEvtID = 7, iDataType = 4, iDataId = 131, sPosInfo = "3#4#0" },
        ]);
        edda.Give(Hatchet);
        world.Server.Feature<GmLines>().Run(edda.Player, $"mapEvent:{Bank}:7");
        var trouble = edda.Visit(Bank).mapEvt!.res;
        var blow = new C2SDungeonFightAction { opFighter = new() { dungeonFighterType = 5, dataid = trouble[0].resId }, skillId = Scratch };
        blow.hits.Add(new() { fighter = new() { dungeonFighterType = 4, dataid = trouble[1].resId } });
        edda.Do.C2SDungeonFightAction(blow);
        Assert.Equal(10, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos.Single().resHp);
        world.Step(seconds);
        if (hasBegun)
            edda.Strike(trouble[0].resId);
        edda.Map.TakeAll();
        edda.Do.C2SDungeonFightAction(blow);
        Assert.Equal(isTold, edda.Map.Find<ProtoNoticeMessageResponse>() is not null);

        Kill(trouble[0].resId);
        edda.Do.ProtoMapTakeEvtItemListRequest(new() { evtId = 7 });
        Assert.Equal(hasBegun, edda.Map.Find<ProtoMapTakeEvtItemListResponse>() is not null);
    }

    [Theory]
    [InlineData(3, Bank, false)]
    [InlineData(4, Bank, true)]
    [InlineData(4, 90, false)]
    public void StrangersComeFromLevelFourAndNeverHome(int level, int map, bool comes)
    {
        var bank = world.Tables.CSVMapCopy.Find(copy => copy.iMapID == Bank)!;
        bank.iNPCAppearRate = 100;
        bank.iMaxNPCNum = 1;
        bank.sRandomNPC = "700";
        world.Tables.CSVBattleNPCGenerator.Add(new() { iID = 700, iRoleType = edda.Player.Get<RoleState>().Type });
        edda.Player.Get<RoleState>().Level = level;
        if (map == Bank)
            edda.Visit(Bank);
        edda.Do.PBRanomNpcAppearRequest(new());
        Assert.Equal(comes, edda.Map.Find<PBRanomNpcAppearResponse>() is not null);

        // He stays through a lost link, but not until the next visit.
        Assert.Equal(comes, edda.Enter(map == Bank ? Bank : 90).mapRes.Exists(unit => unit.resType == 3));
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 2 });
        Assert.DoesNotContain(edda.Enter(map == Bank ? Bank : 90).mapRes, unit => unit.resType == 3);
    }

    [Fact]
    public void TwoStrangersOnAMapAreNeverTheSame()
    {
        var bank = world.Tables.CSVMapCopy.Find(copy => copy.iMapID == Bank)!;
        bank.iNPCAppearRate = 100;
        bank.iMaxNPCNum = 9;
        bank.sRandomNPC = "700;701;702";
        foreach (var id in (int[])[700, 701, 702])
            world.Tables.CSVBattleNPCGenerator.Add(new() { iID = id, iRoleType = edda.Player.Get<RoleState>().Type });
        edda.Player.Get<RoleState>().Level = 4;
        edda.Visit(Bank);
        var kinds = Enumerable.Range(0, 3).Select(_ =>
        {
            edda.Do.PBRanomNpcAppearRequest(new());
            return edda.Map.Take<PBRanomNpcAppearResponse>().randomNpc.resDataId;
        });
        Assert.Equal([700, 701, 702], kinds.Order());
    }

    [Fact]
    public void AStrangerTakesSomethingFromWhoPlaysDeadAndGivesItBackWhenHeFalls()
    {
        world.Tables.CSVBattleNPCGenerator.Add(new() { iID = 700, iRoleType = edda.Player.Get<RoleState>().Type });
        var lines = world.Server.Feature<GmLines>();
        world.Tables.CSVItemAll.Find(row => row.iItemID == Wood)!.iItemType = 1;
        edda.Player.Get<Belongings>().Pocket = [];
        edda.Give(Wood, 5);
        edda.Visit(Bank);
        lines.Run(edda.Player, "stranger:700");
        var thief = edda.Map.Take<PBRanomNpcAppearResponse>().randomNpc.resId;
        edda.Do.PBRanomNpcAppearRequest(new() { searcher = thief });
        Assert.Equal(2, Assert.Single(edda.Player.Get<Belongings>().Pocket).itemCount);

        // Who comes back to the game finds him there, and he has had enough.
        Assert.True(edda.Enter(Bank).mapRes.Single(unit => unit.resId == thief).hasRobbed);
        edda.Do.PBRanomNpcAppearRequest(new() { searcher = thief });
        Assert.Equal(2, Assert.Single(edda.Player.Get<Belongings>().Pocket).itemCount);

        lines.Run(edda.Player, "slay");
        Assert.Equal(3, edda.Map.Take<ProtoMapResItemUpdateResponse>().item.Single(item => item.itemId == Wood).itemCount);
    }

    [Fact]
    public void AStrangerWhoCarriesAllHeCanTakesNothing()
    {
        world.Tables.CSVBattleNPCGenerator.Add(new() { iID = 700, iRoleType = edda.Player.Get<RoleState>().Type });
        world.Tables.CSVItemAll.Find(row => row.iItemID == Wood)!.iItemType = 1;
        edda.Give(Wood, 5);
        edda.Visit(Bank);
        world.Server.Feature<GmLines>().Run(edda.Player, "stranger:700");
        var thief = edda.Map.Take<PBRanomNpcAppearResponse>().randomNpc.resId;
        edda.Player.Get<FieldState>().Maps[1011].Units.Single(unit => unit.Resource.resId == thief).Resource.items.AddRange(
            Enumerable.Range(1, 8).Select(static serial => new ProtoInventoryItem { itemSrl = serial, itemId = Hatchet, itemCount = 1 }));
        edda.Do.PBRanomNpcAppearRequest(new() { searcher = thief });
        Assert.Equal(5, new Bags(world.Server, edda.Player).CountOf(Wood));
    }

    [Theory]
    [InlineData(4, 4, true)]
    [InlineData(4, 3, false)]
    [InlineData(2, 4, false)]
    public void OnlyOfThoseWhoAreManyTheNextComesWhileTheDiaryLacksSome(int natives, int wanted, bool comes)
    {
        using var valley = new ServerWorld(tables =>
        {
            AddTo(tables);
            var walker = tables.CSVMonsterGenerator.Find(static row => row.iID == Monster)!;
            walker.sName = "Walker";
            walker.iMaxHP = 1;
            tables.CSVMapResourceConfig.AddRange(Enumerable.Range(11, natives - 1).Select(
                static serial => new CSV.CSVMapResourceConfig { iMapCopyID = 1011, iInMapSrl = serial, iDataType = 1, iDataId = Monster }));
            tables.CSVDiaryChapter.Add(new() { iChapterID = 1, iListTasks = [1] });
            tables.CSVDiaryTask.Add(new() { iTaskID = 1, iCompleteType = 4, iCompleteParameter1 = Monster, iCompleteParameter2 = wanted });
        });
        var hunter = new TestPlayer(valley, "Edda");
        hunter.Give(Hatchet);
        hunter.Visit(Bank);
        for (var i = 1; i < natives; i++)
        {
            valley.Step(1);
            hunter.Strike(10 + i);
        }

        valley.Step(24);
        Assert.Null(hunter.Map.Find<S2CAddMonsterResource>());
        valley.Step(2);
        Assert.Equal(comes, hunter.Map.Find<S2CAddMonsterResource>()?.monster.Single().resDataId == Monster);
    }

    /// <summary>Edda comes to the bank and finds a monster beside somebody who has wood to give, or what is named.</summary>
    List<ProtoMapResource> GetIntoTrouble(string? presents = null)
    {
        world.Tables.CSVMapCopy.Find(copy => copy.iMapID == Bank)!.iMapEvtRate = 100;
        world.Tables.CSVMapCopy.Find(copy => copy.iMapID == Bank)!.sMapEvtList = "7";
        world.Tables.CSVMapEvt.Add(new() { iMapEvtID = 7, sRewardItemId = presents ?? $"{Wood}#2" });
        world.Tables.CSVMapEvtConfig.AddRange(
        [
            new() { iMapEvtID = 7, iDataType = 1, iDataId = Monster, sPosInfo = "1#2#0" },
            new() { iMapEvtID = 7, iDataType = 4, iDataId = 131, sPosInfo = "3#4#0" },
        ]);
        edda.Give(Hatchet);
        edda.Player.Get<PlayTime>().Seconds = 480;
        return edda.Visit(Bank).mapEvt!.res;
    }
}
