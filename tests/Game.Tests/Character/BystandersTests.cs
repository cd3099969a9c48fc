/*
 * Walks a point past the player at ten metres a second and checks that Bystanders bends its way
 * without passing through him, driving it off or sending it in circles.
 */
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

    /// <summary>The player stands in the middle, and the hero comes from the west. His way may also turn where the player stands.</summary>
    [GameTheory]
    [InlineData(0, 3, 0.6f)]
    [InlineData(0.3f, 3, 0.6f)]
    [InlineData(-0.6f, 3, 0.6f)]
    [InlineData(0, 0.2f, 0)]
    [InlineData(0.3f, -0.4f, 0)]
    public void A_hero_runs_round_the_player_and_not_through_him_or_in_circles(float north, float east, float nearest)
    {
        const float Frame = 1 / 60f, Step = 10 * Frame;
        var bystanders = new Bystanders(static unit => unit == SceneUnitContainer.MainPlayer);
        var goal = new Vector3(east, 0, 0);
        var place = new Vector3(-3, 0, north);
        // The straight way of 6 m takes about 36 steps, so 60 leave room for a detour but not for
        // circling; whoever circles fails the last check.
        for (var i = 0; i < 60 && place.HorizonDistance(goal) > Step; i++)
        {
            place += bystanders.Pass(place, (goal - place).Normalized() * Step, Frame);
            // The player is at the origin, so the length is the distance to him.
            Assert.InRange(place.Length(), nearest, 4);
        }

        Assert.InRange(place.HorizonDistance(goal), 0, Step);
    }
}
