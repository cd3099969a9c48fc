using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;

namespace Game.Tests.Core;

public sealed class HeroHelperTests : IDisposable
{
    readonly TestWorld world = new();
    readonly Fighter player = new() { Position = new Vector3(100, 0, 0) };

    public HeroHelperTests() => SceneUnitContainer.mMainPlayer = player;

    public void Dispose() => world.Dispose();

    [GameFact]
    public void The_nearest_living_hero_saves_a_player_whom_nobody_helps()
    {
        var near = new Fighter { Position = new Vector3(98, 0, 0) };
        SceneUnitContainer.mAllHeros.AddRange([new Fighter { Position = new Vector3(99, 0, 0), IsAlive = false }, near, new Fighter { Position = new Vector3(102, 0, 0) }]);
        Assert.Null(Utility.Hero.GetLastHeroToMain());
        player.IsNearDeathState = true;
        Assert.Same(near, Utility.Hero.GetLastHeroToMain());
        player.mnRescurerNetSN = 7;
        Assert.Null(Utility.Hero.GetLastHeroToMain());
    }

    [GameFact]
    public void Companions_come_from_a_ring_of_ground_and_from_the_player_where_there_is_none()
    {
        Assert.Equal(player.Position, Utility.Hero.GenerateRandomPosition());
        Grids.Current.Add(new PathGrid(new GridData(80, 80, 0.5f), player.Position));
        for (var i = 0; i < 20; i++)
            Assert.InRange(Vector3.Distance(player.Position, Utility.Hero.GenerateRandomPosition()), 9.99f, 15.01f);
    }

    sealed class Fighter : IRescuedUnit
    {
        public int Srl => 0;

        public Vector3 Position { get; init; }

        public bool IsAlive { get; init; } = true;

        public bool IsNearDeathState { get; set; }

        public int mnRescurerNetSN { get; set; }

        public void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath)
        {
        }

        public void OnEffectLoaded(SceneObject? template, object? param)
        {
        }

        public void PlaySound(SoundClip clip, object? param)
        {
        }
    }
}
