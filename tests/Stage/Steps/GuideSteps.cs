using System.Numerics;
using Engine;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;

namespace Stage.Steps;

/// <summary>What a newcomer does whenever it comes up: he reads, and he hits back.</summary>
static class GuideSteps
{
    const int MostPresses = 200;
    const float Reach = 1.5f;
    const float Threatening = 6;

    /// <summary>Waits for a text of the guide and reads on until none is left. "read NAME" takes a picture of each.</summary>
    [Step("read")]
    static void Read(Play play, Line line)
    {
        play.Run("until GuideDesc");
        for (var page = 1; play.Game.Seen("GuideDesc") is not null; page++)
        {
            play.Game.Until(() => play.Game.Seen("GuideDesc/Container/Label")?.Get<Typewriter>() is { IsWriting: false }, "the whole text");
            if (line.Count > 0)
                play.Run($"shot {line[0]}-{page}");
            play.Game.Press(Key.Space);
            play.Game.Run(0.4);
            if (page > MostPresses)
                throw new StageException("The guide doesn't stop talking");
        }
    }

    /// <summary>Fights whoever is after the player, until nobody is.</summary>
    [Step("defend")]
    static void Defend(Play play, Line line)
    {
        for (var blows = 0; Attacker() is { } monster; blows++)
        {
            if (blows > MostPresses)
                throw new StageException("The fight doesn't end");
            new Walker(play.Game).Walk(() => monster.Position, Reach);
            play.Game.Press(Key.Space);
            play.Game.Run(0.4);
        }
    }

    static MonsterComponent? Attacker() => SceneUnitContainer.MainPlayer is not { } player ? null : SceneUnitContainer.Mobs.OfType<MonsterComponent>()
        .Where(monster => monster.IsAlive && monster.mnLockedTargetSrl == player.Srl && Vector3.Distance(monster.Position, player.Position) < Threatening)
        .MinBy(monster => Vector3.Distance(monster.Position, player.Position));
}
