using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A decoded clip. It outlives the clip while it is heard, so a sound can fade away when its scene is unloaded.</summary>
sealed class Samples
{
    readonly short[] values = [];
    readonly int channels;

    unsafe Samples(SoundClip clip)
    {
        var ending = clip.Format switch { SoundFormat.Wave => ".wav", SoundFormat.Vorbis => ".ogg", _ => ".qoa" };
        var wave = Raylib.LoadWaveFromMemory(ending, clip.Data);
        if (wave.Data is null)
            return;

        Count = (int)wave.SampleCount;
        Rate = wave.SampleRate;
        channels = (int)wave.Channels;
        values = new ReadOnlySpan<short>(wave.Data, Count * channels).ToArray();
        Raylib.UnloadWave(wave);
    }

    /// <summary>For each ear; 0 when the clip is damaged.</summary>
    public int Count { get; }

    /// <summary>Samples a second.</summary>
    public uint Rate { get; }

    public static Samples Of(SoundClip clip) => (Samples)(clip.DeviceData ??= new Samples(clip));

    /// <summary>What the ears get at a place between two samples, from -1 to 1.</summary>
    public (float Left, float Right) At(double place, bool loops)
    {
        var index = (int)place;
        var part = (float)(place - index);
        var now = index * channels;
        var next = (index + 1 < Count ? index + 1 : loops ? 0 : index) * channels;
        var left = Between(now, next, part);
        return (left, channels > 1 ? Between(now + 1, next + 1, part) : left);
    }

    float Between(int now, int next, float part) => (values[now] + (values[next] - values[now]) * part) / -short.MinValue;
}
