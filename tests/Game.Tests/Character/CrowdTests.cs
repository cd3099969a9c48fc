/*
 * Checks that a hundred walkers on patrol allocate nothing on this thread while they walk.
 */
using System.Numerics;
using Zell.Character;

namespace Game.Tests.Character;

public class CrowdTests
{
    [GameFact]
    public void A_hundred_walkers_use_no_memory_for_their_steps()
    {
        using var game = new PlayerWorld();
        var walkers = Enumerable.Range(0, 100)
            .Select(i => Walker.Spawn(new Vector3(i % 10, 0, i / 10 / 2f - 9), "stand*", "move*")).ToArray();
        foreach (var walker in walkers)
            walker.MoveToDirectly(walker.Position + new Vector3(0, 0, 5), EAIMoveType.Patrol);
        // Allocations of the first steps stay out of the measure. After 40 frames the way of 5 m,
        // a second long, is still unfinished.
        game.World.Frames(20);

        var memory = GC.GetAllocatedBytesForCurrentThread();
        game.World.Frames(20);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - memory);
        Assert.All(walkers, walker => Assert.Equal(5, walker.CurSpeed));
    }
}
