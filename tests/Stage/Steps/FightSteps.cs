using System.Numerics;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;

namespace Stage.Steps;

/// <summary>Steps that set a fight up.</summary>
public static class FightSteps
{
    /// <summary>Takes all monsters out of the scene and puts others there that neither move nor strike.</summary>
    /// <param name="game">The game.</param>
    /// <param name="kind">The kind of monster.</param>
    /// <param name="places">Metres east and north of the player.</param>
    public static void PutTargets(GameDriver game, int kind, params IReadOnlyList<Vector2> places)
    {
        var mobs = SceneUnitContainer.Mobs;
        var player = SceneUnitContainer.MainPlayer!.Position;
        while (mobs.Count > 0)
            mobs[0].DestroySelf();

        var order = FormattableString.Invariant($"monster:{kind}:{player.X}:{player.Z}:{places.Count}");
        game.Server.Feature<GmLines>().Run(game.Player, order);
        game.Until(() => mobs.Count(mob => mob is MonsterComponent { BuffMgr: not null }) == places.Count, "the targets");
        foreach (var (target, place) in mobs.Cast<MonsterComponent>().Zip(places))
        {
            target.PauseAI(true);
            target.CancelSkill();
            target.TeleportTo(player + new Vector3(place.X, 0, place.Y));
            target.TurnDir(player - target.Position, 0);
        }
    }

    /// <summary>"targets 107 2,0 3,0" leaves two Firemen east of the player as the only monsters, and they stand still.</summary>
    [Step("targets")]
    static void Targets(Play play, Line line) => PutTargets(
        play.Game,
        (int)line.Number(0),
        [.. Enumerable.Range(1, line.Count - 1).Select(index => Place(new Line(line[index].Split(','))))]);

    static Vector2 Place(Line pair) => new(pair.Number(0), pair.Number(1));
}
