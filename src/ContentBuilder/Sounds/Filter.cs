namespace ContentBuilder.Sounds;

enum FilterKind
{
    /// <summary>Lets low pitches pass.</summary>
    Low,

    /// <summary>Lets high pitches pass.</summary>
    High,
}

/// <summary>Takes the pitches above or below a gliding one out of a sound.</summary>
sealed class Filter(FilterKind kind)
{
    const float Damping = 1.25f;

    float low;
    float band;

    public void Run(float[] samples, int rate, Glide edge, float duration)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            // Two small steps for each sample keep the filter true at high pitches.
            var step = 2 * MathF.Sin(MathF.PI * MathF.Min(edge.At(i / (float)rate, duration), rate / 3f) / rate / 2);
            var high = 0f;
            for (var half = 0; half < 2; half++)
            {
                low += step * band;
                high = samples[i] - low - band * Damping;
                band += step * high;
            }

            samples[i] = kind == FilterKind.Low ? low : high;
        }
    }
}
