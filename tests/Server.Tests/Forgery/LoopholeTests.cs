using Game.ServerCore.pb;
using Zell.GameData;

namespace Server.Tests.Forgery;

/// <summary>Rules that hold only together with the game's own tables.</summary>
public sealed class LoopholeTests : IDisposable
{
    const int LakeBed = 5000, RaidPlace = 413;

    readonly ServerWorld world = ServerWorld.WithContent();
    readonly TestPlayer edda;

    public LoopholeTests()
    {
        world.Server.Switches.SkipsGuide = true;
        edda = new TestPlayer(world, "Edda");
        Order(edda, "level:12", "calm", "room:2:2:3:3", "build:4200:3:3", "stand:90");
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void TheLakeBedNeedsTheRadioAndIsNotHome()
    {
        edda.Ask.C2SApplyEnterMap(new() { mapId = LakeBed });
        Assert.Equal(world.Server.Text("txt_server_no_radio"), edda.Map.Take<ProtoNoticeMessageResponse>().content);

        var crate = edda.Player.Get<HomeState>().Buildings[^1];
        Order(edda, "build:4231:2:2", "addItem:1000:5");
        edda.Ask.C2SApplyEnterMap(new() { mapId = LakeBed });
        StepIn(edda);
        edda.Do.C2SHomeBoxInteraction(new() { resId = crate.buildSrl, type = (int)BoxInteraction.StoreAll });
        Assert.Empty(crate.deptFunction!.inventory);
    }

    [Fact]
    public void NobodySavesHisThingsWhileHeLiesThere()
    {
        Order(edda, "map:90", "addItem:1000:5", "health:0");
        var crate = edda.Player.Get<HomeState>().Buildings[^1];
        edda.Do.C2SHomeBoxInteraction(new() { resId = crate.buildSrl, type = (int)BoxInteraction.StoreAll });
        Assert.Empty(crate.deptFunction!.inventory);
    }

    [Fact]
    public void WhatTheFallenLeaveIsNumberedAnew()
    {
        var ben = new TestPlayer(world, "Ben");
        Order(edda, $"map:{LakeBed}");
        Order(ben, $"map:{LakeBed}");
        var battle = StepIn(edda);
        StepIn(ben);
        battle.Forget();
        Order(ben, "health:0");
        ben.Do.ProtoDeathResquest(new());
        battle.Send(new C2SPickupItem { pickUpSrl = battle.Take<S2CUdpAddPickupScreen>().pickuplist.Single().pickUpSrl });
        Assert.Single(edda.Player.Get<Belongings>().Pocket);
        Assert.Empty(Holdings.Faults(world.Server, edda.Player));
    }

    [Fact]
    public void PapersCountAlsoWhenAWholeBoxIsTaken()
    {
        Raid(new() { buildSrl = 1, deptFunction = new() { inventory = { new() { itemSrl = 99, itemId = 1301, itemCount = 2 } } } });
        edda.Do.C2SHomeBoxInteraction(new() { resId = 1, type = (int)BoxInteraction.TakeAll });
        Assert.Equal(2, edda.Player.Get<Papers>().Counts.GetValueOrDefault(1301));
        Assert.Empty(edda.Player.Get<Belongings>().Pocket);
    }

    [Fact]
    public void OnlyTheHandFightsAGuardDogAndAShotCostsOneRound()
    {
        var dog = new ProtoHomeDogHouseFucntion { hp = 220 };
        Raid(new() { buildSrl = 1, buildId = 4410, dogHouseFucntion = dog });
        Order(edda, "wear:2110");
        var own = edda.Player.Get<Belongings>();
        edda.Do.AttackRobberyPlyaerHomeBuildingRequest(new() { buildSrl = { 1 }, skillId = 1040, weaponItemSrl = own.Pocket[0].itemSrl });
        Assert.Equal(220, dog.hp);

        for (var pellet = 0; pellet < 3; pellet++)
            edda.Do.AttackRobberyPlyaerHomeBuildingRequest(new() { buildSrl = { 1 }, skillId = 1070 });
        Assert.Equal((220 - 3 * 22, 17900), (dog.hp, own.Worn[WornAt.Weapon].equipAttr!.durabilityCurrent));
    }

    [Fact]
    public void AHeroOfTheTeamFightsAGuardDogToo()
    {
        const int Hook = 3100;
        const long EddaVoss = 8_000_000_001;
        var dog = new ProtoHomeDogHouseFucntion { hp = 220 };
        Raid(new() { buildSrl = 1, buildId = 4410, dogHouseFucntion = dog });
        Order(edda, "hero:1");
        edda.Do.AttackRobberyPlyaerHomeBuildingRequest(new() { buildSrl = { 1 }, skillId = Hook });
        Assert.Equal(220, dog.hp);

        edda.Do.C2SHeroInTeam(new() { type = 1, heroId = EddaVoss, index = 1 });
        edda.Do.AttackRobberyPlyaerHomeBuildingRequest(new() { buildSrl = { 1 }, skillId = Hook });
        Assert.InRange(dog.hp, 150, 219);

        edda.Do.C2SDungeonFightAction(new()
        {
            opFighter = new() { dungeonFighterType = 4, dataid = 1 },
            skillId = 4100,
            hits = { new() { fighter = new() { dungeonFighterType = 2, dataid = EddaVoss } } },
        });
        Assert.InRange(edda.Player.Get<Roster>().Heroes[0].Wounds, 1, 24);
    }

    [Fact]
    public void WhoLeavesAMapWhileDownDiesThereAndWakesAtHome()
    {
        Raid(new() { buildSrl = 1 });
        world.Server.Get<OpenRaids>().All[0].Share.Add(new() { itemId = 1130, itemCount = 5 });
        Order(edda, "addItem:1130:5", "health:0");
        edda.Do.ProtoQuitCurMapRequest(new() { mapType = 5 });
        world.Step(2);
        Assert.Empty(edda.Player.Get<Belongings>().Pocket);
        Assert.Equal((new Vitals(world.Server, edda.Player).MostHealth, 90),
            (edda.Player.Get<VitalState>().Health, edda.Player.Get<LocationState>().Entered));
    }

    [Fact]
    public void ASplintIsNotSwallowed()
    {
        edda.Do.ProtoUseItemRequest(new() { itemSrl = edda.Give(3125), inventoryType = (int)InventoryTypes.CharacterPocket });
        Assert.Single(edda.Player.Get<Belongings>().Pocket);
    }

    [Fact]
    public void TheMerchantPaysAlikeForAllWorkAndLessThanTheShopTakes()
    {
        const float CheapestMorning = 0.75f;
        var lots = new List<ProtoBlackMarketItem>();
        for (var visit = 0; visit < 30; visit++)
        {
            edda.Player.Get<BlackMarketState>().Visit = null;
            edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
            lots.AddRange(edda.Map.Take<ProtoPlayerHomeLandResponse>().blackmarketeer!.backItems);
        }

        Assert.All(lots, lot => Assert.InRange(
            world.Tables.CSVItemAll.Find(row => row.iItemID == lot.itemId)!.fItemValue * lot.itemNum / lot.price, 9.6f, 14.4f));
        Assert.All(
            from lot in lots
            join offer in world.Tables.CSVStoreGoods on lot.itemId equals offer.iItemId
            select (Paid: (float)lot.price / lot.itemNum, Taken: CheapestMorning * offer.iPrice / offer.iNum),
            trip => Assert.True(trip.Paid < trip.Taken));
    }

    [Fact]
    public void TheMerchantTakesWhatThePlayerHasOutgrown()
    {
        const int Oilskin = 2501, Vest = 2511, FishKnife = 2015, Hatchet = 2000, BetterAxe = 2045, OnlyPick = 2005;
        Order(edda, [$"wear:{Vest}", .. new[] { Oilskin, FishKnife, Hatchet, BetterAxe, OnlyPick }.Select(static id => $"addItem:{id}")]);
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
        var gear = edda.Map.Take<ProtoPlayerHomeLandResponse>().blackmarketeer!.backItems.FindAll(lot => lot.itemNum == 1 && lot.itemId >= 2000);
        Assert.Equal([Hatchet, Oilskin], gear.Select(lot => lot.itemId));
        var lot = gear[1];
        var coat = edda.Player.Get<Belongings>().Pocket.Single(item => item.itemId == Oilskin);
        var gold = edda.Player.Get<Purse>().Gold;
        edda.Do.ProtoBackBlackmarkItemRequest(new() { srl = { coat.itemSrl }, num = { 1 } });
        Assert.Equal([lot.itemId], edda.Map.Take<ProtoBackBlackmarkItemResponse>().itemId);
        Assert.Equal(gold + lot.price, edda.Player.Get<Purse>().Gold);

        // Nobody lives on making coats for her.
        Order(edda, "clearBags");
        var taken = 1;
        for (var walk = 0; walk < 7; walk++)
        {
            var another = edda.Give(Oilskin);
            edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = edda.Id });
            edda.Do.ProtoBackBlackmarkItemRequest(new() { srl = { another }, num = { 1 } });
            taken += edda.Map.TakeAll().OfType<ProtoBackBlackmarkItemResponse>().Count();
        }

        Assert.Equal(6, taken);
    }

    [Fact]
    public void TheFestivalTraderTakesWhatLiesInTheCrates()
    {
        const int Chocolate = 3075;
        var crate = edda.Player.Get<HomeState>().Buildings[^1];
        crate.deptFunction!.inventory.AddRange(
        [
            new() { itemSrl = 901, itemId = 3005, itemCount = 9 },
            new() { itemSrl = 902, itemId = 3035, itemCount = 3 },
        ]);
        Order(edda, "addItem:1000:3");
        edda.Do.ProtoFestivalmarketeerExchangeRequest(new() { activityId = 2, exchgangeId = 3 });
        Assert.Equal(Chocolate, Assert.Single(edda.Player.Get<Belongings>().Pocket).itemId);
        Assert.Equal(5, Assert.Single(crate.deptFunction.inventory).itemCount);
    }

    [Fact]
    public void NobodyBuysAParrotTwice()
    {
        Order(edda, "clearBags", "silver:60", "addItem:3005:10", "addItem:1100:4", "addItem:4097:1");
        edda.Do.ProtoFestivalmarketeerExchangeRequest(new() { activityId = 2, exchgangeId = 6 });
        Assert.Equal(60, edda.Player.Get<Purse>().Silver);
    }

    void Order(TestPlayer who, params string[] lines) =>
        Array.ForEach(lines, line => world.Server.Feature<GmLines>().Run(who.Player, line));

    TestClient StepIn(TestPlayer who)
    {
        var way = who.Map.Take<S2CApplyEnterMap>().server;
        var battle = new TestClient(world, way.port);
        battle.Send(new C2SEnterScene { roleId = who.Id, battleToken = way.battleToken });
        return battle;
    }

    void Raid(ProtoHomeBuilding only)
    {
        var place = edda.Player.Get<LocationState>();
        place.Map = place.Entered = RaidPlace;
        world.Server.Get<OpenRaids>().All.Add(
            new() { RaiderId = edda.Id, MapId = RaidPlace, End = long.MaxValue, Buildings = [only], Opened = [only.buildSrl] });
    }
}
