using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace Zell.Scene;

/// <summary>
/// Runs while the player sleeps at home: by day until dusk, by night until morning, but never as far as a visit of the late. It also runs to meet
/// those whom he calls in before it is evening, and on to the morning once they have gone: nobody has to sit out a night that is over. The server
/// hears of it once it goes its usual pace again, so that whoever is cut off in his sleep finds everything as it was.
/// </summary>
public sealed class SleepersSun
{
    /// <summary>Seconds before the darkest hours at which a day's sleep ends, and after daybreak at which the sleep of a night does.</summary>
    const int Dusk = 120, Dawn = 20;

    /// <summary>Seconds that a host has before the late are there: enough to dress a wound, and to close the door.</summary>
    const int BeforeLate = 120;

    /// <summary>Seconds of the sun that pass in one, and for how long it runs at least and at most.</summary>
    const double Pace = 110, Shortest = 5, Longest = 13;

    /// <summary>Seconds between two words to the player's guests.</summary>
    const double Sight = 0.3;

    /// <summary>Seconds between their leaving and daybreak: enough to pick up what they have dropped, and for somebody else to turn up.</summary>
    const double LastHour = 45;

    /// <summary>Degrees that the shadows wander in one sleep. They do so where the night hides them coming and going back.</summary>
    const float Swing = 130;

    /// <summary>Until when the player, who has slept through some hours, isn't tired yet.</summary>
    double freshUntil;

    /// <summary>When the player's guests last heard how far it is.</summary>
    double toldGuests;
    double distance;
    double duration;
    double begun;
    double passed;

    /// <summary>What has passed at once, since nothing of it is to be seen.</summary>
    double skipped;
    bool isTowardsDay;

    /// <summary>The late have been called, and come as soon as it is dusk.</summary>
    bool isCall;

    /// <summary>When a night that is over ends; null while none is.</summary>
    double? dawn;

    /// <summary>It runs to the end of such a night by itself, or because the player sleeps.</summary>
    bool isDawn, isOver;

    public static SleepersSun Current => World.Current.Get<SleepersSun>();

    public bool IsRunning { get; private set; }

    /// <summary>The player has called in the late, who run while the evening comes.</summary>
    public bool IsCalling => isCall;

    /// <summary>The late have gone, and it grows light before long.</summary>
    public bool IsDawnNear => (dawn is not null || isDawn || (isOver && IsRunning)) && SunLightSwitcher.UntilDawn > 0;

    /// <summary>The player lies in his bed, whether the sun runs or rests.</summary>
    public static bool IsSleeping => NetData.Instance.MyHomeData?.GetBedMainPlayerSleep() is not null;

    /// <summary>It runs until morning, and not until dusk.</summary>
    public static bool IsNightAhead => SunLightSwitcher.UntilDawn > HomeRules.Nap - Dawn;

    /// <summary>The night is as good as over. Whoever lay down now to see the morning would sleep through the whole day.</summary>
    public static bool IsDaybreak => SunLightSwitcher.UntilDawn > 0 && !IsNightAhead;

    /// <summary>The late come before the time until which the player would sleep, or soon after it.</summary>
    public static bool IsVisitAhead => UntilVisit <= UntilSkyChanges + BeforeLate;

    /// <summary>The player has slept a short while ago, and the day doesn't pass over him again. By night it does for everybody.</summary>
    public static bool IsFresh => !IsNightAhead && Time.Now < Current.freshUntil;

    /// <summary>Whole minutes until he is tired again.</summary>
    public static int FreshMinutes => (int)Math.Ceiling(Math.Max(0, Current.freshUntil - Time.Now) / 60);

    /// <summary>Seconds of the sun that a sleep would take now; 0 when it isn't worth it.</summary>
    public static int Ahead => !IsFresh && !IsDaybreak && Math.Min(UntilSkyChanges, UntilVisit) is >= HomeRules.Nap and var ahead ? ahead : 0;

    /// <summary>Counted as long as they are on their way, or known to come.</summary>
    static int UntilVisit => NetData.Instance.ZWaveState switch
    {
        { IsMarching: true } wave => Math.Max(0, wave.TimeLeft - BeforeLate),
        { WaitLeft: > 0 } => 0,
        _ => int.MaxValue,
    };

    /// <summary>It is night, and nobody else comes before morning.</summary>
    static bool EndsNight => IsNightAhead && UntilVisit > UntilSkyChanges;

    static int UntilSkyChanges => IsNightAhead ? SunLightSwitcher.UntilDawn + Dawn : Math.Max(0, SunLightSwitcher.UntilDark - Dusk);

    /// <summary>The player has come into the game. Where the link was only lost for a moment while he slept, it runs on.</summary>
    /// <param name="ahead">What the server remembers of <see cref="SunLightSwitcher.Ahead"/>; less than nothing when it has never been told.</param>
    /// <param name="freshFor">Seconds for which he isn't tired yet.</param>
    /// <param name="isBack">The link was only lost for a moment.</param>
    public void OnEntered(int ahead, int freshFor, bool isBack)
    {
        if (isBack && IsRunning)
            return;

        freshUntil = Time.Now + freshFor;
        IsRunning = isCall = isDawn = false;
        dawn = null;
        NetData.Instance.IsNightTold = false;
        if (ahead >= 0)
            SunLightSwitcher.Ahead = ahead;
        if (ahead >= 0 || !isBack)
            SunLightSwitcher.AwaitsMorning = ahead < 0;
    }

    public void Begin()
    {
        Stop();
        isCall = false;
        Begin(Ahead);
    }

    /// <summary>The late have left the player's home. If nobody else comes this night, it needn't last any longer.</summary>
    public void AwaitDawn() => dawn = Time.Now + LastHour;

    /// <summary>Lets the evening come at once, and the late with it.</summary>
    public void CallEvening()
    {
        if (IsRunning || UntilVisit is 0 or int.MaxValue)
            return;

        Begin(UntilVisit);
        isCall = true;
    }

    /// <summary>It is dusk now. Answers once whether those whom the player has called before are still to be asked in.</summary>
    public bool TakeCall()
    {
        var isCalled = isCall && !IsRunning;
        isCall &= IsRunning;
        return isCalled;
    }

    /// <summary>Moves it on for a host who awaits the late, or the morning: he has no bed that does so.</summary>
    public void OnSky()
    {
        if (dawn is { } hour && Time.Now >= hour && !IsRunning && !IsSleeping && !Danger.Current.IsNear
            && SceneUnitContainer.MainPlayer is { IsAlive: true } && BeginDawn())
            Post(UIMsg.MsgCode.ShowTipMsg, NightWords.Format("txt_wave_dawn"), true);
        if (isCall || isDawn)
            OnUpdate();
    }

    /// <summary>The host stands at his fence and is about to leave. Where it is nearly dawn it grows light until then.</summary>
    /// <param name="seconds">For how long he stands there.</param>
    public void OnLeaving(double seconds)
    {
        if (dawn is null || IsRunning || Danger.Current.IsNear || !BeginDawn())
            return;

        PassTo(SunLightSwitcher.UntilLight);
        skipped = passed;
        duration = seconds;
    }

    /// <summary>The host has left, and with him whoever he has called. Where it was nearly dawn, he sets out into the morning.</summary>
    public void OnSkyGone()
    {
        if (dawn is not null)
            BeginDawn();
        if (isDawn && IsRunning)
            PassTo(distance);
        if (isCall || isDawn)
            Stop();
        isCall = false;
        dawn = null;
    }

    /// <summary>Moves it on; it comes to rest by itself.</summary>
    public void OnUpdate()
    {
        if (!IsRunning)
            return;

        var part = Math.Min(1, (Time.Now - begun) / duration);
        PassTo(Math.Min(skipped + (distance - skipped) * part * part * (3 - 2 * part), passed + UntilVisit));
        SunLightSwitcher.Swing = Swing * (float)(isTowardsDay ? passed / distance - 1 : passed / distance);
        if (part >= 1 || UntilVisit == 0)
            Stop();
        else if (UdpUnitWrapper.HasCompany && Time.Now - toldGuests > Sight)
            TellGuests();
    }

    public void Stop()
    {
        if (!IsRunning)
            return;

        IsRunning = false;
        if (passed >= HomeRules.Nap && !isCall && !isDawn)
            freshUntil = Time.Now + HomeRules.Freshness;
        isCall &= UntilVisit == 0;
        isDawn = false;
        NetZWaveState.TellNight((int)Math.Round(passed));
    }

    /// <summary>Answers whether the night is over.</summary>
    bool BeginDawn()
    {
        dawn = null;
        if (!EndsNight)
            return false;

        Begin(UntilSkyChanges);
        isDawn = true;
        return true;
    }

    /// <summary>It grows dark and light for them as it does for their host.</summary>
    void TellGuests()
    {
        toldGuests = Time.Now;
        NetworkManager.Instance.MapProxy?.C2SPassingSun(new() { ahead = (int)SunLightSwitcher.Ahead });
    }

    void PassTo(double seconds)
    {
        SunLightSwitcher.Ahead += seconds - passed;
        NetData.Instance.ZWaveState?.Approach(seconds - passed);
        passed = seconds;
    }

    void Begin(double seconds)
    {
        isOver = dawn is not null;
        dawn = null;
        distance = seconds;
        if (distance == 0)
            return;

        duration = Math.Clamp(distance / Pace, Shortest, Longest);
        begun = Time.Now;
        passed = skipped = 0;
        isTowardsDay = IsNightAhead;
        IsRunning = true;
    }
}
