using Game.ServerCore.pb;
using Server;
using Zell.GameData;
using static Server.Tests.FieldTables;

namespace Server.Tests;

public sealed class RaidTests : IDisposable
{
    const int Place = 413, RevengePlace = 421;
    const long Log = 77;
    const int Hour = 3600;

    readonly ServerWorld world = new(tables =>
    {
        AddTo(tables);
        tables.CSVRobHomeSetting.Clear();
        tables.CSVRobHomeRefreshGold.Clear();
        tables.CSVRobHomeRefreshGold.Add(new() { iConfigID = 1, iCostMoney = 5 });
        foreach (var map in new[] { Place, RevengePlace })
        {
            tables.CSVMapConfig.Add(new() { iMapID = map, iMapType = 5, sOpenCondition = "" });
            tables.CSVRobHomeSetting.Add(
                new() { iMapID = map, iTurePlayer = 1, iRevenge = map == RevengePlace ? 1 : 0, sProtectTime = "1:3600;2:7200;3:14400" });
        }
    });

    readonly TestPlayer edda;
    readonly TestPlayer ben;

    public RaidTests()
    {
        edda = new TestPlayer(world, "Edda");
        ben = new TestPlayer(world, "Ben");
        foreach (var player in new[] { edda.Player, ben.Player })
        {
            player.Get<RoleState>().Level = 30;
            player.Get<HomeState>().Buildings.Add(new() { buildSrl = Log, recorderFunction = new() });
        }
    }

    RaidState State => edda.Player.Get<RaidState>();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(Log, 2, 0)]
    [InlineData(Log, 1, 1)]
    [InlineData(Log, 3, 2)]
    [InlineData(Log, 4, 3)]
    [InlineData(Log, null, 4)]
    [InlineData(Log + 1, 2, 1)]
    public void Revenge_needs_the_raid_log_and_a_lost_raid_that_is_still_open(long log, int? revengeState, int matchState)
    {
        if (revengeState is { } known)
            State.Records.Add(new() { Info = new() { revengeState = known, otherPlayerInfo = new() { playerId = ben.Id } } });
        edda.Do.HomeRevengeRequest(new() { buildSrl = log, otherPlayerId = ben.Id });

        var answer = edda.Map.Take<HomeRevengeResponse>();
        Assert.Equal((matchState, matchState == 0), (answer.matchState, answer.robberyPlyaer?.otherPlayerId == ben.Id));
    }

    [Fact]
    public void A_home_is_protected_for_longer_with_each_loss_of_a_day()
    {
        Assert.Equal([1, 2, 4, 4], Enumerable.Range(0, 4).Select(_ => Lose()));
        edda.Do.GetRobberyPlyaerRequest(new());
        ben.Do.GetRobberyPlyaerRequest(new());
        Assert.Single(edda.Map.Take<GetRobberyPlyaerResponse>().robberyPlyaers);
        Assert.Empty(ben.Map.Take<GetRobberyPlyaerResponse>().robberyPlyaers);

        world.Server.Clock.Start += TimeSpan.FromHours(25);
        Assert.Equal(1, Lose());
    }

    [Fact]
    public void Asking_again_for_a_free_offer_whose_answer_is_late_costs_nothing()
    {
        Settle("Pike");
        Settle("Imani");
        edda.Player.AddGold(5);
        State.Offers[Place] = new() { OwnerId = ben.Id };
        foreach (var (pause, gold) in new[] { (0, 5), (3, 5), (3, 5), (10, 0) })
        {
            world.Step(pause);
            edda.Do.RefreshRobberyRequest(new() { mapId = Place });
            edda.Map.Take<RefreshRobberyResponse>();
            Assert.Equal(gold, edda.Player.Get<Purse>().Gold);
        }

        // An answer can also be lost with the link. Whoever comes back asks again.
        edda.Player.AddGold(10);
        var link = edda.Return();
        var server = new NodeModuleProxy(link);
        foreach (var gold in new[] { 10, 5 })
        {
            world.Step(10);
            server.RefreshRobberyRequest(new() { mapId = Place });
            link.Take<RefreshRobberyResponse>();
            Assert.Equal(gold, edda.Player.Get<Purse>().Gold);
        }
    }

    [Fact]
    public void Each_home_that_is_paid_for_is_a_new_one_and_nobody_pays_when_there_is_none()
    {
        var owners = new HashSet<long> { ben.Id, Settle("Pike").Id, Settle("Imani").Id };
        edda.Player.AddGold(100);
        State.Offers[Place] = new() { OwnerId = ben.Id, Until = long.MaxValue };
        edda.Do.GetRobberyPlyaerRequest(new());
        Assert.Equal(owners, new HashSet<long> { ben.Id, LookAgain(), LookAgain() });
        Assert.Equal(90, edda.Player.Get<Purse>().Gold);

        var last = State.Offers[Place].OwnerId;
        Assert.Equal(last, LookAgain());
        Assert.Equal("txt_server_no_other_home", edda.Map.Take<ProtoNoticeMessageResponse>().content);
        Assert.Equal(90, edda.Player.Get<Purse>().Gold);
    }

    [Fact]
    public void No_line_of_a_developer_puts_a_player_into_a_home_that_nobody_raids()
    {
        Assert.Throws<GmException>(() => world.Server.Feature<GmLines>().Run(edda.Player, $"map:{Place}"));
        Assert.NotEqual(Place, edda.Player.Get<LocationState>().Entered);
    }

    [Fact]
    public void A_friends_home_makes_way_for_a_strangers()
    {
        ben.Player.Get<RaidState>().Offers[Place] = new() { OwnerId = edda.Id, Until = long.MaxValue };
        ben.Player.Get<FriendState>().Friends.Add(edda.Id);
        BreakIn();
        Assert.Equal("txt_server_no_home_to_raid", ben.Map.Take<ProtoNoticeMessageResponse>().content);

        var stranger = Settle("Pike");
        ben.Player.Get<RaidState>().Offers[Place] = new() { OwnerId = edda.Id, Until = long.MaxValue };
        ben.Do.GetRobberyPlyaerRequest(new());
        Assert.Equal("Pike", ben.Map.Take<GetRobberyPlyaerResponse>().robberyPlyaers.Single().otherPlayerName);

        // What he has read of a home holds until he breaks in.
        ben.Player.Get<FriendState>().Friends.Add(stranger.Id);
        stranger = Settle("Imani");
        world.Step(1);
        Assert.Equal("Imani", ben.Map.Take<RefreshRobberyResponse>().robberyPlyaer.otherPlayerName);
        BreakIn();
        Assert.Equal(stranger.Id, world.Server.Get<OpenRaids>().All.Single().OwnerId);
    }

    [Fact]
    public void Who_has_become_a_clanmate_is_neither_raided_nor_avenged()
    {
        ben.Player.Get<RaidState>().Offers[Place] = new() { OwnerId = edda.Id, Until = long.MaxValue };
        State.Records.Add(new() { Info = new() { revengeState = 2, otherPlayerInfo = new() { playerId = ben.Id } } });
        world.Server.Get<ClanRegister>().All.Add(new() { Members = [new() { Id = edda.Id }, new() { Id = ben.Id }] });
        BreakIn();
        Assert.Equal("txt_server_no_home_to_raid", ben.Map.Take<ProtoNoticeMessageResponse>().content);
        edda.Do.HomeRevengeRequest(new() { buildSrl = Log, otherPlayerId = ben.Id });
        Assert.Equal(1, edda.Map.Take<HomeRevengeResponse>().matchState);
    }

    [Fact]
    public void A_raider_who_dies_gives_back_the_papers_and_the_silver_that_he_took_and_keeps_his_own()
    {
        const int VanPapers = 1301, Spoon = 1200;
        world.Tables.CSVItemAll.Add(new() { iItemID = Spoon, iItemType = (int)ItemTypes.SilverCoin });
        ben.Player.Get<Papers>().Counts[VanPapers] = 5;
        ben.Player.Get<Purse>().Silver = 40;
        ben.Player.Get<LocationState>().Entered = Place;
        List<ProtoBaseItem> share = [new() { itemId = VanPapers, itemCount = 2 }, new() { itemId = Spoon, itemCount = 30 }];
        world.Server.Get<OpenRaids>().All.Add(new() { RaiderId = ben.Id, OwnerId = edda.Id, MapId = Place, Share = share });
        ben.Player.Get<VitalState>().Health = 0;
        ben.Do.ProtoDeathResquest(new());

        Assert.Equal((3, 10), (ben.Player.Get<Papers>().Counts[VanPapers], ben.Player.Get<Purse>().Silver));
        Assert.Empty(State.Records.Single().Info.drops);
    }

    /// <summary>Somebody else whose home may be raided.</summary>
    Player Settle(string name)
    {
        var stranger = new TestPlayer(world, name).Player;
        stranger.Get<RoleState>().Level = 30;
        stranger.Get<HomeState>().Buildings.Add(new());
        return stranger;
    }

    /// <summary>Edda pays for another home. Answers whose she sees then.</summary>
    long LookAgain()
    {
        edda.Do.RefreshRobberyRequest(new() { mapId = Place });
        return edda.Map.Take<RefreshRobberyResponse>().robberyPlyaer.otherPlayerId;
    }

    /// <summary>Ben stands before the home that is offered to him, and goes in.</summary>
    void BreakIn()
    {
        var place = ben.Player.Get<LocationState>();
        place.Map = Place;
        place.Entered = 0;
        ben.Do.EnterRobberyPlyaerRequest(new() { mapId = Place });
    }

    /// <summary>Lets a raid end in which something was taken. Answers the hours of peace that follow.</summary>
    int Lose()
    {
        world.Server.Get<OpenRaids>().All.Add(new() { OwnerId = edda.Id, Share = [new() { itemId = Wood, itemCount = 1 }] });
        world.Step(1.1);
        return (int)Math.Round((State.ProtectedUntil - world.Server.Clock.Now) / 1000.0 / Hour);
    }
}
