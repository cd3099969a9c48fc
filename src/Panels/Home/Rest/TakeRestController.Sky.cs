using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

partial class TakeRestController
{
    /// <summary>Seconds before their arrival at which the late wake a sleeper, and from which nobody lies down any more.</summary>
    const int Alarm = 120, LastChance = 165;

    /// <summary>Dims the home around a sleeper who sees no sky.</summary>
    static readonly Color Night = new(0.02f, 0.04f, 0.12f, 0.4f);

    readonly SceneObject skyRoot;
    readonly SleepersSky sky;

    /// <summary>The sun has run since the player lay down.</summary>
    bool hasSeenSky;

    /// <summary>The sun has come to rest, and the player lacks no stamina any more.</summary>
    bool isRested;

    /// <summary>He has died a short while ago, and may lie until he is over it.</summary>
    static bool IsWeak => Player is { CurWeakTime: > 0 };

    static NetZWaveState? ComingLate => NetData.Instance.ZWaveState is { IsMarching: true } wave ? wave : null;

    /// <summary>Why nobody lies down now; null when the player can.</summary>
    static string? WhyAwake => NetData.Instance.ZWaveState switch
    {
        { IsMarching: true, TimeLeft: <= LastChance } => "txt_rest_too_late",
        { IsMarching: false, WaitLeft: > 0 } => "txt_server_bed_among_late",
        _ when Danger.Current.IsNear => "txt_rest_hunted",
        _ when IsWeak => null,
        _ when SleepersSun.IsDaybreak => "txt_rest_daybreak",
        _ => SleepersSun.IsFresh && Player is { IsMaxStamina: true } ? "txt_rest_role_no_need_sleep" : null,
    };

    /// <summary>What becomes of whoever lies down now.</summary>
    static string Offer => WhyAwake
        ?? (IsWeak && SleepersSun.Ahead == 0 ? "txt_rest_is_weak"
            : SleepersSun.IsFresh ? "txt_rest_is_fresh"
            : SleepersSun.IsVisitAhead ? "txt_rest_until_late"
            : SleepersSun.IsNightAhead ? "txt_rest_until_light"
            : "txt_rest_until_dark");

    static string TellSleep() => Tables.Format(Offer, SleepersSun.FreshMinutes);

    void ShowSleeper()
    {
        var isRunning = SleepersSun.Current.IsRunning;
        hasSeenSky |= isRunning;
        skyRoot.SetActive(isRunning);
        _WakeUp.SetActive(!isRunning);
        _WakeUp.Find<Label>("State").Text = !hasSeenSky ? "txt_role_state_sleep"
            : SunLightSwitcher.Darkness < 1 ? "txt_rest_is_morning"
            : "txt_rest_is_evening";
        _SelfTran.Find<Sprite>("Mask").Color = hasSeenSky ? Night.WithAlpha(0) : Night;
    }

    /// <summary>Whoever lacks stamina sleeps on once the sun has come to rest, until he has it, or the late are near.</summary>
    void UpdateSky()
    {
        var sun = SleepersSun.Current;
        if (sun.IsRunning)
        {
            sun.OnUpdate();
            sky.Show();
            if (!sun.IsRunning)
                ShowSleeper();
        }

        var wasRested = isRested;
        isRested = hasSeenSky && !sun.IsRunning && MissingStamina == 0;
        if (ComingLate is { TimeLeft: <= Alarm } || (isRested && !wasRested))
            Wake(forGold: false);
    }
}
