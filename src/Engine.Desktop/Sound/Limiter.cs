namespace Engine.Desktop;

/// <summary>Turns everything down for a moment when many loud sounds meet, so that their sum never clips.</summary>
sealed class Limiter
{
    /// <summary>Nothing below the knee is touched, and nothing gets above the ceiling.</summary>
    const float Knee = 0.7f, Ceiling = 0.95f;

    /// <summary>What is left of a peak one sample later: it is forgotten within a fifth of a second.</summary>
    const float Kept = 1 - 1 / (0.2f * Mixer.Rate);

    float peak = Knee;

    /// <param name="mix">Left and right by turns.</param>
    public void Press(Span<float> mix)
    {
        for (var i = 0; i < mix.Length; i += 2)
        {
            peak = Math.Max(Math.Max(peak * Kept, Knee), Math.Max(Math.Abs(mix[i]), Math.Abs(mix[i + 1])));
            var gain = (Knee + (Ceiling - Knee) * MathF.Tanh((peak - Knee) / (Ceiling - Knee))) / peak;
            mix[i] *= gain;
            mix[i + 1] *= gain;
        }
    }
}
