using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Makes the sounds of the world heard. Without a sound device, or when it is lost, everything runs on in silence.</summary>
public sealed unsafe class SoundOutput : IDisposable
{
    const int Ears = 2;
    const int SampleBits = 32;

    /// <summary>How much raylib turns down a stream that comes from the middle.</summary>
    const float MiddleGain = 0.6875f;

    static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(2);

    readonly AudioStream stream;

    /// <summary>Keeps what the device calls from being collected.</summary>
    readonly Filler? filler;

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

        var mixer = new Mixer();
        filler = (target, count) => mixer.Mix(new Span<float>(target, (int)count * Ears));
        stream = Raylib.LoadAudioStream(Mixer.Rate, SampleBits, Ears);
        Raylib.SetAudioStreamCallback(stream, (delegate* unmanaged[Cdecl]<void*, uint, void>)Marshal.GetFunctionPointerForDelegate(filler));
        Raylib.SetAudioStreamVolume(stream, 1 / MiddleGain);
        Raylib.PlayAudioStream(stream);
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    delegate void Filler(float* target, uint count);

    /// <summary>A device that was lost never answers, and mustn't keep the program from ending.</summary>
    public void Dispose()
    {
        if (filler is null)
            return;

        Raylib.UnloadAudioStream(stream);
        GC.KeepAlive(filler);
        var closing = new Thread(Raylib.CloseAudioDevice) { IsBackground = true };
        closing.Start();
        closing.Join(LongestClosing);
    }
}
