using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Makes the sounds of the world heard. On a machine without a sound card everything runs on in silence.</summary>
public sealed class SoundOutput : IDisposable
{
    /// <summary>Longer clips are decoded bit by bit while they play.</summary>
    const float LongClip = 8;

    readonly SoundList list = World.Current.Get<SoundList>();
    readonly List<(SoundVoice Voice, IPlayer Player)> playing = [];

    public SoundOutput()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        AlsaMessages.Silence();
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("There is no sound device.");
            return;
        }

        World.Current.AddStep(FrameStage.Late, Step);
    }

    public void Dispose()
    {
        if (!Raylib.IsAudioDeviceReady())
            return;

        foreach (var (_, player) in playing)
            player.Dispose();
        playing.Clear();
        Raylib.CloseAudioDevice();
    }

    void Step()
    {
        foreach (var voice in list.Voices)
        {
            if (voice is not { DeviceData: null, IsPlaying: true })
                continue;

            var player = Start(voice);
            voice.DeviceData = player;
            playing.Add((voice, player));
        }

        for (var i = playing.Count - 1; i >= 0; i--)
        {
            var (voice, player) = playing[i];
            if (IsOver(voice, player))
            {
                player.Dispose();
                voice.DeviceData = null;
                playing.RemoveAt(i);
                continue;
            }

            var (volume, side) = voice.Heard;
            player.Update(voice.IsPaused, Math.Clamp(volume * list.Volume, 0, 1), side);
        }
    }

    static IPlayer Start(SoundVoice voice) =>
        voice.IsLooping || voice.Clip.Length > LongClip ? new StreamPlayer(voice.Clip, voice.IsLooping) : new ShortPlayer(voice.Clip);

    /// <summary>A clip that reached its end may still be heard for a moment; one that was stopped may not.</summary>
    static bool IsOver(SoundVoice voice, IPlayer player) =>
        voice.IsOver && (voice.Clip.IsDestroyed || voice.Position < voice.Clip.Length || !player.IsHeard);
}
