using System.Numerics;

namespace Engine.Tests.Tweens;

public class TweenTests : IDisposable
{
    readonly TestWorld world = new();
    readonly SceneObject item = new("lid");

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_tween_goes_forth_and_back_and_tells_its_handlers_once_each_time()
    {
        var tween = item.Add<TweenPosition>();
        tween.To = new Vector3(0, 10, 0);
        tween.Duration = 0.5f;
        var arrivals = 0;
        tween.Finished.Add(() => arrivals++);

        world.Frames(5, 0.05f);
        Assert.Equal(5, item.Transform.LocalPosition.Y, 3);
        world.Frames(10, 0.05f);
        Assert.Equal((10f, 1, false), (item.Transform.LocalPosition.Y, arrivals, tween.Enabled));

        tween.PlayReverse();
        world.Frames(20, 0.05f);
        Assert.Equal((0f, 2), (item.Transform.LocalPosition.Y, arrivals));
    }

    [GameFact]
    public void A_tween_also_sets_out_when_its_delay_ends_with_a_frame()
    {
        var tween = item.Add<TweenPosition>();
        tween.To = Vector3.UnitX;
        tween.Delay = 0.25f;
        world.Frames(2, 0.125f);
        Assert.Equal(Vector3.Zero, tween.Value);
        world.Frames(8, 0.125f);
        Assert.Equal(Vector3.UnitX, tween.Value);
    }

    [GameFact]
    public void A_lid_sampled_open_and_shut_plays_again()
    {
        var lid = item.Add<TweenRotation>();
        lid.Enabled = false;
        lid.To = new Vector3(-80, 0, 0);
        lid.Sample(1);
        Assert.Equal(280, item.Transform.LocalAngles.X, 2);
        lid.Sample(0);
        world.Frames(10, 0.1f);
        Assert.Equal(0, item.Transform.LocalAngles.X, 2);

        lid.PlayForward();
        world.Frames(11, 0.1f);
        Assert.Equal(280, item.Transform.LocalAngles.X, 2);
    }

    [GameFact]
    public void A_curve_may_go_beyond_the_end_and_holds_its_last_value()
    {
        var tween = item.Add<TweenScale>();
        tween.From = Vector3.Zero;
        tween.Curve = new Curve(new(0.8f, 1), new(0, 1), new(0.2f, 1.5f), new(0.6f, 0.8f));
        float[] scales = [.. new[] { 0, 0.2f, 0.4f, 0.6f, 0.8f, 1 }.Select(factor =>
        {
            tween.Sample(factor);
            return item.Transform.LocalScale.X;
        })];
        Assert.Equal([1, 1.5f, 1.15f, 0.8f, 1, 1], scales, (a, b) => MathF.Abs(a - b) < 1e-4f);
    }

    [GameTheory]
    [InlineData(TweenStyle.Loop, 1.25f, 0.25f)]
    [InlineData(TweenStyle.PingPong, 1.25f, 0.75f)]
    [InlineData(TweenStyle.PingPong, 2.25f, 0.25f)]
    public void Endless_tweens_go_on(TweenStyle style, float seconds, float factor)
    {
        var renderer = item.Add<MeshRenderer>();
        var tween = item.Add<TweenAlpha>();
        tween.From = 0;
        tween.Repeat = style;
        world.Frames((int)(seconds / 0.05f + 0.5f), 0.05f);
        Assert.Equal(factor, tween.Factor, 3);
        Assert.Equal(factor, renderer.Tint.A, 3);
    }

    [GameFact]
    public void A_copy_plays_its_own_way_without_the_handlers()
    {
        var tween = item.Add<TweenPosition>();
        tween.To = Vector3.UnitX;
        tween.Finished.Add(() => Assert.Fail("called the original's handler"));
        tween.Enabled = false;
        var copy = Copier.Instantiate(item).Get<TweenPosition>()!;
        copy.PlayForward();
        world.Frames(12, 0.1f);
        Assert.Equal(Vector3.UnitX, copy.Value);
        Assert.Equal(Vector3.Zero, tween.Value);
    }
}
