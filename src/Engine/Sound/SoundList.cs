namespace Engine;

/// <summary>The sounds that play now, for the sound device to make them heard.</summary>
public sealed class SoundList
{
    readonly List<SoundVoice> voices = [];

    public SoundList() => World.Current.AddStep(FrameStage.End, () => voices.RemoveAll(voice => voice.IsOver));

    public IReadOnlyList<SoundVoice> Voices => voices;

    /// <summary>Without it only music is heard.</summary>
    public bool HearsEffects { get; set; } = true;

    public SoundListener? Listener { get; internal set; }

    /// <summary>From where sounds in space are heard; null without a listener and a camera.</summary>
    public Transform? Ear => Listener?.Transform ?? Camera.Main?.Transform;

    /// <summary>Plays a sound of the interface once, heard the same everywhere.</summary>
    public SoundVoice? PlayOnce(SoundClip? clip, float volume = 1) => clip.Exists() ? Start(clip, null, volume) : null;

    internal SoundVoice Start(SoundClip clip, SoundSource? source, float volume)
    {
        var voice = new SoundVoice(clip.NextTake(), source, volume);
        voices.Add(voice);
        return voice;
    }

    /// <summary>Lets a voice that is over play another clip.</summary>
    internal SoundVoice Restart(SoundVoice voice, SoundClip clip)
    {
        voice.Begin(clip.NextTake(), 1);
        if (!voices.Contains(voice))
            voices.Add(voice);
        return voice;
    }

    internal void StopAllOf(SoundSource source)
    {
        foreach (var voice in voices)
        {
            if (voice.Source == source)
                voice.Stop();
        }
    }
}
