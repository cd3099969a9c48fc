using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

partial class TakeRestController
{
    /// <summary>Seconds before their arrival at which the late wake a sleeper, and from which nobody lies down any more.</summary>
    const int Alarm = 120, LastChance = 165;

    /// <summary>Seconds from moonrise to nightfall, and from the end of the night until the sun is up.</summary>
    const float Moonrise = 240, Moonset = 90;

    /// <summary>Half the width and the height of the way that sun and moon take over the picture.</summary>
    const float SkyWidth = 460, SkyHeight = 100;

    /// <summary>Dims the home around the sleeper, unless there is a sky to be seen.</summary>
    static readonly Color Night = new(0.02f, 0.04f, 0.12f, 0.4f);

    static readonly Color sunlight = new(1, 0.8f, 0.45f);

    readonly SceneObject sky;

    /// <summary>The sun has run since the player lay down.</summary>
    bool hasSeenSky;

    static NetZWaveState? ComingLate => NetData.Instance.ZWaveState is { IsMarching: true } wave ? wave : null;

    static bool IsTooLate => ComingLate is { TimeLeft: <= LastChance };

    static string TellSleep() => Tables.GetString(
        IsTooLate ? "txt_rest_too_late"
        : SleepersSun.IsVisitAhead ? "txt_rest_until_late"
        : SleepersSun.IsNightAhead ? "txt_rest_until_light"
        : "txt_rest_until_dark");

    /// <summary>Whoever lacks stamina sleeps on once the sun has come to rest, unless the late are near.</summary>
    void UpdateSky()
    {
        var sun = SleepersSun.Current;
        var wasRunning = sun.IsRunning;
        sun.OnUpdate();
        hasSeenSky |= wasRunning;
        _WakeUp.Find<Label>("State").Text = TellState();
        ShowSky(sun.IsRunning);
        if (ComingLate is { TimeLeft: <= Alarm } || (wasRunning && !sun.IsRunning && MissingStamina == 0))
            Wake(forGold: false);
    }

    string TellState() => !hasSeenSky ? "txt_role_state_sleep" : SunLightSwitcher.Darkness < 1 ? "txt_rest_is_morning" : "txt_rest_is_evening";

    void ShowSky(bool isRunning)
    {
        sky.SetActive(isRunning);
        _WakeUp.SetActive(IsMySleep && !isRunning);
        _SelfTran.Find<Sprite>("Mask").Color = hasSeenSky ? Night.WithAlpha(0) : Night;
        if (!isRunning)
            return;

        var look = SceneLook.Current;
        sky.Find<Sprite>("Ground").Color = look.AmbientSky;
        sky.Find<Sprite>("Stars").Alpha = SunLightSwitcher.Darkness;

        // One goes up where the other has gone down.
        var sun = sky.Find<Sprite>("Ways/Sun");
        sun.Color = Color.Lerp(look.FogColor, sunlight, 0.5f);
        var night = SunLightSwitcher.NightLength + Moonrise + Moonset;
        var day = SunLightSwitcher.DayLength - night;
        var sinceMoonrise = (night + day - SunLightSwitcher.UntilDark + Moonrise) % (night + day);
        Place(sky.Find<Sprite>("Ways/Moon"), sinceMoonrise / night);
        Place(sun, (sinceMoonrise - night) / day);
    }

    /// <summary>Lets it rise on the left and set on the right.</summary>
    static void Place(Sprite light, float part)
    {
        var (height, way) = MathF.SinCos(part * MathF.PI);
        light.Transform.LocalPosition = new Vector3(-way * SkyWidth, height * SkyHeight, 0);
        light.Alpha = part is > 0 and < 1 ? MathF.Min(1, height * 4) : 0;
    }
}
