using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays a short clip once. All playings share the decoded samples.</summary>
sealed class ShortPlayer : IPlayer
{
    readonly DecodedClip clip;
    readonly Raylib_cs.Sound sound;
    bool isPaused;
    bool isDisposed;

    public ShortPlayer(SoundClip source)
    {
        clip = DecodedClip.Of(source);
        sound = clip.Share(this);
        Raylib.PlaySound(sound);
    }

    public bool IsHeard => !isDisposed && (isPaused || Raylib.IsSoundPlaying(sound));

    public void Update(bool paused, float volume, float side)
    {
        if (isDisposed)
            return;

        Raylib.SetSoundVolume(sound, volume);
        Raylib.SetSoundPan(sound, (1 - side) / 2);
        if (paused == isPaused)
            return;

        isPaused = paused;
        if (paused)
            Raylib.PauseSound(sound);
        else
            Raylib.ResumeSound(sound);
    }

    public void Dispose()
    {
        if (isDisposed)
            return;

        isDisposed = true;
        clip.Leave(this);
        Raylib.StopSound(sound);
        Raylib.UnloadSoundAlias(sound);
    }
}
