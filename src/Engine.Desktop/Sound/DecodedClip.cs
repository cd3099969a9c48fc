using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The samples of a short clip, and who plays them: nobody may when they go.</summary>
sealed class DecodedClip : IDisposable
{
    readonly Raylib_cs.Sound sound;
    readonly List<ShortPlayer> players = [];

    DecodedClip(SoundClip clip)
    {
        var wave = SampleReader.Decode(clip.Format, clip.Data);
        sound = Raylib.LoadSoundFromWave(wave);
        Raylib.UnloadWave(wave);
    }

    public static DecodedClip Of(SoundClip clip)
    {
        if (clip.DeviceData is DecodedClip known)
            return known;

        var made = new DecodedClip(clip);
        clip.DeviceData = made;
        return made;
    }

    /// <summary>A damaged clip gives a sound that is never heard.</summary>
    public Raylib_cs.Sound Share(ShortPlayer player)
    {
        players.Add(player);
        return Raylib.IsSoundValid(sound) ? Raylib.LoadSoundAlias(sound) : default;
    }

    public void Leave(ShortPlayer player) => players.Remove(player);

    public void Dispose()
    {
        while (players.Count > 0)
            players[^1].Dispose();
        Raylib.UnloadSound(sound);
    }
}
