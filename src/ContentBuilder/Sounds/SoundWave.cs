using Engine;

namespace ContentBuilder.Sounds;

/// <summary>A sound while it is made. In a loop, what reaches over the end is heard at the beginning.</summary>
sealed class SoundWave(float length, int rate, bool isLoop)
{
    const float Loudest = 0.89f;
    const float FadeOut = 0.01f;

    readonly float[] samples = new float[(int)(length * rate)];

    public int Rate => rate;

    public float Length => length;

    public void Add(float[] part, float start)
    {
        var at = (int)(start * rate);
        for (var i = 0; i < part.Length; i++, at++)
        {
            if (isLoop)
                samples[at % samples.Length] += part[i];
            else if (at < samples.Length)
                samples[at] += part[i];
            else
                return;
        }
    }

    /// <summary>Takes away a part of what lies too low for small loudspeakers, which leaves room for the rest.</summary>
    public void Thin(float part)
    {
        const float Edge = 280;
        // A loop goes round twice, so that its beginning knows its end; else it clicks there.
        var high = isLoop ? [.. samples, .. samples] : samples.ToArray();
        new Filter(FilterKind.High).Run(high, rate, new Glide(Edge, Edge), 1);
        high = high[^samples.Length..];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = float.Lerp(samples[i], high[i], part);
    }

    /// <summary>Presses the loud moments down, as a cheap loudspeaker does.</summary>
    public void Drive(float strength)
    {
        var loudest = FindLoudest();
        for (var i = 0; i < samples.Length; i++)
            samples[i] = MathF.Tanh(strength * samples[i] / loudest);
    }

    /// <summary>Puts the sound into a room: echoes that grow dull and die away.</summary>
    public void Echo(float strength, float size)
    {
        var wet = new float[samples.Length];
        foreach (var delay in (float[])[0.0297f, 0.0371f, 0.0411f, 0.0437f])
            AddComb(wet, (int)(delay * size * rate));
        foreach (var delay in (float[])[0.005f, 0.0017f])
            Spread(wet, (int)(delay * rate));
        for (var i = 0; i < samples.Length; i++)
            samples[i] += wet[i] * strength;
    }

    public SoundClip ToClip(float volume, float speed)
    {
        var scale = Loudest * volume / FindLoudest() * short.MaxValue;
        var finished = new short[samples.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            var fade = isLoop ? 1 : MathF.Min(1, (samples.Length - i) / (FadeOut * rate));
            finished[i] = (short)(samples[i] * scale * fade);
        }

        return SoundClip.Read(QoaFile.Write(finished, (int)(rate * speed)));
    }

    /// <summary>For looking and listening: the plain samples as a file.</summary>
    public void Save(string file, float volume)
    {
        var scale = Loudest * volume / FindLoudest() * short.MaxValue;
        using var writer = new BinaryWriter(File.Create(file));
        var size = samples.Length * 2;
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(rate);
        writer.Write(rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        for (var i = 0; i < samples.Length; i++)
            writer.Write((short)(samples[i] * scale * (isLoop ? 1 : MathF.Min(1, (samples.Length - i) / (FadeOut * rate)))));
    }

    float FindLoudest() => MathF.Max(samples.Max(MathF.Abs), 0.0001f);

    void AddComb(float[] wet, int delay)
    {
        const float Kept = 0.8f;
        const float Dull = 0.35f;
        var line = new float[delay];
        var last = 0f;

        // A loop goes around twice, so that its beginning knows the echoes of its end.
        for (var i = 0; i < samples.Length * (isLoop ? 2 : 1); i++)
        {
            var at = i % samples.Length;
            var heard = line[i % delay];
            last = float.Lerp(heard, last, Dull);
            line[i % delay] = samples[at] + last * Kept;
            if (!isLoop || i >= samples.Length)
                wet[at] += heard / 4;
        }
    }

    static void Spread(float[] wet, int delay)
    {
        const float Part = 0.6f;
        var line = new float[delay];
        for (var i = 0; i < wet.Length; i++)
        {
            var heard = line[i % delay];
            var now = wet[i] + heard * Part;
            line[i % delay] = now;
            wet[i] = heard - now * Part;
        }
    }
}
