using System.Runtime.InteropServices;
using Engine;
using Engine.Desktop;

namespace ContentBuilder.Tests.Sounds;

/// <summary>What the sound device gets of a clip: half a second of one tone.</summary>
public sealed class MixerTests : IDisposable
{
    const float Frame = 0.01f;
    const float Tone = 200;
    const float Peak = 0.8f;

    /// <summary>The most by which the tone differs from one sample to the next, with a little to spare. More is a click.</summary>
    const float Smooth = Peak * MathF.Tau * Tone / Mixer.Rate;

    readonly TestWorld world = new();
    readonly Mixer mixer = new();
    readonly SoundSource source = new SceneObject("radio").Add<SoundSource>();
    readonly List<float> left = [];

    public MixerTests()
    {
        const int ClipRate = 32000;
        var tone = Enumerable.Range(0, ClipRate / 2).Select(i => (short)(Peak * short.MaxValue * Math.Sin(Math.Tau * Tone * i / ClipRate)));
        source.Clip = SoundClip.Read(
        [
            .. "RIFF"u8, .. Bytes(36 + ClipRate), .. "WAVEfmt "u8, .. Bytes(16), 1, 0, 1, 0, .. Bytes(ClipRate), .. Bytes(2 * ClipRate),
            2, 0, 16, 0, .. "data"u8, .. Bytes(ClipRate), .. MemoryMarshal.AsBytes(tone.ToArray().AsSpan()),
        ]);

        static byte[] Bytes(int number) => BitConverter.GetBytes(number);
    }

    public void Dispose() => world.Dispose();

    [GameTheory]
    [InlineData("stopped")]
    [InlineData("paused")]
    [InlineData("hidden")]
    [InlineData("unloaded")]
    [InlineData("muted")]
    public void ALoopGoesRoundAndEndsWithoutAClick(string how)
    {
        source.Loop = true;
        source.Play();
        Hear(1);
        Assert.Equal(Peak * MathF.Sqrt(0.5f), Hear(0.5f), 0.02f);
        Action end = how switch
        {
            "stopped" => source.Stop,
            "paused" => source.Pause,
            "hidden" => () => source.Object.SetActive(false),
            "unloaded" => source.Clip!.Unload,
            _ => () => world.World.Get<SoundList>().HearsEffects = false,
        };

        // A quarter of a wave on, where a cut would be loudest.
        Mix(1 / Tone / 4);
        end();
        Hear(0.4f);

        Assert.Equal(0, Hear(1));
        Assert.InRange(left.Zip(left.Skip(1), (one, next) => Math.Abs(next - one)).Max(), 0, Smooth);
    }

    [GameFact]
    public void ASoundIsHeardToItsEndWhateverTheFramesDo()
    {
        source.Play();
        world.Frames();
        world.Frames(1, 5);
        source.Stop();
        Hear(1);

        Assert.Equal(Mixer.Rate / 2, left.FindLastIndex(sample => sample != 0), 5f);
    }

    [GameFact]
    public void MusicGoesOnWhileEffectsAreSwitchedOff()
    {
        source.IsMusic = true;
        world.World.Get<SoundList>().HearsEffects = false;
        source.Play();

        Assert.InRange(Hear(0.1f), 0.5f, 0.6f);
    }

    [GameFact]
    public void MoreSoundsThanThereAreChannelsNeitherClipNorKeepThem()
    {
        for (var i = 0; i < 300; i++)
            source.PlayOnce(source.Clip);
        Assert.InRange(Hear(2), 0.9f, 0.96f);

        source.Play();
        Assert.InRange(Hear(0.1f), 0.5f, 0.6f);
    }

    /// <summary>Lets world and device go on, and tells the loudest sample.</summary>
    float Hear(float seconds)
    {
        var before = left.Count;
        for (var i = 0; i < Math.Round(seconds / Frame); i++)
        {
            world.Frames(1, Frame);
            Mix(Frame);
        }

        return left.Skip(before).Max(Math.Abs);
    }

    void Mix(float seconds)
    {
        var both = new float[2 * (int)Math.Round(seconds * Mixer.Rate)];
        mixer.Mix(both);
        left.AddRange(both.Where((_, i) => i % 2 == 0));
    }
}
