using ContentBuilder.Models;

namespace ContentBuilder.Sounds;

/// <summary>
/// A throat: uneven pulses of air through a mouth that changes its shape. "form" and "form2" are the pitches at which the mouth rings at
/// the start and at the end, each with its width.
/// </summary>
sealed class VoiceLayer(TextLine line) : SoundLayer(line)
{
    const float OpenPart = 0.6f;
    const float MouthTime = 0.9f;
    const float PitchTime = 0.6f;

    static readonly float[] ringing = [1, 0.8f, 0.6f];

    readonly Glide pitch = Glide.Read(line, "f") ?? new Glide(110, 110);
    readonly float jitter = line.Option("jit", 0.05f);
    readonly float rough = line.Option("rough", 0.2f);
    readonly float breath = line.Option("breath", 0.1f);
    readonly (float Pitch, float Width)[] start = Mouth(line, "form") ?? [(520, 90), (1050, 120), (2350, 220)];
    readonly (float Pitch, float Width)[] end = Mouth(line, "form2") ?? Mouth(line, "form") ?? [(380, 80), (820, 110), (2200, 220)];

    protected override void Draw(float[] samples, int rate, float? note, Random random)
    {
        var air = Air(samples.Length, rate, note, random);
        float[] first = Ring(air, start, rate), last = Ring(air, end, rate);
        var loudest = 0.0001f;
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = float.Lerp(first[i], last[i], Math.Clamp(i / (float)rate / MouthTime, 0, 1));
            loudest = MathF.Max(loudest, MathF.Abs(samples[i]));
        }

        for (var i = 0; i < samples.Length; i++)
            samples[i] /= loudest;
    }

    /// <summary>Each pulse differs a little, every second one more: that is a growl.</summary>
    float[] Air(int count, int rate, float? note, Random random)
    {
        var air = new float[count];
        float turn = 0, drift = 0, strength = 1, before = 0, step = 0;
        var pulse = 0;
        for (var i = 0; i < count; i++)
        {
            drift = drift * 0.998f + (random.NextSingle() - 0.5f) * 0.11f;
            turn += (note ?? pitch.At(i / (float)rate, PitchTime)) * (1 + jitter * drift * 0.6f) / rate;
            if (turn >= 1)
            {
                turn -= 1;
                strength = (1 + rough * (random.NextSingle() * 2 - 1)) * (++pulse % 2 == 0 ? 1 : 1 - rough / 2);
            }

            var open = turn < OpenPart ? MathF.Pow(MathF.Sin(MathF.PI * turn / OpenPart), 2) * strength : 0;
            var change = open - before;
            air[i] = (change - step) * 2200 + breath * (random.NextSingle() * 2 - 1) * (turn < OpenPart ? 1.7f : 0.7f);
            before = open;
            step = change;
        }

        return air;
    }

    static float[] Ring(float[] air, (float Pitch, float Width)[] mouth, int rate)
    {
        var sound = new float[air.Length];
        for (var k = 0; k < mouth.Length; k++)
        {
            var radius = MathF.Exp(-MathF.PI * mouth[k].Width / rate);
            float a = 2 * radius * MathF.Cos(MathF.Tau * mouth[k].Pitch / rate), b = radius * radius, gain = (1 - b) / 2;
            float last = 0, beforeLast = 0;
            for (var i = 0; i < air.Length; i++)
            {
                var now = gain * (air[i] - (i > 1 ? air[i - 2] : 0)) + a * last - b * beforeLast;
                beforeLast = last;
                last = now;
                sound[i] += now * ringing[Math.Min(k, ringing.Length - 1)];
            }
        }

        return sound;
    }

    /// <summary>"520:90,1050:120" are two pitches with their widths.</summary>
    static (float Pitch, float Width)[]? Mouth(TextLine line, string option) => line.Option(option)?.Split(',')
        .Select(part => part.Split(':') is [var pitch, var width]
            ? (TextLine.ParseFloat(pitch), TextLine.ParseFloat(width))
            : throw new LineException($"{option} takes pitches with their widths, such as 520:90"))
        .ToArray();
}
