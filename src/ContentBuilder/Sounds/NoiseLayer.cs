using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>Hiss, thuds and rustling: noise of which filters leave only some pitches.</summary>
sealed class NoiseLayer(TextLine line) : SoundLayer(line)
{
    const float GrainLength = 0.0025f;

    readonly float decay = line.Option("d", 0.1f);
    readonly float grain = line.Option("grain", 0f);
    readonly Glide? low = Glide.Read(line, "lp");
    readonly Glide? high = Glide.Read(line, "hp");

    protected override void Draw(float[] samples, int rate, float? note, Random random)
    {
        var crackle = 0f;
        var fade = MathF.Exp(-1 / (GrainLength * rate));
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = random.NextSingle() + random.NextSingle() - 1;
            if (grain == 0)
                continue;

            crackle *= fade;
            if (random.NextSingle() < grain * 8 / rate)
                crackle += MathF.Pow(random.NextSingle(), 2) * 3;
            samples[i] *= crackle;
        }

        if (low is { } lowest)
            new Filter(FilterKind.Low).Run(samples, rate, lowest, decay * 1.2f);
        if (high is { } highest)
            new Filter(FilterKind.High).Run(samples, rate, highest, decay * 1.2f);
    }
}
