using System.Numerics;

namespace ContentBuilder.Models;

/// <summary>
/// The keys of one bone's turns or shifts, from 0 at the start of a clip to 1 at its end. The way between them is smooth.
/// </summary>
sealed class ClipTrack(IEnumerable<(float Time, Vector3 Value)> keys)
{
    readonly (float Time, Vector3 Value)[] keys = [.. keys.OrderBy(key => key.Time)];

    public static ClipTrack Read(TextLine line)
    {
        var keys = new List<(float, Vector3)>();
        while (line.HasMore)
        {
            var word = line.Word("a key");
            var sign = word.IndexOf(':');
            if (TextLine.ParseFloats(word[(sign + 1)..]) is not [var x, var y, var z])
                throw new LineException($"\"{word}\" is not a key such as .5:10,0,0");

            keys.Add((sign < 0 ? 0 : TextLine.ParseFloat(word[..sign]), new Vector3(x, y, z)));
        }

        return keys.Count > 0 ? new ClipTrack(keys) : throw new LineException("keys are missing");
    }

    public Vector3 At(float time, bool loops)
    {
        if (keys.Length == 1)
            return keys[0].Value;

        var next = Array.FindIndex(keys, key => key.Time > time);
        if (next < 0)
            next = keys.Length;
        if (!loops && (next == 0 || next == keys.Length))
            return keys[Math.Min(next, keys.Length - 1)].Value;

        var from = Key(next - 1);
        var to = Key(next);
        Vector3 before = Slope(next - 1, loops), after = Slope(next, loops);
        var length = to.Time - from.Time;
        float s = (time - from.Time) / length, s2 = s * s, s3 = s2 * s;
        return from.Value * (2 * s3 - 3 * s2 + 1)
            + before * (length * (s3 - 2 * s2 + s))
            + to.Value * (3 * s2 - 2 * s3)
            + after * (length * (s3 - s2));
    }

    /// <summary>The key at a place of the row, which a looping clip repeats without end.</summary>
    (float Time, Vector3 Value) Key(int index)
    {
        var round = (int)MathF.Floor(index / (float)keys.Length);
        var key = keys[index - round * keys.Length];
        return (key.Time + round, key.Value);
    }

    /// <summary>How fast the value changes at a key: not at all where it turns back, so that no movement overshoots.</summary>
    Vector3 Slope(int index, bool loops)
    {
        if (!loops && (index <= 0 || index >= keys.Length - 1))
            return Vector3.Zero;

        var before = Key(index - 1);
        var here = Key(index);
        var after = Key(index + 1);
        Vector3 arriving = here.Value - before.Value, leaving = after.Value - here.Value, slope = default;
        for (var axis = 0; axis < 3; axis++)
        {
            if (arriving[axis] * leaving[axis] > 0)
                slope[axis] = (after.Value[axis] - before.Value[axis]) / (after.Time - before.Time);
        }

        return slope;
    }
}
