using Engine;

namespace Zell.Scene;

/// <summary>Lets the source on its object sound for as long as the scene is shown: wind, water, birds.</summary>
[Element("AmbientSound")]
public sealed class AmbientSound : Component
{
    SoundSource? source;

    /// <summary>Falls silent at night.</summary>
    public bool ByDay { get; set; }

    /// <summary>Is heard at night alone.</summary>
    public bool ByNight { get; set; }

    protected override void OnStarted() => source = Object.Get<SoundSource>();

    protected override void OnFrame()
    {
        var isWanted = !(SunLightSwitcher.Darkness > 0.5f ? ByDay : ByNight);
        if (source.Missing() || source.IsPlaying == isWanted)
            return;

        if (isWanted)
            source.Play();
        else
            source.Stop();
    }
}
