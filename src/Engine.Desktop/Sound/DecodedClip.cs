using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The samples of a short clip, and who plays them: nobody may when they go.</summary>
sealed class DecodedClip : IDisposable
{
    readonly Raylib_cs.Sound sound;
    readonly List<ShortPlayer> players = [];

    DecodedClip(SoundClip clip)
    {
        var wave = Raylib.LoadWaveFromMemory(FileEnding(clip), clip.Data);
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

    public static string FileEnding(SoundClip clip) => clip.Format switch
    {
        SoundFormat.Wave => ".wav",
        SoundFormat.Vorbis => ".ogg",
        _ => ".qoa",
    };

    public Raylib_cs.Sound Share(ShortPlayer player)
    {
        players.Add(player);
        return Raylib.LoadSoundAlias(sound);
    }

    public void Leave(ShortPlayer player) => players.Remove(player);

    public void Dispose()
    {
        while (players.Count > 0)
            players[^1].Dispose();
        Raylib.UnloadSound(sound);
    }
}
