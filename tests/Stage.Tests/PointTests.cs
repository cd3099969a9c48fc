/*
 * Plays the client against its server on the map willowbank and checks what the player would see,
 * touch and hear there. The constructor enters the game, moves to the map and waits until the
 * scene is ready, so every test starts from that state. Tests then act through Gm, which runs a
 * command on the server, through Put, which moves the player, or through keys, clicks and bus
 * messages. Game time passes only as far as a test runs it, so each check follows a Run or Until
 * long enough for the change to arrive.
 */
using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Stage.Driving;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.UI;

namespace Stage.Tests;

/// <summary>The points of Willow Bank in the scene: what is shown, blocked and found, and what a lost connection leaves of them.</summary>
public sealed class PointTests : IDisposable
{
    const int Willow = 1;

    /// <summary>
    /// xUnit builds the class anew for each test, so no test sees the scene or the bags of another.
    /// </summary>
    readonly GameDriver game = new();

    public PointTests()
    {
        game.Enter();
        Gm("calm");
        Gm("map:101");
        game.Until(() => game.Scene == "willowbank" && game.IsInGame, "Willow Bank");
    }

    /// <summary>
    /// Read afresh on each use, because a new connection brings another instance; a test that needs
    /// the old one must keep it in a local.
    /// </summary>
    static NetFarmMapResource Map => NetData.Instance.FarmMapResource!;

    static List<FarmResUnit> Units => SceneDefine.ResNode!.Object.GetAllBelow<FarmResUnit>();

    /// <summary>
    /// Nearest to the origin of the scene and not to the player, so the same willow is meant
    /// wherever he stands.
    /// </summary>
    static FarmResUnit AWillow =>
        Units.Where(unit => unit.myProperty!.CollectData!.iCollectPointID == Willow).MinBy(unit => unit.Position.Length())!;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void Only_what_is_near_has_a_model_and_blocks_the_way_and_models_go_from_hand_to_hand()
    {
        var willow = AWillow;
        // Two units away lies well within the 11 in which models are demanded below, and 36 is far
        // enough for the willow to lose its model.
        Vector3 beside = willow.Position + Vector3.UnitX * 2, far = willow.Position - Vector3.UnitZ * 36;
        Put(beside);
        Assert.False(GeometryExtensions.IsWalkable(willow.Position));
        Assert.All(Units, unit => Assert.Equal(unit.Object.ActiveSelf, unit.Model is not null));
        Assert.All(Units.Where(unit => Vector3.Distance(unit.Position, beside) < 11), unit => Assert.NotNull(unit.Model));

        Put(far);
        Assert.Null(willow.Model);
        Assert.True(GeometryExtensions.IsWalkable(willow.Position));

        // Models in use and models waiting in the pools are counted together. Five trips there and
        // back may add at most two, so a model that was created anew on each trip would break the
        // range.
        var models = CountModels();
        for (var i = 0; i < 5; i++)
        {
            Put(beside);
            Put(far);
        }

        Assert.InRange(CountModels(), models, models + 2);

        static int CountModels() => Units.Count(unit => unit.Model is not null) + FarmResUtil.qResGoPools.Values.Sum(pool => pool.Count);
    }

    [GameFact]
    public void Letters_that_come_together_are_one_note_and_wait_to_be_read_there_and_in_the_bag()
    {
        const int Letter = 1401, Page = 1402;
        // Find itself lets 0.5 seconds pass before it posts, so the letters come 1.3 seconds
        // apart. The three single counts must still add up to "+3" in one tip.
        foreach (var letter in new[] { Letter, Page, Letter })
        {
            Find(letter);
            game.Run(0.8);
        }

        game.Run(2.5);
        Assert.Contains("+3", game.TextOf("MapCollectTip/txt_content"), StringComparison.Ordinal);
        Assert.Single(NodePath.Find("MapCollectTip"));
        // The tip is brief, but the sign for unread letters must outlast these two minutes.
        game.Run(120);

        // Whoever walks past them with the mouse means the ground there.
        var player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        game.Hands.Click(Hands.PixelOf(player.Position + Vector3.UnitX * 4));
        game.Run(0.3);
        Assert.False(Pointer.Current.Reaches(game.Seen("LetterSign")!));
        game.Until(() => !player.PathFinding, "the end of the way", 10);

        // In auto mode he is always on his way, and hasn't clicked.
        game.Press(Key.R);
        game.Until(() => player is { IsCollecting: true, PathFinding: true }, "auto mode", 10);
        game.Run(0.1);
        game.Click("LetterSign");
        game.Run(0.3);
        Assert.Contains("plank", game.TextOf("HeroDescribe/Left"), StringComparison.Ordinal);
        Assert.Equal(game.TextOf("HeroDescribe/Headline/Title"), game.TextOf("HeroDescribe/SelectBg/^/Label"));
        Assert.True(Respite.Current.IsReading);

        game.Press(Key.Escape);
        game.Run(0.3);
        Assert.Null(game.Seen("HeroDescribe"));
        Assert.False(Respite.Current.IsReading);
        // Letter came twice and Page once. With one of the two read, the sign speaks of a single
        // letter, so the duplicate doesn't count as another.
        Assert.Equal("A new letter", game.TextOf("LetterSign/What"));

        // The remaining letter is opened from the bag instead of the sign, and reading it there
        // must clear the sign too.
        game.Press(Key.Tab);
        game.Run(0.5);
        game.Click("CharacterWidget/Letters");
        game.Run(0.3);
        Assert.Contains("biscuit", game.TextOf("HeroDescribe/Left"), StringComparison.Ordinal);
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Run(0.5);
        Assert.Null(game.Seen("LetterSign"));

        // Whoever has joined has nothing left to say by letter.
        Gm("hero:1");
        Find(Letter);
        game.Run(3);
        Assert.Null(game.Seen("LetterSign"));

        // Those that had come before are read like any others.
        Find(Page);
        game.Run(3);
        Gm("hero:2");
        game.Click("LetterSign");
        game.Run(0.3);
        game.Press(Key.Escape);
        game.Run(0.5);
        Assert.Null(game.Seen("LetterSign"));

        void Find(int letter)
        {
            // The command puts the letter in the bag, while the tip is asked for by the message
            // posted next.
            Gm($"addItem:{letter}:1");
            Bus.Post(UIMsg.MsgCode.ShowCollectTipMsg, new List<ProtoBaseItem> { new() { itemId = letter, itemCount = 1 } });
        }
    }

    [GameFact]
    public void Auto_mode_finds_a_tree_only_with_a_hatchet_and_room_for_its_wood()
    {
        var willow = AWillow;
        // Asked from the willow's own position, so distance can't be the reason that it isn't
        // chosen.
        Assert.NotEqual(willow.Srl, Map.GetNearestFarmRes(willow.Position));
        Gm("addItem:2000");
        Assert.Equal(willow.Srl, Map.GetNearestFarmRes(willow.Position));

        // Gm runs the game for half a second after each ten pieces, so the client's pocket is up
        // to date when the condition is tested again.
        while (NetData.Instance.MainPlayerData!.Inventory!.Pocket!.CanAddItem(1005))
            Gm("addItem:1005:10");
        Assert.NotEqual(willow.Srl, Map.GetNearestFarmRes(willow.Position));
    }

    [GameFact]
    public void After_a_lost_connection_everything_stands_there_once_and_can_be_used()
    {
        var count = Units.Count;
        var place = AWillow.Position;
        var before = Map;
        Put(place + Vector3.UnitX * 1.2f);
        game.Player.Logic!.Dispose();
        // Disposing Logic cuts the connection. A different instance alone isn't enough to go on,
        // since its FieldInstanceId may still be 0 before the map has arrived.
        game.Until(() => Map != before && Map.FieldInstanceId != 0, "the map anew");
        game.Run(1);

        // The same count shows that no unit was doubled or lost; the blocked ground, the focus and
        // the icons below must likewise belong to the new units.
        Assert.Equal(count, Units.Count);
        Assert.False(GeometryExtensions.IsWalkable(place));
        Assert.True(GroundAttrs.FocusProvider!.GetGroundFuncAttr(false, 0, place, out var focus));
        Assert.Equal(AWillow.ResSrl, ((GroundAttrs.CellAttr)focus!).ResSrl);
        var trees = Units.Count(unit => unit.myProperty!.CollectData!.sMiniMapIcon == "map_tree");
        Assert.Equal(trees, NodePath.Find("MiniMap/@map_tree").Count());
    }

    [GameTheory]
    [InlineData(0)]
    [InlineData(45)]
    [InlineData(200)]
    public void The_player_stays_in_the_middle_of_the_small_map_however_the_camera_is_turned(float degrees)
    {
        // Turned before Put, whose two seconds give the small map time to follow both the camera
        // and the player.
        CameraDriven.Main!.ViewDegree = degrees;
        Put(AWillow.Position + Vector3.UnitX * 2);
        var window = game.Seen("RightTop/MiniMap")!.Transform;
        Assert.InRange(window.ToLocal(game.Seen("MiniMap/@map_me")!.Transform.Position).Length(), 0, 0.1f);
        // The tree's icon must stay upright although the map turns beneath it.
        Assert.InRange(Vector3.Distance(game.Seen("MiniMap/@map_tree")!.Transform.Up, Vector3.UnitY), 0, 0.01f);
    }

    [GameFact]
    public void The_small_map_has_a_picture_of_every_mark_in_the_tables()
    {
        var tables = LocalData.Instance;
        var marks = tables.HomeBuildModel.Values.Select(row => row.sMiniMapIcon)
            .Concat(tables.MonsterGenerator.Values.SelectMany(row => new[] { row.sMiniMapIcon, row.sDeadMiniMapIcon }))
            .Concat(tables.MapCollectPoint.Values.SelectMany(row => new[] { row.sMiniMapIcon, row.sOpenMiniMapIcon }));
        // Rows without a mark are skipped, and Distinct names each missing picture once in the
        // failure.
        Assert.Empty(marks.Where(mark => mark != "" && FieldUIController.miniIocnManager!.GetSpriteFromName(mark) is null).Distinct());
    }

    [GameFact]
    public void Of_two_things_within_reach_the_player_means_the_one_that_he_faces()
    {
        var player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        var place = player.Position;
        // 901 is the nearer at 0.6 against 1, so choosing by distance alone would fail for Key.A.
        // Facing left twice shows that the choice also turns back.
        GroundAttrs.RegisterAttr(901, place + Vector3.UnitX * 0.6f, new CSVItemAll());
        GroundAttrs.RegisterAttr(902, place - Vector3.UnitX, new CSVItemAll());
        foreach (var (key, meant) in new[] { (Key.A, 902), (Key.D, 901), (Key.A, 902) })
        {
            game.Press(key);
            game.Run(0.3);
            Assert.Equal(meant, ((GroundAttrs.CellAttr)player.mCurFocus!).ResSrl);
        }
    }

    [GameFact]
    public void The_wood_of_the_last_tree_comes_before_the_next_tree_unless_the_bags_are_full()
    {
        const int Wood = 901;
        var player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        Gm("addItem:2000");
        // The willow is now 1.3 to the left, and the wood is put 1 to the right.
        Put(AWillow.Position + Vector3.UnitX * 1.3f);
        GroundAttrs.RegisterAttr(Wood, player.Position + Vector3.UnitX, new CSVItemAll());
        Assert.Equal(Wood, Meant());

        Gm("addItem:1005:1100");
        Assert.Equal(AWillow.ResSrl, Meant());

        long Meant()
        {
            // Pressing D and then A leaves the player facing the tree, so wood that is meant here
            // wins against the direction he looks in. Once the bags are full, the tree is meant
            // again.
            foreach (var key in new[] { Key.D, Key.A })
            {
                game.Press(key);
                game.Run(0.3);
            }

            return ((GroundAttrs.CellAttr)player.mCurFocus!).ResSrl;
        }
    }

    [GameFact]
    public void A_sound_that_cannot_be_had_does_not_hold_up_the_next_event_and_a_trigger_plays_once()
    {
        var events = LocalData.Instance.SceneTriggerEvent;
        // Event 1 leads to 2 and 2 to 3, whose text is the sign that the chain got through. Only
        // the first semicolon of that text separates, as the second must appear in the bubble.
        events[1] = new() { iID = 1, ieventType = 2, ssoundEffect = "1;Model/Drop/sack", striggeredEventId = "0.5;2" };
        events[2] = new() { iID = 2, ieventType = 2, ssoundEffect = "9;Sound/lid", striggeredEventId = "0;3" };
        events[3] = new() { iID = 3, ieventType = 1, sprotagonistHeadText = "1;Heard; and said." };
        // Sent twice for the same trigger 77, which must play only once.
        Bus.Post(UIMsg.MsgCode.OnSceneTriggerEvent, 1, 77);
        Bus.Post(UIMsg.MsgCode.OnSceneTriggerEvent, 1, 77);
        game.Run(0.9);
        game.World.Expect("clip 资源错误");
        // Not yet heard after 0.9 seconds, heard by 1.4, and gone by 5.4.
        Assert.Null(game.Seen("\"Heard; and said.\""));
        game.Run(0.5);
        Assert.NotNull(game.Seen("\"Heard; and said.\""));
        game.Run(4);
        Assert.Null(game.Seen("NpcChatBubble/\"Heard\""));

        // A place without an event is known after the first visit as well.
        Bus.Post(UIMsg.MsgCode.OnSceneTriggerEvent, 4, 78);
        game.World.Expect("不存在场景事件4");
        // No message is expected for this second visit, unlike the first.
        Bus.Post(UIMsg.MsgCode.OnSceneTriggerEvent, 4, 78);
        Assert.Contains(78, NetData.Instance.MainPlayerData!.EventId);
    }

    [GameFact]
    public void The_list_of_kills_keeps_the_five_newest_for_five_seconds()
    {
        // Seven are added at once, so 1 and 2 must give way. Sorted from the top down the rest
        // read 3 to 7, with the newest lowest and "[b]" kept as plain text.
        var feed = new PvpKillTipsWidget(game.Seen("Left/KillTipsWidget")!);
        for (var i = 1; i <= 7; i++)
            feed.AddKillCfg(new PvpKillData($"[b]Killer {i}", "Victim", 2000));
        game.Run(4.9);
        Assert.Equal(
            Enumerable.Range(3, 5).Select(i => $"[b]Killer {i}"),
            NodePath.Find("KillTipsWidget/Killer").OrderByDescending(name => name.Transform.Position.Y)
                .Select(name => name.Get<Label>()!.Text));
        // This makes 5.1 seconds in all, just past the limit that 4.9 stayed under.
        game.Run(0.2);
        Assert.Null(game.Seen("KillTipsWidget/Killer"));
    }

    void Gm(string line)
    {
        game.Server.Feature<Server.GmLines>().Run(game.Player, line);
        game.Run(0.5);
    }

    void Put(Vector3 place)
    {
        ((MainPlayerComponent)SceneUnitContainer.MainPlayer!).UpdatePosition(GeometryExtensions.OnGround(place));
        // Gives models, blocked ground and the small map time to follow the player to his new
        // place.
        game.Run(2);
    }
}
