/*
 * Checks how the main player moves, by the stick through Push or by a path through MoveTo, and
 * what walls, people, crouching and death do to it. Push takes a direction, a time in seconds and,
 * if wanted, the length of a frame. Obstacles are blocked cells of the grid, set before he starts
 * or while he is on his way. Steps added to the late stage of the frame watch him throughout,
 * where a look at the end would miss what happened between.
 */
using System.Numerics;
using Engine;
using Game.Tests.Scene;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;

namespace Game.Tests.Character;

public class PlayerMoveTests : IDisposable
{
    readonly PlayerWorld game = new();

    MainPlayerComponent Player => game.Player;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void The_stick_turns_and_moves_the_player_until_it_is_let_go()
    {
        var states = new HashSet<string>();
        game.World.World.AddStep(FrameStage.Late, () => states.Add(Player.AnimController!.CurPlayParameter!.MState));
        game.Push(1, 0, 1);
        Assert.InRange(Player.Position.X, 4.8f, 5.2f);
        Assert.Equal(0, Player.Position.Z, 3);
        Assert.True(Rotation.Angle(Player.Direction, Vector3.UnitX) < 1);
        // The set gathers the state of each late stage, so a third movement shown for a single
        // frame would fail here.
        Assert.Equal(["stand", "move"], states);

        // He gets three frames to come to rest before his place is noted.
        game.World.Frames(3);
        var place = Player.Position;
        game.World.Frames(10);
        Assert.Equal(place, Player.Position);
        Assert.Equal("stand", Player.AnimController!.CurPlayParameter!.MState);
    }

    [GameFact]
    public void Four_frames_a_second_are_enough_to_walk()
    {
        game.Push(1, 0, 1, 1 / 4f);
        Assert.InRange(Player.Position.X, 4, 6);
    }

    [GameTheory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 15f)]
    public void Walls_stop_the_player_and_let_him_slide_along(float frameTime)
    {
        // The limits below fit cells of half a metre with the player between 19 and 20: cell 24
        // then begins 2 m east of him, and the wall spans rows 0 to 39.
        game.Grid.Block(24, 0, 25, 39);
        game.Push(1, 1, 1, frameTime);
        Assert.InRange(Player.Position.X, 1.4f, 2);
        Assert.True(Player.Position.Z > 2);
    }

    [GameTheory]
    [InlineData(3, true)]
    [InlineData(8, true)]
    [InlineData(20, false)]
    public void A_runner_caught_in_a_nook_is_led_round_it_unless_that_is_far(int halfWidth, bool isLed)
    {
        // A half width of 3 blocks rows 17 to 22 and 8 blocks 12 to 27, which he gets round in 4
        // s; 20 blocks 0 to 39 and leaves no way. The two arms below make the nook that holds him.
        game.Grid.Block(24, 20 - halfWidth, 24, 19 + halfWidth);
        game.Grid.Block(22, 18, 24, 18);
        game.Grid.Block(22, 21, 24, 21);
        game.Push(1, 0, 4);
        Assert.Equal(isLed, Player.Position.X > 3);
    }

    [GameTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void People_are_walked_round_and_pen_nobody_in(bool isPassage)
    {
        var person = new SceneObject("person").Add<AIDriveFriendNpc>();
        person.Transform.Position = new Vector3(2, 0, 0);
        person.Object.Add<BoxCollider>();
        person.RegisterToSceneMgr();
        if (isPassage)
        {
            // Only rows 19 and 20 stay open, too narrow to keep half a metre from the person.
            game.Grid.Block(20, 18, 30, 18);
            game.Grid.Block(20, 21, 30, 21);
        }

        var nearest = float.MaxValue;
        game.World.World.AddStep(FrameStage.Late, () => nearest = MathF.Min(nearest, Vector3.Distance(Player.Position, person.Position)));
        game.Push(1, 0, 2);
        Assert.True(Player.Position.X > 3);
        // In the open he keeps his distance; in the passage he may come closer, or the person
        // would shut him in.
        Assert.Equal(isPassage, nearest < 0.5f);
    }

    [GameFact]
    public void The_player_finds_his_way_round_a_wall_and_stops_there()
    {
        game.Grid.Block(24, 10, 25, 30);
        var goal = new Vector3(5, 0, 0);
        Assert.True(Player.MoveTo(goal, EAIMoveType.TaskGuide));
        // A second goal is refused while he is on his way, and he still arrives at the first.
        Assert.False(Player.MoveTo(Vector3.UnitX, EAIMoveType.TaskGuide));
        var widest = 0f;
        // The condition also does the measuring: it is evaluated again and again and keeps the
        // greatest distance to the side.
        game.World.Until(() => (widest = MathF.Max(widest, MathF.Abs(Player.Position.Z))) > 0 && !Player.PathFinding, "the goal");
        Assert.True(Player.IsArrived(goal));
        Assert.True(widest > 4);
        Assert.Equal((0, false), (Player.CurSpeed, Player.MoveTo(goal, EAIMoveType.TaskGuide)));
    }

    [GameFact]
    public void The_player_goes_round_what_appears_on_his_way()
    {
        var goal = new Vector3(6, 0, 0);
        Player.MoveTo(goal, EAIMoveType.TaskGuide);
        game.World.Until(() => Player.Position.X > 1, "the player on his way");
        // The new wall lies across the rest of his way, so the path he already has would lead
        // through it until GoRound is called.
        game.Grid.Block(26, 16, 27, 23);
        Player.GoRound();
        var isFree = true;
        // isFree stays false once he has stood on a blocked cell, and the waiting ends there.
        game.World.Until(() => !(isFree &= GeometryExtensions.IsWalkable(Player.Position)) || !Player.PathFinding, "the goal");
        Assert.Equal((true, true), (isFree, Player.IsArrived(goal)));
    }

    [GameFact]
    public void Whoever_is_pushed_aside_on_his_way_walks_over_no_corner()
    {
        game.Grid.Block(24, 21, 25, 30);
        var goal = new Vector3(4, 0, 4);
        Player.MoveTo(goal, EAIMoveType.TaskGuide);
        game.World.Until(() => Player.Position is { X: > 3, Z: > 0.5f }, "the player past the corner");
        // From here the straight line to the goal cuts the corner he had already passed, so the
        // rest of the old path won't do.
        Player.Transform.Position = new Vector3(2.9f, 0, 0.4f);
        var isFree = true;
        game.World.Until(() => !(isFree &= GeometryExtensions.IsWalkable(Player.Position)) || !Player.PathFinding, "the goal");
        Assert.Equal((true, true), (isFree, Player.IsArrived(goal)));
    }

    [GameFact]
    public void The_dead_stay_where_they_are_and_the_crouching_are_slow()
    {
        Zell.GameData.LocalData.Instance.Globals.CrouchingSpeedRate = 0.5f;
        PlayerWorld.Post(CharacterMsg.MsgCode.ToggleCrouch);
        game.Push(0, 1, 1);
        // Half of the usual 5 m in a second.
        Assert.InRange(Player.Position.Z, 2.3f, 2.7f);

        Player.CProperty!.CurHP = 0;
        var place = Player.Position;
        game.Push(0, 1, 1);
        Assert.Equal((place, false, "dead"), (Player.Position, Player.mBoxBound!.Enabled, Player.AnimController!.CurPlayParameter!.MState));

        Player.CProperty.CurHP = 1;
        Player.ReliveSelf();
        Assert.Equal((true, "stand"), (Player.mBoxBound.Enabled, Player.AnimController.CurPlayParameter.MState));
        // Dying again after the revival shows that the first death leaves nothing behind that
        // would hold back a second.
        Player.CProperty.CurHP = 0;
        game.World.Frames(2);
        Assert.Equal("dead", Player.AnimController.CurPlayParameter.MState);
    }
}
