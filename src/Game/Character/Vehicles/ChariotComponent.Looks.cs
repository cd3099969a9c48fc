/*
 * Gives the vehicle its sound, particles, lamps and camera distance. AddLooks hangs the effects on
 * it once the model is loaded, SwitchOn starts or silences the loops when the driver gets in or
 * out, and ShowState, run at the end of each update, derives the rest from speed, petrol and
 * damage. Clips arrive through a callback, so Play checks the state again before it starts one.
 */
using System.Numerics;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.UI;

namespace Zell.Character;

public enum EAudioState
{
    Start,
    Move,
    Horn,
    StopHorn,
}

partial class ChariotComponent
{
    const string LooksTemplate = "UI/Chariot/Running";
    const float IdleVolume = 0.45f;

    /// <summary>How much farther the camera stands from a driver, and how fast it gets there.</summary>
    const float DriverView = 1.45f, ViewEase = 3;

    /// <summary>Metres a second that no brake takes from it within a frame, but something solid does.</summary>
    const float Jolt = 2;

    /// <summary>How the camera shakes then.</summary>
    const int JoltShake = 40101;

    SoundSource? horn;
    SoundSource? engine;
    ParticleEffect? exhaust;
    ParticleEffect? dust;
    ParticleEffect? smoke;
    SceneObject? lamps;
    bool isHonking;
    float view = 1;
    float lastSpeed;

    public void Horn(bool pressed) => PlayerAudio(pressed ? EAudioState.Horn : EAudioState.StopHorn);

    public void PlayerAudio(EAudioState state)
    {
        var path = state switch
        {
            EAudioState.Start => Property.Data.sStartSoundPath,
            EAudioState.Move => Property.Data.sMovevicePath,
            EAudioState.Horn => Property.Data.sHornSoundPath,
            _ => "",
        };
        // Only the horn raises the flag; the other states leave it as it is, so a start sound
        // can't cancel a pressed horn.
        isHonking |= state == EAudioState.Horn;
        if (state == EAudioState.StopHorn)
            StopSound();
        if (path != "")
            ResourceManager.Instance.LoadInstance(new AssetLoadReq(path, asset => Play(state, asset as SoundClip)));
    }

    /// <summary>Silences the horn.</summary>
    public void StopSound()
    {
        isHonking = false;
        horn?.Stop();
    }

    static void Emit(ParticleEffect? effect, bool emits)
    {
        // Called every frame, so an effect that already plays is left alone.
        if (emits && effect is { IsPlaying: false })
            effect.Play();
        else if (!emits)
            effect?.Stop();
    }

    /// <summary>A loop whose reason has passed while it was loaded isn't begun.</summary>
    void Play(EAudioState state, SoundClip? clip)
    {
        if (this.Missing() || !IsDriven || (state == EAudioState.Horn && !isHonking))
            return;

        // The start sound and the horn share one source, so the later replaces the earlier; the
        // engine loop has its own.
        var source = state == EAudioState.Move ? engine ??= Object.Add<SoundSource>() : horn ??= Object.Add<SoundSource>();
        source.Clip = clip;
        source.Loop = state != EAudioState.Start;
        source.Play();
    }

    void AddLooks()
    {
        if (UIUtiliy.Open(LooksTemplate, Object) is not { } looks)
            return;

        // Offsets add to the template's own places: with Half.Z at 2, exhaust moves by -2, dust by
        // -1.4 and smoke by 1.4.
        exhaust = Put("Exhaust", -Half.Z);
        dust = Put("Dust", -Half.Z * 0.7f);
        smoke = Put("Smoke", Half.Z * 0.7f);
        lamps = looks.Find("Lamps")!;
        lamps.Transform.LocalPosition += new Vector3(0, 0, Half.Z);

        ParticleEffect Put(string name, float ahead)
        {
            var effect = looks.Find<ParticleEffect>(name);
            effect.Transform.LocalPosition += new Vector3(0, 0, ahead);
            effect.Stop();
            return effect;
        }
    }

    /// <summary>The player's ears and his lamp come along, since he himself is switched off.</summary>
    void SwitchOn(bool isOn)
    {
        Object.GetOrAdd<SoundListener>().Enabled = isOn;
        SunLightSwitcher.LinkCharacterLight(isOn ? Transform : mMainPlayer?.Transform ?? Transform);
        if (isOn)
        {
            // Play refuses clips unless IsDriven, so mGetOnTime must be set before this.
            PlayerAudio(EAudioState.Move);
            return;
        }

        engine?.Stop();
        StopSound();
    }

    void ShowState()
    {
        // While nobody drives, mGetOnTime is null and the comparison in IsCanStart yields false,
        // so a parked vehicle is silent and has no exhaust.
        var runs = IsCanStart && HasPetrol;
        var speed = MathF.Abs(RoadSpeed);
        // At half of fMaxSpeed the volume is 0.725.
        engine?.Volume = runs ? float.Lerp(IdleVolume, 1, MathF.Min(1, speed / Property.Data.fMaxSpeed)) : 0;
        Emit(exhaust, runs);
        Emit(dust, speed > RamSpeed);
        Emit(smoke, Property.IsWrecked);
        lamps?.SetActive(IsDriven);
        if (IsDriven && lastSpeed - speed > Jolt)
        {
            PlaceSound.Play(PlaceSound.Bump, Position);
            Post(CameraMsg.MsgCode.Shake, LocalData.Instance.EvtCameraShake.GetValueOrDefault(JoltShake));
        }

        lastSpeed = speed;

        var wanted = IsDriven ? DriverView : 1;
        // The exponential makes the easing independent of frame rate: 0.1 s after boarding, view
        // goes from 1 to about 1.12. The last 0.002 is skipped, so that view reaches the wanted
        // value exactly and SetView falls quiet.
        SetView(MathF.Abs(wanted - view) < 0.002f ? wanted : float.Lerp(wanted, view, MathF.Exp(-ViewEase * Time.Delta)));
    }

    void SetView(float factor)
    {
        if (factor != view)
        {
            view = factor;
            CameraDriven.Main?.SetDistanceMultiply(factor);
        }
    }
}
