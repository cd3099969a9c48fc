using System.Numerics;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;
using static System.FormattableString;

namespace Stage.Steps;

/// <summary>How a script brings monsters near the player and gets rid of them.</summary>
static class MonsterSteps
{
    /// <summary>"monster 101 4 -2 3" lets the server put three Neighbours 4 m east and 2 m south of the player. The last is $it.</summary>
    [Step("monster")]
    static void Monster(Play play, Line line)
    {
        var player = SceneUnitContainer.MainPlayer?.Position ?? throw new StageException("The player is on no map");
        var last = SceneUnitContainer.Mobs.LastOrDefault();
        play.Run(Invariant($"gm monster:{line[0]}:{player.X + line.Number(1)}:{player.Z + line.Number(2)}:{line.Number(3, 1)}"));
        play.Game.Until(() => SceneUnitContainer.Mobs.LastOrDefault() is { } mob && mob != last, "the monster", 5);
        play.Remembered["it"] = SceneUnitContainer.Mobs[^1];
    }

    /// <summary>The same for one that has its back to the player and has not seen him.</summary>
    [Step("unaware")]
    static void Unaware(Play play, Line line)
    {
        Monster(play, line);
        var monster = (AIDriveComponent)SceneUnitContainer.Mobs[^1];
        monster.IsSceneSpawn = false;
        monster.ClearHatred();
        monster.ForceStop();
        monster.TurnDir(monster.Position - SceneUnitContainer.MainPlayer!.Position, 0);
    }

    /// <summary>"only 101" takes all monsters out of the scene but the nearest Neighbour, which is $it.</summary>
    [Step("only")]
    static void Only(Play play, Line line)
    {
        var player = SceneUnitContainer.MainPlayer!.Position;
        var all = SceneUnitContainer.Mobs.OfType<MonsterComponent>().ToArray();
        var kept = all.Where(monster => monster.myProperty?.CsvGenerator?.iID == (int)line.Number(0))
            .MinBy(monster => Vector3.Distance(monster.Position, player)) ?? throw new StageException($"There is no monster {line[0]}");
        TakeAway(play, all.Where(monster => monster != kept));
        play.Remembered["it"] = kept;
    }

    /// <summary>Takes all monsters and strangers out of the scene.</summary>
    [Step("banish")]
    static void Banish(Play play, Line line)
    {
        TakeAway(play, SceneUnitContainer.Mobs.OfType<CharacterCombat>().ToArray());
        play.Game.Frame();
    }

    /// <summary>Somebody who was about to groan does no harm by it.</summary>
    static void TakeAway(Play play, IEnumerable<CharacterCombat> mobs)
    {
        play.Allowed.Add("SoundClipLoadReq 资源的请求者不存在");
        foreach (var mob in mobs)
            mob.DestroySelf();
    }
}
