using Engine;

namespace Zell.Scene;

/// <summary>Lets values glide to where they shall be, like a spring that doesn't swing. The steps of one frame share their speed.</summary>
struct SmoothStep(float smoothTime)
{
    float velocity;

    /// <summary>The seconds that a glide takes, more or less.</summary>
    public float SmoothTime { get; set; } = smoothTime;

    public float Move(float current, float target)
    {
        var delta = Time.Delta;
        var omega = 2 / MathF.Max(0.0001f, SmoothTime);
        var x = omega * delta;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = current - target;
        var step = (velocity + omega * change) * delta;
        velocity = (velocity - omega * step) * decay;
        var moved = target + (change + step) * decay;
        if ((target > current) != (moved > target))
            return moved;

        velocity = 0;
        return target;
    }

    /// <summary>Turns the short way round.</summary>
    public float Turn(float current, float target)
    {
        var turn = (target - current) % 360;
        turn += turn < 0 ? 360 : 0;
        return Move(current, current + (turn > 180 ? turn - 360 : turn));
    }
}
