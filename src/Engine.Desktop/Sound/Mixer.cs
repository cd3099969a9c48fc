namespace Engine.Desktop;

/// <summary>Makes one stream of the world's voices. The device asks for it on its own thread, so a slow frame leaves no gap.</summary>
public sealed class Mixer
{
    /// <summary>Samples a second, for each ear.</summary>
    public const int Rate = 48000;

    const int MostVoices = 128;

    readonly SoundList list = World.Current.Get<SoundList>();
    readonly Channel[] channels = [.. Enumerable.Range(0, MostVoices).Select(_ => new Channel())];
    readonly Limiter limiter = new();

    public Mixer() => World.Current.AddStep(FrameStage.End, Step);

    /// <summary>Writes the next samples, left and right by turns. It may be called on another thread than the world's.</summary>
    public void Mix(Span<float> target)
    {
        target.Clear();
        foreach (var channel in channels)
            channel.AddTo(target);
        limiter.Press(target);
    }

    void Step()
    {
        foreach (var channel in channels)
            channel.Follow();
        for (var i = 0; i < list.Voices.Count; i++)
        {
            if (list.Voices[i] is { DeviceData: null, IsPlaying: true } voice)
                Array.Find(channels, static channel => channel.IsFree)?.Begin(voice);
        }
    }
}
