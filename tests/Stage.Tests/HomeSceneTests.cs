using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Stage.Tests;

/// <summary>What the buildings of a home do to the ground, and the people who rest in them.</summary>
public sealed class HomeSceneTests : IDisposable
{
    readonly GameDriver game = new();

    public HomeSceneTests() => game.Enter();

    static MainPlayerComponent Player => (MainPlayerComponent)SceneUnitContainer.MainPlayer!;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void A_door_and_a_wall_that_goes_leave_the_corners_of_their_neighbours_shut()
    {
        var corner = new Vector3(2.25f, 0, 0.25f);
        var doorway = new Vector3(1.25f, 0, -0.25f);
        var post = new Vector3(1.75f, 0, -0.25f);
        Build(4001, 9, 9);
        var door = Build(4031, 9, 9, 3);
        var wall = Build(4011, 9, 9, 2);
        Assert.Equal((false, false, false), Open());
        StandAt(1.25f, -1);
        Assert.Equal((false, true, true), Open());
        StandAt(1.25f, -4);
        Send(new ProtoHomeEditBuildResponse { buildSrl = wall.buildSrl });
        Assert.Equal((false, false, false), Open());
        StandAt(1.25f, -1);
        Assert.Equal((false, true, true), Open());
        Send(new ProtoHomeEditBuildResponse { buildSrl = door.buildSrl });
        Assert.Equal((true, true, true), Open());

        (bool, bool, bool) Open() => (GeometryExtensions.IsWalkable(corner), GeometryExtensions.IsWalkable(doorway),
            GeometryExtensions.CanMoveAmount(doorway - post, post, GeometryExtensions.OverLowThings));
    }

    [GameFact]
    public void A_door_opens_for_a_guest_who_comes_to_it()
    {
        var doorway = new Vector3(1.25f, 0, -0.25f);
        Build(4001, 9, 9);
        Build(4031, 9, 9, 3);
        StandAt(1.25f, -6);
        Assert.False(GeometryExtensions.IsWalkable(doorway));
        var guest = new SharedPlayer(game.Player) { Place = doorway - Vector3.UnitZ / 2 }.Describe(game.Server);
        guest.playerId = 77;
        Send(new S2CUdpAddUserScreen { rolelist = { guest } });
        Assert.True(GeometryExtensions.IsWalkable(doorway));
        Send(new S2CUdpRemoveUserScreen { roleids = { guest.playerId } });
        Assert.False(GeometryExtensions.IsWalkable(doorway));
    }

    [GameTheory]
    [InlineData("a wall falls")]
    [InlineData("a wall is moved")]
    [InlineData("a door opens")]
    public void A_monster_that_waits_at_the_wall_comes_in_as_soon_as_there_is_a_way(string change)
    {
        Build(4001, 9, 9);
        Build(4001, 9, 10);
        Build(4031, 9, 9, 3);
        foreach (var (z, side) in new[] { (9, 0), (9, 2), (10, 0), (10, 1) })
            Build(4011, 9, z, side);
        var wall = Build(4011, 9, 10, 2);
        StandAt(1.25f, 3.75f);
        var asker = new QxPathRequester();
        var waiting = Ask(new Vector3(8, 0, 3.75f))!.Last;
        Assert.Equal([null, null], [Ask(waiting), Ask(waiting)]);

        if (change == "a wall falls")
        {
            Send(new ProtoHomeEditBuildResponse { buildSrl = wall.buildSrl });
        }
        else if (change == "a wall is moved")
        {
            wall.buildPos = new Spot(13, 10).CellId;
            Send(new ProtoHomeMoveBuildResponse { succ = true, builds = { wall } });
        }
        else
        {
            StandAt(1.25f, 1);
        }

        Assert.InRange(Ask(waiting)!.Last.HorizonDistance(Player.Position), 0, 1);

        GridPath? Ask(Vector3 from)
        {
            asker.RequsteDisplayRoute(0.3f, from, Player.Position);
            game.Run(0.3);
            return asker.RequestResult;
        }
    }

    [GameFact]
    public void The_late_stop_at_a_wall_that_is_put_up_on_their_way_and_beat_at_it_from_an_arms_length()
    {
        const float Least = 1.1f;
        const float Most = 2;
        foreach (var word in new[] { "room:9:9:2:2", "build:4261:9:9", "wave:6:10m" })
            game.Server.Feature<GmLines>().Run(game.Player, word);
        StandAt(1.25f, 3.75f);
        game.Until(() => game.Player.Get<WaveState>().Damage.Count > 0, "the first blow", 120);
        game.Run(6);

        var distances = (
            from one in SceneUnitContainer.Mobs.OfType<HomeZombie>()
            let wall = HomeSceneContainer.GetUnit<HomeUnitInfra>(one.mnTargetBuildSrl)
            where wall is not null
            select wall.NearestPart(one.Position).HorizonDistance(one.Position)).ToList();
        Assert.NotEmpty(distances);
        Assert.All(distances, distance => Assert.InRange(distance, Least, Most));
    }

    [GameFact]
    public void Nobody_shoots_at_who_comes_last_by_mistake_while_he_waits()
    {
        foreach (var word in new[] { "wear:2105", "build:4060:9:9", "wave:6:10m" })
            game.Server.Feature<GmLines>().Run(game.Player, word);
        game.Until(() => SceneUnitContainer.Mobs.Count > 0, "the late", 120);
        var last = SceneUnitContainer.Mobs.OfType<HomeZombie>().First(static late => late.myProperty?.CsvGenerator?.iID == 415);
        Assert.Equal([true, false], new[] { 6, 2 }.Select(IsLeftInPeaceFrom));

        bool IsLeftInPeaceFrom(int metres)
        {
            var place = last.Position - last.Position.Normalized() * metres;
            StandAt(place.X, place.Z);
            Input.Current.KeyDown(Key.Space);
            game.Run(2);
            Input.Current.KeyUp(Key.Space);
            Assert.InRange(Rotation.Angle(last.Direction, Player.Position - last.Position), 0, 20);
            return last.IsWaiting;
        }
    }

    [GameFact]
    public void The_late_come_over_the_trap_that_their_host_has_laid()
    {
        StandAt(1.25f, 1.25f);
        foreach (var word in new[] { "build:4060:9:10", "build:4281:7:5", "build:4281:13:7", "build:4281:11:13", "build:4281:5:11", "wave:6:10m" })
            game.Server.Feature<GmLines>().Run(game.Player, word);
        game.Until(() => SceneUnitContainer.Mobs.Count > 0, "the late", 120);

        var traps = HomeSceneContainer.NetBuildings.Values.Where(static building => building.BuildInfo is NetHomeBuildTrap).ToList();
        Assert.Contains(SceneUnitContainer.Mobs.OfType<HomeZombie>(),
            late => late.mnTargetBuildSrl > 0 && traps.Exists(trap => IsOnWay(trap.Center, late.Position)));

        static bool IsOnWay(Vector3 trap, Vector3 from)
        {
            var way = (Player.Position - from).HorizonDirection();
            var reach = (trap - from).HorizonDirection();
            return Vector3.Dot(way, reach) > 0 && Vector3.Cross(way.Normalized(), reach).Length() < HomeCell.CellSize / 2;
        }
    }

    [GameFact]
    public void Grass_comes_back_where_a_building_has_left_and_nobody_is_built_in()
    {
        var grass = World.Current.Scenes.Current.Find("Terrain_homelandAndNpc/listPoint")!;
        StandAt(11.25f, 1.25f);
        HomeSceneContainer.ToggleEditMode();
        var fire = Build(4210, 9, 9);
        Assert.Equal((false, true), Grows());
        fire.buildPos = new Spot(13, 9).CellId;
        Send(new ProtoHomeMoveBuildResponse { succ = true, builds = { fire } });
        Assert.Equal((true, false), Grows());

        HomeSceneContainer.ToggleEditMode();
        Assert.True(GeometryExtensions.IsWalkable(Player.Position));

        (bool, bool) Grows() => (grass.Find("9,9")!.ActiveSelf, grass.Find("13,9")!.ActiveSelf);
    }

    [GameFact]
    public void Flowers_make_way_for_what_stands_on_their_place_and_before_the_click()
    {
        var flowers = World.Current.Scenes.Current.Find("Terrain_homelandAndNpc/things/5,17")!;
        HomeSceneContainer.ToggleEditMode();
        var crate = Build(4200, 6, 17);
        Assert.True(flowers.ActiveSelf);
        foreach (var (x, z, stays) in new[] { (5, 17, false), (5, 16, true), (5, 17, false) })
        {
            crate.buildPos = new Spot(x, z).CellId;
            Send(new ProtoHomeMoveBuildResponse { succ = true, builds = { crate } });
            Assert.Equal(stays, flowers.ActiveSelf);
        }

        Send(new ProtoHomeEditBuildResponse { buildSrl = crate.buildSrl });
        Assert.True(flowers.ActiveSelf);

        var edit = HomeSceneContainer.EditUtils!;
        var ground = HomeSceneContainer.Ground!;
        edit.EditAddCreateBuild(ground.GetCell(4, 16)!, LocalData.Instance.HomeBuildModel[4261], 1);
        Assert.False(flowers.ActiveSelf);
        edit.CurFocus!.ChangeCell(ground.GetCell(4, 14)!);
        Assert.True(flowers.ActiveSelf);
        edit.CurFocus.ChangeCell(ground.GetCell(4, 16)!);
        edit.Deselect();
        Assert.True(flowers.ActiveSelf);
    }

    [GameFact]
    public void Nothing_in_the_garden_goes_but_what_is_built_over()
    {
        var things = World.Current.Scenes.Current.Find("Terrain_homelandAndNpc/things")!.Children.ToList();
        foreach (var thing in things.Where(static thing => thing.ActiveSelf))
        {
            var cell = thing.Name.Split(' ')[0];
            if (!thing.ActiveSelf || cell.Split(',') is not [var x, var z])
                continue;

            var before = things.FindAll(other => other.ActiveSelf && !other.Name.Split(' ').Contains(cell));
            Build(4080, int.Parse(x), int.Parse(z));
            Assert.Equal(before, things.FindAll(static other => other.ActiveSelf));
        }
    }

    [GameFact]
    public void A_bed_stands_on_the_boards_that_meet_under_its_middle()
    {
        game.Server.Feature<GmLines>().Run(game.Player, "room:8:9:2:2");
        game.Run(1);
        var bed = Build(4261, 4, 9);
        bed.buildPos = new Spot(8, 9).CellId;
        Send(new ProtoHomeMoveBuildResponse { succ = true, builds = { bed } });
        var boards = GeometryExtensions.GetGroundHeight(new Vector3(-1.25f, 0, 3.75f));
        Assert.True(boards > 0.1f);
        Assert.Equal(boards, HomeSceneContainer.GetUnit<HomeUnit>(bed.buildSrl)!.Position.Y, 0.01f);
    }

    [GameFact]
    public void Whoever_is_in_a_room_or_furnishes_it_looks_over_the_walls_before_it()
    {
        game.Server.Feature<GmLines>().Run(game.Player, "room:8:9:2:2");
        StandAt(0, -4);
        Assert.Empty(Low());
        StandAt(0, 2.5f);
        var front = Low();
        Assert.Equal(2, front.Count);
        Assert.All(front, static wall => Assert.Equal((0, true), (wall.WallPlace.Z, Top(wall) < 1)));

        HomeSceneContainer.ToggleEditMode();
        game.Run(0.5);
        Assert.Empty(Low());
        HomeSceneContainer.EditUtils!.SwitchEditType(NetHomeBuild.type_function);
        game.Run(0.5);
        Assert.Equal(front, Low());
        HomeSceneContainer.ToggleEditMode();
        StandAt(0, -4);
        Assert.All(front, static wall => Assert.Equal((false, true), (wall.IsLow, Top(wall) > 2)));

        static List<HomeUnitInfra> Low() => [.. HomeSceneContainer.NetBuildings.Keys.Select(HomeSceneContainer.GetUnit<HomeUnitInfra>)
            .OfType<HomeUnitInfra>().Where(static wall => wall.IsLow)];
        static float Top(HomeUnitInfra wall) => wall.Object.GetAllBelow<MeshRenderer>(false).Max(static part => part.Bounds.Max.Y);
    }

    [GameFact]
    public void The_player_leaves_one_of_his_people_in_bed_and_gets_up_from_the_couch_as_another()
    {
        var bed = Build(4261, 9, 9);
        var couch = Build(4290, 12, 9);
        var now = game.Server.Clock.Now;
        var plumber = new ProtoRestRole { roleId = 1, contry = 1, hp = 50, sleepStartTime = now, sleepTime = 600 };
        var midwife = new ProtoRestRole { roleId = 2, contry = 1, hp = 60 };
        game.Server.Switches.Refuse<ProtoHomeBedInfoRequest>();
        Send(new ProtoCreateRestRoleResponse { builderSrl = couch.buildSrl, restRole = midwife });
        Assert.Equal((0, 1), People());

        var asleep = new ProtoHomeBedFunction { restRole = plumber };
        Send(new ProtoSleepOnBedResponse
        {
            bedSrl = bed.buildSrl,
            bedFunction = asleep,
            state = 2,
            restRoomSrl = couch.buildSrl,
            role = midwife,
        });
        Assert.Equal(((1, 0), 2), (People(), NetData.Instance.MainPlayerData!.RoleType));
        Assert.InRange(Player.Position.X, 7.5f, 12.5f);

        plumber.sleepTime = 0;
        Send(new ProtoHomeBedUpdateResponse
        {
            bedSrl = bed.buildSrl,
            bedFunction = new(),
            state = 2,
            restRoomSrl = couch.buildSrl,
            role = plumber,
        });
        Assert.Equal((0, 1), People());

        (int, int) People() => (In(bed), In(couch));
        static int In(ProtoHomeBuilding building) =>
            HomeSceneContainer.GetUnit<HomeUnit>(building.buildSrl)!.Object.GetAllBelow<AIDriveFriendPlayer>().Count;
    }

    [GameFact]
    public void Two_fingers_zoom_the_view_of_a_builder_and_choose_nothing()
    {
        game.Press(Key.B);
        game.Run(1);
        var rig = Camera.Main!.Object.GetAbove<CameraDriven>()!;
        var before = rig.ViewDistance;
        Fingers(200, TouchPhase.Began);
        for (var apart = 199; apart >= 170; apart--)
            Fingers(apart, TouchPhase.Moved);
        Fingers(170, TouchPhase.Ended);
        Assert.True(rig.ViewDistance > before);
        Assert.Null(HomeSceneContainer.EditUtils!.CurFocus);

        void Fingers(float apart, TouchPhase phase)
        {
            Input.Current.Feed(0, new Vector2(640 - apart, 400), phase);
            Input.Current.Feed(1, new Vector2(640 + apart, 400), phase);
            game.Frame();
        }
    }

    [GameFact]
    public void The_hint_about_building_is_shown_once_and_each_question_is_answered_by_itself()
    {
        var placed = 0;
        Bus.Post(UIMsg.MsgCode.ShowFirstBuildTip, new BuildTipData("First", 0));
        Bus.Post(UIMsg.MsgCode.ShowFirstBuildTip, new BuildTipData("Second", 4200));
        Assert.Equal("First", game.TextOf("FirstBuildTip/BuildDesc"));
        game.Click("FirstBuildTip/OkBtn");
        Assert.Equal((null, false), (game.Seen("FirstBuildTip"), NetData.Instance.HomeData!.FirstTip));

        foreach (var answer in (string[])["CancelBtn", "OkBtn"])
        {
            Bus.Post(UIMsg.MsgCode.ShowUseBuildNoti, new UseBuildNotiData("Now?", 4200, () => placed++));
            game.Click($"UseBuildNoti/{answer}");
        }
        Assert.Equal((null, 1), (game.Seen("UseBuildNoti"), placed));
    }

    [GameFact]
    public void A_named_box_shows_its_name_and_a_tool_that_is_nearly_worn_out_its_sign()
    {
        var box = Build(4200, 9, 9);
        NetData.Instance.MyHomeData!.GetBuilding<NetHomeBuildBox>(box.buildSrl)!.BoxName = "[b]Tea";
        StandAt(1.25f, 0.2f);
        Assert.NotNull(game.Seen("BuildBoxName/\"Tea\""));
        StandAt(1.25f, -3);
        Assert.Equal((null, null), (game.Seen("BuildBoxName"), game.Seen("EquipKnife")));

        var hatchet = new ProtoInventoryItem { itemSrl = 77, itemId = 2000, itemCount = 1, equipAttr = new() { durabilityCurrent = 100 } };
        NetData.Instance.MainPlayerData!.WearEquip(new NetWeaponItem(hatchet));
        Bus.Post(UIMsg.MsgCode.ShowEquipDurableSign);
        game.Run(1);
        Assert.Equal((0, null), (game.Seen("EquipKnife")!.Get<Sprite>()!.Color.G, game.Seen("EquipGun")));

        // Beside it there is room for what else is offered there.
        foreach (var offer in new[] { "BetterGear", "LaidDown" })
            game.Seen("MainMenuPanel/RightBottom")!.Find($"{offer}(Clone)")!.SetActive(true);
        foreach (var offer in new[] { "EquipDurabilityInfo/Plate", "BetterGear", "LaidDown" })
            game.Reach(offer);
    }

    ProtoHomeBuilding Build(int id, int x, int z, int side = 1)
    {
        var plot = new HomePlot(game.Server.Tables, game.Player.Get<HomeState>());
        var building = plot.Add(plot.Model(id)!, new Spot(x, z, side));
        Send(new ProtoHomeAddBuildResponse { succ = true, builds = { building } });
        return building;
    }

    void Send<T>(T message) where T : ProtoMessage, IFromNode
    {
        game.Player.Send(message);
        game.Run(2);
    }

    void StandAt(float x, float z)
    {
        Player.UpdatePosition(new Vector3(x, 0, z));
        game.Run(0.5);
    }
}
