using Zell.GameData;

namespace Game.Tests.State;

public sealed class GlobalDateTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [GameFact]
    public void The_servers_clock_runs_on_between_its_messages()
    {
        var clock = new GlobalDate(0, 8);
        Assert.Equal(new DateTime(1970, 1, 1, 8, 0, 0), clock.CurrentTime);

        world.Frames(1, 1.5f);
        Assert.Equal(1500, clock.currentTimeMillis);

        clock.Snyc(86_400_000);
        world.Frames(1, 0.0006f);
        Assert.Equal(86_400_000, clock.currentTimeMillis);
        Assert.Equal(new DateTime(1970, 1, 2, 8, 0, 0, 1), clock.CurrentTime);
    }
}
