/*
 * Checks when a death begins, that it is counted once, and how long a turn takes. The walkers get
 * clips of one second from Bodies, and the frames that go by stand for sixtieths of a second.
 */
using System.Numerics;
using Engine;
using Zell.Character;

namespace Game.Tests.Character;

public class DeathTests
{
    [GameFact]
    public void Who_is_knocked_back_dies_where_he_lands_and_only_once()
    {
        using var game = new PlayerWorld();
        var walker = Walker.Spawn(new Vector3(2, 0, 0), "stand*", "move*", "dead");
        walker.ApplyContrlMove(new Push(new Vector3(2, 0, 3), 0.5f));
        walker.CProperty!.CurHP = 0;
        // 20 frames are a third of a second, and the push lasts half a second: he has no health
        // left but still stands.
        game.World.Frames(20);
        Assert.Equal("stand", walker.AnimController!.CurPlayParameter!.MState);

        game.World.Frames(100);
        Assert.Equal(("dead", 1), (walker.AnimController.CurPlayParameter!.MState, walker.Deaths));
        Assert.Equal(new Vector3(2, 0, 3), walker.Position);
        Assert.False(walker.mBoxBound!.Enabled);
    }

    [GameFact]
    public void A_death_ends_once_however_often_the_body_is_shown_or_changed()
    {
        using var game = new PlayerWorld();
        var walker = Walker.Spawn(new Vector3(2, 0, 0), "stand*", "dead");
        walker.CProperty!.CurHP = 0;
        // 90 frames outlast the "dead" clip of one second, so showing him again in each of them
        // could start or end the death twice.
        for (var frame = 0; frame < 90; frame++)
        {
            game.World.Frames();
            walker.Show(true, false);
        }

        Assert.Equal(1, walker.Deaths);
        walker.OnModelLoaded(Bodies.Make(), Bodies.Clips("stand*", "dead"), "");
        game.World.Frames(60);
        Assert.Equal(("dead", 1), (walker.AnimController!.CurPlayParameter!.MState, walker.Deaths));
    }

    [GameFact]
    public void A_turn_takes_its_part_of_the_time_for_a_full_one()
    {
        using var game = new PlayerWorld();
        game.Player.TurnDir(Vector3.UnitX, 1);
        game.World.Frames(3);
        Assert.InRange(Rotation.Angle(game.Player.Direction, Vector3.UnitX), 30, 80);
        // The turn is over after 16 frames, about 0.27 s, well before a whole second.
        game.World.Frames(13);
        Assert.InRange(Rotation.Angle(game.Player.Direction, Vector3.UnitX), 0, 1);
    }

    sealed class Push(Vector3 to, float seconds) : IControlMove
    {
        /// <summary>
        /// The time runs from the creation of the push, not from when it is applied.
        /// </summary>
        readonly double end = Time.Now + seconds;

        public bool IsComplete => Time.Now >= end;

        public bool ForceGround => false;

        public Vector3 CurrentPosition => to;

        public void ForceCompelte()
        {
        }

        public void OnComplete()
        {
        }
    }
}
