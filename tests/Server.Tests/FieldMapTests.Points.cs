using Game.ServerCore.pb;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

/// <summary>What grows, lies or stands on a map to be taken.</summary>
partial class FieldMapTests
{
    /// <summary>A blade may be found three levels before one can make it, a gun three after.</summary>
    [Theory]
    [InlineData(0, 4, false, false)]
    [InlineData(0, 5, false, true)]
    [InlineData(0, 5, true, false)]
    [InlineData(1, 10, false, false)]
    [InlineData(1, 11, false, true)]
    [InlineData(1, 11, true, false)]
    public void NobodyFindsAWeaponTooEarlyNorOnceHeHasLearntToMakeIt(int type, int level, bool hasLearnt, bool finds)
    {
        const int Weapon = 2105;
        using var armed = new ServerWorld(tables =>
        {
            AddTo(tables);
            tables.CSVItemAll.Add(new() { iItemID = Weapon, iItemType = (int)ItemTypes.Weapon, iMaxCount = 1 });
            tables.CSVWeapon.Add(new() { iWeaponID = Weapon, iWeaponType = type });
            tables.CSVDrawing.Add(new() { iDrawingID = Weapon, iItemID = Weapon, iStudyRoleLevel = 8 });
            tables.CSVDropGroup.ForEach(static group => group.iItemID = Weapon);
        });
        var player = new TestPlayer(armed, "Edda");
        player.Player.Get<RoleState>().Level = level;
        if (hasLearnt)
            player.Player.Get<BlueprintState>().Studied.Add(Weapon, 3);
        Assert.Equal(finds, player.Visit(Bank).mapRes.Single(static unit => unit.resId == Cupboard).items.Count > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NobodyFindsWhatHeMayBuildOnceAndHas(bool has)
    {
        const int Portrait = 4090;
        using var homely = new ServerWorld(static tables =>
        {
            AddTo(tables);
            tables.CSVItemAll.Add(new() { iItemID = Portrait, iItemType = (int)ItemTypes.HomeBuild, iMaxCount = 1 });
            tables.CSVHomeBuildModel.Add(new() { iBuildID = Portrait, iMaxAmount = 1 });
            tables.CSVDropGroup.ForEach(static group => group.iItemID = Portrait);
        });
        var player = new TestPlayer(homely, "Edda");
        if (has)
            player.Give(Portrait);
        Assert.Equal(!has, player.Visit(Bank).mapRes.Single(static unit => unit.resId == Cupboard).items.Count > 0);
    }

    [Fact]
    public void ASecondTallClockIsFoundOnlyWhereThereIsNothingElse()
    {
        const int First = 5000;
        using var homely = new ServerWorld(static tables =>
        {
            AddTo(tables);
            MixFood(tables);
            tables.CSVHomeBuildModel.AddRange(Enumerable.Range(First, FoodKinds).Select(static id => new CSV.CSVHomeBuildModel { iBuildID = id, iLuxury = 1 }));
        });
        var finder = new TestPlayer(homely, "Edda");
        for (var known = 1; known <= FoodKinds; known++)
        {
            var found = finder.Visit(Bank).mapRes.Single(static unit => unit.resId == Cupboard).items.Single();
            finder.Player.Get<Belongings>().Pocket.Add(found);
            Assert.Equal(known, finder.Player.Get<Belongings>().Pocket.DistinctBy(static item => item.itemId).Count());
            homely.Step(100_000);
        }

        Assert.Single(finder.Visit(Bank).mapRes.Single(static unit => unit.resId == Cupboard).items);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void NobodyFindsPagesOnceThereIsNothingMoreToLearn(int level, bool finds)
    {
        const int Page = 1225;
        using var grown = new ServerWorld(static tables =>
        {
            AddTo(tables);
            tables.CSVLevel.Add(new() { iLevel = 2 });
            tables.CSVItemAll.Add(new() { iItemID = Page, iItemType = (int)ItemTypes.Exp, iMaxCount = 9 });
            tables.CSVDropGroup.ForEach(static group => group.iItemID = Page);
        });
        var player = new TestPlayer(grown, "Edda");
        player.Player.Get<RoleState>().Level = level;
        Assert.Equal(finds, player.Visit(Bank).mapRes.Single(static unit => unit.resId == Cupboard).items.Count > 0);
    }

    /// <summary>Or his bag would be full of single things, whatever its size. Of what he has plenty he finds no more than of anything else.</summary>
    [Theory]
    [InlineData(0, 2, FoodKinds * 3 / 4)]
    [InlineData(40, FoodKinds * 3 / 4 + 1, FoodKinds)]
    public void WhoeverTakesAllOfAPlaceCarriesMuchOfAFewKinds(int owned, int fewest, int most)
    {
        const int Boxes = 10, Fallen = 60, Frail = 140;
        using var stocked = new ServerWorld(static tables =>
        {
            AddTo(tables);
            MixFood(tables);
            tables.CSVWeapon.ForEach(static weapon => weapon.iDurability = 999);
            tables.CSVMapResourceConfig.AddRange(Enumerable.Range(10, Boxes).Select(static srl =>
                new CSV.CSVMapResourceConfig { iMapCopyID = 1011, iInMapSrl = srl, iDataType = 9, iDataId = 41, sPosInfo = "0#0#0" }));
            tables.CSVMonsterGenerator.Add(new() { iID = Frail, iMaxHP = 1, iListDropId = [Mixed] });
            tables.CSVMapResourceConfig.AddRange(Enumerable.Range(10 + Boxes, Fallen).Select(static srl =>
                new CSV.CSVMapResourceConfig { iMapCopyID = 1011, iInMapSrl = srl, iDataType = 1, iDataId = Frail, sPosInfo = "0#0#0" }));
        });
        stocked.Server.Dice = new Random(7);
        var finder = new TestPlayer(stocked, "Edda");
        finder.Give(Hatchet);
        finder.Player.Get<Belongings>().Pocket.AddRange(
            Enumerable.Range(5000, FoodKinds).Select(id => new ProtoInventoryItem { itemId = id, itemCount = owned }));
        var finds = finder.Visit(Bank).mapRes.SelectMany(static unit => unit.items).ToList();
        for (var serial = 10 + Boxes; serial < 10 + Boxes + Fallen; serial++)
        {
            finder.Strike(serial);
            finds.AddRange(finder.Map.Take<ProtoMapResItemUpdateResponse>().item);
            stocked.Step(2);
        }

        Assert.InRange(finds.Count, Boxes + Fallen, Boxes + Fallen + 2);
        Assert.InRange(finds.DistinctBy(static item => item.itemId).Count(), fewest, most);
    }

    [Fact]
    public void ATreeFallsToTheRightToolAndItsWoodLiesAround()
    {
        edda.Visit(Bank);
        edda.Strike(Willow, gathers: true);
        Assert.Null(edda.Map.Find<ProtoMapResAttackResponse>());

        edda.Give(Hatchet);
        edda.Strike(Willow, gathers: true);
        edda.Strike(Willow, gathers: true);
        Assert.Equal(12, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos.Single().resHp);
        Assert.Equal(0, edda.Map.Take<ProtoMapResAttackResponse>().attackResInfos.Single().resHp);
        var drops = edda.Map.Take<S2CDropItemAdd>();
        var wood = drops.addItem.Single();
        Assert.Equal((Willow, 8, Wood), (drops.oriResId, wood.resType, wood.resDataId));

        // Two strokes were all that was left in the hatchet.
        Assert.Equal(1, edda.Map.Take<ProtoDelEquipResponse>().equipPos);

        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = wood.resId, type = 8 });
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = wood.resId, type = 8 });
        Assert.Equal(wood.resId, edda.Map.Take<S2CRemoveDropResource>().resId);
        Assert.Null(edda.Map.Find<S2CRemoveDropResource>());
        Assert.Equal(3, edda.Map.Take<ProtoUpdatePocketResponse>().inventory.Single().itemCount);
    }

    [Fact]
    public void WoodThatWasLeftLyingWaitsUntilItsTreeIsBack()
    {
        edda.Give(Hatchet);
        edda.Visit(Bank);
        edda.Strike(Willow, gathers: true);
        edda.Strike(Willow, gathers: true);
        var wood = edda.Map.Take<S2CDropItemAdd>().addItem.Single();
        Assert.DoesNotContain(edda.Enter(Bank).mapRes, unit => unit.resId == wood.resId);
        Assert.Equal(wood.resId, edda.Map.Take<S2CDropItemAdd>().addItem.Single().resId);

        world.Step(1800);
        Assert.False(edda.Enter(Bank).mapRes.Single(unit => unit.resId == Willow).isDone);
        Assert.Null(edda.Map.Find<S2CDropItemAdd>());
    }

    [Fact]
    public void PlantsArePickedOnceAndOnlyWithRoomForThem()
    {
        edda.Visit(Bank);
        var pocket = edda.Player.Get<Belongings>().Pocket;
        while (pocket.Count < 10)
            edda.Give(Wood, 20);
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = Reeds });
        Assert.Equal("txt_server_bags_full", edda.Map.Take<ProtoNoticeMessageResponse>().content);

        pocket.RemoveAt(0);
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = Reeds });
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = Reeds });
        Assert.Equal(Reeds, edda.Map.Take<S2CRemoveDropResource>().resId);
        Assert.Null(edda.Map.Find<S2CRemoveDropResource>());
        Assert.Equal(3, pocket[^1].itemCount);
    }

    [Fact]
    public void AStackIsFilledUpAndTheRestLeftLying()
    {
        edda.Visit(Bank);
        edda.Give(Wood, 199);
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = Reeds });
        Assert.Equal(1, edda.Map.Take<PBItemAchiveResponse>().items.Single().itemCount);

        var rest = edda.Map.Take<S2CDropItemAdd>().addItem.Single();
        edda.Player.Get<Belongings>().Pocket.RemoveAt(0);
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = rest.resId });
        Assert.Equal(2, edda.Player.Get<Belongings>().Pocket[^1].itemCount);
    }

    [Fact]
    public void APlayerHearsThatNothingIsLeftAndOnHisReturnThatItIsNotBack()
    {
        const int MoreReeds = 10, StillMoreReeds = 11;
        foreach (var serial in new[] { MoreReeds, StillMoreReeds })
            world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1011, iInMapSrl = serial, iDataType = 2, iDataId = 21 });
        edda.Visit(Bank);
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = Reeds });
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = StillMoreReeds });
        Assert.Null(edda.Map.Find<ProtoNoticeMessageResponse>());
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = MoreReeds });
        Assert.Equal("txt_server_last_gathered", edda.Map.Take<ProtoNoticeMessageResponse>().content);

        edda.Enter(Bank);
        world.Step(5);
        Assert.Equal("txt_server_missing_kinds", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        Assert.Equal([Bank], MapsToRest());
        world.Step(1800);
        Assert.Empty(MapsToRest());
        edda.Enter(Bank);
        world.Step(5);
        Assert.Null(edda.Map.Find<ProtoNoticeMessageResponse>());

        IEnumerable<int> MapsToRest()
        {
            edda.Do.PBRandomGameMapListRequest(new());
            return edda.Map.Take<PBRandomGameMapListResponse>().timeMaps.Where(map => map.updateTime > 0).Select(map => map.mapId);
        }
    }

    [Fact]
    public void OfAMixedFindWhatHasNoRoomIsLeftLying()
    {
        var find = world.Tables.CSVDropNumber.Find(drop => drop.iDropID == 2)!;
        find.iDropLimit = 2;
        find.iDropCeiling = 2;
        find.iListDropGroupID = [11, 21];
        var tool = world.Tables.CSVDropGroup.Find(group => group.iDropGroupID == 11)!;
        tool.iItemID = Hatchet;
        tool.iDropLimit = 1;
        tool.iDropCeiling = 1;
        edda.Visit(Bank);
        for (var i = 0; i < 9; i++)
            edda.Give(Wood, 20);
        edda.Do.ProtoPickUpItemRequest(new() { collectPointId = Reeds });

        var left = edda.Map.Take<S2CDropItemAdd>().addItem.Single();
        Assert.Equal(Reeds, edda.Map.Take<S2CRemoveDropResource>().resId);
        Assert.Equal([Wood, Hatchet], new[] { left.resDataId, edda.Player.Get<Belongings>().Pocket[^1].itemId }.Order());
    }

    [Fact]
    public void NobodyPicksAWholeMapAtOnce()
    {
        var beds = Enumerable.Range(10, 8).ToList();
        world.Tables.CSVMapResourceConfig.AddRange(beds.Select(srl =>
            new CSV.CSVMapResourceConfig { iMapCopyID = 1011, iInMapSrl = srl, iDataType = 2, iDataId = 21, sPosInfo = "0#0#0" }));
        edda.Visit(Bank);
        beds.ForEach(srl => edda.Do.ProtoPickUpItemRequest(new() { collectPointId = srl }));
        Assert.Equal("txt_server_too_fast", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        Assert.Equal(3, edda.Enter(Bank).mapRes.Count(unit => unit.isDone));

        foreach (var srl in beds.Skip(3))
        {
            world.Step(1);
            edda.Do.ProtoPickUpItemRequest(new() { collectPointId = srl });
            world.Step(0);
        }

        Assert.Equal(8, edda.Enter(Bank).mapRes.Count(unit => unit.isDone));
    }

    [Fact]
    public void OnlyTheDoorsOfAMapOpenAndTheyShutAgainInTime()
    {
        var map = world.Tables.CSVMapConfig.Find(row => row.iMapID == Bank)!;
        edda.Visit(Bank);
        edda.Do.PBOpenDoorRequest(new() { doorId = 1 });
        Assert.Equal("txt_server_door_stuck", edda.Map.Take<ProtoNoticeMessageResponse>().content);

        map.iDoorNum = 2;
        map.iRefreshTime = 600;
        foreach (var id in new[] { 2, 2, 3, 0 })
            edda.Do.PBOpenDoorRequest(new() { doorId = id });
        Assert.Equal([2], edda.Enter(Bank).doors);
        world.Step(600);
        Assert.Empty(edda.Enter(Bank).doors);
    }

    [Fact]
    public void AKeyedWheelOpensTheDoorThatNoHandDoes()
    {
        const int Wheel = 80, Serial = 9;
        var map = world.Tables.CSVMapConfig.Find(row => row.iMapID == Bank)!;
        map.iDoorNum = 1;
        map.iRefreshTime = 600;
        world.Tables.CSVMapCollectPoint.Add(
            new() { iCollectPointID = Wheel, iCollectType = 3, iFunc = 2, sNPCExchangeNeeds = $"{Wood}#1", iSvrRefreshDuration = 600 });
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1011, iInMapSrl = Serial, iDataType = 9, iDataId = Wheel });
        world.Tables.CSVGlobalParam.Add(new() { sKey = $"Levers{Bank}", sValue = $"1#{Wheel}" });
        edda.Visit(Bank);
        edda.Do.PBOpenDoorRequest(new() { doorId = 1 });
        Assert.Equal($"txt_lever_door_{Wheel}", edda.Map.Take<ProtoNoticeMessageResponse>().content);

        edda.Do.ProtoOpenMapChestRequest(new() { resId = Serial });
        Assert.Equal($"txt_lever_locked_{Wheel}", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        Assert.False(edda.Map.Take<ProtoOpenMapChestResponse>().suc);
        edda.Give(Wood);
        edda.Do.ProtoOpenMapChestRequest(new() { resId = Serial });
        Assert.True(edda.Map.Take<ProtoOpenMapChestResponse>().suc);
        Assert.Equal(1, edda.Map.Take<PBOpenDoorResponse>().doorId);
        Assert.Equal([1], edda.Enter(Bank).doors);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(Willow)]
    public void WhatIsNoChestIsRefusedAloud(long serial)
    {
        edda.Visit(Bank);
        edda.Do.ProtoOpenMapChestRequest(new() { resId = serial });
        Assert.False(edda.Map.Take<ProtoOpenMapChestResponse>().suc);
        Assert.Equal("txt_server_nothing_there", edda.Map.Take<ProtoNoticeMessageResponse>().content);
    }

    [Fact]
    public void ATraderTakesWhatHeAsksForAndOpensHisBagForAllOfIt()
    {
        const int Finch = 9;
        world.Tables.CSVMapCollectPoint.Add(
            new()
            {
                iCollectPointID = 51,
                iCollectType = 6,
                sNPCExchangeNeeds = $"{Hatchet}#2;{Wood}#4",
                iDropRateID = 2,
                iSvrRefreshDuration = 600
            });
        world.Tables.CSVMapResourceConfig.Add(
            new() { iMapCopyID = 1011, iInMapSrl = Finch, iDataType = 2, iDataId = 51, sPosInfo = "0#0#0" });
        edda.Visit(Bank);
        LayDown(Wood, 7);
        Assert.Equal(3, new Bags(world.Server, edda.Player).CountOf(Wood));
        LayDown(Wood, 1);
        Assert.Equal("txt_server_not_wanted", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        Assert.Equal(4, new Bags(world.Server, edda.Player).CountOf(Wood));

        LayDownAndAsk();
        Assert.Equal("txt_server_not_enough_to_swap", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        Assert.Equal(2, edda.Enter(Bank).mapRes.Single(unit => unit.resId == Finch).items.Count);

        LayDownAndAsk();
        Assert.Equal(Wood, edda.Map.Take<ProtoDungeonExchangeResponse>().dropItem.Single().itemId);
        Assert.True(edda.Enter(Bank).mapRes.Single(unit => unit.resId == Finch).isDone);

        void LayDownAndAsk()
        {
            LayDown(Hatchet, 1);
            edda.Do.ProtoDungeonExchangeRequest(new() { resId = Finch });
        }

        void LayDown(int item, int count)
        {
            var stack = new ProtoInventoryItem { itemSrl = edda.Player.Get<Belongings>().NewSerial(), itemId = item, itemCount = count };
            edda.Player.Get<Belongings>().Pocket.Add(stack);
            edda.Do.ProtoExchangeItemRequest(
                new() { itemSrl = stack.itemSrl, scrInventoryType = 1, destInventoryType = 3, destResId = Finch });
        }
    }

    [Fact]
    public void AChestLetsNobodyReachInBeforeItIsOpenOrWhileHeIsDown()
    {
        Assert.Equal(Wood, edda.Visit(Bank).mapRes.Single(unit => unit.resId == Cupboard).items.Single().itemId);
        edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = Cupboard, scrInventoryType = 3 });
        Assert.Null(edda.Map.Find<ProtoMapResItemUpdateResponse>());

        edda.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        Assert.True(edda.Map.Take<ProtoOpenMapChestResponse>().suc);
        edda.Player.Get<VitalState>().Health = 0;
        edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = Cupboard, scrInventoryType = 3 });
        Assert.Null(edda.Map.Find<ProtoMapResItemUpdateResponse>());

        edda.Player.Get<VitalState>().Health = 1;
        var wood = edda.Player.Get<FieldState>().Maps[1011].Units.Single(unit => unit.Resource.resId == Cupboard).Resource.items.Single();
        edda.Do.ProtoExchangeItemRequest(
            new() { srcResId = Cupboard, itemSrl = wood.itemSrl, scrInventoryType = 3, destInventoryType = 1 });
        Assert.Equal(0, edda.Map.Take<ProtoMapResItemUpdateResponse>().item.Single().itemCount);
        Assert.Equal(wood, edda.Player.Get<Belongings>().Pocket.Single());
    }

    [Fact]
    public void MoneyInAChestChangesPlacesWithNothing()
    {
        edda.Visit(Bank);
        edda.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        var box = edda.Player.Get<FieldState>().Maps[1011].Units.Single(unit => unit.Resource.resId == Cupboard).Resource.items;
        box.Add(new() { itemSrl = 901, itemId = Silver, itemCount = 2 });
        edda.Do.ProtoExchangeItemRequest(
            new() { itemSrl = edda.Give(Wood), scrInventoryType = 1, destInventoryType = 3, destResId = Cupboard, destItemSrl = 901 });
        Assert.Equal(Wood, Assert.Single(edda.Player.Get<Belongings>().Pocket).itemId);
    }

    [Fact]
    public void WhatAPlayerHasLeftInBoxesIsKnownUntilTheyAreFullAgain()
    {
        edda.Visit(Bank);
        edda.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = Cupboard, scrInventoryType = 3 });
        Assert.Equal((0, 1), BoxesLeft());
        world.Step(7200);
        Assert.Equal((1, 1), BoxesLeft());

        (int Left, int All) BoxesLeft()
        {
            var map = edda.Return().Take<ProtoEnterMapResponse>().timeMaps.Single();
            return (map.boxesLeft, map.boxes);
        }
    }

    /// <summary>What has been opened and not emptied waits for the player, though it is another one's turn, until it would be full again.</summary>
    [Fact]
    public void ABoxIsCountedNoLongerThanItWaits()
    {
        edda.Visit(Bank);
        edda.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        world.Tables.CSVMapCopy.Find(static copy => copy.iMapID == Bank)!.sCollectRes = $"{Cupboard}#{Cupboard}";
        Assert.Equal(1, CountBoxes());
        world.Server.Clock.Advance(7200);
        Assert.Equal(0, CountBoxes());

        int CountBoxes()
        {
            edda.Do.PBRandomGameMapListRequest(new());
            return edda.Map.Take<PBRandomGameMapListResponse>().timeMaps.Sum(static map => map.boxes);
        }
    }

    [Theory]
    [InlineData("", 200)]
    [InlineData("1", 100)]
    public void AToolFromACupboardHasTheWearLeftThatTheTablesSay(string left, int hundredths)
    {
        world.Tables.CSVWeapon.Single(row => row.iWeaponID == Hatchet).sDropInitDurability = left;
        world.Tables.CSVDropGroup.Single(row => row.iItemID == Wood).iItemID = Hatchet;

        var hatchet = edda.Visit(Bank).mapRes.Single(unit => unit.resId == Cupboard).items[0];

        Assert.Equal(hundredths, hatchet.equipAttr?.durabilityCurrent);
    }

    [Theory]
    [InlineData(2, 4, true, 2, 1)]
    [InlineData(2, 4, false, 2, 1)]
    [InlineData(4, 2, true, 1, 2)]
    [InlineData(4, 2, false, 1, 2)]
    public void WhoTakesALargerBagOutOfABoxChangesToItWithWhatHisHolds(int ownCells, int foundCells, bool takesAll, int worn, int carried)
    {
        const int Own = 1, Found = 2;
        int[] cells = [ownCells, foundCells];
        foreach (var bag in (int[])[Own, Found])
        {
            world.Tables.CSVItemAll.Add(new() { iItemID = bag, iItemType = (int)ItemTypes.ExtraBag, iMaxCount = 1 });
            world.Tables.CSVBagpack.Add(new() { iBagpackID = bag, iAddGrid = cells[bag - 1] });
        }

        edda.Visit(Bank);
        var own = edda.Player.Get<Belongings>();
        own.Worn[WornAt.ExtraBag] = new() { itemSrl = own.NewSerial(), itemId = Own, itemCount = 1 };
        own.ExtraBag.Add(new() { itemSrl = own.NewSerial(), itemId = Wood, itemCount = 3 });
        edda.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        var found = new ProtoInventoryItem { itemSrl = own.NewSerial(), itemId = Found, itemCount = 1 };
        edda.Player.Get<FieldState>().Maps[1011].Units.Single(unit => unit.Resource.resId == Cupboard).Resource.items.Add(found);
        if (takesAll)
            edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = Cupboard, scrInventoryType = 3 });
        else
            edda.Do.ProtoExchangeItemRequest(
                new() { srcResId = Cupboard, itemSrl = found.itemSrl, scrInventoryType = 3, destInventoryType = 1 });

        Assert.Equal(worn, own.Worn[WornAt.ExtraBag].itemId);
        Assert.Contains(own.Pocket, item => item.itemId == carried);
        Assert.Equal(Wood, own.ExtraBag.Single().itemId);
    }

    [Theory]
    [InlineData(4, 20, false)]
    [InlineData(6, 20, false)]
    [InlineData(6, 5, true)]
    [InlineData(8, 20, true)]
    public void ABoxHoldsNoClothesThatAreWorseThanOnesOwnAndBetterOnesArePraised(int armour, int ownLife, bool isThere)
    {
        const int Own = 1, Found = 2, Most = 20;
        foreach (var (id, value) in new[] { (Own, 6), (Found, armour) })
        {
            world.Tables.CSVItemAll.Add(new() { iItemID = id, iItemType = (int)ItemTypes.Equip, iMaxCount = 1 });
            world.Tables.CSVEquipment.Add(new() { iEquipID = id, iEquipPos = WornAt.Head, iArmor = value, iDurability = Most });
        }

        var own = edda.Player.Get<Belongings>();
        own.Worn[WornAt.Head] = new()
        {
            itemSrl = own.NewSerial(),
            itemId = Own,
            itemCount = 1,
            equipAttr = new() { durabilityCurrent = ownLife * 100 },
        };
        world.Tables.CSVDropGroup.Single(row => row.iItemID == Wood).iItemID = Found;

        Assert.Equal(isThere, edda.Visit(Bank).mapRes.Single(unit => unit.resId == Cupboard).items.Count > 0);
        edda.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        edda.Do.ProtoTakeAllMapResItemRequest(new() { resId = Cupboard, scrInventoryType = 3 });

        Assert.Equal(Own, own.Worn[WornAt.Head].itemId);
        Assert.Equal(isThere, own.Pocket.Exists(item => item.itemId == Found));
        Assert.Equal(armour > 6, edda.Map.Find<ProtoNoticeMessageResponse>()?.content == "txt_server_clothes_better");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void WhoHasLittleRoomTakesFirstWhatHisDiaryWaitsForAndLastWhatIsWorseThanHisOwn(int room)
    {
        const int Worn = 2, Worse = 3, Other = 4, Dear = 5;
        int[] inOrder = [Wood, Dear, Other, Hatchet, Worse];
        using var valley = new ServerWorld(tables =>
        {
            AddTo(tables);
            tables.CSVItemAll.Add(new() { iItemID = Other, iMaxCount = 1 });
            tables.CSVItemAll.Add(new() { iItemID = Dear, iMaxCount = 1, fItemValue = 9 });
            foreach (var clothes in (int[])[Worn, Worse])
            {
                tables.CSVItemAll.Add(new() { iItemID = clothes, iItemType = (int)ItemTypes.Equip, iMaxCount = 1 });
                tables.CSVEquipment.Add(new() { iEquipID = clothes, iEquipPos = WornAt.Head, iArmor = 9 - clothes });
            }

            tables.CSVDiaryChapter.Add(new() { iChapterID = 1, iListTasks = [1] });
            tables.CSVDiaryTask.Add(new() { iTaskID = 1, iCompleteType = 3, iCompleteParameter1 = Wood, iCompleteParameter2 = 99 });
            tables.CSVGlobalParam.RemoveAll(static row => row.sKey == "PocketMaxGridNum");
            tables.CSVGlobalParam.Add(new() { sKey = "PocketMaxGridNum", sValue = $"{room + 1}" });
        });
        var finder = new TestPlayer(valley, "Edda");
        finder.Visit(Bank);
        var own = finder.Player.Get<Belongings>();
        own.Worn[WornAt.Head] = Thing(Worn);
        own.Worn[WornAt.Weapon] = Thing(Hatchet);
        own.Pocket.Clear();
        own.Pocket.Add(Thing(Hatchet));
        finder.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        var box = finder.Player.Get<FieldState>().Maps[1011].Units.Single(unit => unit.Resource.resId == Cupboard).Resource.items;
        box.Clear();
        box.AddRange(inOrder.Reverse().Select(Thing));

        finder.Do.ProtoTakeAllMapResItemRequest(new() { resId = Cupboard, scrInventoryType = 3 });

        Assert.Equal(inOrder.Take(room), own.Pocket.Skip(1).Select(static item => item.itemId));

        ProtoInventoryItem Thing(int id) =>
            new() { itemSrl = own.NewSerial(), itemId = id, itemCount = 1, equipAttr = id == Hatchet ? new() { durabilityCurrent = 1 } : null };
    }

    [Fact]
    public void APaperThatMakesAnEarlierOneNeedlessMakesRoomForTheRestOfTheBox()
    {
        const int First = 11, Second = 12;
        using var valley = new ServerWorld(static tables =>
        {
            AddTo(tables);
            foreach (var paper in (int[])[First, Second])
                tables.CSVItemAll.Add(new() { iItemID = paper, iItemType = (int)ItemTypes.TaskItem, iMaxCount = 1 });
            tables.CSVGlobalParam.RemoveAll(static row => row.sKey == "PocketMaxGridNum");
            tables.CSVGlobalParam.Add(new() { sKey = "PocketMaxGridNum", sValue = "2" });
            tables.CSVGlobalParam.Add(new() { sKey = "Papers", sValue = $"{First};{Second}" });
        });
        var finder = new TestPlayer(valley, "Edda");
        finder.Visit(Bank);
        var own = finder.Player.Get<Belongings>();
        own.Pocket.Clear();
        own.Pocket.Add(Thing(First));
        finder.Do.ProtoOpenMapChestRequest(new() { resId = Cupboard });
        var box = finder.Player.Get<FieldState>().Maps[1011].Units.Single(unit => unit.Resource.resId == Cupboard).Resource.items;
        box.Clear();
        box.AddRange([Thing(Wood), Thing(Second)]);

        finder.Do.ProtoTakeAllMapResItemRequest(new() { resId = Cupboard, scrInventoryType = 3 });

        Assert.Equal([Second, Wood], own.Pocket.Select(static item => item.itemId));
        Assert.Empty(box);

        ProtoInventoryItem Thing(int id) => new() { itemSrl = own.NewSerial(), itemId = id, itemCount = 1 };
    }
}
