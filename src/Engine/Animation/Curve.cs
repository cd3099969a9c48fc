namespace Engine;

/// <summary>A point of a curve with the slopes in which the curve arrives and leaves. An endless slope makes a step.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A line through keys that holds its first and last value beyond them. It never changes, so many can share it.</summary>
public sealed class Curve
{
    readonly CurveKey[] keys;

    public Curve(params IEnumerable<CurveKey> keys) => this.keys = [.. keys.OrderBy(key => key.Time)];

    public IReadOnlyList<CurveKey> Keys => keys;

    public float Length => keys.Length == 0 ? 0 : keys[^1].Time;

    /// <summary>The value at a time; 0 for a curve without keys.</summary>
    public float At(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (!(time > keys[0].Time))
            return keys[0].Value;

        for (var i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
                return Between(keys[i - 1], keys[i], time);
        }

        return keys[^1].Value;
    }

    static float Between(CurveKey a, CurveKey b, float time)
    {
        if (!float.IsFinite(a.Out) || !float.IsFinite(b.In))
            return a.Value;

        var length = b.Time - a.Time;
        float s = (time - a.Time) / length, s2 = s * s, s3 = s2 * s;
        return (2 * s3 - 3 * s2 + 1) * a.Value
            + (s3 - 2 * s2 + s) * length * a.Out
            + (3 * s2 - 2 * s3) * b.Value
            + (s3 - s2) * length * b.In;
    }
}
