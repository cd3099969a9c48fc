using Engine;
using Server;
using Stage.Scripts;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Stage.Steps;

/// <summary>Prepares monsters beyond what the server can say of them.</summary>
static class StealthSteps
{
    /// <summary>"unaware 101:0:12" puts a monster there with its back to the player.</summary>
    [Step("unaware")]
    static void Unaware(Play play, Line line)
    {
        var known = SceneUnitContainer.Mobs.ToHashSet();
        play.Host.Local.Feature<GmLines>().Run(play.Game.Player, $"monster:{line[0]}");
        play.Game.Until(() => SceneUnitContainer.Mobs.Any(mob => !known.Contains(mob)), "the monster");
        var monster = (CharacterCombat)SceneUnitContainer.Mobs.First(mob => !known.Contains(mob));
        monster.Transform.Rotation = Rotation.Look((monster.Position - SceneUnitContainer.MainPlayer!.Position).HorizonDirection());
    }
}
