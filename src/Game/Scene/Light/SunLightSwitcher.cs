using System.Numerics;
using Engine;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>
/// Moves a map's sun through days that begin with the device's midnight, ahead of it by what the player has slept, and by what it takes to let
/// his very first morning begin when he comes onto his first map.
/// </summary>
[Element("SunLightSwitcher")]
public sealed partial class SunLightSwitcher : Component
{
    const float LowestLamp = 0.2f;
    const float BrightLamp = 0.8f;
    const float LampByDay = 0.4f;
    const float SkyInHaze = 0.28f;

    /// <summary>Degrees from straight down at which the sun's shadows grow too long.</summary>
    const float LowestSun = 85;

    /// <summary>Degrees above that, and the part of the lamp's light, over which the shadows fade.</summary>
    const float Fading = 8, FadingLamp = 0.25f;

    /// <summary>How fast shadows that have wandered find back.</summary>
    const float Return = 3;

    /// <summary>How fast a guest's light follows his host's.</summary>
    const float Catching = 1.5f;

    /// <summary>To whoever builds no sky is darker than this one, whose red, green and blue are added up, and how fast his eyes get used to it.</summary>
    const float LeastSky = 1.9f, Adapting = 4;

    /// <summary>Seconds by which two suns differ that don't look the same.</summary>
    const double Noticed = 60;

    /// <summary>When the player who awaits his first morning came onto his first map. The sun may stand still there.</summary>
    [ThreadStatic] static DateTime? firstMorning;

    [ThreadStatic] static SunLightSwitcher? current;

    DateTime mZeroTime;
    float mLoopDuration = 1;

    /// <summary>The seconds of the day from which and up to which it is darkest.</summary>
    (float Begin, float End) night;

    /// <summary>The seconds of the day from which and up to which the player's lamp is bright.</summary>
    (float Begin, float End) lamplight;
    Vector3 mDefaultRotUp;
    Light? mSun;
    bool isUnseen;

    /// <summary>Seconds by which the light is ahead of the player's own sun; null before it has been seen.</summary>
    double? lead;
    bool hadShadows;

    /// <summary>From 0 to 1, how far the player's eyes have got used to building at night.</summary>
    float builderSight;

    /// <summary>The player has created a role since the program started.</summary>
    [field: ThreadStatic]
    public static bool FirstCreateCharacter
    {
        get;
        set
        {
            field = value;
            AwaitsMorning = value;
        }
    }

    /// <summary>The player hasn't been anywhere yet where the hour changes.</summary>
    [field: ThreadStatic]
    public static bool AwaitsMorning
    {
        get;
        set
        {
            field = value;
            firstMorning = null;
        }
    }

    /// <summary>0 by day and 1 from dusk on, going by the player's lamp.</summary>
    [field: ThreadStatic] public static float Darkness { get; private set; }

    /// <summary>Whole seconds until it has next grown dark; 0 on a map where the hour doesn't change.</summary>
    public static int UntilDark => current.OrNull()?.TimeUntilDark ?? 0;

    /// <summary>Whole seconds until the night begins to end; 0 by day, and on a map where the hour doesn't change.</summary>
    public static int UntilLight => current.OrNull()?.TimeUntilLight ?? 0;

    /// <summary>Whole seconds until the player takes it for night; 0 by night, and on a map where the hour doesn't change.</summary>
    public static int UntilDusk => current.OrNull()?.TimeUntilDusk ?? 0;

    /// <summary>Whole seconds until he takes it for day; 0 by day, and on a map where the hour doesn't change.</summary>
    public static int UntilDawn => current.OrNull()?.TimeUntilDawn ?? 0;

    /// <summary>Seconds from nightfall until the night begins to end.</summary>
    public static int NightLength => current.OrNull() is { night: var night } ? (int)(night.End - night.Begin) : 0;

    /// <summary>Seconds from one morning to the next.</summary>
    public static float DayLength => current.OrNull()?.mLoopDuration ?? 0;

    /// <summary>Seconds by which the player's sun is ahead of the device's clock.</summary>
    [field: ThreadStatic] public static double Ahead { get; set; }

    /// <summary>Degrees by which the shadows have wandered while the sun runs. They find back by themselves.</summary>
    [field: ThreadStatic] public static float Swing { get; set; }

    /// <summary>The day in the order of its times. The last one's time is the length of the day.</summary>
    public EnvSetting[] Setting { get; set; } = [];

    /// <summary>Seconds since the day began.</summary>
    float Hour
    {
        get
        {
            var clock = World.Current.Clock;
            return (float)((clock.Scale * (clock.LocalNow - mZeroTime).TotalSeconds + Ahead) % mLoopDuration);
        }
    }

    /// <summary>The player sees the light of those with whom he is, though his own days go on.</summary>
    public static bool IsShared => Math.Abs(SharedLead) > Noticed;

    static double SharedLead => NetData.Instance is { SharedSun: >= 0 and var ahead, MainPlayerData: { IsFriendHome: true } or { IsSyncMap: true } }
        ? ahead - Ahead
        : 0;

    int TimeUntilDark => night.Begin > 0 ? Until(night.Begin) : 0;

    int TimeUntilLight => night.Begin > 0 && Hour >= night.Begin && Hour < night.End ? Until(night.End) : 0;

    int TimeUntilDusk => lamplight.Begin > 0 && !IsLampBright ? Until(lamplight.Begin) : 0;

    int TimeUntilDawn => lamplight.Begin > 0 && IsLampBright ? Until(lamplight.End) : 0;

    bool IsLampBright => Hour >= lamplight.Begin && Hour < lamplight.End;

    /// <summary>The setting that holds at a time of the day, and how much of the way to the next one is done.</summary>
    public int GetSettingIdx(float time, out float part)
    {
        for (var i = 0; i < Setting.Length - 1; i++)
        {
            if (time < Setting[i].Time || time >= Setting[i + 1].Time)
                continue;

            part = (time - Setting[i].Time) / MathF.Max(Setting[i + 1].Time - Setting[i].Time, 1);
            return i;
        }

        part = 0;
        return Math.Max(0, Setting.Length - 1);
    }

    protected override void OnCreated()
    {
        current = this;
        TakeLamp();
        TakeCookie();
        if (Setting is [.., var last])
        {
            mLoopDuration = MathF.Max(last.Time, 1);
            var least = Setting.Min(Brightness);
            night = (Array.Find(Setting, setting => Brightness(setting) == least).Time,
                Array.FindLast(Setting, setting => Brightness(setting) == least).Time);
            lamplight = (FindLamp(static (a, b) => a < BrightLamp && b >= BrightLamp), FindLamp(static (a, b) => a >= BrightLamp && b < BrightLamp));
        }

        var now = World.Current.Clock.LocalNow;
        mZeroTime = now.Date;
        if (AwaitsMorning)
        {
            var morning = firstMorning ??= now;
            if (night.Begin > 0)
            {
                Ahead = mLoopDuration - morning.TimeOfDay.TotalSeconds % mLoopDuration;
                AwaitsMorning = false;
            }
        }

        mSun = Object.Get<Light>();
        mDefaultRotUp = Transform.Right;
    }

    protected override void OnLateFrame()
    {
        SleepersSun.Current.OnSky();
        RestShadows(Camera.Main is null);
        if (isUnseen)
            return;

        var lamp = _TCharacterLight.OrNull()?.Object;
        if (lamp is { ActiveInHierarchy: true })
            lamp.Transform.Rotation = Rotation.Euler(90, 0, 0);
        if (Setting.Length == 0 || mSun.Missing())
            return;

        if (Swing != 0 && !SleepersSun.Current.IsRunning)
            Swing = MathF.Abs(Swing) < 0.1f ? 0 : Swing * MathF.Exp(-Time.Delta * Return);
        lead = lead is { } seen ? double.Lerp(SharedLead, seen, Math.Exp(-Time.Delta * Catching)) : SharedLead;
        var hour = (float)((Hour + lead.Value) % mLoopDuration);
        var index = GetSettingIdx(hour < 0 ? hour + mLoopDuration : hour, out var part);
        Show(mSun, EnvSetting.Blend(Setting[index], Setting[(index + 1) % Setting.Length], Math.Clamp(part, 0, 1)));
    }

    protected override void OnDestroyed()
    {
        SleepersSun.Current.OnSkyGone();
        _TCharacterLight.OrNull()?.Object.DestroyNow();
        _TCharacterLight = null;
        Darkness = 0;
        SceneLook.Current.LampGlow = 1;
        SceneLook.Current.SkyInHaze = 0;
    }

    static float Brightness(EnvSetting setting) => Sum(setting.LightColor);

    static float Sum(Color color) => color.R + color.G + color.B;

    /// <summary>When the lamp grows bright, or no longer is; 0 where it never does.</summary>
    float FindLamp(Func<float, float, bool> isBetween)
    {
        for (var i = 1; i < Setting.Length; i++)
        {
            var lamp = Setting[i - 1].CharacterLightIntense;
            var next = Setting[i].CharacterLightIntense;
            if (isBetween(lamp, next))
                return float.Lerp(Setting[i - 1].Time, Setting[i].Time, (BrightLamp - lamp) / (next - lamp));
        }

        return 0;
    }

    int Until(float hour)
    {
        var left = hour - Hour;
        return (int)MathF.Ceiling(left > 0 ? left : left + mLoopDuration);
    }

    /// <summary>Nobody sees the sun's shadows behind a panel that fills the screen.</summary>
    void RestShadows(bool isHidden)
    {
        if (isHidden == isUnseen || mSun.Missing())
            return;

        isUnseen = isHidden;
        var hasShadows = mSun.CastsShadow;
        mSun.CastsShadow = !isHidden && hadShadows;
        hadShadows = hasShadows;
    }

    void Show(Light sun, in EnvSetting setting)
    {
        var look = SceneLook.Current;
        sun.Color = look.FogColor = setting.LightColor;
        look.SkyInHaze = SkyInHaze;
        builderSight = float.Lerp(HomeSceneContainer.EditUtils is { IsActive: true } ? 1 : 0, builderSight, MathF.Exp(-Time.Delta * Adapting));
        var lift = MathF.Max(1, LeastSky / MathF.Max(Sum(setting.SkyColor), 0.1f));
        var sight = (Color)new Vector4(float.Lerp(1, lift, builderSight));
        look.AmbientSky = setting.SkyColor * sight;
        look.AmbientEquator = setting.EquatorColor * sight;
        Transform.Rotation = Rotation.Yaw(Swing) * Quaternion.CreateFromAxisAngle(mDefaultRotUp, setting.LightAngle * Rotation.ToRadians);
        if (_TCharacterLight.OrNull()?.Object is not { } lamp)
            return;

        var strength = setting.CharacterLightIntense;
        Darkness = Math.Clamp((strength - LowestLamp) / (BrightLamp - LowestLamp), 0, 1);
        look.LampGlow = float.Lerp(LampByDay, 1, Darkness);
        lamp.SetActive(strength >= LowestLamp);
        var height = LowestSun - Rotation.Angle(-Vector3.UnitY, Transform.Forward);
        sun.ShadowStrength = Math.Clamp(MathF.Min(height / Fading, (BrightLamp - strength) / FadingLamp), 0, 1);
        sun.CastsShadow = sun.ShadowStrength > 0;
        if (lamp.Get<Light>() is { } light)
            light.Intensity = strength;
        TintCookie(strength);
    }
}
