using System.Numerics;
using Engine;
using Game.Tests.State;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Game.Tests.Character;

public class BystandersTests : IDisposable
{
    readonly PlayerWorld game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The player stands in the middle, and the hero comes from the west.</summary>
    [GameTheory]
    [InlineData(0)]
    [InlineData(0.3f)]
    [InlineData(-0.6f)]
    public void A_hero_runs_round_the_player_and_not_through_him(float north)
    {
        const float Frame = 1 / 60f, Step = 10 * Frame;
        var bystanders = new Bystanders(static unit => unit == SceneUnitContainer.MainPlayer);
        var goal = new Vector3(3, 0, 0);
        var place = new Vector3(-3, 0, north);
        for (var i = 0; i < 60 && place.HorizonDistance(goal) > Step; i++)
        {
            place += bystanders.Pass(place, (goal - place).Normalized() * Step, Frame);
            Assert.InRange(place.Length(), 0.6f, 4);
        }

        Assert.InRange(place.HorizonDistance(goal), 0, Step);
    }
}
