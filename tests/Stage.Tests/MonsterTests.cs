using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Rules;
using Server;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Stage.Tests;

/// <summary>What monsters notice and do, in the middle of the home. The server knows nothing of them, so nobody is hurt.</summary>
public sealed class MonsterTests : IDisposable
{
    const int Neighbour = 101, Mayor = 121;

    readonly GameDriver game = new();
    readonly MainPlayerComponent player;

    public MonsterTests()
    {
        game.Enter();
        player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        player.UpdatePosition(Vector3.Zero);
        game.Until(() => !LoadingSceneComponent.IsArriving, "the end of the moment in which nobody minds him");
    }

    public void Dispose() => game.Dispose();

    [GameTheory]
    [InlineData(6, 180, false, true)]
    [InlineData(9, 180, false, false)]
    [InlineData(6, 0, false, true)]
    [InlineData(6, 140, true, true)]
    [InlineData(6, 130, true, false)]
    public void The_player_is_noticed_within_sight_unless_he_creeps_by(float distance, float facing, bool crouches, bool isNoticed)
    {
        player.MotionState = crouches ? PlayerMotionState.Crouching : PlayerMotionState.Stand;
        var monster = Spawn(distance, facing);
        game.Run(1);
        Assert.Equal((isNoticed, isNoticed ? player.Srl : 0), (monster.IsInBattle, monster.mnLockedTargetSrl));
        Assert.Equal(isNoticed, monster.Position.Z < distance - 1);
    }

    [GameTheory]
    [InlineData(104, 104)]
    [InlineData(115, 104)]
    [InlineData(410, 104)]
    [InlineData(143, 103)]
    [InlineData(453, 110)]
    public void Whoever_comes_home_to_the_player_or_works_by_night_counts_as_one_of_his_kind(int kind, int counted)
    {
        var tables = game.Server.Tables;
        Assert.Equal(counted, tables.SamePerson(tables.Monster(kind)!));
    }

    [GameFact]
    public void A_blow_brings_those_nearby_and_a_long_chase_ends_at_home()
    {
        MonsterComponent struck = Spawn(10), near = Spawn(13), far = Spawn(19);
        game.Run(1);
        struck.OnAttacked(player.CreateAttackProp() with { skillId = 1000, bulletId = 10001 }, struck.Position);
        game.Run(1);
        Assert.Equal((true, true, false), (struck.IsInBattle, near.IsInBattle, far.IsInBattle));

        var lured = Spawn(-3);
        lured.TeleportTo(new Vector3(0, 0, 28));
        player.IsAIInvisible = true;
        game.Until(() => lured.RecentReqType == EAIMoveType.Return, "the way home", 2);
        game.Until(() => lured.IsArrived(new Vector3(0, 0, -3)) || !(lured.PathFinding || lured.NavMeshPathfinding), "its end", 60);
        Assert.InRange(Vector3.Distance(lured.Position, new Vector3(0, 0, -3)), 0, 1);
    }

    [GameFact]
    public void Nobody_walks_through_the_player()
    {
        player.IsAIInvisible = true;
        var monster = Spawn(3);
        game.Run(0.5);
        game.Until(() => monster.MoveTo(new Vector3(0, 0, -3), EAIMoveType.Return), "the way");
        var nearest = float.MaxValue;
        game.Until(
            () =>
            {
                nearest = MathF.Min(nearest, monster.Position.HorizonDistance(player.Position));
                return monster.Position.Z < -2;
            },
            "the other side",
            8);
        Assert.InRange(nearest, 0.5f, 1);
    }

    [GameFact]
    public void Whoever_goes_round_something_gets_on_though_his_goal_moves_all_the_time()
    {
        player.IsAIInvisible = true;
        game.FrameTime = 1 / 15f;
        var grid = Grids.Current.GetGrid(Vector3.Zero)!;
        for (var x = -2f; x <= 2; x += grid.CellSize)
        {
            for (var z = 2f; z <= 3; z += grid.CellSize)
                grid.GetCell(new Vector3(x, 0, z)).SetBlockMask(GridData.LowBarrier);
        }

        var monster = Spawn(4);
        game.Run(0.5);
        for (var i = 0; i < 60; i++)
        {
            monster.MoveTo(new Vector3(i % 2, 0, -1), EAIMoveType.ChaseTarget);
            game.Run(0.1);
        }

        Assert.InRange(monster.Position.Z, -2, 0);
    }

    [GameFact]
    public void A_blow_follows_whom_it_was_begun_for()
    {
        player.IsAIInvisible = true;
        var monster = Spawn(1.2f);
        game.Until(() => player.mnCurrentTargetSrl == monster.Srl, "the target", 5);
        game.Hands.Press(Key.Space);
        game.Until(() => player.SkillMgr?.RunningSkill is not null, "the blow");
        monster.TeleportTo(new Vector3(-1.2f, 0, 0));
        game.Run(0.2);
        Assert.InRange(Rotation.Angle(monster.Position - player.Position, player.Direction), 0, 30);
    }

    [GameFact]
    public void A_hunter_to_whom_no_way_leads_lets_go_until_one_opens()
    {
        var grid = Grids.Current.GetGrid(Vector3.Zero)!;
        var row = grid.GetCell(new Vector3(0, 0, 3)).Z;
        for (var x = 0; x < grid.SizeX; x++)
            grid.CellAt(x, row).SetBlockMask(GridData.LowBarrier);
        var monster = Spawn(6, 180);
        game.Run(2);
        Assert.Equal((player.Srl, true), (monster.mnLockedTargetSrl, Danger.Current.IsNear));
        game.Run(12);
        Assert.Equal((0, false), (monster.mnLockedTargetSrl, Danger.Current.IsNear));

        grid.GetCell(new Vector3(0, 0, 3)).SetBlockMask(0);
        game.Until(() => monster.mnLockedTargetSrl == player.Srl, "the hunter", 4);
    }

    [GameFact]
    public void A_hunter_who_knows_where_the_player_is_does_not_pace_at_the_end_of_his_chase_for_ever()
    {
        player.UpdatePosition(new Vector3(0, 0, 8));
        var monster = Spawn(-26);
        monster.IsSceneSpawn = true;
        monster.TeleportTo(Vector3.Zero);
        game.Run(2);
        Assert.Equal((player.Srl, true), (monster.mnLockedTargetSrl, Danger.Current.IsNear));
        game.Run(12);
        Assert.Equal((0, false), (monster.mnLockedTargetSrl, Danger.Current.IsNear));

        monster.TeleportTo(Vector3.Zero);
        monster.OnAttacked(player.CreateAttackProp() with { skillId = 1000, bulletId = 10001 }, monster.Position);
        game.Until(() => Vector3.Distance(monster.Position, player.Position) < 2, "his answer to a blow", 15);

        player.IsAIInvisible = true;
        monster.ClearHatredNGoBornPos();
        game.Until(() => monster.Position.Z < -19, "his way home, as far as the ground goes", 40);
    }

    [GameFact]
    public void Those_who_come_into_view_get_their_models_by_turns_and_corpses_sink()
    {
        player.IsAIInvisible = true;
        var crowd = Enumerable.Range(0, 10).Select(i => Spawn(2 + i)).ToArray();
        game.Until(() => crowd.All(monster => monster.BodyEquip is not null), "the models");
        Array.ForEach(crowd, monster => monster.OnInOutActiveView(false));
        Assert.All(crowd, monster => Assert.Equal((null, false), (monster.BodyEquip, monster.Object.ActiveSelf)));
        game.Frame();
        Array.ForEach(crowd, monster => monster.OnInOutActiveView(true));
        Assert.Equal(4, crowd.Count(monster => monster.BodyEquip is not null));
        game.Run(0.1);
        Assert.All(crowd, monster => Assert.NotNull(monster.BodyEquip));

        var dead = crowd[0];
        var height = crowd[0].Position.Y;
        dead.CProperty!.CurHP = 0;
        game.Run(4.9);
        Assert.Equal(height, dead.Position.Y, 0.01);
        game.Run(1);
        Assert.Equal(height - 0.9, dead.Position.Y, 0.05);
        game.Run(0.2);
        Assert.True(dead.IsDestroyed);
    }

    [GameTheory]
    [InlineData(4281, 60, 1)]
    [InlineData(4301, 200, 0)]
    [InlineData(4340, 10, 1)]
    public void What_defends_the_home_hurts_who_walks_into_it(int buildId, int damage, int left)
    {
        var gm = game.Server.Feature<GmLines>();
        gm.Run(game.Player, $"build:{buildId}:9:10");
        player.UpdatePosition(new Vector3(1.25f, 0, -3));
        game.Run(1);
        gm.Run(game.Player, "monster:109:1:7");
        game.Until(() => SceneUnitContainer.Mobs is [{ CProperty.CurHP: < 280 }], "the blow", 5);
        game.Run(0.5);
        var standing = game.Player.Get<HomeState>().Buildings.Count(building => building.buildId == buildId);
        Assert.Equal((280 - damage, left), (SceneUnitContainer.Mobs[0].CProperty!.CurHP, standing));
    }

    [GameFact]
    public void A_hundred_think_and_chase_without_using_memory()
    {
        var crowd = Enumerable.Range(0, 100).Select(i => Spawn(2 + i * 0.05f)).ToArray();
        game.Until(() => crowd.All(monster => monster.SkillMgr is not null), "the models");
        Array.ForEach(crowd, monster => monster.SkillMgr = null);
        game.Run(10);

        // The few frames that may allocate are those of the link's heartbeat and of a groan. Some seconds have many of them, others hardly any.
        Assert.InRange(CountAllocating(frames: 600), 0, 80);
        Assert.Contains(crowd, monster => monster.NavMeshPathfinding);
    }

    [GameFact]
    public void Most_frames_of_a_visit_of_the_late_use_no_memory()
    {
        game.Server.Feature<GmLines>().Run(game.Player, "room:8:8:2:2");
        game.Server.Feature<GmLines>().Run(game.Player, "build:4261:8:8");
        game.Server.Feature<GmLines>().Run(game.Player, "wave:6:10m");
        game.Until(() => SceneUnitContainer.Mobs.Count == 6, "the late, and the one who waits for the end");
        game.Run(20);

        // What remains are blows, ways and the link's heartbeat.
        Assert.InRange(CountAllocating(frames: 120), 0, 60);
    }

    [GameFact]
    public void Blows_use_memory_for_their_messages_only()
    {
        // A report of a hit and its answers are under 700 bytes; effects, sounds and a flash made anew are thousands.
        const int MostOfHit = 800;
        game.Server.Feature<GmLines>().Run(game.Player, "addBuff:100020");

        // A newcomer who does nothing is struck more seldom.
        game.Server.Feature<GmLines>().Run(game.Player, "level:5");
        game.Server.Feature<GmLines>().Run(game.Player, $"monster:{Neighbour}:0:0:20");
        game.Run(20);

        var bytes = 0L;
        var before = AttackCheck.AttackCheckSrl;
        for (var frame = 0; frame < 600; frame++)
        {
            var memory = GC.GetAllocatedBytesForCurrentThread();
            game.OwnFrame(game.FrameTime);
            bytes += GC.GetAllocatedBytesForCurrentThread() - memory;
            game.Host.Advance(game.FrameTime);
        }

        // A monster's blow looks for friends of the player and for his enemies.
        var blows = (AttackCheck.AttackCheckSrl - before) / 2;
        Assert.InRange(blows, 20, 200);
        Assert.InRange(bytes / blows, 0, MostOfHit);
    }

    [GameFact]
    public void Nobody_thinks_while_a_panel_hides_the_world()
    {
        Bus.Post(CameraMsg.MsgCode.EnableRendering, false);
        var monster = Spawn(4, 180);
        game.Run(1);
        Assert.False(monster.IsInBattle);
        Bus.Post(CameraMsg.MsgCode.EnableRendering, true);
        game.Run(0.5);
        Assert.True(monster.IsInBattle);
    }

    [GameFact]
    public void A_burst_of_numbers_is_cut_at_fifty_and_gone_after_a_second()
    {
        for (var i = 0; i < 60; i++)
            Bus.Post(UIMsg.MsgCode.FloatingText, new UIFloatTextMsg(UIFloatTextMsg.EUITextMsgCode.Healing) { number = 25 });
        var numbers = World.Current.Scenes.Current.Find("TextGroup")!.Children;
        game.Run(0.9);
        Assert.Equal((50, 50), (numbers.Count, numbers.Count(number => number.ActiveSelf)));
        Assert.Equal(3 * 6, numbers[0].Get<MeshRenderer>()!.Mesh!.Vertices.Length);
        game.Run(1);
        Assert.DoesNotContain(numbers, number => number.ActiveSelf);
    }

    [GameFact]
    public void Numbers_at_one_place_keep_clear_of_each_other_and_of_the_plate()
    {
        NumberRoom room = new() { Plate = new Vector3(0, 2.5f, 0) };
        Vector3 Take(int digits = 2) => room.Take(new Vector3(0.9f, 2.2f, 0), Vector3.UnitX, Vector3.UnitY, digits);
        Vector3[] places = [Take(), Take(), Take(), Take()];
        Assert.All(places, place => Assert.True(place.X > 1.1f || place.Y < 1.8f));
        Assert.All(places, place => Assert.Single(places, other => Vector3.Distance(place, other) < 0.4f));
        game.Run(0.5);
        Assert.Equal(places[0], Take());

        // Two long ones beside each other would read as one.
        game.Run(0.5);
        places = [Take(5), Take(5), Take(5), Take(3)];
        Assert.All(places, place => Assert.Single(places, other => MathF.Abs(place.X - other.X) < 1 && MathF.Abs(place.Y - other.Y) < 0.39f));
    }

    [GameFact]
    public void A_bubble_stays_over_a_speaker_who_runs_and_a_hero_falls_silent()
    {
        Bus.Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(player.Srl, "First"));
        Bus.Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(player.Srl, "Second"));
        player.MoveToDirectly(new Vector3(9, 0, 0), EAIMoveType.Patrol);
        game.Run(0.3);
        var head = Camera.Main!.ToViewport(player.Position + Vector3.UnitY * (player.mBoxBound!.Size.Y + 0.5f));
        var shown = UIManager.Instance.UICamera!.ToViewport(game.Seen("NpcChatBubble")!.Transform.Position);
        Assert.Equal(0, Vector2.Distance(head.AsVector2(), shown.AsVector2()), 0.0001);
        Assert.Equal("Second", game.TextOf("NpcChatBubble/content"));

        // Words that take more room than one sees are kept away from their speaker by what lies beside them.
        var bubble = game.Seen("NpcChatBubble")!;
        Assert.Equal(WidgetBounds.Of(bubble.Find("bg_left")!).Low.X, WidgetBounds.Below(bubble).Low.X);
        game.Run(5);
        Assert.Null(game.Seen("NpcChatBubble"));
    }

    [GameFact]
    public void Words_stand_above_the_name_of_whom_the_player_fights()
    {
        var monster = Spawn(2);
        Bus.Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(monster.Srl, "Late again."));
        game.Run(1);
        SceneObject words = game.Seen("NpcChatBubble")!, plate = game.Seen("PlayerTargetState")!;
        var lowest = words.Transform.ToWorld(new Vector3(WidgetBounds.Below(words).Low, 0));
        var highest = plate.Transform.ToWorld(new Vector3(WidgetBounds.Below(plate).High, 0));
        Assert.Equal(highest.Y, lowest.Y, 0.001);
    }

    [GameFact]
    public void Words_of_somebody_who_stands_before_the_player_leave_him_in_sight()
    {
        var monster = Spawn(-2);
        Bus.Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(monster.Srl, "No ticket, no lifeboat. I don't make the rules."));
        game.Run(1);
        var (low, high) = WidgetBounds.Below(game.Seen("NpcChatBubble")!);
        foreach (var height in (float[])[0.3f, 1, 1.7f])
        {
            var body = UIManager.Instance.UICamera!.FromViewport(Camera.Main!.ToViewport(player.Position + Vector3.UnitY * height));
            var seen = game.Seen("NpcChatBubble")!.Transform.ToLocal(body).AsVector2();
            Assert.False(Vector2.Clamp(seen, low, high) == seen, $"The words lie over the player at {height} m.");
        }

        // Nor do they hang over the player's head, or they would seem to be his.
        var head = game.Seen("NpcChatBubble")!.Transform.ToLocal(
            UIManager.Instance.UICamera!.FromViewport(Camera.Main!.ToViewport(player.Position + Vector3.UnitY * 2)));
        Assert.False(low.Y > head.Y && low.X < head.X && high.X > head.X);
    }

    [GameFact]
    public void What_the_player_says_leaves_the_face_of_somebody_great_behind_him_in_sight_and_is_not_taken_for_his()
    {
        var mayor = Spawn(2.2f, 180, false, Mayor);
        Bus.Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(player.Srl, "I have seen better days than this one, and better hats."));
        game.Run(1);
        var words = game.Seen("NpcChatBubble")!;
        var face = UIManager.Instance.UICamera!.FromViewport(Camera.Main!.ToViewport(mayor.Position + Vector3.UnitY * 1.4f));
        Assert.True(WidgetBounds.Below(words).High.Y < words.Transform.ToLocal(face).Y);
    }

    [GameFact]
    public void Words_make_way_for_a_button_and_for_what_the_player_has_got()
    {
        const float AboveWords = 3.6f;
        var monster = Spawn(-1);
        monster.TeleportTo(new Vector3(4, 0, -1));
        Bus.Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(monster.Srl, "No ticket, no lifeboat. I don't make the rules."));
        game.Run(0.5);
        var words = game.Seen("NpcChatBubble")!;
        var letters = UIUtiliy.Make(PathDef.Hero.LetterSign, words.Parent!);
        letters.Transform.Position = words.Transform.Position;
        game.Run(1);
        Assert.False(Covers(words, letters));

        letters.Destroy();
        Bus.Post(UIMsg.MsgCode.ShowCollectTipMsg, "For this you want a stone hatchet.");
        game.Until(() => game.Seen("MapCollectTip") is not null, "the note");
        game.Run(0.5);
        var note = game.Seen("MapCollectTip")!;
        var ray = Camera.Main!.RayThrough(UIManager.Instance.UICamera!.ToScreen(note.Transform.Position).AsVector2());
        monster.TeleportTo(ray.At((AboveWords - ray.Origin.Y) / ray.Direction.Y) with { Y = 0 });
        game.Run(0.5);
        Assert.False(Covers(words, note));

        // They have as good as left the place of the next one before it can be read there.
        const float Gap = 5;
        var speaker = monster.Position - Vector3.UnitX;
        game.Until(() => game.Seen("MapCollectTip") is null, "its end");
        monster.TeleportTo(speaker);
        Bus.Post(UIMsg.MsgCode.ShowHeroTalkEvt, new ActorNpcTalkData(monster.Srl, "Late again."));
        game.Run(0.2);
        Bus.Post(UIMsg.MsgCode.ShowCollectTipMsg, "For this you want a stone hatchet.");
        game.Until(() => game.Seen("MapCollectTip") is not null, "the next note");
        game.Run(0.2);
        Assert.False(Covers(game.Seen("NpcChatBubble")!, game.Seen("MapCollectTip")!, Gap));

        static bool Covers(SceneObject one, SceneObject other, float least = 0.01f)
        {
            var (low, high) = WidgetBounds.Below(one);
            var (from, to) = WidgetBounds.Below(other);
            var way = (other.Transform.LocalPosition - one.Transform.LocalPosition).AsVector2();
            var shared = Vector2.Min(high, to + way) - Vector2.Max(low, from + way);
            return MathF.Min(shared.X, shared.Y) > least;
        }
    }

    [GameTheory]
    [InlineData(30, 0, 0.95f, 90)]
    [InlineData(-30, 0, 0.05f, -90)]
    [InlineData(0, -10, 0.5f, 0)]
    [InlineData(3, -30, 0.584f, 9.5f)]
    [InlineData(-30, 16, 0.05f, -118.5f)]
    public void A_marker_points_from_the_edge_as_the_camera_sees_it(float right, float ahead, float x, float angle)
    {
        var camera = Camera.Main!.Transform;
        var ui = UIManager.Instance;
        camera.Rotation = Rotation.Yaw(70) * camera.Rotation;
        var side = camera.Right;
        var middle = camera.Position - camera.Forward * (camera.Position.Y / camera.Forward.Y);
        PosMarker.InField(ui.Root!, ui.UICamera, Color.White).Follow(middle + side * right + Vector3.Cross(side, Vector3.UnitY) * ahead);
        var marker = game.Seen("MapPosMarker")!.Transform;
        Assert.Equal(x, ui.UICamera!.ToViewport(marker.Position).X, 0.001);
        Assert.Equal(angle, MathF.Atan2(marker.Right.Y, marker.Right.X) * Rotation.ToDegrees, 0.1);
    }

    [GameFact]
    public void A_marker_keeps_off_the_attack_button()
    {
        var ui = UIManager.Instance;
        PosMarker.InField(ui.Root!, ui.UICamera, Color.White).Follow(SceneUnitContainer.MainPlayer!.Position + new Vector3(10, 0, -14));
        var place = ui.UICamera!.ToViewport(game.Seen("MapPosMarker")!.Transform.Position);
        Assert.InRange(place.X, 0.65, 0.9);
        Assert.InRange(place.Y, 0.15, 0.2);
    }

    [GameFact]
    public void On_a_shared_map_a_monster_turns_to_whom_it_strikes_before_the_red_ground_shows()
    {
        const int Fist = 2090;
        var monster = Spawn(5, thinks: false);
        game.Run(0.5);
        foreach (var way in (Vector3[])[Vector3.UnitX, -Vector3.UnitX])
        {
            monster.OnNetSkillStart(new S2CUdpBroadcastUseSkill { skillid = Fist, dir = way });
            Assert.Equal(1, Vector3.Dot(monster.Direction, way), 0.01);
            game.Run(0.3);
        }
    }

    [GameTheory]
    [InlineData(Mayor, 9.5f)]
    [InlineData(Neighbour, 9)]
    public void Somebody_great_and_whom_the_player_shoots_at_are_seen_from_head_to_foot_ahead_of_him(int kind, float distance)
    {
        const int Revolver = 2110;
        game.Server.Feature<GmLines>().Run(game.Player, $"wear:{Revolver}");
        var monster = Spawn(distance, 180, kind: kind, speed: 0);
        game.Run(1);
        player.OnHit(monster);
        game.Run(2);
        Assert.InRange(Camera.Main!.ToViewport(monster.Position + Vector3.UnitY * 3).Y, 0.8f, 1);
        Assert.InRange(Camera.Main.ToViewport(player.Position).Y, 0.15f, 0.45f);
    }

    [GameFact]
    public void The_board_stays_away_while_somebody_is_there_and_what_was_said_last_stays()
    {
        var board = game.Reach("RightTop/Board").Transform;
        var place = board.LocalPosition;
        var chat = game.Reach("MiniChat").Get<Panel>()!;
        Bus.Post(UIMsg.MsgCode.RefreshChatMsg, new ChatInfoData(new ProtoChatMessageResponse { type = 1, senderName = "Ben", content = "Rain" }));
        for (var comer = 0; comer < 2; comer++)
        {
            var monster = Spawn(4, 180);
            game.Run(6);
            Assert.NotEqual(place, board.LocalPosition);
            monster.DestroySelf();
            game.Run(2);
            Assert.Equal((place, 1), (board.LocalPosition, chat.Alpha));
        }
    }

    [GameFact]
    public void The_name_of_somebody_in_the_upper_left_of_a_fight_stays_over_him()
    {
        var monster = Spawn(3, speed: 0);
        monster.TeleportTo(new Vector3(-8.5f, 0, 3));
        player.OnHit(monster);
        monster.OnAttacked(player.CreateAttackProp() with { skillId = 1000, bulletId = 10001 }, monster.Position);
        game.Run(1);
        var plate = WorldAnchor.Instance.TargetPlate!;
        Assert.True(plate.ActiveInHierarchy);
        var feet = Camera.Main!.ToViewport(monster.Position);
        Assert.InRange(feet.X, 0.1f, 0.2f);
        Assert.Equal(feet.X, UIManager.Instance.UICamera!.ToViewport(plate.Transform.Position).X, 0.05f);
    }

    [GameFact]
    public void The_count_at_the_edge_stays_in_sight_while_it_waits_for_a_blow()
    {
        const int Constable = 106;
        for (var south = 20; SceneChangeCountDown.Instance.IsCountDownFinish; south++)
        {
            player.UpdatePosition(new Vector3(0, 0, -south));
            game.Run(0.1);
        }

        Spawn(player.Position.Z + 1.5f, 180, kind: Constable);
        var waited = 0;
        for (; !SceneChangeCountDown.Instance.IsCountDownFinish; game.Run(0.1))
        {
            waited += BlowWatch.IsAnyPending(player.Position, Danger.Reach) ? 1 : 0;
            Assert.NotEmpty(NodePath.Find("\"Leaving\""));
        }

        Assert.True(waited > 5);
    }

    int CountAllocating(int frames) => Enumerable.Range(0, frames).Count(_ =>
    {
        var memory = GC.GetAllocatedBytesForCurrentThread();
        game.OwnFrame(game.FrameTime);
        var isAllocating = GC.GetAllocatedBytesForCurrentThread() != memory;
        game.Host.Advance(game.FrameTime);
        return isAllocating;
    });

    static MonsterComponent Spawn(float north, float facing = 0, bool thinks = true, int kind = Neighbour, float speed = 2)
    {
        var property = new MonsterProperty(kind, null) { Attr = { MaxHP = 50, MoveSpeed = speed }, CurHP = 50 };
        return CharacterSpawner.SpawnMonster(property, new Vector3(0, 0, north), Rotation.Yaw(facing), thinks);
    }
}
