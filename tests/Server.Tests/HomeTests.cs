using Game.ServerCore.pb;
using Rules;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class HomeTests : IDisposable
{
    const int Floor = 1;
    const int Wall = 2;
    const int Crate = 3;
    const int Bed = 4;
    const int Mast = 5;
    const int Piano = 6;
    const int Postbox = 7;
    const int Board = 8;
    const int Kennel = 9;
    const int Door = 11;
    const int Stock = 10;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVHomeBuildModel.AddRange(
        [
            new() { iBuildID = Floor, iType = 1, iSubType = 1, iSize = 1, sNeedItem = $"{Wood};4" },
            new() { iBuildID = Wall, iType = 1, iSubType = 2, iSize = 1, sNeedItem = $"{Wood};{Stock + 1}", iMaxHP = 200 },
            new() { iBuildID = Door, iType = 1, iSubType = 3, iSize = 1, sNeedItem = $"{Wood};4", iMaxHP = 600 },
            new() { iBuildID = Crate, iType = 5, iSize = 1, iListCondition = [Floor], iFunctionType = 1, sBuildName = "crate" },
            new() { iBuildID = Bed, iType = 5, iSize = 2, iListCondition = [0, Floor], sBuildName = "bed" },
            new() { iBuildID = Mast, iType = 5, iSize = 1, iListCondition = [0], iMaxAmount = 1, sBuildName = "mast" },
            new() { iBuildID = Piano, iType = 4, iSize = 1, iListCondition = [0], sBuildName = "piano" },
            new() { iBuildID = Postbox, iType = 5, iSize = 1, iListCondition = [0], iFunctionType = 8, sBuildName = "postbox" },
            new() { iBuildID = Board, iType = 5, iSize = 1, iListCondition = [0], iFunctionType = 11, sBuildName = "board" },
            new() { iBuildID = Kennel, iType = 5, iSize = 1, iListCondition = [0], iFunctionType = 7, sBuildName = "kennel" },
        ]);
        tables.CSVDogHouse.Add(new() { iBuildID = Kennel, iMaxLife = 60 });
        foreach (var id in (int[])[Crate, Bed, Mast, Kennel, Piano])
        {
            tables.CSVItemAll.Add(new() { iItemID = id, iItemType = 14, iMaxCount = 1 });
            tables.CSVDrawing.Add(new() { iDrawingID = id, iItemID = id, iListStuffIDs = [Wood], iListStuffCounts = [4] });
        }
        tables.CSVDrawing[^1].iStudyNeedPoint = 2;
        tables.CSVDiaryChapter.Add(new() { iChapterID = 1, iListTasks = [1, 2] });
        tables.CSVDiaryTask.Add(new() { iTaskID = 1, iCompleteType = 11, iCompleteParameter1 = Wall, iCompleteParameter2 = 10 });
        tables.CSVDiaryTask.Add(new() { iTaskID = 2, iCompleteType = 11, iCompleteParameter1 = Mast, iCompleteParameter2 = 1 });
    });

    readonly TestPlayer edda;
    readonly ProtoHomeBuilding crate;

    /// <summary>Floors on 5,5 and 6,5, a crate on the first, a wall ahead of the second, and a mast.</summary>
    public HomeTests()
    {
        edda = new TestPlayer(world, "Edda");
        edda.Give(Wood, Stock);
        var plot = new HomePlot(world.Tables, Home);
        foreach (var (id, x, z) in ((int, int, int)[])[(Floor, 5, 5), (Floor, 6, 5), (Wall, 6, 5), (Mast, 0, 0)])
            plot.Add(plot.Model(id)!, new Spot(x, z));
        crate = plot.Add(plot.Model(Crate)!, new Spot(5, 5));
    }

    HomeState Home => edda.Player.Get<HomeState>();

    int Carried => new Bags(world.Server, edda.Player).CountOf(Wood);

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(2, 2, Door, 10)]
    [InlineData(3, 3, Door, 10)]
    [InlineData(2, 2, Wall, 1)]
    [InlineData(3, 1, Door, 0)]
    public void Any_house_with_room_for_a_bed_has_walls_enough_for_the_diary(int width, int depth, int last, int counted)
    {
        var plot = new HomePlot(world.Tables, Home);
        var cells = Enumerable.Range(0, width * depth).Select(i => (X: 10 + i % width, Z: 10 + i / width)).ToList();
        cells.ForEach(cell => plot.Add(plot.Model(Floor)!, new Spot(cell.X, cell.Z)));
        var gap = new Spot(10, 10, 3);
        foreach (var edge in cells.SelectMany(cell => Enumerable.Range(0, 4).Select(side => new Spot(cell.X, cell.Z, side))))
        {
            if (edge != gap && !cells.Contains((edge.OtherSide.X, edge.OtherSide.Z)))
                plot.Add(plot.Model(Wall)!, edge);
        }
        edda.Give(Wood, Stock);

        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = last, buildPos = gap.CellId, buildDir = gap.Side });

        Assert.Equal(counted, edda.Player.Get<DiaryState>().Counts.GetValueOrDefault(1));
        Assert.False(edda.Player.Get<DiaryState>().Counts.ContainsKey(2));
    }

    [Theory]
    [InlineData(Crate, 6, 5, 1, true)]
    [InlineData(Bed, 7, 5, 1, true)]
    [InlineData(Crate, 7, 5, 1, false)]
    [InlineData(Crate, 5, 5, 1, false)]
    [InlineData(Crate, 6, 5, 4, false)]
    [InlineData(Floor, 0, 0, 1, false)]
    [InlineData(Floor, -1, 3, 1, false)]
    [InlineData(Bed, 6, 5, 1, false)]
    [InlineData(Bed, 17, 5, 1, false)]
    [InlineData(Mast, 1, 1, 1, false)]
    [InlineData(Piano, 1, 1, 1, false)]
    [InlineData(Wall, 5, 5, 0, false)]
    [InlineData(404, 1, 1, 1, false)]
    public void ABuildingIsPaidForOnlyWhenItMayStand(int id, int x, int z, int side, bool stands)
    {
        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = id, buildPos = new Spot(x, z).CellId, buildDir = side });
        Assert.Equal(stands, edda.Map.Take<ProtoHomeAddBuildResponse>().succ);
        Assert.Equal(stands ? (6, Stock - 4) : (5, Stock), (Home.Buildings.Count, Carried));
    }

    [Theory]
    [InlineData(10, 10, 2, false)]
    [InlineData(10, 10, 0, true)]
    [InlineData(11, 11, 3, false)]
    [InlineData(11, 11, 1, true)]
    public void FloorsSlideUnderABedAndWallsStandAroundIt(int x, int z, int side, bool stands)
    {
        var plot = new HomePlot(world.Tables, Home);
        var bed = plot.Add(plot.Model(Bed)!, new Spot(10, 10));
        foreach (var cell in new Spot(10, 10).Square(2))
        {
            Assert.True(plot.Fits(plot.Model(Floor)!, new Spot(cell.X, cell.Z)));
            plot.Add(plot.Model(Floor)!, new Spot(cell.X, cell.Z));
        }

        Assert.Equal(stands, plot.Fits(plot.Model(Wall)!, new Spot(x, z, side)));
        Assert.True(plot.Fits(plot.Model(Bed)!, Spot.Of(bed), bed));
    }

    [Fact]
    public void ADoorTakesTheWallsPlaceAndHalfOfItsWoodComesBack()
    {
        var wall = Home.Buildings.Find(building => building.buildId == Wall)!;
        foreach (var stands in (bool[])[true, false])
        {
            edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Door, buildPos = wall.buildPos, buildDir = wall.buildDir });
            Assert.Equal(stands, edda.Map.Take<ProtoHomeAddBuildResponse>().succ);
            Assert.Equal((5, Stock - 4 + (Stock + 1) / 2), (Home.Buildings.Count, Carried));
            Assert.DoesNotContain(wall, Home.Buildings);
        }
        Assert.Equal(wall.buildSrl, edda.Map.Take<ProtoHomeEditBuildResponse>().buildSrl);
    }

    /// <param name="missing">Wood that she lacks at the first try.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(Stock + 1)]
    public void AWallComesBackForWhatItGaveWhenTheDoorInItsPlaceIsTakenBack(int missing)
    {
        var wall = Home.Buildings.Find(building => building.buildId == Wall)!;
        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Door, buildPos = wall.buildPos, buildDir = wall.buildDir });
        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = edda.Map.Take<ProtoHomeAddBuildResponse>().builds[0].buildSrl, code = 1 });
        world.Step();
        if (missing > 0)
        {
            new Bags(world.Server, edda.Player).Take(Wood, missing);
            edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Wall, buildPos = wall.buildPos, buildDir = wall.buildDir });
            Assert.False(edda.Map.Take<ProtoHomeAddBuildResponse>().succ);
            edda.Give(Wood, missing);
        }

        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Wall, buildPos = wall.buildPos, buildDir = wall.buildDir });
        Assert.True(edda.Map.Take<ProtoHomeAddBuildResponse>().succ);
        Assert.Equal(Stock, Carried);
    }

    [Fact]
    public void WhatIsPutUpAndTakenBackAgainAndAgainCountsOnce()
    {
        edda.Give(Wood, Stock);
        for (var i = 0; i < 3; i++)
        {
            edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Wall, buildPos = new Spot(5, 5).CellId });
            edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = edda.Map.Take<ProtoHomeAddBuildResponse>().builds[0].buildSrl, code = 1 });
        }

        world.Step();
        Assert.Equal((1, 2 * Stock), (edda.Player.Get<DiaryState>().Counts[1], Carried));
    }

    /// <param name="seconds">After which she pulls it down.</param>
    /// <param name="isBeaten">The late have been at it.</param>
    /// <param name="left">The wood that she has then, of ten pieces.</param>
    [Theory]
    [InlineData(0, false, Stock)]
    [InlineData(0, true, Stock - 2)]
    [InlineData(HomeRules.Regret + 1, false, Stock - 2)]
    public void AFloorThatWasLaidByMistakeGivesBackAllItsWoodAndTheGarden(int seconds, bool isBeaten, int left)
    {
        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Floor, buildPos = new Spot(2, 2).CellId });
        var floor = edda.Map.Take<ProtoHomeAddBuildResponse>().builds[0];
        world.Server.Clock.Advance(seconds);
        if (isBeaten)
            edda.Player.Get<WaveState>().Damage[floor.buildSrl] = 1;

        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = floor.buildSrl, code = 1 });

        edda.Map.Take<ProtoHomeEditBuildResponse>();
        Assert.Equal(left, Carried);
        Assert.Equal(seconds > 0, Home.ClearedCells.Contains(new Spot(2, 2).CellId));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(HomeRules.Regret + 1, true)]
    public void WhatMadeWayIsThereAgainWhenItsBuildingMovesSoon(int seconds, bool staysAway)
    {
        var mast = Home.Buildings.Find(building => building.buildId == Mast)!;
        Home.NoteWork(mast.buildSrl, [], world.Server.Clock.Now);
        world.Server.Clock.Advance(seconds);

        edda.Do.ProtoHomeMoveBuildRequest(new() { buildSrl = mast.buildSrl, buildPos = new Spot(9, 9).CellId });

        Assert.True(edda.Map.Take<ProtoHomeMoveBuildResponse>().succ);
        Assert.Equal(staysAway, Home.ClearedCells.Contains(new Spot(0, 0).CellId));
    }

    [Fact]
    public void WhatAFloorHasTakenIsKnownAfterARestart()
    {
        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Floor, buildPos = new Spot(2, 2).CellId });
        var floor = edda.Map.Take<ProtoHomeAddBuildResponse>().builds[0];
        world.Restart();
        Assert.Equal(4, Assert.Single(Home.TakenLately(floor.buildSrl, world.Server.Clock.Now)).itemCount);
    }

    [Fact]
    public void ADoorIsBeatenAsMuchAsTheWallWhosePlaceItTakes()
    {
        var wall = Home.Buildings.Find(building => building.buildId == Wall)!;
        edda.Player.Get<WaveState>().Damage[wall.buildSrl] = 150;
        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Door, buildPos = wall.buildPos, buildDir = wall.buildDir });

        var door = edda.Map.Take<ProtoHomeAddBuildResponse>().builds[0];
        var damaged = Assert.Single(edda.Map.Take<ProtoZombieWaveBuildingInfoResponse>().builds);
        Assert.Equal((door.buildSrl, 150), (damaged.buildSrl, damaged.curHp));
    }

    [Fact]
    public void ACrateGoesIntoTheBagOnlyWhenEmptyAndComesOutOnce()
    {
        crate.deptFunction!.inventory.Add(new() { itemSrl = 99, itemId = Wood, itemCount = 1 });
        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = crate.buildSrl, code = 2 });
        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = crate.buildSrl, code = 1 });
        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = Home.Buildings[0].buildSrl, code = 1 });
        world.Step();
        Assert.Equal(5, Home.Buildings.Count);

        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Wall, buildPos = crate.buildPos });
        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = crate.buildSrl, code = 2 });
        edda.Map.Take<ProtoHomeEditBuildResponse>();
        var item = Assert.Single(edda.Player.Get<Belongings>().Pocket);
        edda.Map.Forget();
        foreach (var (x, stands) in ((int, bool)[])[(5, true), (6, false)])
        {
            edda.Do.ProtoHomeAddBuildRequest(new() { itemSrl = item.itemSrl, buildPos = new Spot(x, 5).CellId });
            Assert.Equal(stands, edda.Map.Take<ProtoHomeAddBuildResponse>().succ);
        }
    }

    [Fact]
    public void ATakenUpBoxKeepsItsNameAndColour()
    {
        crate.deptFunction!.name = "Wood";
        crate.color = 3;
        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = crate.buildSrl, code = 2 });
        edda.Map.Take<ProtoHomeEditBuildResponse>();
        var item = edda.Player.Get<Belongings>().Pocket.Single(stack => stack.itemId == Crate);
        edda.Do.ProtoHomeAddBuildRequest(new() { itemSrl = item.itemSrl, buildPos = new Spot(6, 5).CellId });
        var again = Assert.Single(edda.Map.Take<ProtoHomeAddBuildResponse>().builds);
        Assert.Equal(("Wood", 3), (again.deptFunction!.name, again.color));
    }

    [Fact]
    public void ABoardWithNotesAndABeatenDogStay()
    {
        var plot = new HomePlot(world.Tables, Home);
        var board = plot.Add(plot.Model(Board)!, new Spot(1, 1));
        var kennel = plot.Add(plot.Model(Kennel)!, new Spot(2, 1));
        board.messageBoardFunction!.messages.Add(new() { name = "Ben", content = "Hello" });
        kennel.dogHouseFucntion!.hp--;
        foreach (var building in (ProtoHomeBuilding[])[board, kennel])
            edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = building.buildSrl, code = 2 });
        world.Step();
        Assert.Equal(7, Home.Buildings.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsLeftOfAWallIsPostedWhenTheBagsAreFull(bool hasPostbox)
    {
        var plot = new HomePlot(world.Tables, Home);
        if (hasPostbox)
            plot.Add(plot.Model(Postbox)!, new Spot(1, 1));
        edda.Give(Wood, Stock - 2);
        while (new Bags(world.Server, edda.Player) is { Pocket.IsFull: false })
            edda.Give(Piano);
        var wall = Home.Buildings.Find(building => building.buildId == Wall)!;
        edda.Do.ProtoHomeEditBuildRequest(new() { buildSrl = wall.buildSrl, code = 1 });
        world.Step();
        Assert.Equal(!hasPostbox, Home.Buildings.Contains(wall));
        Assert.Equal(hasPostbox ? 20 : 18, Carried);
        Assert.Equal(hasPostbox ? 3 : 0, edda.Player.Get<PostBox>().Mails.SelectMany(mail => mail.items).Sum(item => item.itemCount));
    }

    [Fact]
    public void OneLetterBringsAllThatFoundNoRoomAndKeepsWhatStillFindsNone()
    {
        while (new Bags(world.Server, edda.Player) is { Pocket.IsFull: false })
            edda.Give(Piano);
        for (var i = 0; i < 2; i++)
            PostOffice.Give(world.Server, edda.Player, "Left behind", [new() { itemId = Wood, itemCount = 15 }]);
        var mail = Assert.Single(edda.Player.Get<PostBox>().Mails);
        Assert.Equal(20, mail.items.Single().itemCount);

        new Bags(world.Server, edda.Player).Pocket.Take(Wood, 8);
        edda.Do.ProtoAchiveEmailItemRequest(new() { emailId = mail.emailId });
        world.Step();
        Assert.Equal((20, 12, 0), (Carried, mail.items.Single().itemCount, mail.itemState));
    }

    [Fact]
    public void ABlueprintIsPaidForOnceAndNothingIsBuiltFromAfar()
    {
        edda.Player.Get<Purse>().Points = 5;
        edda.Do.ProtoMakeItemRequest(new() { drawingId = Piano });
        edda.Do.ProtoStudyRequest(new() { drawingId = Piano });
        edda.Do.ProtoStudyRequest(new() { drawingId = Piano });
        edda.Visit(Bank);
        edda.Do.ProtoMakeItemRequest(new() { drawingId = Piano });
        edda.Do.ProtoHomeAddBuildRequest(new() { buildId = Piano, buildPos = 1 });
        Assert.False(edda.Map.Take<ProtoHomeAddBuildResponse>().succ);
        Assert.Equal((3, Stock - 4), (edda.Player.Get<Purse>().Points, Carried));
    }

    [Fact]
    public void IdeasComeOneByOneFromWhatIsAtHandAndTheRestWithTheNextLevel()
    {
        var ideas = world.Tables.CSVDrawing.FindAll(row => row.iDrawingID is Crate or Bed or Kennel);
        foreach (var row in ideas)
        {
            row.iReceiveWay = 2;
            row.iStudyRoleLevel = 2;
        }

        ideas[^1].iListStuffIDs = [Piano];
        var state = edda.Player.Get<BlueprintState>();
        edda.Player.Get<RoleState>().Level = 1;
        world.Step(100);
        Assert.Empty(state.Received);

        edda.Player.Get<RoleState>().Level = 2;
        world.Step(10);
        Assert.Equal((true, false), (state.Knows(ideas[0]), state.Knows(ideas[1])));
        Assert.True(Assert.Single(edda.Map.Take<ProtoAddDrawingResponse>().drawings).isStudy);
        world.Step(200);
        Assert.Equal([Crate, Bed], state.Received);

        edda.Player.Get<RoleState>().Level = 3;
        world.Server.Raise(new LevelReached(edda.Player, 3));
        Assert.True(state.Knows(ideas[^1]));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatLiesInACrateMakesThingsOnlyAtHome(bool isAtHome)
    {
        new Bags(world.Server, edda.Player).Pocket.Take(Wood, Stock);
        crate.deptFunction!.inventory.Add(new() { itemSrl = 9001, itemId = Wood, itemCount = Stock });
        if (!isAtHome)
            edda.Visit(Bank);
        edda.Do.ProtoMakeItemRequest(new() { drawingId = Bed });
        world.Step();
        Assert.Equal(isAtHome ? 1 : 0, new Bags(world.Server, edda.Player).CountOf(Bed));
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(5, 0)]
    public void WhatIsUsedUpLeavesRoomInFullBags(int wood, int made)
    {
        var bags = new Bags(world.Server, edda.Player);
        bags.Pocket.Take(Wood, Stock - wood);
        while (bags.Give(Kennel, 1) == 0)
        {
        }

        edda.Do.ProtoMakeItemRequest(new() { drawingId = Bed });
        world.Step();
        Assert.Equal((made, wood - 4 * made), (new Bags(world.Server, edda.Player).CountOf(Bed), Carried));
    }
}
