using System.Numerics;

namespace Engine;

/// <summary>Movement that starts fast and comes to rest, the same whatever the length of the frames.</summary>
static class Spring
{
    /// <summary>The way from one place towards another after some seconds: each millisecond covers a thousandth of the strength.</summary>
    public static Vector2 Towards(Vector2 from, Vector2 to, float strength, float seconds) =>
        Vector2.Lerp(from, to, 1 - Left(strength, seconds));

    /// <summary>Slows a speed down and tells the way that was covered meanwhile.</summary>
    public static Vector2 Slow(ref Vector2 speed, float strength, float seconds)
    {
        var left = Left(strength, seconds);
        var way = speed * (1 - left) / strength;
        speed *= left;
        return way;
    }

    static float Left(float strength, float seconds) => MathF.Pow(1 - 0.001f * strength, MathF.Round(seconds * 1000));
}
