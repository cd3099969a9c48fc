using Engine;

namespace Zell.Character;

/// <summary>The height over time of something that is thrown.</summary>
static class ThrowCurve
{
    const float Rising = 5.425f;
    const float Falling = -5.426f;

    /// <param name="start">The height at first.</param>
    /// <param name="top">The greatest height.</param>
    /// <param name="end">The height at last.</param>
    /// <param name="duration">Seconds.</param>
    /// <param name="topTimes">When it is at the top; between two such times it floats.</param>
    public static Curve Of(float start, float top, float end, float duration, params float[] topTimes) =>
        new([new(0, start, Rising, Rising), .. topTimes.Select(time => new CurveKey(time, top)), new(duration, end, Falling, Falling)]);
}
