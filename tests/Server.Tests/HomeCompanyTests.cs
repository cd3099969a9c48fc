using Game.ServerCore.pb;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class HomeCompanyTests : IDisposable
{
    /// <summary>The steps of helping somebody up.</summary>
    const int Start = 1, Success = 3;

    const int Kennel = 1, Kiln = 2, Board = 3, Dressing = 77, Relief = 25, Satchel = 78;

    readonly ServerWorld world = new(static tables =>
    {
        AddTo(tables);
        tables.CSVHomeBuildModel.AddRange(
        [
            new() { iBuildID = Kennel, iFunctionType = 7 },
            new() { iBuildID = Kiln, iFunctionType = 2, iNeedFuel = 1 },
            new() { iBuildID = Board, iFunctionType = 11 },
        ]);
        tables.CSVDogHouse.Add(new() { iBuildID = Kennel, iMaxLife = 60 });
        tables.CSVItemAll.Add(new() { iItemID = Dressing, iItemType = (int)ItemTypes.Medicine, iMaxCount = 5, sItemName = "bandage" });
        tables.CSVSupplyItem.Add(new() { iSupplyID = Dressing, iAddHp = Relief });
        tables.CSVItemAll.Add(new() { iItemID = Satchel, iMaxCount = 1, sItemName = "satchel" });
        tables.CSVBagpack.Add(new() { iBagpackID = Satchel, iAddGrid = 6 });
    });
    readonly TestPlayer edda;
    readonly TestPlayer pike;

    public HomeCompanyTests()
    {
        edda = new TestPlayer(world, "Edda");
        pike = new TestPlayer(world, "Pike");
        edda.Player.Get<FriendState>().Friends.Add(pike.Id);
        pike.Player.Get<FriendState>().Friends.Add(edda.Id);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void AGuestAndHisHostSeeEachOtherUntilHeGoes()
    {
        GoHome(edda);
        Visit();
        Stand(edda);
        Assert.Equal("Pike", edda.Map.Take<S2CUdpAddUserScreen>().rolelist.Single().playerName);
        Assert.Equal("Edda", pike.Map.Take<S2CUdpAddUserScreen>().rolelist.Single().playerName);

        edda.Map.Forget();
        pike.Do.C2SUdpRoleMove(new() { srcpos = new Pos { x = 3 }, dir = new Dir { z = 1 } });
        var move = edda.Map.Take<S2CUdpRoleMove>();
        Assert.Equal((pike.Id, 3), (move.roleid, move.srcpos.x));

        Leave(pike);
        Assert.Equal([pike.Id], edda.Map.Take<S2CUdpRemoveUserScreen>().roleids);
    }

    [Fact]
    public void EachSeesWhoGoesWithTheOther()
    {
        var hers = new Hero { Id = 1, Action = new() { state = (int)HeroState.HERO_TEAM } };
        edda.Player.Get<Roster>().Heroes.Add(hers);
        pike.Player.Get<Roster>().Heroes.Add(new() { Id = 2, Action = new() { state = (int)HeroState.HERO_TEAM } });
        GoHome(edda);
        Visit();
        Stand(edda);
        Assert.Equal([2], TeamSeenBy(edda));
        Assert.Equal([1], TeamSeenBy(pike));

        hers.Action = new();
        world.Step(1);
        Assert.Empty(TeamSeenBy(pike));

        static IEnumerable<int> TeamSeenBy(TestPlayer player) =>
            player.Map.Take<S2CUdpAddUserScreen>().rolelist.Single().heroes.Select(static hero => hero.heroConId);
    }

    [Fact]
    public void AHostWhoComesBackSeesAGuestWhoStandsStill()
    {
        GoHome(edda);
        Visit();
        world.Step(1);
        GoHome(edda);
        Assert.Equal("Pike", edda.Map.Take<S2CUdpAddUserScreen>().rolelist.Single().playerName);
    }

    [Fact]
    public void WhoGoesOnToASharedMapHearsNoMoreOfTheHome()
    {
        GoHome(edda);
        Visit();
        edda.EnterShared(Lake);
        edda.Map.Forget();
        Stand(edda);
        Leave(pike);
        Assert.Null(edda.Map.Find<S2CUdpRemoveUserScreen>());
    }

    [Fact]
    public void AHostWhoVisitsSomebodyStaysThereWhenHisOwnGuestGoes()
    {
        var mara = new TestPlayer(world, "Mara");
        edda.Player.Get<FriendState>().Friends.Add(mara.Id);
        mara.Player.Get<FriendState>().Friends.Add(edda.Id);
        GoHome(edda);
        Visit();
        GoHome(mara);
        Visit(edda, mara);
        Leave(pike);
        mara.Map.Forget();
        edda.Do.C2SUdpRoleMove(new() { srcpos = new Pos { x = 3 }, dir = new Dir { z = 1 } });
        Assert.Equal(edda.Id, mara.Map.Take<S2CUdpRoleMove>().roleid);
    }

    [Fact]
    public void AGuestIsShownOnceWhatHisHostHasBuilt()
    {
        GoHome(edda);
        Visit();
        pike.Map.Forget();
        edda.Player.Get<HomeState>().Buildings.Add(new() { buildSrl = 9, buildId = Kiln });
        world.Step(1);
        Assert.Equal(9, pike.Map.Take<ProtoPlayerHomeLandResponse>().homeBuildings[^1].buildSrl);
        world.Step(1);
        Assert.Null(pike.Map.Find<ProtoPlayerHomeLandResponse>());
    }

    [Fact]
    public void AGuestSeesDogsAndFiresAndNothingThatIsKept()
    {
        var dog = new ProtoHomeDogHouseFucntion { hp = 60, skilBackItem = new() };
        var work = new ProtoHomeMakingFunction { lastBurningTime = 60, itemProduction = { new() { itemId = Wood, itemCount = 3 } } };
        edda.Player.Get<HomeState>().Buildings.AddRange(
            [new() { buildSrl = 1, buildId = Kennel, dogHouseFucntion = dog }, new() { buildSrl = 2, buildId = Kiln, MakingFunction = work }]);
        GoHome(edda);
        Visit();
        var (kennel, kiln) = Seen();
        Assert.True(kennel.hp > 1 && kiln.lastBurningTime > 0 && kiln.itemProduction.Count == 0);

        dog.hp = 1;
        world.Step(1);
        Assert.Equal(1, Seen().Kennel.hp);

        (ProtoHomeDogHouseFucntion Kennel, ProtoHomeMakingFunction Kiln) Seen() =>
            pike.Map.Take<ProtoPlayerHomeLandResponse>().homeBuildings is [{ dogHouseFucntion: { } kennel }, { MakingFunction: { } kiln }]
                ? (kennel, kiln)
                : throw new InvalidOperationException();
    }

    [Fact]
    public void AGuestReadsWhatHisHostPinsUpMeanwhile()
    {
        edda.Player.Get<HomeState>().Buildings.Add(new() { buildSrl = 3, buildId = Board, messageBoardFunction = new() });
        GoHome(edda);
        Visit();
        edda.Do.ProtoAddMessageOnBoardRequest(new() { srl = 3, targetId = edda.Id, content = "Tea at four." });
        Assert.Equal("Tea at four.", pike.Map.Take<ProtoAddMessageOnBoardResponse>().message.content);
    }

    [Fact]
    public void APresentLeftAtAnEmptyHomeIsKeptUntilItsHostTakesIt()
    {
        Leave(edda);
        Visit();
        ThrowAway(pike, Wood, 5);
        Leave(pike);

        for (var time = 0; time < 2; time++)
        {
            GoHome(edda);
            var shown = Assert.Single(ThingsShownTo(edda));
            Assert.Equal((Wood, 5), (shown.itemid, shown.num));
            Leave(edda);
            world.Step(3600);
        }

        GoHome(edda);
        edda.Do.C2SPickupItem(new() { pickUpSrl = ThingsShownTo(edda).Single().pickUpSrl });
        Assert.Equal(5, new Bags(world.Server, edda.Player).CountOf(Wood));
        Assert.Empty(edda.Player.Get<FriendState>().Presents);
    }

    [Theory]
    [InlineData("beside him", 1)]
    [InlineData("twice", 1)]
    [InlineData("far away", 0)]
    [InlineData("a stranger", 0)]
    [InlineData("no dressing", 0)]
    public void AFriendsWoundsAreDressedOnceByWhoeverStandsBesideHim(string how, int used)
    {
        var thing = how == "no dressing" ? Wood : Dressing;
        GoHome(edda);
        Visit();
        if (how == "far away")
            pike.Do.C2SUdpRoleMove(new() { srcpos = new Pos { x = 30 }, dir = new Dir { z = 1 } });
        if (how == "a stranger")
            pike.Player.Get<FriendState>().Friends.Clear();
        var state = edda.Player.Get<VitalState>();
        state.Health = 10;
        var request = new ProtoUseItemRequest
        {
            itemSrl = pike.Give(thing, 3),
            inventoryType = (int)InventoryTypes.CharacterPocket,
            heroId = edda.Id,
        };
        pike.Do.ProtoUseItemRequest(request);
        if (how == "twice")
            pike.Do.ProtoUseItemRequest(request);
        Assert.Equal((10 + used * Relief, 3 - used), (state.HealthInSight, new Bags(world.Server, pike.Player).CountOf(thing)));
    }

    [Fact]
    public void WhatAGuestAndHisHostLayDownForEachOtherOutlastsTheServer()
    {
        GoHome(edda);
        Visit();
        ThrowAway(pike, Wood, 5);
        Assert.Equal(5, Assert.Single(ThingsShownTo(edda)).num);
        world.Step(1);
        ThrowAway(edda, Wood, 3);
        world.Restart();
        var kept = edda.Player.Get<FriendState>();
        Assert.Equal((5, 3), (kept.Presents["Pike"].Single().itemCount, kept.LaidDown.Single().itemCount));
    }

    [Theory]
    [InlineData("Pike", 2)]
    [InlineData("Edda", 0)]
    public void AFriendTakesAllThatWasLaidDownTogetherAndTheGiverTakesBackOneThing(string taker, int dressings)
    {
        GoHome(edda);
        Visit();
        world.Step(1);
        pike.Map.Forget();
        ThrowAway(edda, Wood, 3);
        ThrowAway(edda, Dressing, 2);
        var wood = ThingsShownTo(pike).Single(thing => thing.itemid == Wood);
        var player = taker == "Pike" ? pike : edda;
        player.Do.C2SUdpRoleMove(new() { srcpos = wood.pos, dir = new Dir { z = 1 } });
        player.Do.C2SPickupItem(new() { pickUpSrl = wood.pickUpSrl });
        var bags = new Bags(world.Server, player.Player);
        Assert.Equal((3, dressings), (bags.CountOf(Wood), bags.CountOf(Dressing)));
    }

    [Fact]
    public void ABagGoesOntoTheBackOfAFriendWhosePocketsAreFull()
    {
        GoHome(edda);
        Visit();
        pike.Give(Dressing, 55);
        world.Step(1);
        pike.Map.Forget();
        ThrowAway(edda, Satchel, 1);
        var bag = Assert.Single(ThingsShownTo(pike));
        pike.Do.C2SUdpRoleMove(new() { srcpos = bag.pos, dir = new Dir { z = 1 } });
        pike.Do.C2SPickupItem(new() { pickUpSrl = bag.pickUpSrl });
        Assert.Equal(Satchel, pike.Player.Get<Belongings>().Worn[WornAt.ExtraBag].itemId);
    }

    [Fact]
    public void AGuestWhoDiesIsAtHomeOnceHeHasWokenUpThere()
    {
        GoHome(edda);
        Visit();
        pike.Player.Get<VitalState>().Health = 0;
        pike.Do.ProtoMapReviveRequest(new());
        pike.Do.ProtoPlayerHomeLandRequest(new() { playerId = pike.Id });
        Leave(pike);
        Assert.NotEqual(0, pike.Player.Get<LocationState>().Entered);
        Leave(pike);
        Assert.Equal(0, pike.Player.Get<LocationState>().Entered);
    }

    [Fact]
    public void AGuestHelpsHisHostUp()
    {
        GoHome(edda);
        Visit();
        edda.Player.Get<VitalState>().Health = 0;
        pike.Do.C2SRescuedFriend(new() { fid = edda.Id, state = Start });
        world.Step(10);
        pike.Do.C2SRescuedFriend(new() { fid = edda.Id, state = Success });
        Assert.Equal([Start, Success], edda.Map.TakeAll().OfType<S2CRescuedFriend>().Select(news => news.state));
        Assert.NotEqual(0, edda.Player.Get<VitalState>().Health);
    }

    static void GoHome(TestPlayer player)
    {
        player.Map.Forget();
        player.Do.ProtoPlayerHomeLandRequest(new() { playerId = player.Id });
        Stand(player);
    }

    static void Leave(TestPlayer player) => player.Do.ProtoQuitCurMapRequest(new() { mapType = 1 });

    static void Stand(TestPlayer player) => player.Do.C2SUdpCheckMove(new() { curpos = new Pos() });

    static void ThrowAway(TestPlayer player, int itemId, int count) =>
        player.Do.ProtoDelItemRequest(new() { itemSrl = player.Give(itemId, count), inventoryType = (int)InventoryTypes.CharacterPocket });

    static IEnumerable<ProtoPickUpItem> ThingsShownTo(TestPlayer player) =>
        player.Map.TakeAll().OfType<S2CUdpAddPickupScreen>().SelectMany(screen => screen.pickuplist);

    static void Visit(TestPlayer guest, TestPlayer host)
    {
        Leave(guest);
        guest.Do.ProtoPlayerHomeLandRequest(new() { playerId = host.Id });
        Stand(guest);
    }

    /// <summary>Pike visits Edda.</summary>
    void Visit() => Visit(pike, edda);
}
