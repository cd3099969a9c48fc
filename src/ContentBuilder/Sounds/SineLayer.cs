using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>A clear tone, which can glide, with overtones if "rich" asks for them.</summary>
sealed class SineLayer(TextLine line) : SoundLayer(line)
{
    readonly Glide pitch = Glide.Read(line, "f") ?? new Glide(440, 440);
    readonly float glideTime = line.Option("d", 0.1f);
    readonly float rich = line.Option("rich", 0f);
    readonly float shake = line.Option("shake", 0f);

    protected override void Draw(float[] samples, int rate, float? note, Random random)
    {
        double turn = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (float)rate;
            turn += (note ?? pitch.At(time, glideTime)) * (1 + shake * MathF.Sin(time * 31)) / rate;
            var angle = (float)(turn % 1 * Math.Tau);
            samples[i] = MathF.Sin(angle)
                + rich * (0.5f * MathF.Sin(angle * 2) + 0.3f * MathF.Sin(angle * 3) + 0.15f * MathF.Sin(angle * 5));
        }
    }
}
