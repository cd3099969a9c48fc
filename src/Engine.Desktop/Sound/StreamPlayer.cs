using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays music and endless sounds, decoded bit by bit: the device plays one part while the other is filled.</summary>
sealed class StreamPlayer : IPlayer
{
    /// <summary>Samples of one channel: over a third of a second, so that music lives through a slow frame.</summary>
    const int PartLength = 16384;
    const int Parts = 2;
    const int SampleBits = 16;

    readonly SampleReader reader;
    readonly AudioStream stream;
    readonly short[] part;
    int silentParts;
    bool isPaused;

    public StreamPlayer(SoundClip clip, bool loops)
    {
        reader = new SampleReader(clip, loops);
        part = new short[PartLength * reader.Channels];
        if (reader.Rate == 0)
            return;

        Raylib.SetAudioStreamBufferSizeDefault(PartLength);
        stream = Raylib.LoadAudioStream(reader.Rate, SampleBits, reader.Channels);
        Raylib.PlayAudioStream(stream);
    }

    public bool IsHeard => Raylib.IsAudioStreamValid(stream) && silentParts < Parts;

    public unsafe void Update(bool paused, float volume, float side)
    {
        Raylib.SetAudioStreamVolume(stream, volume);
        Raylib.SetAudioStreamPan(stream, (1 - side) / 2);
        if (paused != isPaused)
        {
            isPaused = paused;
            if (paused)
                Raylib.PauseAudioStream(stream);
            else
                Raylib.ResumeAudioStream(stream);
        }

        for (var i = 0; i < Parts && IsHeard && Raylib.IsAudioStreamProcessed(stream); i++)
        {
            if (!reader.Read(part))
                silentParts++;
            fixed (short* first = part)
                Raylib.UpdateAudioStream(stream, first, PartLength);
        }
    }

    public void Dispose()
    {
        Raylib.UnloadAudioStream(stream);
        reader.Dispose();
    }
}
