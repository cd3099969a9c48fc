/*
 * Plays a windowless game with its server on one thread to check the world map and the data
 * classes behind it. The constructor brings each case to the same spot on the map, and Dispose
 * ends the game. Some tests click through panels, while others build a controller, a curve or a
 * record themselves and read the result. Server state is changed through Order or game.Player, and
 * frames are run with Run or Until where the client has to catch up.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using SDK;
using Server;
using Stage.Driving;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;
using Zell.UI;

namespace Stage.Tests;

/// <summary>The rules of the world map that no journey comes by.</summary>
public sealed class WorldMapTests : IDisposable
{
    const int Bicycle = 4326;
    const int Car = 4248;

    readonly GameDriver game = new();

    /// <summary>
    /// xUnit makes a new instance for each case, so none inherits another's map. The first notice
    /// is closed here because a later wait for LimitMapShow would otherwise be met at once by the
    /// old one.
    /// </summary>
    public WorldMapTests()
    {
        game.Enter();
        Order("level:20");
        Order("stand:101");
        game.Until(() => game.Scene == "MainMap" && !LoadingSceneComponent.isLoading, "the world map");
        game.Until(() => game.Seen("LimitMapShow") is not null, "the notice of a place that has just come");
        game.Click("LimitMapShow/CloseBtn");
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// An empty tab leaves the choice to the panel, and vehicle 0 adds no building. Place 103 can
    /// be walked to, so it opens on MoveBtn even for the owner of a bicycle. Place 107 can't:
    /// without a vehicle the Walk tab asks for a bicycle, and with a car it shows CarMoveBtn.
    /// </summary>
    [GameTheory]
    [InlineData(103, Bicycle, "", "MoveBtn")]
    [InlineData(103, Bicycle, "Bike", "BikeRunBtn")]
    [InlineData(107, 0, "Walk", "\"Build a bicycle\"")]
    [InlineData(107, Car, "", "CarMoveBtn")]
    [InlineData(107, Car, "Walk", "CarMoveBtn")]
    [InlineData(108, Bicycle, "Bike", "\"Build a car\"")]
    [InlineData(109, Car, "Car", "\"Build a plane\"")]
    public void A_place_offers_the_slowest_vehicle_that_gets_there(int mapId, int vehicle, string tab, string shown)
    {
        if (vehicle != 0)
            NetData.Instance.MyHomeData!.AddBuilding(new() { buildSrl = 900, buildId = vehicle });
        new NormalMapInfoCtrl(UIRoot.Current!.Object).OpenMapInfo(LocalData.Instance.MapConfig[mapId], null);
        if (tab.Length > 0)
            game.Click($"Movement/{tab}");
        Assert.NotNull(game.Seen($"Movement/{shown}"));
    }

    [GameFact]
    public void After_a_refused_entry_the_player_may_try_again()
    {
        // Only the server's idea of where the player stands is changed, so the client still offers
        // the entry and the server refuses it. With 101 restored, the same button has to work
        // again.
        game.Player.Get<LocationState>().Map = 102;
        game.Click("EnterBtn");
        game.Until(() => game.Seen("\"not there yet\"") is not null, "the refusal");
        game.Player.Get<LocationState>().Map = 101;
        game.Click("EnterBtn");
        game.Until(() => game.Scene == "willowbank", "Willow Bank");
    }

    [GameFact]
    public void A_passing_place_stays_as_long_as_the_player_stands_there()
    {
        Order("passingMap:201:20");
        game.Until(() => game.Seen("LimitMapShow") is not null, "the notice");

        // Nobody goes in who has a notice to read.
        MainMapSceneContainer.RequestMove(201, NetPlayerMapState.Mount_Run);
        // Steps of 0.1 seconds make this about 250 frames instead of 1500.
        game.Run(25, 0.1f);
        game.Click("LimitMapShow/CloseBtn");
        Zell.Network.NetworkManager.Instance.MapProxy!.PBRandomGameMapListRequest(new());
        game.Until(() => game.Seen("LimitMapShow") is not null, "the notice of the next place");
        game.Click("LimitMapShow/CloseBtn");
        game.Click("EnterBtn");
        Assert.NotNull(game.Seen("\"Its time is over\""));

        // The place has outlived its time only because the player stood there. One second after he
        // sets off it is still on the map; ten seconds later it must be gone.
        MainMapSceneContainer.RequestMove(101, NetPlayerMapState.Mount_Run);
        game.Run(1, 0.1f);
        Assert.NotNull(MainMapSceneContainer.UnitOf(201));
        game.Run(10, 0.1f);
        Assert.Null(MainMapSceneContainer.UnitOf(201));
    }

    /// <summary>
    /// The advert is held back by disabling it, so that something can happen before it ends: in one
    /// case the stamina arrives early, in the other 20 seconds merely pass. Either way the trip to
    /// 102 must begin once the advert goes on.
    /// </summary>
    [GameTheory]
    [InlineData(1, "stamina:1")]
    [InlineData(20, null)]
    public void A_trip_waits_for_the_stamina_of_its_advert(int seconds, string? meanwhile)
    {
        Order("stamina:0");
        StaminaOffer.ShowForTrip(UIRoot.Current!.Object, 102, NetPlayerMapState.Mount_Run);
        game.Click("MsgBox/btn_Ads");
        game.Until(() => game.Seen("AdvertPostcard") is not null, "the advert");
        var advert = game.Seen("AdvertPostcard")!.Get<AdvertPostcard>()!;
        advert.Enabled = false;
        if (meanwhile is not null)
            Order(meanwhile);
        game.Run(seconds, 0.1f);
        advert.Enabled = true;
        game.Until(() => game.Player.Get<LocationState>().Map == 102, "the trip", 10, 0.1f);
    }

    [GameFact]
    public void Somebody_who_rests_no_more_leaves_the_list()
    {
        var home = NetData.Instance.MyHomeData!;
        home.AddRestRole(new() { roleId = 2 }, 0);
        var holder = new SceneObject("Resting", UIRoot.Current!.Object);
        new SceneObject("Table", holder).Add<Table>();
        var list = new GetRestRoleTipContainerCtrl(holder);
        Assert.NotNull(game.Seen("GetRestRoleTipItemPre"));
        home.RemoveRestRole(2);
        // The test made this controller itself and so calls its update by hand; the removed role
        // is looked for only after that.
        list.OnUpdate();
        Assert.Null(game.Seen("GetRestRoleTipItemPre"));
    }

    [GameFact]
    public void A_way_bends_around_the_places_between_and_ends_at_its_goal()
    {
        var start = MainMapSceneContainer.UnitOf(102)!;
        var home = MainMapSceneContainer.UnitOf(90)!;
        var goal = new Vector3(9, 0, -5);
        var way = new MainMapMoveCurve(false);
        // The first argument is where the way begins and the second where it ends, so this one
        // runs from goal to start in spite of their names. Before a frame has passed, GetPoint(1)
        // still gives the beginning; after 0.2 seconds it lies within 1 of the place.
        way.BuildMesh(goal, start.Transform, 1, 0);
        Assert.Equal(goal, way.GetPoint(1));
        game.Run(0.2);
        Assert.InRange(Vector3.Distance(way.GetPoint(1), start.Position), 0, 1);
        Assert.All(Enumerable.Range(0, 100), i => Assert.True(Vector3.Distance(way.GetPoint(i / 100f), home.Position) > 1.8f));
        Assert.True(start.Object.Get<NavObstacle>()!.Carving);
    }

    [GameFact]
    public void A_way_keeps_to_the_roads()
    {
        var way = new MainMapMoveCurve(false);
        way.BuildMesh(MainMapSceneContainer.UnitOf(90)!.Transform, MainMapSceneContainer.UnitOf(104)!.Transform, 1, 0);
        game.Run(0.2);
        Assert.InRange(way.GetPoint(0.4f).X, 0, 3);
    }

    [GameFact]
    public void The_late_reach_the_home_from_the_side_from_which_they_come()
    {
        var way = new HomeZombieMoveCurve();
        way.BuildMesh(new Vector3(22, 0, 0), MainMapSceneContainer.UnitOf(90)!.Transform, 1, 0);
        game.Run(0.2);
        // The samples run from 0.80 to 0.99, the last fifth of the way. It begins at Z 0, and its
        // end must stay within 1 of that line.
        Assert.All(Enumerable.Range(80, 20), i => Assert.InRange(Math.Abs(way.GetPoint(i / 100f).Z), 0, 1));
    }

    [GameFact]
    public void Those_who_wait_before_the_dam_pass_by_once_each()
    {
        var popUp = new TeamMapInfoCtrl(UIRoot.Current!.Object);
        popUp.OpenMapInfo(LocalData.Instance.MapConfig[801], null);
        // The pop-up was opened by the test, so its update is hooked to run after each frame;
        // without it the rows would have nothing to move them on.
        game.Stepped = _ => popUp.OnUpate();
        Tell(1, 2);
        game.Run(3.2);
        Tell(2, 3);
        game.Run(3.2);
        // Player 2 is in both answers but gets one row, so three rows stand 170 apart. After 2.5
        // more seconds one has left, and an empty answer clears the rest without another frame.
        Assert.Equal([-210, -40, 130], Rows());
        game.Run(2.5);
        Assert.Equal([-40, 130], Rows());
        Tell();
        Assert.Empty(Rows());

        void Tell(params long[] ids)
        {
            var answer = new ProtoTeamDungeonMapAwaitResponse { mapId = 801 };
            answer.outers.AddRange(ids.Select(id => new ProtoTeamDungeonOuter { playerId = id, playerName = "Dot", roleId = 2 }));
            popUp.ProcessMsg(new(Zell.Messages.UIMsg.MsgCode.RefreshWaitTeamMembers, answer));
        }

        float[] Rows() => [.. game.Seen("ScrollViewPlayers")!.Children.Select(row => row.Transform.LocalPosition.X)];
    }

    [GameFact]
    public void A_home_shows_each_defence_and_each_thing_once_and_a_new_day_begins_with_the_first_price()
    {
        var box = new ProtoHomeBuilding { buildId = 4200, deptFunction = new() };
        box.deptFunction.inventory.AddRange([Item(1000, 5), Item(1155, 1), Item(1000, 2), Item(1005, 0), Item(77, 1)]);
        var record = new RobberyPlyaerInfo { mapId = 411, refreshCount = 9, robberyPlyaerHomeBuilding = new() };
        record.robberyPlyaerHomeBuilding!.homeBuildings.AddRange(
            [box, .. new[] { 4011, 4281, 4033, 4011, 4281, 4210, 7 }.Select(id => new ProtoHomeBuilding { buildId = id })]);
        var home = new NetRobberyMapInfo(record);
        // Repeated ids count once, and 4200, 4210 and 7 belong to neither list. Of the things,
        // 1005 is left out for its count of 0 and 77 although there is one. The lists don't keep
        // the order of first appearance: 4011 came before 4033.
        Assert.Equal([4033, 4011], home.lInfras);
        Assert.Equal([4281], home.lDefense);
        Assert.Equal([1155, 1000], home.lCollectableItems.Select(item => item.iItemID));

        record.systemTime = game.Server.Clock.Now;
        Assert.Equal(4, MapInfoRubFriendCtrl.GetRobHomeRefreshCount(home));
        // 86,400,000 milliseconds are one day. The stored count of 9 is given as 4 on the same day
        // and as 1 for a record from the day before.
        record.systemTime -= 86_400_000;
        Assert.Equal(1, MapInfoRubFriendCtrl.GetRobHomeRefreshCount(home));

        static ProtoInventoryItem Item(int id, int count) => new() { itemId = id, itemCount = count };
    }

    /// <summary>
    /// Before the monsters appear, the time since the march decides; afterwards the time since they
    /// appeared does. Hence 45 minutes with 19 since the spawn goes on, while 35 with 21 is
    /// reckoned.
    /// </summary>
    [GameTheory]
    [InlineData(9, 0, "marches")]
    [InlineData(11, 0, "starts")]
    [InlineData(41, 0, "is reckoned")]
    [InlineData(45, 19, "goes on")]
    [InlineData(35, 21, "is reckoned")]
    public void A_wave_follows_its_timetable(int minutesSinceMarch, int minutesSinceSpawn, string what)
    {
        var wave = new NetZWaveState(new()
        {
            startTime = Ago(minutesSinceMarch),
            monsterAppearTime = minutesSinceSpawn > 0 ? Ago(minutesSinceSpawn) : 0
        });
        // All four flags are compared together, so exactly the named one may be true.
        Assert.Equal(
            (what == "marches", what == "starts", what == "goes on", what == "is reckoned"),
            (wave.IsMarching, wave.NeedStartMonster, wave.NeedResumeMonsters, wave.NeedSimulateEnd));

        long Ago(int minutes) => game.Server.Clock.Now - minutes * 60_000L;
    }

    [GameFact]
    public void A_team_lists_its_leader_first_and_everybody_once()
    {
        var record = new ProtoTeam { leaderId = game.Player.Id };
        record.members.AddRange(new[] { 2, game.Player.Id, 2 }.Select(id => new ProtoTeamMember { playerId = id }));
        var team = new NetTeamData(record);
        Assert.Equal((true, false), (team.IsCaptain, team.mIsMemberFull));
        // Player 3 joins the list though the record didn't name him. His second entry has no
        // netSrl, and afterwards no info is found for him.
        team.OnUdpTeamInfo([new() { playerId = 3, netSrl = 7 }, new() { playerId = 3 }]);
        Assert.Equal([game.Player.Id, 2, 3], team.lMembers.Select(member => member.PlayerId));
        Assert.Null(team.GetUdpTeamInfo(3));
    }

    [GameTheory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_comes_back_after_a_lost_link_knows_whether_he_still_has_his_team(bool isKept)
    {
        Order("stand:801");
        game.Run(1);
        NetworkManager.Instance.LoginProxy!.ProtoCreateTeamRequest(new() { dungeonId = 801, joinType = Team.ForAll });
        game.Until(() => NetData.Instance.NetTeamDataInfo is { lMembers.Count: 1 }, "the team");
        game.Player.Lobby!.Dispose();
        game.Player.Logic!.Dispose();
        var teams = game.Server.Feature<Teams>();
        // The team ends before another frame runs, while the links are already cut, so the client
        // can learn of it only on its return.
        if (!isKept)
            teams.End(teams.Of(game.Player)!);
        // The loss must be seen first, or the next wait would be met by the old session.
        game.Until(() => !game.Player.IsPlaying, "the loss");
        game.Until(() => game.Player.IsPlaying, "the way back", 20);
        game.Run(0.2);
        // Null means that there is no team data at all, not a team without members.
        Assert.Equal(isKept ? 1 : null, NetData.Instance.NetTeamDataInfo?.lMembers.Count);
    }

    void Order(string line) => game.Server.Feature<GmLines>().Run(game.Player, line);
}
