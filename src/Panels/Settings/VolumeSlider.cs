using Engine;

namespace Zell.UI;

/// <summary>Sets how loud something is. At its lower end the thing is switched off, and comes back as loud as it was.</summary>
sealed class VolumeSlider
{
    /// <summary>Seconds after which a change begins anew.</summary>
    const double Pause = 0.5;

    readonly Slider slider;
    readonly Func<bool> isOn;
    readonly Action<bool> turn;
    readonly Func<float> volume;
    readonly Action<float> setVolume;
    double changedAt = double.NegativeInfinity;
    float before;

    /// <param name="slider">The widget.</param>
    /// <param name="isOn">Whether the thing is heard at all.</param>
    /// <param name="turn">Switches it.</param>
    /// <param name="volume">How loud it is, from 0 to 1.</param>
    /// <param name="setVolume">Makes it as loud as that.</param>
    public VolumeSlider(Slider slider, Func<bool> isOn, Action<bool> turn, Func<float> volume, Action<float> setVolume)
    {
        this.slider = slider;
        this.isOn = isOn;
        this.turn = turn;
        this.volume = volume;
        this.setVolume = setVolume;
        slider.Changed = OnChanged;
    }

    public void Refresh() => slider.Value = isOn() ? volume() : 0;

    void OnChanged(float value)
    {
        if (Time.Real - changedAt > Pause)
            before = volume();
        changedAt = Time.Real;
        setVolume(value > 0 ? value : before);
        if (isOn() != value > 0)
            turn(value > 0);
    }
}
