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
    /// <param name="places">Each is "x,z".</param>
    public static void PutTargets(GameDriver game, int kind, params IReadOnlyList<string> places)
    {
        var mobs = SceneUnitContainer.Mobs;
        while (mobs.Count > 0)
            mobs[0].DestroySelf();

        foreach (var place in places)
        {
            var count = mobs.Count;
            game.Server.Feature<GmLines>().Run(game.Player, $"monster:{kind}:{place.Replace(',', ':')}");
            game.Until(() => mobs.Count > count, "a target");
            ((MonsterComponent)mobs[count]).PauseAI(true);
        }

        game.Until(() => mobs.All(mob => mob is MonsterComponent { BuffMgr: not null }), "the bodies of the targets");
    }

    [Step("targets")]
    static void Targets(Play play, Line line) =>
        PutTargets(play.Game, (int)line.Number(0), [.. Enumerable.Range(1, line.Count - 1).Select(index => line[index])]);
}
