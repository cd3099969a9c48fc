using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>A plucked string: a burst of noise that runs around in a loop and loses its edges.</summary>
sealed class StringLayer(TextLine line) : SoundLayer(line)
{
    readonly float soft = line.Option("soft", 0.5f);

    protected override void Draw(float[] samples, int rate, float? note, Random random)
    {
        var length = rate / (note ?? 220) - 0.5f;
        var size = (int)length;
        var loop = Pluck(size, random);

        // The length is seldom a whole number of samples: an all-pass filter gives the rest.
        var rest = length - (int)length;
        var delay = (1 - rest) / (1 + rest);
        float before = 0, passed = 0;
        var at = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            var next = (at + 1) % size;
            var mean = (loop[at] + loop[next]) * 0.498f;
            passed = delay * (mean - passed) + before;
            before = mean;
            samples[i] = loop[at];
            loop[at] = passed;
            at = next;
        }
    }

    /// <summary>Noise without its sharpest edges, even around zero.</summary>
    float[] Pluck(int size, Random random)
    {
        var loop = new float[size];
        float first = 0, second = 0;
        for (var i = 0; i < size * 2; i++)
        {
            first = float.Lerp(i < size ? loop[i] = random.NextSingle() * 2 - 1 : loop[i - size], first, soft);
            second = float.Lerp(first, second, soft);
            if (i >= size)
                loop[i - size] = second;
        }

        var mean = loop.Average();
        var loudest = loop.Max(value => MathF.Abs(value - mean));
        return [.. loop.Select(value => (value - mean) / loudest)];
    }
}
