using System.Numerics;

namespace Engine.Tests.Effects;

public class ParticleEffectTests
{
    [GameFact]
    public void AnEffectThrowsItsParticlesAndEnds()
    {
        using var test = new TestWorld();
        var effect = Make(item =>
        {
            item.Burst = 5;
            item.Rate = 10;
            item.Duration = 1;
            item.Loop = false;
            item.Life = new Vector2(0.5f, 0.5f);
        });

        Assert.Equal(5, effect.Particles.Length);
        test.Frames(6, 0.1f);
        Assert.Equal(5, effect.Particles.Length);
        Assert.True(effect.IsPlaying);
        test.Frames(12, 0.1f);
        Assert.False(effect.IsAlive);
    }

    [GameFact]
    public void ShowingAnEffectStartsItAnew()
    {
        using var test = new TestWorld();
        var effect = Make(item => item.Burst = 3);
        test.Frames(20, 0.1f);

        effect.Object.SetActive(false);
        Assert.False(effect.IsAlive);
        effect.Object.SetActive(true);
        Assert.Equal(3, effect.Particles.Length);
        Assert.Equal(0, effect.Particles[0].Age);
    }

    [GameTheory]
    [InlineData(false, 0f)]
    [InlineData(true, -5f)]
    public void ParticlesMoveWithTheObjectUnlessTheyStayBehind(bool staysBehind, float expected)
    {
        using var test = new TestWorld();
        var effect = Make(item =>
        {
            item.Burst = 1;
            item.Speed = default;
            item.StaysBehind = staysBehind;
        });

        effect.Transform.Position = new Vector3(5, 0, 0);
        test.Frames();
        Assert.Equal(expected, effect.Bounds.Center.X - 5, 0.001f);
    }

    [GameFact]
    public void ColoursFollowTheAge()
    {
        using var test = new TestWorld();
        var effect = Make(item =>
        {
            item.Color = new Color(0.5f, 1, 1);
            item.Colors = [Color.White, Color.Black, Color.White];
        });

        Assert.Equal(new Color(0.25f, 0.5f, 0.5f), effect.ColorOf(new Particle { Age = 0.25f, Life = 1 }));
        Assert.Equal(new Color(0.5f, 1, 1), effect.ColorOf(new Particle { Age = 1, Life = 1 }));
    }

    static ParticleEffect Make(Action<ParticleEffect> set)
    {
        var item = new SceneObject("Effect");
        item.SetActive(false);
        var effect = item.Add<ParticleEffect>();
        effect.Rate = 0;
        set(effect);
        item.SetActive(true);
        return effect;
    }
}
