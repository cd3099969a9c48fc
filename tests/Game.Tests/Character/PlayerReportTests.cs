/*
 * Checks which messages the main player sends, when, and how often. SentRequests stands in for the
 * logic or the battle link; Take hands over the names of what was sent since the last call, so
 * each check covers just the steps before it. Steer feeds the stick frame by frame, which makes
 * the spacing of the reports countable in frames of 0.02 s.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Game.Tests.Fakes;
using Game.Tests.Scene;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Game.Tests.Character;

/// <summary>What the main player tells the servers.</summary>
public sealed class PlayerReportTests : IDisposable
{
    const string Start = nameof(C2SUdpCheckMove), Move = nameof(C2SUdpRoleMove), Stop = nameof(C2SUdpRoleStop);
    const float Frame = 0.02f;

    readonly PlayerWorld game = new();

    MainPlayerComponent Player => game.Player;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void The_hits_of_a_frame_travel_together_on_the_next()
    {
        var sent = SentRequests.OnLogicLink();
        for (var i = 0; i < 25; i++)
            Player.AppendMapResAttackRequst(7, false, new() { fighter = new() { dataid = i } }, 1);
        Player.AppendMapResAttackRequst(7, true, new() { fighter = new() }, 1);
        Player.AppendMapResAttackRequst(8, false, new() { fighter = new() }, 1);
        game.World.Expect("Info: 同一帧内的攻击");
        game.World.Expect("Error: 同一帧内的攻击");
        // Nothing leaves while hits are still being gathered; they go out with the frames that
        // follow.
        Assert.Empty(sent.Take());
        game.World.Frames(3);
        // Of the 27 hits handed in, 25 are sent, split into reports of 21 and 4.
        Assert.Equal([21, 4], sent.Of<C2SDungeonFightAction>().Select(report => report.hits.Count));
    }

    [GameFact]
    public void A_move_is_reported_when_it_starts_turns_or_ends_and_otherwise_four_times_a_second()
    {
        var sent = SentRequests.OnBattleLink();
        game.World.Frames(30, Frame);
        Steer(0, 2);
        Assert.Equal([Start, Move], sent.Take());
        // A turn of 20 degrees is too small to be reported at once, and 12 frames are only 0.24 s.
        // The next frame passes a quarter of a second and brings the report.
        Steer(20, 12);
        Assert.Empty(sent.Take());
        Steer(20, 1);
        Assert.Equal([Move], sent.Take());
        // From 20 to 50 degrees is turn enough for a report in the very next frame.
        Steer(50, 1);
        PlayerWorld.Post(CharacterMsg.MsgCode.JoystickMoveEnd);
        Assert.Equal([Move, Stop], sent.Take());
    }

    [GameFact]
    public void Walking_against_a_wall_is_reported_three_times_a_second_and_getting_free_at_once()
    {
        game.Grid.Block(21, 0, 23, 39);
        var sent = SentRequests.OnBattleLink();
        // These 0.4 s bring him up to the wall; their reports are thrown away.
        Steer(90, 20);
        sent.Take();
        // 51 frames are 1.02 s, which makes three reports where free walking would give four.
        Steer(90, 51);
        Assert.Equal([Move, Move, Move], sent.Take());
        Steer(270, 1);
        Assert.Equal([Move], sent.Take());
    }

    [GameFact]
    public void Whoever_stands_firm_under_a_blow_tells_where()
    {
        var sent = SentRequests.OnBattleLink();
        Player.OnNetSkillAttacked(new ActionResult(), 0);
        Assert.Empty(sent.Take());
        // Only a blow with hitAct makes him tell his place, though he did not walk.
        Player.OnNetSkillAttacked(new ActionResult { hitAct = true }, 0);
        Assert.Equal([Move, Stop], sent.Take());

        // Others see him pushed to the end, though he strikes back at once.
        Player.ApplyContrlMove(new ContrlKnockBack(Vector3.UnitX, 1, 2, Player));
        Player.ForceStop();
        Assert.Equal([Stop, Move, Stop], sent.Take());
    }

    [GameFact]
    public void Who_is_down_crawls_until_his_time_is_over_and_tells_of_his_death_once()
    {
        var sent = SentRequests.OnLogicLink();
        Player.myPlayerInfo!.csvData.fCrawlSpeed = 0.5f;
        Player.myPlayerInfo.UpdateHp(0);
        game.Push(1, 0, 2);
        Assert.Equal(1, Player.Position.X, 0.1f);
        // With the 2 s of crawling these 27 s make 29, and he is still waiting. The 10 s after
        // them exceed his time, and the death is told once.
        game.World.Frames(270, 0.1f);
        Assert.Empty(sent.Take());
        game.World.Frames(100, 0.1f);
        Assert.Equal([nameof(ProtoDeathResquest)], sent.Take());
    }

    [GameFact]
    public void The_nearest_living_hero_helps_a_player_up_whom_nobody_helps_yet()
    {
        // The hero at 1 m is nearer but dead, so the one at 2 m must be chosen before the one at 3
        // m.
        var near = new FakeUnit { Position = new Vector3(-2, 0, 0) };
        SceneUnitContainer.RegisterHero(new FakeUnit { Position = Vector3.UnitX, IsAlive = false });
        SceneUnitContainer.RegisterHero(near);
        SceneUnitContainer.RegisterHero(new FakeUnit { Position = new Vector3(3, 0, 0) });
        // The player is not down yet, so there is nobody to help.
        Assert.Null(Utility.Hero.GetLastHeroToMain());
        var info = Player.myPlayerInfo!;
        info.UpdateHp(0);
        Assert.Same(near, Utility.Hero.GetLastHeroToMain());

        Player.OnNetRescured(7, (int)ERescueSate.Start);
        // Somebody has begun to help, so no hero is named any more, and the player must keep still
        // until it is done.
        Assert.Null(Utility.Hero.GetLastHeroToMain());
        Assert.False(Player.CanMove());
        Player.OnNetRescured(7, (int)ERescueSate.Success);
        info.UpdateHp(30);
        Assert.Equal((false, true), (info.IsNearDeathState, Player.CanMove()));
        Assert.Contains(UIMsg.MsgCode.ExitNearDead, game.Posted);
    }

    /// <summary>
    /// Degrees count from north, with 90 for east. The frame runs before the stick is posted, so
    /// the last post of a call is not followed by a frame.
    /// </summary>
    void Steer(float degrees, int frames)
    {
        var stick = new JoystickMoveStartData { direction = Vector3.Transform(Vector3.UnitZ, Rotation.Euler(0, degrees, 0)) };
        for (var i = 0; i < frames; i++)
        {
            game.World.Frames(1, Frame);
            PlayerWorld.Post(CharacterMsg.MsgCode.JoystickMoveStart, stick);
        }
    }
}
