using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays music and endless sounds, decoded bit by bit.</summary>
sealed class StreamPlayer : IPlayer
{
    readonly GCHandle data;
    readonly Music music;
    bool isPaused;

    public unsafe StreamPlayer(SoundClip clip, bool loops)
    {
        // The decoder reads the clip's own bytes as long as it plays.
        data = GCHandle.Alloc(clip.Data, GCHandleType.Pinned);
        var ending = DecodedClip.FileEnding(clip);
        fixed (byte* type = System.Text.Encoding.ASCII.GetBytes(ending + '\0'))
            music = Raylib.LoadMusicStreamFromMemory((sbyte*)type, (byte*)data.AddrOfPinnedObject(), clip.Data.Length);
        music.Looping = loops;
        Raylib.PlayMusicStream(music);
    }

    public bool IsHeard => isPaused || Raylib.IsMusicStreamPlaying(music);

    public void Update(bool paused, float volume, float side)
    {
        Raylib.SetMusicVolume(music, volume);
        Raylib.SetMusicPan(music, (1 - side) / 2);
        if (paused != isPaused)
        {
            isPaused = paused;
            if (paused)
                Raylib.PauseMusicStream(music);
            else
                Raylib.ResumeMusicStream(music);
        }

        Raylib.UpdateMusicStream(music);
    }

    public void Dispose()
    {
        Raylib.UnloadMusicStream(music);
        data.Free();
    }
}
