using System.Globalization;

namespace Engine;

/// <summary>A point of a curve with the slopes in which the curve arrives and leaves. An endless slope makes a step.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A line through keys that holds its first and last value beyond them. It never changes, so many can share it.</summary>
public sealed class Curve
{
    readonly CurveKey[] keys;

    public Curve(params IEnumerable<CurveKey> keys) => this.keys = [.. keys.OrderBy(key => key.Time)];

    /// <summary>Goes slowly at first.</summary>
    public static Curve EaseIn { get; } = new(new CurveKey(0, 0), new CurveKey(1, 1, 2));

    /// <summary>Slows down towards the end.</summary>
    public static Curve EaseOut { get; } = new(new CurveKey(0, 0, 0, 2), new CurveKey(1, 1));

    public static Curve EaseInOut { get; } = new(new CurveKey(0, 0), new CurveKey(1, 1));

    /// <summary>Goes a little too far and comes back.</summary>
    public static Curve Pop { get; } = new(new CurveKey(0, 0, 0, 3), new CurveKey(0.6f, 1.12f), new CurveKey(1, 1));

    public IReadOnlyList<CurveKey> Keys => keys;

    public float Length => keys.Length == 0 ? 0 : keys[^1].Time;

    /// <summary>Reads "in", "out", "inOut", "pop", or keys with time, value and slopes such as "0:0 0.5:1.2 1:1:0.5:0".</summary>
    public static bool TryParse(string text, out Curve curve)
    {
        curve = text switch { "in" => EaseIn, "out" => EaseOut, "inOut" => EaseInOut, _ => Pop };
        if (text is "in" or "out" or "inOut" or "pop")
            return true;

        var read = new List<CurveKey>();
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var numbers = new float[4];
            var values = part.Split(':');
            if (values.Length is < 2 or > 4)
                return false;

            for (var i = 0; i < values.Length; i++)
            {
                if (!float.TryParse(values[i], CultureInfo.InvariantCulture, out numbers[i]))
                    return false;
            }

            read.Add(new CurveKey(numbers[0], numbers[1], numbers[2], values.Length == 3 ? numbers[2] : numbers[3]));
        }

        curve = new Curve(read);
        return read.Count > 0;
    }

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
