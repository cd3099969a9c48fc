using System.Numerics;

namespace Engine;

/// <summary>Random numbers that repeat for the same seed.</summary>
public sealed class RandomSource(int seed)
{
    Random random = new(seed);

    /// <summary>From 0 up to, but without, 1.</summary>
    public float Value => random.NextSingle();

    public void Seed(int value) => random = new Random(value);

    /// <summary>From the first number up to, but without, the second; the first when there is nothing between.</summary>
    public int Range(int from, int to) => to > from ? random.Next(from, to) : from;

    /// <summary>Between two numbers, both included.</summary>
    public float Range(float from, float to) => from + (to - from) * (random.Next(0x1000001) / (float)0x1000000);

    public Vector2 InUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Value);
    }
}
