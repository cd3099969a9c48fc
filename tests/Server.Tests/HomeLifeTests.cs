using Game.ServerCore.pb;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class HomeLifeTests : IDisposable
{
    const int Kiln = 1;
    const int Bed = 2;
    const int Fence = 3;
    const int Kennel = 4;
    const int Crate = 5;
    const int Clay = 11;
    const int Coal = 12;
    const int Brick = 13;
    const int Meat = 14;
    const int Biscuit = 15;
    const int Wood = 16;
    const int Reeds = 17;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVCharacter[0].iMaxStamina = 100;
        tables.CSVHomeBuildModel.AddRange(
        [
            new() { iBuildID = Kiln, iFunctionType = 2, sFunctionParam = "1;3", iNeedFuel = 1 },
            new() { iBuildID = Bed, iFunctionType = 6 },
            new() { iBuildID = Fence, iFunctionType = 20, sFunctionParam = "2;6;2", iMaxHP = 120 },
            new() { iBuildID = Kennel, iFunctionType = 7 },
            new() { iBuildID = Crate, iFunctionType = 1 },
        ]);
        tables.CSVProductRecipe.AddRange(
        [
            new() { iRecipeID = 1, sNeedItemID = $"{Clay};2", sProductItem = $"{Brick}:3", iProductTime = 40 },
            new() { iRecipeID = 2, sNeedItemID = $"{Clay};3" },
            new() { iRecipeID = 3, sNeedItemID = $"{Biscuit};2", sProductItem = $"{Brick}:1", iProductTime = 40 },
        ]);
        tables.CSVItemAll.AddRange(
        [
            new() { iItemID = Clay, iItemType = 1, iMaxCount = 20, fItemValue = 3 },
            new() { iItemID = Coal, iItemType = 1, iMaxCount = 20, iParamType = 1, iParamValue = 100, fItemValue = 5 },
            new() { iItemID = Wood, iItemType = 1, iMaxCount = 20, iParamType = 1, iParamValue = 20, fItemValue = 4 },
            new() { iItemID = Reeds, iItemType = 1, iMaxCount = 20, iParamType = 1, iParamValue = 15, fItemValue = 3 },
            new() { iItemID = Brick, iItemType = 1, iMaxCount = 20 },
            new() { iItemID = Meat, iItemType = 10, iMaxCount = 10, iParamType = 3, iParamValue = 5 },
            new() { iItemID = Biscuit, iItemType = 16, iMaxCount = 10, iParamType = 3, iParamValue = 5, fItemValue = 9 },
        ]);
        tables.CSVZombieWaveParam.Add(new() { iZombieWaveParamID = 9, sParamVal = "48" });
        tables.CSVDogHouse.Add(
            new() { iBuildID = Kennel, iMaxLife = 60, iMaxHunger = 10, iConsumeHunger = 10, iSkillSlowRec = 900, iSkillFastRec = 3 });
    });

    readonly TestPlayer edda;

    public HomeLifeTests() => edda = new TestPlayer(world, "Edda");

    Bags Bags => new(world.Server, edda.Player);

    long Gold => edda.Player.Get<Purse>().Gold;

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(6, 5, 39, 0, 6, 4)]
    [InlineData(6, 5, 40, 3, 4, 4)]
    [InlineData(7, 5, 9999, 9, 1, 3)]
    [InlineData(20, 1, 9999, 6, 16, 0)]
    [InlineData(1, 5, 9999, 0, 1, 5)]
    public void ABenchWorksUntilMaterialOrFuelEnds(int clay, int coal, int seconds, int bricks, int clayLeft, int coalLeft)
    {
        var kiln = LoadedKiln(clay, coal);
        world.Server.Clock.Advance(seconds);
        edda.Map.Forget();
        edda.Do.ProtoHomeMakingFucntionInfoRequest(new() { buildSrl = kiln.buildSrl });
        var work = edda.Map.Take<ProtoHomeBuidingFucntionUpdateResponse>().MakingFunction!;
        Assert.Equal(
            (bricks, clayLeft, coalLeft),
            (work.itemProduction.Sum(pile => pile.itemCount), work.itemSource[0].itemCount, work.itemFuel?.itemCount ?? 0));
    }

    [Fact]
    public void AHelperHastensThePieceInWorkToo()
    {
        const int Pike = 2, Twice = 834;
        const long Serial = 8_000_000_000 + Pike;
        world.Tables.CSVHeroInfo.Add(new() { iID = Pike, iListSkillAbility = [0, Twice], iListhp = [20], iListStaminaPerStar = [50] });
        edda.Player.Get<Roster>().Heroes.Add(new() { Id = Pike });
        var kiln = LoadedKiln(6, 5);
        world.Server.Clock.Advance(20);
        edda.Do.C2SHeroWork(new() { heroId = Serial, buildingSrlId = kiln.buildSrl, type = 1 });
        Assert.InRange(kiln.MakingFunction!.productionCD, 9, 10);
        world.Server.Clock.Advance(5);
        for (var times = 0; times < 20; times++)
        {
            edda.Do.C2SHeroWork(new() { heroId = Serial, type = 2 });
            Assert.InRange(kiln.MakingFunction!.productionCD, 8, 11);
            edda.Do.C2SHeroWork(new() { heroId = Serial, buildingSrlId = kiln.buildSrl, type = 1 });
        }
    }

    /// <summary>Of ten pieces, with coal that burns for 100 seconds.</summary>
    [Theory]
    [InlineData(40, 6)]
    [InlineData(100, 10)]
    public void AFireTakesNoMoreFuelThanItsWorkNeeds(int secondsEach, int burnt)
    {
        world.Server.Tables.Recipe("1")!.iProductTime = secondsEach;
        LoadedKiln(20, 20);
        Assert.Equal(20 - burnt, Bags.CountOf(Coal));
    }

    /// <summary>
    /// Two pieces of clay make a brick. Nobody lays in more than he has, nor takes out more than lies there, nor what isn't made there.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 8)]
    [InlineData(1, -1, 0)]
    [InlineData(1, -2, 2)]
    [InlineData(1, 9, 2)]
    [InlineData(1, int.MinValue, 2)]
    [InlineData(2, 1, 2)]
    public void ABenchIsGivenWhatSoManyPiecesTake(int recipe, int pieces, int lying)
    {
        var kiln = LoadedKiln(2, 1);
        edda.Give(Clay, 12);
        edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, recipeId = recipe, pieces = pieces });
        Assert.Equal((lying, 14 - lying), (kiln.MakingFunction!.itemSource.Sum(pile => pile.itemCount), Bags.CountOf(Clay)));
    }

    /// <summary>A piece that is in work keeps its materials.</summary>
    [Theory]
    [InlineData(1, 0, 2)]
    [InlineData(2, 2, 0)]
    public void WhatOtherWorkHasLeftOverMakesWay(int clay, int clayLying, int biscuitsLying)
    {
        var kiln = LoadedKiln(clay, 1);
        edda.Give(Biscuit, 2);
        edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, recipeId = 3, pieces = 1 });
        Assert.Equal((clayLying, biscuitsLying), (Lying(Clay), Lying(Biscuit)));

        int Lying(int id) => kiln.MakingFunction!.itemSource.Where(pile => pile.itemId == id).Sum(pile => pile.itemCount);
    }

    /// <summary>Its owner reads how much room that takes, and not that he should take it out.</summary>
    [Fact]
    public void WhatOtherWorkHasLeftOverStaysWhileTheBagsAreFull()
    {
        var kiln = LoadedKiln(1, 1);
        edda.Give(Biscuit, 2);
        while (new Bags(world.Server, edda.Player) is { Pocket.IsFull: false })
            edda.Give(Wood, 20);
        edda.Map.Forget();
        edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, recipeId = 3, pieces = 1 });
        Assert.Contains("bags_need", Assert.Single(edda.Map.TakeAll().OfType<ProtoNoticeMessageResponse>()).content);
        Assert.Equal(Clay, Assert.Single(kiln.MakingFunction!.itemSource).itemId);
    }

    [Fact]
    public void TwoPilesOfOneKindDontComeBackWhereOnlyOneFits()
    {
        var kiln = Build(Kiln);
        kiln.MakingFunction!.itemSource.AddRange(
            [new() { itemSrl = 901, itemId = Reeds, itemCount = 1 }, new() { itemSrl = 902, itemId = Reeds, itemCount = 1 }]);
        edda.Give(Biscuit, 2);
        edda.Give(Reeds, 19);
        while (new Bags(world.Server, edda.Player) is { Pocket.IsFull: false })
            edda.Give(Coal, 20);
        edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, recipeId = 3, pieces = 1 });
        Assert.Equal((19, 2), (Bags.CountOf(Reeds), kiln.MakingFunction.itemSource.Count(static pile => pile.itemId == Reeds)));
    }

    /// <summary>Ten pieces, with coal that burns for 100 seconds. The grate holds 20 pieces of it.</summary>
    [Theory]
    [InlineData(40, 20, 4)]
    [InlineData(40, 3, 3)]
    [InlineData(400, 45, 20)]
    public void WhatABenchIsGivenComesWithWhatBurnsUnderIt(int secondsEach, int coal, int burnt)
    {
        world.Server.Tables.Recipe("1")!.iProductTime = secondsEach;
        var kiln = Build(Kiln);
        edda.Give(Clay, 20);
        edda.Give(Coal, coal);
        edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, recipeId = 1, pieces = 10 });
        Assert.Equal((coal - burnt, burnt - 1), (Bags.CountOf(Coal), kiln.MakingFunction!.itemFuel?.itemCount ?? 0));
    }

    /// <summary>A brick takes one piece of coal, or two of five of wood. What is chosen burns instead, and what lay there comes back.</summary>
    [Theory]
    [InlineData(5, 0, 0, 5, 4)]
    [InlineData(1, 0, 0, 3, 1)]
    [InlineData(0, 0, 0, 3, 0)]
    [InlineData(5, Wood, 0, 3, 5)]
    [InlineData(5, Wood, Coal, 5, 4)]
    [InlineData(5, Clay, 0, 5, 4)]
    public void FuelBurnsOfWhichOneLosesTheSmallestShareUnlessOneChooses(int coal, int chosen, int then, int woodLeft, int coalLeft)
    {
        var kiln = Build(Kiln);
        edda.Give(Clay, 2);
        edda.Give(Wood, 5);
        edda.Give(Coal, coal);
        foreach (var fuel in new[] { chosen, then }.Where(static fuel => fuel > 0))
            edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, fuelId = fuel });
        edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, recipeId = 1, pieces = 1 });
        world.Server.Clock.Advance(40);
        edda.Do.ProtoHomeMakingFucntionInfoRequest(new() { buildSrl = kiln.buildSrl });
        Assert.Equal((woodLeft, coalLeft), (Owned(Wood), Owned(Coal)));

        int Owned(int id) => Bags.CountOf(id) + (kiln.MakingFunction!.itemFuel is { } fuel && fuel.itemId == id ? fuel.itemCount : 0);
    }

    [Fact]
    public void ReedsBurnOnlyWhereNothingElseDoes()
    {
        var kiln = Build(Kiln);
        edda.Give(Clay, 2);
        edda.Give(Reeds, 20);
        edda.Give(Coal, 1);
        edda.Do.C2SBenchMaterials(new() { buildSrl = kiln.buildSrl, recipeId = 1, pieces = 1 });
        Assert.Equal((20, 0), (Bags.CountOf(Reeds), Bags.CountOf(Coal)));
    }

    /// <summary>Coal burns for 100 seconds and wood for 20. A brick takes 40, and what lies on the grate first may be too little.</summary>
    [Theory]
    [InlineData(1, 0, 5, 0, 3)]
    [InlineData(3, 0, 5, 2, 5)]
    [InlineData(3, 2, 3, 2, 4)]
    [InlineData(3, 2, 4, 0, 0)]
    [InlineData(3, 0, 1, 1, 0)]
    public void WhatIsPutInByHandHasAFireThatLastsIfThereIsFuel(int bricks, int lying, int wood, int coal, int woodLeft)
    {
        var kiln = Build(Kiln);
        if (lying > 0)
            Put(kiln, InventoryTypes.HomeProduct, ProductionItemTypes.FuelItem, Wood, lying);
        edda.Give(Wood, wood);
        edda.Give(Coal, coal);
        Put(kiln, InventoryTypes.HomeProduct, ProductionItemTypes.NeedItem, Clay, 2 * bricks);
        Assert.Equal(woodLeft, Bags.CountOf(Wood));
        world.Server.Clock.Advance(40 * bricks);
        edda.Do.ProtoHomeMakingFucntionInfoRequest(new() { buildSrl = kiln.buildSrl });
        Assert.Equal(3 * bricks, kiln.MakingFunction!.itemProduction.Sum(static pile => pile.itemCount));
    }

    [Fact]
    public void GoldPaysOnceForAllTheWorkAndAPileIsSharedOutIntoStacks()
    {
        var kiln = LoadedKiln(20, 6);
        edda.Player.AddGold(20);
        edda.Do.ProtoHomeBuidingProduceFastFinishRequest(new() { buildSrl = kiln.buildSrl });
        edda.Do.ProtoHomeBuidingProduceFastFinishRequest(new() { buildSrl = kiln.buildSrl });
        edda.Map.Take<ProtoNoticeMessageResponse>();
        Assert.Equal(20 - 7, Gold);

        var take = new ProtoExchangeItemRequest
        {
            scrInventoryType = (int)InventoryTypes.HomeProduct,
            srcItemtype = (int)ProductionItemTypes.ProductItem,
            srcResId = kiln.buildSrl,
            itemSrl = kiln.MakingFunction!.itemProduction[0].itemSrl,
            destInventoryType = (int)InventoryTypes.CharacterPocket,
        };
        edda.Do.ProtoExchangeItemRequest(take);
        edda.Do.ProtoExchangeItemRequest(take);
        edda.Map.Forget();
        Assert.Equal([20, 10], Bags.Pocket.Items.Select(stack => stack.itemCount));
    }

    [Theory]
    [InlineData(Coal, ProductionItemTypes.NeedItem)]
    [InlineData(Clay, ProductionItemTypes.FuelItem)]
    [InlineData(Brick, ProductionItemTypes.ProductItem)]
    public void ABenchTakesOnlyWhatItUses(int itemId, ProductionItemTypes part)
    {
        Put(Build(Kiln), InventoryTypes.HomeProduct, part, itemId, 4);
        Assert.Equal(4, Bags.CountOf(itemId));
    }

    [Fact]
    public void AFenceTakesOnlyWhatItLacksAndIsMendedOnlyWhenItHasFallen()
    {
        var fence = Build(Fence);
        var clay = edda.Give(Clay, 10);
        foreach (var (hp, mended) in ((int, int)[])[(50, 50), (0, 120)])
        {
            fence.trapFunction!.hp = hp;
            edda.Do.ProtoAddComponentToTrapperRequest(new() { buildSrl = fence.buildSrl, itemSrl = clay });
            edda.Do.ProtoAddComponentToTrapperRequest(new() { buildSrl = fence.buildSrl, itemSrl = clay });
            world.Step();
            Assert.Equal(7, Bags.CountOf(Clay));
            edda.Do.ProtoRepairHomeTrapperRequest(new() { buildSrl = fence.buildSrl });
            world.Step();
            Assert.Equal(mended, fence.trapFunction.hp);
        }
    }

    [Fact]
    public void WhatMendsAFenceMayLieInTheCrate()
    {
        var fence = Build(Fence);
        fence.trapFunction!.hp = 0;
        var crate = Build(Crate);
        crate.deptFunction!.inventory.Add(new() { itemSrl = 99, itemId = Clay, itemCount = 4 });
        edda.Do.ProtoRepairHomeTrapperRequest(new() { buildSrl = fence.buildSrl });
        world.Step();
        Assert.Equal((120, 1), (fence.trapFunction.hp, crate.deptFunction.inventory.Sum(stack => stack.itemCount)));
    }

    [Fact]
    public void ADogRecoversFastWhileHeIsFedAndHelpsHimselfFromTheBowl()
    {
        var kennel = Build(Kennel);
        Put(kennel, InventoryTypes.DogHouse, ProductionItemTypes.DogFood, Meat, 3);
        edda.Do.ProtoAddDogFoodRequest(new() { buildSrl = kennel.buildSrl });
        edda.Map.Forget();
        kennel.dogHouseFucntion!.skilBackItem!.skillRecoverTime = 900;
        world.Server.Clock.Advance(200);
        edda.Do.ProtoHomeDogHouseFucntionInfoRequest(new() { buildSrl = kennel.buildSrl });
        var dog = edda.Map.Take<ProtoHomeBuidingFucntionUpdateResponse>().dogHouseFucntion!;
        Assert.Equal((900 - 150 * 3 - 50, 0, null), (dog.skilBackItem!.skillRecoverTime, dog.dogPower, dog.foodItem));
    }

    [Theory]
    [InlineData(30, 10, 36, 8)]
    [InlineData(30, 0, 30, 0)]
    [InlineData(1, 10, 1, 10)]
    public void AHurtDogLivesOnWhatHeHasEatenUntilHeIsBeaten(int health, int eaten, int later, int left)
    {
        var dog = Build(Kennel).dogHouseFucntion!;
        dog.hp = health;
        dog.dogPower = eaten;
        world.Step(2);
        Assert.Equal((later, left), (dog.hp, dog.dogPower));
    }

    [Fact]
    public void ADogIsFedFromTheBagsWhenHisBowlIsEmptyFirstWithWhatNobodyElseEats()
    {
        var kennel = Build(Kennel);
        Bags.Give(Meat, 4);
        Bags.Give(Biscuit, 1);
        kennel.dogHouseFucntion!.dogPower = 0;
        edda.Do.ProtoAddDogFoodRequest(new() { buildSrl = kennel.buildSrl });
        world.Step();
        Assert.True(kennel.dogHouseFucntion.dogPower > 0);
        Assert.InRange(Bags.CountOf(Meat), 1, 4);
        Assert.Equal(0, Bags.CountOf(Biscuit));
    }

    [Theory]
    [InlineData(90, 0)]
    [InlineData(100, 0)]
    [InlineData(100, 180)]
    public void ASleepThatIsOverEndsWhenItIsAskedAbout(int stamina, int weakness)
    {
        var bed = Build(Bed);
        edda.Player.Get<VitalState>().Stamina = stamina;
        edda.Player.Get<VitalState>().WeakTime = weakness;
        edda.Do.ProtoSleepOnBedRequest(new() { buildingSrl = bed.buildSrl });
        world.Server.Clock.Advance(edda.Map.Take<ProtoSleepOnBedResponse>().bedFunction.restRole!.sleepTime);
        edda.Do.ProtoHomeBedInfoRequest(new() { bedSrl = bed.buildSrl });
        Assert.Null(edda.Map.Take<ProtoHomeBedUpdateResponse>().bedFunction.restRole);
        Assert.Equal((100, 0), (edda.Player.Get<VitalState>().Stamina, edda.Player.Get<VitalState>().WeakTime));
    }

    /// <summary>Of a kiln that makes three bricks in 40 seconds, and burns a piece of coal in 100.</summary>
    [Theory]
    [InlineData(200, true, 15, 2)]
    [InlineData(200, false, 0, 4)]
    [InlineData(99999, true, 30, 1)]
    public void WhatIsInTheKilnIsAsFarAsTheHoursThatPassOverASleeper(int slept, bool isInBed, int bricks, int coal)
    {
        var kiln = LoadedKiln(20, 5);
        if (isInBed)
            edda.Do.ProtoSleepOnBedRequest(new() { buildingSrl = Build(Bed).buildSrl });
        world.Server.Clock.Advance(10);
        edda.Do.ProtoZombieWaveStateRequest(new() { slept = slept });
        edda.Do.ProtoZombieWaveStateRequest(new() { slept = slept });
        edda.Map.Forget();
        Assert.Equal((bricks, coal), (kiln.MakingFunction!.itemProduction.Sum(pile => pile.itemCount), kiln.MakingFunction.itemFuel?.itemCount));
    }

    [Theory]
    [InlineData(true, 70)]
    [InlineData(false, 20)]
    public void ANightsSleepClosesHalfOfTheWounds(bool isInBed, int health)
    {
        edda.Player.Get<VitalState>().Health = 20;
        if (isInBed)
            edda.Do.ProtoSleepOnBedRequest(new() { buildingSrl = Build(Bed).buildSrl });
        world.Server.Clock.Advance(10);
        edda.Do.ProtoZombieWaveStateRequest(new() { slept = 900 });
        Assert.Equal(health, edda.Player.Get<VitalState>().Health);
    }

    [Theory]
    [InlineData(1200, false)]
    [InlineData(2700, true)]
    public void HoursPassOverASleeperTwiceOnlyByNight(int untilDark, bool passesTwice)
    {
        var kiln = LoadedKiln(40, 20);
        var bed = Build(Bed).buildSrl;
        edda.Do.ProtoZombieWaveStateRequest(new() { untilDark = untilDark });
        int[] bricks = [Sleep(), Sleep()];
        Assert.Equal(passesTwice, bricks[1] > bricks[0] + 4);

        int Sleep()
        {
            edda.Do.ProtoSleepOnBedRequest(new() { buildingSrl = bed });
            world.Server.Clock.Advance(10);
            edda.Do.ProtoZombieWaveStateRequest(new() { slept = 100 });
            edda.Do.ProtoWakeUpOnBedRequest(new() { bedSrl = bed });
            return kiln.MakingFunction!.itemProduction.Sum(static pile => pile.itemCount);
        }
    }

    [Theory]
    [InlineData(new[] { 10 }, true)]
    [InlineData(new[] { 9 }, false)]
    [InlineData(new[] { 5, 5 }, false)]
    [InlineData(new[] { 11, -1 }, false)]
    public void TheMerchantPaysOnceForAWholeLot(int[] counts, bool isSold)
    {
        var lot = new ProtoBlackMarketItem { itemId = Clay, itemNum = 10, price = 4 };
        edda.Player.Get<BlackMarketState>().Visit = new() { appearanceTime = world.Server.Clock.Now, keepTime = 60, backItems = { lot } };
        var offer = new ProtoBackBlackmarkItemRequest();
        var clay = edda.Give(Clay, 20);
        offer.srl.AddRange(counts.Select(_ => clay));
        offer.num.AddRange(counts);
        edda.Do.ProtoBackBlackmarkItemRequest(offer);
        edda.Do.ProtoBackBlackmarkItemRequest(offer);
        edda.Map.Take<ProtoNoticeMessageResponse>();
        Assert.Equal(isSold ? (4L, 10) : (0L, 20), (Gold, Bags.CountOf(Clay)));
    }

    ProtoHomeBuilding Build(int id)
    {
        var plot = new HomePlot(world.Tables, edda.Player.Get<HomeState>());
        return plot.Add(plot.Model(id)!, new Spot(5, 5));
    }

    ProtoHomeBuilding LoadedKiln(int clay, int coal)
    {
        var kiln = Build(Kiln);
        Put(kiln, InventoryTypes.HomeProduct, ProductionItemTypes.NeedItem, Clay, clay);
        Put(kiln, InventoryTypes.HomeProduct, ProductionItemTypes.FuelItem, Coal, coal);
        return kiln;
    }

    void Put(ProtoHomeBuilding building, InventoryTypes kind, ProductionItemTypes part, int itemId, int count)
    {
        edda.Do.ProtoExchangeItemRequest(new()
        {
            itemSrl = edda.Give(itemId, count),
            scrInventoryType = (int)InventoryTypes.CharacterPocket,
            destInventoryType = (int)kind,
            destItemtype = (int)part,
            destResId = building.buildSrl,
        });
        edda.Map.Forget();
    }
}
