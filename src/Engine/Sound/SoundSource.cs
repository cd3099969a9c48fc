using System.Numerics;

namespace Engine;

/// <summary>Plays a clip at the place of its object. It falls silent when the object is switched off.</summary>
[Element("SoundSource")]
public sealed class SoundSource : Component
{
    SoundClip? clip;
    [NotCopied] SoundVoice? lastVoice;

    /// <summary>The clip to play. Another clip stops the one that plays.</summary>
    public SoundClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;

            Stop();
            clip = value;
        }
    }

    public bool Loop { get; set; }

    /// <summary>Music is heard also while the effects are switched off.</summary>
    public bool IsMusic { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Up to this distance a sound in space keeps its full volume.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>From this distance on nothing is heard.</summary>
    public float MaxDistance { get; set; } = 30;

    /// <summary>0 sounds the same everywhere, 1 comes from the object's place.</summary>
    public float SpatialBlend { get; set; }

    [field: NotCopied]
    public SoundVoice? Voice { get; private set; }

    public bool IsPlaying => Voice is { IsPlaying: true };

    public static void PlayAt(SoundClip? clip, Vector3 place, float volume = 1)
    {
        if (clip.Missing())
            return;

        var item = new SceneObject("One shot");
        item.Transform.Position = place;
        var source = item.Add<SoundSource>();
        source.SpatialBlend = 1;
        source.PlayOnce(clip, volume);
        item.Destroy(clip.Length);
    }

    /// <summary>Begins the clip anew, or goes on with it after a pause.</summary>
    public void Play()
    {
        if (Voice is { IsPaused: true })
        {
            Voice.Resume();
            return;
        }

        Stop();
        if (clip.Missing() || !IsRunning)
            return;

        var sounds = World.Current.Get<SoundList>();
        Voice = lastVoice = lastVoice is { DeviceData: null } ? sounds.Restart(lastVoice, clip) : sounds.Start(clip, this, 1);
    }

    public void Pause() => Voice?.Pause();

    public void Stop()
    {
        Voice?.Stop();
        Voice = null;
    }

    /// <summary>Plays another clip once, whatever else the source plays.</summary>
    public void PlayOnce(SoundClip? other, float volume = 1)
    {
        if (other.Exists() && IsRunning)
            World.Current.Get<SoundList>().Start(other, this, volume);
    }

    protected override void OnHidden()
    {
        World.Current.Get<SoundList>().StopAllOf(this);
        Voice = null;
    }
}
