using System.Numerics;
using Game.ServerCore.pb;
using Server;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class FieldMapTests : IDisposable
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
        world.Tables.CSVGlobalParam.Add(new() { sKey = "SecondHalfVigour", sValue = "110#5;121#60" });
        world.Tables.CSVSkill.Add(new() { iSkillID = FieldTables.Swing, fSkillTotalTime = 2, iListBullets = [1] });
        world.Tables.CSVEvtBullet.Add(new() { iBulletID = 1 });
        world.Tables.CSVMonsterGenerator.Add(new() { iID = 121, iMaxHP = 20, iAI2 = secondHabits });
        world.Tables.CSVMapResourceConfig.Add(new() { iMapCopyID = 1011, iInMapSrl = 9, iDataType = 1, iDataId = 121 });
        edda.Player.Get<RoleState>().Level = 9;
        if (isArmed)
            edda.Give(Hatchet);
        Assert.Equal(health, edda.Visit(Bank).mapRes.Single(static unit => unit.resId == 9).resHp);
    }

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
    [InlineData(7, false, false)]
    [InlineData(8, false, true)]
    [InlineData(8, true, false)]
    public void NobodyFindsAGunBeforeHeCouldMakeOneNorOnceHeHasLearntTo(int level, bool hasLearnt, bool finds)
    {
        const int Revolver = 2105;
        using var armed = new ServerWorld(static tables =>
        {
            AddTo(tables);
            tables.CSVItemAll.Add(new() { iItemID = Revolver, iItemType = (int)ItemTypes.Weapon, iMaxCount = 1 });
            tables.CSVWeapon.Add(new() { iWeaponID = Revolver, iWeaponType = 1 });
            tables.CSVDrawing.Add(new() { iDrawingID = Revolver, iItemID = Revolver, iStudyRoleLevel = 8 });
            tables.CSVDropGroup.ForEach(static group => group.iItemID = Revolver);
        });
        var player = new TestPlayer(armed, "Edda");
        player.Player.Get<RoleState>().Level = level;
        if (hasLearnt)
            player.Player.Get<BlueprintState>().Studied.Add(Revolver, 3);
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
            return edda.Map.Take<PBRandomGameMapListResponse>().timeMaps.Select(map => map.mapId);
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
    public void APlaceComesForAPlayerWhoStepsOntoTheWorldMap()
    {
        world.Tables.CSVMapLimit.Add(new() { iMapID = Bank, iLongTime = 7200, iShortTime = 1800, sLevelCondition = "1;99", sPosition = "3#4" });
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

    /// <summary>Edda comes to the bank and finds a monster beside somebody who has wood to give.</summary>
    List<ProtoMapResource> GetIntoTrouble()
    {
        world.Tables.CSVMapCopy.Find(copy => copy.iMapID == Bank)!.iMapEvtRate = 100;
        world.Tables.CSVMapCopy.Find(copy => copy.iMapID == Bank)!.sMapEvtList = "7";
        world.Tables.CSVMapEvt.Add(new() { iMapEvtID = 7, sRewardItemId = $"{Wood}#2" });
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
