using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine;

/// <summary>One playing of a clip. The sound device makes it heard; how far it has come follows the clock, also without a device.</summary>
public sealed class SoundVoice
{
    /// <summary>Metres. What is nearer is heard more and more from the middle.</summary>
    const float WhollyAside = 4;

    readonly Clock clock = World.Current.Clock;
    readonly SoundList list = World.Current.Get<SoundList>();
    readonly Volume wanted = Volume.Current;
    float ownVolume;
    double began;
    double pausedAt = -1;

    internal SoundVoice(SoundClip clip, SoundSource? source, float volume)
    {
        Source = source;
        Begin(clip, volume);
    }

    public SoundClip Clip { get; private set; }

    /// <summary>Null for a sound of the interface.</summary>
    public SoundSource? Source { get; }

    public bool IsPaused => pausedAt >= 0;

    public bool IsLooping => Source is { Loop: true } && Source.Voice == this;

    /// <summary>Seconds since the clip's start.</summary>
    public float Position
    {
        get
        {
            var passed = (float)((IsPaused ? pausedAt : clock.RealTime) - began);
            return IsLooping && Clip.Length > 0 ? passed % Clip.Length : passed;
        }
    }

    /// <summary>Neither stopped nor paused nor at its end.</summary>
    public bool IsPlaying => !IsOver && !IsPaused;

    /// <summary>Stopped before its end.</summary>
    public bool IsStopped { get; private set; }

    public bool IsOver => IsStopped || Clip.IsDestroyed || (!IsLooping && Position >= Clip.Length);

    /// <summary>What the sound device keeps for this voice, for as long as it is heard.</summary>
    public object? DeviceData { get; set; }

    /// <summary>How loud it reaches the listener, from 0, and from which side of the picture: -1 left to 1 right.</summary>
    public (float Volume, float Side) Heard
    {
        get
        {
            var isMusic = Source is { IsMusic: true };
            if (!list.HearsEffects && !isMusic)
                return (0, 0);
            if (Source is null)
                return (ownVolume * wanted.Effects, 0);

            var volume = ownVolume * Source.Volume * (isMusic ? wanted.Music : wanted.Effects);
            var blend = Math.Clamp(Source.SpatialBlend, 0, 1);
            if (blend == 0 || list.Ear is not { } ear)
                return (volume, 0);

            var way = Source.Transform.Position - ear.Position;
            var distance = way.Length();
            var range = Math.Max(Source.MaxDistance - Source.MinDistance, 0.001f);
            var near = 1 - Math.Clamp((distance - Source.MinDistance) / range, 0, 1);
            var right = Vector3.Transform(Vector3.UnitX, (Camera.Main?.Transform ?? ear).Rotation);
            var side = Vector3.Dot(way, right) / Math.Max(distance, WhollyAside);
            return (volume * (1 - blend + blend * near), side * blend);
        }
    }

    public void Stop() => IsStopped |= !IsOver;

    [MemberNotNull(nameof(Clip))]
    internal void Begin(SoundClip clip, float volume)
    {
        Clip = clip;
        ownVolume = volume;
        began = clock.RealTime;
        pausedAt = -1;
        IsStopped = false;
    }

    internal void Pause()
    {
        if (IsPlaying)
            pausedAt = clock.RealTime;
    }

    internal void Resume()
    {
        began += clock.RealTime - pausedAt;
        pausedAt = -1;
    }
}
