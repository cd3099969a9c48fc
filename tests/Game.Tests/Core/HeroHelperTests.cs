/*
 * Checks where Utility.Hero places a companion around the registered main player, with and without
 * a path grid.
 */
using System.Numerics;
using Engine;
using Game.Tests.Fakes;
using Wyx.Services;
using Zell.Character;
using Zell.Scene;

namespace Game.Tests.Core;

public sealed class HeroHelperTests : IDisposable
{
    readonly TestWorld world = new();
    readonly FakeUnit player = new() { Position = new Vector3(100, 0, 0) };

    /// <summary>
    /// The world field is set before this body runs, so the bus and the player are registered with
    /// the world in place.
    /// </summary>
    public HeroHelperTests()
    {
        WyxGameService.messageBus = new WyxBasicMessageBus();
        SceneUnitContainer.RegisterMainPlayer(player);
    }

    public void Dispose() => world.Dispose();

    [GameFact]
    public void Companions_come_from_a_ring_of_ground_and_from_the_player_where_there_is_none()
    {
        Assert.Equal(player.Position, Utility.Hero.GenerateRandomPosition());
        Grids.Current.Add(new PathGrid(new GridData(80, 80, 0.5f), player.Position));
        // The place is random, hence the twenty tries; the ring reaches from 10 to 15, with 0.01
        // to spare for rounding.
        for (var i = 0; i < 20; i++)
            Assert.InRange(Vector3.Distance(player.Position, Utility.Hero.GenerateRandomPosition()), 9.99f, 15.01f);
    }
}
