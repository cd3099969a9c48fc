/*
 * Plays requests about vehicles against a small server world and checks what becomes of the van,
 * its luggage and the player's bag. The constructor fills the tables, makes the player and puts up
 * a garage; a test that needs the van calls Build first, since Car reads the garage's first place.
 * Tests move time themselves, with Wait for a van at rest and Roll for one that is driven. Refused
 * wraps a request that must be turned down.
 */
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class VehicleTests : IDisposable
{
    const int Garage = 1, Pieces = 2, Bike = 3, Motor = 4;
    const int Van = 1, Paper = 1301, Can = 1160, Kit = 1180, Gun = 6004, Rack = 6005;
    const int Wheels = 6001, GunSlot = 1, RackSlot = 2, Shot = 4000, ByVan = 7;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVHomeBuildModel.AddRange(
        [
            new() { iBuildID = Garage, iType = 5, iSize = 1, iFunctionType = 21 },
            new() { iBuildID = Pieces, iType = 5, iSize = 1, iFunctionType = 4, sFunctionParam = "29" },
            new() { iBuildID = Bike, iType = 5, iSize = 1, iFunctionType = 9, sFunctionParam = "80;5;29" },
            new() { iBuildID = Motor, iType = 5, iSize = 1, iFunctionType = 5, sFunctionParam = $"60;5;{Can}" },
        ]);
        // A journey names its mount by iID: 6 belongs to the Motor and burns fuel, 7 has no
        // building of its own and takes the van from the garage.
        tables.CSVMount.AddRange([new() { iID = 6, iBuildID = Motor, fMoveTimeUnit = 1, fGasCounsume = 5 }, new() { iID = ByVan, fMoveTimeUnit = 1 }]);
        tables.CSVProductRecipe.Add(new() { iRecipeID = 29, sNeedItemID = $"{Wood};4", sProductItem = $"{Bike}:1" });
        tables.CSVItemAll.AddRange(
        [
            new() { iItemID = Paper, iItemType = 23 },
            new() { iItemID = Can, iMaxCount = 5, iParamValue = 20 },
            new() { iItemID = Kit, iMaxCount = 5, iParamValue = 200 },
            new() { iItemID = Gun, iItemType = 25, iMaxCount = 1 },
            new() { iItemID = Rack, iItemType = 25, iMaxCount = 1 },
        ]);
        tables.CSVGarage.Add(new() { iID = 1, iIsInitUnlock = 1 });
        // A slot takes parts of its own iAccType: slot 1 the Gun (7), slot 2 the Rack (10), slot 3
        // the Wheels (4). The types have to differ, or a part would fit a wrong slot.
        tables.CSVCarSolt.AddRange([new() { iID = 1, iAccType = 7 }, new() { iID = 2, iAccType = 10 }, new() { iID = 3, iAccType = 4 }]);
        tables.CSVCarPart.AddRange(
        [
            new() { iID = Gun, iAccType = 7, iAtkSkill = Shot, iDefaultAtkPower = 4, fAmmoCons = 1 },
            new() { iID = Rack, iAccType = 10, iIncVehicleSpace = 1 },
            new() { iID = Wheels, iAccType = 4 },
        ]);
        tables.CSVSkillMain.Add(new() { iSkillID = Shot, iListSubSkills = [Shot] });
        // The numbers can be followed by hand: a tank of 30 at 0.5 a second lasts a minute, a can
        // adds 20, and a kit mends 200 of at most 600. The van brings one cell of luggage, and the
        // Rack adds a second.
        tables.CSVCarInfo.Add(new()
        {
            iID = Van,
            sUnlockBlueprint = $"{Paper},5",
            sBodyMat = $"{Wood},10",
            sSlotNum = "1,1;2,2;3,3",
            sDefaultAccessories = $"{GunSlot},{Gun};{RackSlot},{Rack};3,{Wheels}",
            iListHpMax = [600],
            iListOilMax = [30],
            iListAddOilItem = [Can],
            iDurability = 100,
            iBoxCellCount = 1,
            fGasCounsume = 0.5f,
            fCarCollBaseDam = 5,
        });
        // Comes last because it is handed the tables. Tests that change CSVCarInfo[^1] rely on the
        // van being the last row.
        tables.CSVCarInfo[^1].PrePostDeserialize(tables);
    });

    readonly TestPlayer edda;
    readonly ProtoHomeBuilding garage;

    public VehicleTests()
    {
        edda = new TestPlayer(world, "Edda");
        garage = Put(Garage, 5);
    }

    Bags Bags => new(world.Server, edda.Player);

    /// <summary>
    /// Needs Build to have run, as there is no car in the first place before. It is looked up at
    /// each use.
    /// </summary>
    ProtoHomeCar Car => garage.garageFunction!.cars[0].car!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_vehicle_takes_its_papers_and_its_materials_once()
    {
        Bags.Give(Paper, 12);
        edda.Give(Wood, 20);
        Refused(() => edda.Do.C2SMakeCar(new() { carPositon = 1, id = Van }));
        edda.Do.C2SUnlockCar(new() { id = Van });
        Assert.Equal(7, edda.Map.Take<S2CDrawingItemsChange>().drawingItems[0].itemCount);
        Refused(() => edda.Do.C2SUnlockCar(new() { id = Van }));
        Refused(() => edda.Do.C2SMakeCar(new() { carPositon = 2, id = Van }));
        edda.Do.C2SMakeCar(new() { carPositon = 1, id = Van });
        Refused(() => edda.Do.C2SMakeCar(new() { carPositon = 1, id = Van }));

        Assert.Equal((7, 10, Van), (edda.Player.Get<Papers>().Counts[Paper], Bags.CountOf(Wood), garage.garageFunction!.defaultCarId));
    }

    [Fact]
    public void A_part_fits_only_its_slot_and_a_loaded_rack_stays_on()
    {
        Build();
        var gun = edda.Give(Gun);
        // Forty wood make two stacks, one in each of the van's two cells, so the Rack can't come
        // off yet.
        Bags.Find(11, 0)!.Add(Wood, 40);

        Refused(() => edda.Do.C2SCarWearPart(new() { id = Van, position = RackSlot, scrInventoryType = 1, itemSrl = gun }));
        Refused(() => edda.Do.C2SOffPart(new() { id = Van, position = RackSlot }));
        // The stack that is left fits into the one cell that remains without the Rack. It has to
        // lie in place 0 then, which the last check looks at.
        Car.items.RemoveAt(0);
        edda.Do.C2SOffPart(new() { id = Van, position = RackSlot });
        Refused(() => edda.Do.C2SOffPart(new() { id = Van, position = RackSlot }));

        Assert.Equal((1, 1, 0), (Bags.CountOf(Gun), Bags.CountOf(Rack), Car.items.Single().equipLoc));
    }

    [Fact]
    public void Petrol_burns_only_while_the_vehicle_rolls_and_a_can_is_poured_when_it_fits()
    {
        Build();
        Bags.Find(11, 0)!.Add(Can, 2);
        Assert.Equal(Van, edda.Visit(Bank, ByVan).car?.id);
        Wait(10);
        Assert.Equal(30, Car.oil);

        // Thirty seconds at 0.5 burn 15. A can of 20 would bring the other 15 to 35, more than the
        // 30 the tank holds, so both cans stay.
        Roll(30);
        Assert.Equal((15, 2), (Car.oil, Car.items[0].itemCount));
        Wait(10);
        Assert.Equal(15, Car.oil);
        // Ten seconds more leave 10 in the tank, where a can fits exactly: 10 + 20 = 30. Nothing
        // burns after she has got off, so it is still full after the wait.
        Roll(10);
        edda.Do.C2SOffCar(new());
        Wait(10);
        Assert.Equal((30, 1), (Car.oil, Car.items[0].itemCount));
    }

    [Fact]
    public void A_vehicle_in_its_garage_is_mended_and_fuelled_from_its_luggage()
    {
        world.Tables.CSVCarInfo[^1].iListAddDurability = [Kit];
        Build();
        Car.hp = 0;
        Car.oil = 0;
        Bags.Find(11, 0)!.Add(Kit, 1);
        Wait(2);
        Bags.Find(11, 0)!.Add(Can, 1);
        Wait(2);
        Assert.Equal((200, 20, 0), (Car.hp, Car.oil, Car.items.Count));
    }

    [Fact]
    public void What_a_vehicle_needs_is_used_at_once_when_its_luggage_is_full()
    {
        world.Tables.CSVCarInfo[^1].iListAddDurability = [Kit];
        Build();
        Car.hp = 0;
        while (!Bags.Find(11, 0)!.IsFull)
            Bags.Find(11, 0)!.Add(Wood, 1000);
        edda.Give(Kit, 4);
        var kits = Bags.Pocket.Items.Single(stack => stack.itemId == Kit);
        // The luggage is full, so a kit can get in only by being used. Three of 200 fill the 600,
        // and the fourth stays in the bag.
        for (var i = 0; i < 4; i++)
            edda.Do.ProtoExchangeItemRequest(new() { itemSrl = kits.itemSrl, scrInventoryType = 1, destInventoryType = 11 });
        Assert.Equal((600, 1), (Car.hp, Bags.CountOf(Kit)));

        Car.hp = 0;
        // With the one left over she has five; storing them uses three again and leaves two.
        edda.Give(Kit, 4);
        edda.Do.C2SHomeBoxInteraction(new() { resId = Car.buildSrl, type = (int)BoxInteraction.StoreAll });
        Assert.Equal((600, 2), (Car.hp, Bags.CountOf(Kit)));
    }

    [Fact]
    public void A_thirsty_part_burns_more()
    {
        // 0.5 times 1.5 is 0.75 a second, so twenty seconds take 15 of the 30.
        world.Tables.CSVCarPart.Find(part => part.iID == Rack)!.fEngFuelCons = 1.5f;
        Build();
        edda.Visit(Bank, ByVan);
        Roll(20);
        Assert.Equal(15, Car.oil);
    }

    /// <summary>
    /// The first three rows hurt: the Gun by its power of 4, the bumper by fCarCollBaseDam 5. The
    /// others each lack one thing: a driver, a slot with a gun in it, a round, or the gun's own
    /// skill. Ramming costs the van one point, pushing none.
    /// </summary>
    [Theory]
    [InlineData(true, GunSlot, Shot, 1, 4, 0)]
    [InlineData(true, 0, VehicleRules.RamSkill, 0, 5, 1)]
    [InlineData(true, 0, VehicleRules.PushSkill, 0, 5, 0)]
    [InlineData(false, GunSlot, Shot, 1, 0, 0)]
    [InlineData(true, GunSlot, Shot, 0, 0, 0)]
    [InlineData(true, RackSlot, Shot, 1, 0, 0)]
    [InlineData(true, GunSlot, Swing, 1, 0, 0)]
    public void Gun_and_bumper_hurt_once_and_only_as_they_could(bool isDriven, int slot, int skill, int rounds, int damage, int dent)
    {
        Build();
        var whole = Car.hp;
        Car.ammo = rounds;
        edda.Visit(Bank, ByVan);
        if (isDriven)
            edda.Do.C2SOnCar(new());

        var request = new C2SDungeonFightAction { opFighter = new() { dungeonFighterType = 3 }, position = slot, skillId = skill };
        request.hits.Add(new() { fighter = new() { dungeonFighterType = 5, dataid = Walker } });
        edda.Do.C2SDungeonFightAction(request);
        Assert.Equal(20 - damage, edda.Map.Find<ProtoMapResAttackResponse>()?.attackResInfos[0].resHp ?? 20);
        edda.Map.Forget();
        // The same request at once mustn't hurt again: the gun has spent its one round, and the
        // bumper has only just struck. The dent is checked after both, so a second one would show.
        edda.Do.C2SDungeonFightAction(request);
        Assert.Null(edda.Map.Find<ProtoMapResAttackResponse>());
        Assert.Equal(whole - dent, Car.hp);
    }

    [Fact]
    public void Pieces_take_what_they_need_and_become_whole_once()
    {
        var pieces = Put(Pieces, 7).buildSrl;
        Refused(() => edda.Do.ProtoFinishPrTransportationProduceRequest(new() { buildSrl = pieces }));
        var wood = edda.Give(Wood, 10);
        // Both requests offer the whole stack of ten. Together they take the four that recipe 29
        // needs, so six are left.
        for (var i = 0; i < 2; i++)
            edda.Do.ProtoAddComponentToPrTransportationProduceRequest(new() { buildSrl = pieces, itemSrl = wood });
        edda.Do.ProtoFinishPrTransportationProduceRequest(new() { buildSrl = pieces });
        Refused(() => edda.Do.ProtoFinishPrTransportationProduceRequest(new() { buildSrl = pieces }));

        var buildings = edda.Player.Get<HomeState>().Buildings;
        Assert.Equal([Garage, Bike], buildings.Select(building => building.buildId));
        Assert.Equal(6, Bags.CountOf(Wood));

        // A player who has walked has left the bicycle's luggage at home.
        Assert.NotNull(Bags.Find(10, buildings[1].buildSrl));
        edda.Visit(Bank);
        Assert.Null(Bags.Find(10, buildings[1].buildSrl));
    }

    /// <param name="cans">In her bag; the way takes 25 litres, and 2 are left in the tank.</param>
    /// <param name="litres">In the tank when she has set out.</param>
    /// <param name="left">The cans that she has then.</param>
    [Theory]
    [InlineData(1, 2, 1)]
    [InlineData(3, 17, 1)]
    public void Cans_in_the_bag_are_poured_in_for_a_way_that_takes_more_than_the_tank_holds(int cans, int litres, int left)
    {
        var car = Put(Motor, 9).transportationFucntion!;
        // With one can, 2 + 20 = 22 is short of 25, so the can stays shut and the tank at 2. With
        // three, two are poured: 2 + 40 - 25 = 17.
        car.fuelValue = 2;
        Bags.Give(Can, cans);
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });

        edda.Do.ProtoMapMoveRequest(new() { goMapId = Bank, walkType = 6 });

        world.Step();
        Assert.Equal((litres, left), (car.fuelValue, Bags.CountOf(Can)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Cans_in_the_crates_at_home_and_in_another_boot_fill_a_tank_too(bool isInCrate)
    {
        var car = Put(Motor, 9);
        // The cans never pass through her bag, so the fuel can come only from the crate or the
        // other Motor's boot.
        var cans = new ProtoInventoryItem { itemSrl = 98, itemId = Can, itemCount = 2 };
        if (isInCrate)
            edda.Player.Get<HomeState>().Buildings.Add(new() { buildSrl = 99, deptFunction = new() { inventory = { cans } } });
        else
            Put(Motor, 13).transportationFucntion!.items.Add(cans);
        edda.Do.ProtoAddFuelToTransportationRequest(new() { buildSrl = car.buildSrl });
        Assert.True(car.transportationFucntion!.fuelValue > 0);
    }

    /// <summary>
    /// Sets up a building without a request or its costs, and returns the object the server goes on
    /// using, so tests can change and watch it. Give each building of a test its own x.
    /// </summary>
    ProtoHomeBuilding Put(int id, int x)
    {
        var plot = new HomePlot(world.Tables, edda.Player.Get<HomeState>());
        return plot.Add(plot.Model(id)!, new Spot(x, 5));
    }

    /// <summary>
    /// Gives exactly what the van costs, five papers and ten wood, so nothing is left over to upset
    /// a later count.
    /// </summary>
    void Build()
    {
        Bags.Give(Paper, 5);
        edda.Give(Wood, 10);
        edda.Do.C2SUnlockCar(new() { id = Van });
        edda.Do.C2SMakeCar(new() { carPositon = 1, id = Van });
        edda.Map.Take<S2CMakeCar>();
    }

    /// <summary>Drives, and says so each second.</summary>
    void Roll(int seconds)
    {
        for (var i = 0; i < seconds; i++)
        {
            edda.Do.C2SOnCar(new());
            Wait(1);
        }
    }

    void Wait(int seconds)
    {
        for (var i = 0; i < seconds; i++)
            world.Step(1);
    }

    /// <summary>
    /// Drops earlier messages before asking, so the notice taken at the end can come only from this
    /// request. That notice is all it checks; whether a refusal cost anything is for the test to
    /// see.
    /// </summary>
    void Refused(Action ask)
    {
        world.Step();
        edda.Map.Forget();
        ask();
        edda.Map.Take<ProtoNoticeMessageResponse>();
    }
}
