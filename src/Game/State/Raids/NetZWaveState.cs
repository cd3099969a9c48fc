using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.AssetLoad;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.UI;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>The timetable of the late that march on the player's home or have reached it.</summary>
public sealed class NetZWaveState
{
    /// <summary>Seconds before they are there from which their lantern is seen.</summary>
    public const int LanternTime = 200;

    /// <summary>Seconds before they are there at which their host hears who comes along.</summary>
    const int GuestTime = 330;

    const int SecondsPerMinute = 60;
    const int JustBegun = 20;

    /// <summary>Seconds in which whoever asks again hears of the same minutes.</summary>
    const int SameMoment = 45;
    const string BellSound = "Sound/bell";
    const string MakeReady = "txt_wave_make_ready";

    /// <summary>Seconds before they are there from which, and up to which, their host is told that he could have a house by then.</summary>
    const int LongEnough = 570, TooLate = 150;

    /// <summary>Seconds before they arrive, enough to lay down the hammer and take up a weapon.</summary>
    const int LastCall = 60;

    /// <summary>Seconds before they are there from which nobody speaks of minutes any more.</summary>
    const int AnyMoment = 30;

    /// <summary>Seconds that have to be left for it to be worth calling them.</summary>
    const int WorthCalling = 30;

    /// <summary>Seconds before nightfall from which the lamps are lit.</summary>
    const int Evening = 240;

    /// <summary>Seconds by which our clock may be behind the server's.</summary>
    const int Tolerance = 10;

    /// <summary>What a host hears of them so many seconds before they are there. Where it is nothing, he is told what he lacks.</summary>
    static readonly (int Left, string? Text, string? Sound)[] signs =
    [
        (480, null, null),
        (GuestTime, "txt_wave_sign_gate", "Sound/lid"),
        (LanternTime, "txt_wave_sign_lantern", null),
        (165, "txt_wave_sign_voice", "Sound/groan1"),
        (135, null, null),
        (100, "txt_wave_sign_dog", "Sound/bark"),
        (72, "txt_wave_sign_lamp", "Sound/groan1"),
        (45, "txt_wave_sign_growl", "Sound/growl"),
        (25, "txt_wave_sign_steps", "Sound/groan3"),
        (8, "txt_wave_sign_fence", "Sound/groan2"),
    ];

    /// <summary>Seconds by which they have to come sooner for their host to be told.</summary>
    const int Sooner = 60;

    /// <summary>Until then, in the server's milliseconds, they carry little.</summary>
    readonly long poorUntil;

    /// <summary>That of the home when the server told of them.</summary>
    readonly int comfort = NetData.Instance.MyHomeData?.TotalLuxury ?? 0;

    DateTime mMarchStartTime;
    DateTime mMonsterSpawnTime;
    bool mbMonsterSpawned;
    bool mbContextChecked;
    bool mbArrivalAnnounced;
    bool isSetOutAnnounced;
    bool isLastCallMade;
    bool isHouseAdvised;

    /// <summary>The minutes of which texts tell, and how many seconds were left when that was reckoned.</summary>
    (int Minutes, int Left) told;

    /// <summary>How many seconds were left when their host was last told what he hears.</summary>
    int heardAt;

    public NetZWaveState(ProtoZombieWaveState state)
    {
        StartPos = new Vector3(state.posX, 0, state.posY);
        if (state.startTime > 0)
            mMarchStartTime = Tools.JavaTime2DateTime(state.startTime);
        if (state.monsterAppearTime > 0)
        {
            mbMonsterSpawned = true;
            mMonsterSpawnTime = Tools.JavaTime2DateTime(state.monsterAppearTime);
        }
        Config = LocalData.Instance.ZombieWaveConfig.GetValueOrDefault(state.LuxuryLevel);
        LostLuxury = state.costLuxury;
        Guest = state.guest;
        PutOut = state.putOut;
        poorUntil = state.poorUntil;
        isSetOutAnnounced = !IsAwaitingNight;
        heardAt = TimeLeft;
    }

    /// <summary>What has told them that somebody lives there: a lamp, a fire, a window, or else his hammer.</summary>
    public static string Lure => LocalData.Instance.GetString(
        NetData.Instance.MyHomeData?.lBuilds.Exists(
            static build => build is NetHomeBuildProduction { IsWarm: true } || NetHomeBuild.IsWall(build.ModelData)
            || build.BuildID == KnownIds.HomeBuildModel.OilLamp) == false ? "txt_wave_lure_hammer" : "txt_wave_lure_light");

    /// <summary>Where on the world map the march began.</summary>
    public Vector3 StartPos { get; }

    /// <summary>The side of the home on which they arrive, as the world map shows them walk: 0 south, 1 east, 2 north, 3 west.</summary>
    public int Side => SideTowards(StartPos);

    public CSVZombieWaveConfig? Config { get; }

    /// <summary>The comfort that the wave had destroyed when the server told of it.</summary>
    public int LostLuxury { get; }

    /// <summary>The kind that comes along only this night; 0 for none.</summary>
    public int Guest { get; }

    /// <summary>The lights that their host had put out when the server told of it.</summary>
    public IReadOnlyList<long> PutOut { get; }

    /// <summary>They have seen the lamp, but will set out only when they can arrive in the dark.</summary>
    public bool IsAwaitingNight => Marched < -Tolerance;

    /// <summary>
    /// 0 for tonight, 1 when they let this night pass, or the one that is coming. Where the hour doesn't change it stays as it was.
    /// </summary>
    public int Night
    {
        get
        {
            if (SunLightSwitcher.UntilDark > 0)
            {
                var nightsEnd = SunLightSwitcher.UntilDawn is > 0 and var light ? light : SunLightSwitcher.UntilDark + SunLightSwitcher.NightLength;
                field = TimeLeft > nightsEnd ? 1 : 0;
            }

            return field;
        }
    }

    /// <summary>As texts call it.</summary>
    public string NightName => LocalData.Instance.GetString($"txt_wave_night_{Night}");

    /// <summary>Also while they wait for the night.</summary>
    public bool IsMarching => Marched < Rules.MarchTime;

    public bool IsInHome => !IsMarching;

    /// <summary>Their lantern is to be seen from the home.</summary>
    public bool IsLanternLit => IsMarching && TimeLeft <= LanternTime;

    /// <summary>They come in a moment.</summary>
    public bool AreAtHand => IsMarching && !IsAwaitingNight && TimeLeft <= WorthCalling;

    /// <summary>They come next night, and their host is at home and up, and nobody is after him: he can have them there at once.</summary>
    public bool CanBeCalled => IsMarching && TimeLeft > WorthCalling && SunLightSwitcher.UntilDark > 0
        && SleepersSun.Current is { IsRunning: false, IsDawnNear: false } && !Danger.Current.IsNear
        && NetData.Instance.MainPlayerData is { IsHome: true, CurWeakTime: 0 } && SceneUnitContainer.MainPlayer is not null;

    /// <summary>Whole seconds until the wave is there. A client whose clock is behind sees none that march for longer than they do.</summary>
    public int TimeLeft =>
        (int)Math.Clamp((long)Rules.MarchTime - TimePast, 0, IsAwaitingNight ? int.MaxValue : Rules.MarchTime);

    /// <summary>
    /// Whole minutes, as texts tell them. One that has just begun counts, and texts that are read one after the other agree; 0 when they will be
    /// there any moment.
    /// </summary>
    public int MinutesLeft
    {
        get
        {
            var left = TimeLeft;
            if (left < AnyMoment)
                return 0;

            if (told.Left - left is < 0 or > SameMoment)
                told = (Math.Max(1, (left + JustBegun) / SecondsPerMinute), left);
            return told.Minutes;
        }
    }

    /// <summary>Seconds until those who have reached the home help themselves.</summary>
    public int WaitLeft => (int)Math.Max(
        0, mbMonsterSpawned ? Rules.SpwanOverdueTime - SinceSpawn : Rules.MarchTime + Rules.ArriveOverdueTime - Marched);

    public int TimePast => (int)Math.Clamp(Marched, int.MinValue, int.MaxValue);

    public bool NeedResumeMonsters => mbMonsterSpawned && SinceSpawn < Rules.SpwanOverdueTime;

    public bool NeedStartMonster => !mbMonsterSpawned && IsInHome && Marched - Rules.MarchTime < Rules.ArriveOverdueTime;

    /// <summary>The player has stayed away for too long, so the outcome is reckoned.</summary>
    public bool NeedSimulateEnd =>
        mbMonsterSpawned ? SinceSpawn >= Rules.SpwanOverdueTime : Marched - Rules.MarchTime >= Rules.ArriveOverdueTime;

    /// <summary>They are on their way, and it is dark enough for them to run.</summary>
    bool IsDusk => !IsAwaitingNight && (SunLightSwitcher.UntilLight > 0 || SunLightSwitcher.UntilDark is > 0 and < Evening);

    /// <summary>The sign below the small map counts the minutes. Words only say how near they are.</summary>
    string When => IsAwaitingNight ? NightName : LocalData.Instance.GetString(TimeLeft > LanternTime ? "txt_wave_when_later" : "txt_wave_when_soon");

    string SetsOut => IsAwaitingNight ? "txt_wave_tonight" : "txt_wave_sets_out";

    /// <summary>The large warning is still to come.</summary>
    static bool IsUnexplained => NetData.Instance.GuideInfo is { ZombieWaveNoticed: 0 };

    static ZombieWaveParam Rules => LocalData.Instance.ZWaveParam;

    double Marched => (GlobalDate.Now - mMarchStartTime).TotalSeconds;

    double SinceSpawn => (GlobalDate.Now - mMonsterSpawnTime).TotalSeconds;

    /// <summary>
    /// Asks for the timetable of a wave that isn't known yet, and tells when it grows dark here, since that is when they come. Answers false
    /// when there is nothing to ask or tell.
    /// </summary>
    public static bool Ask()
    {
        var data = NetData.Instance;
        var untilDark = SunLightSwitcher.UntilDark;
        if (data.ZWaveState is not null && (data.IsNightTold || untilDark == 0))
            return false;

        data.IsNightTold |= untilDark > 0;
        TellNight(0);
        return true;
    }

    /// <summary>Tells when it grows dark here, and how much nearer that has come since the player has lain down. The timetable comes back.</summary>
    public static void TellNight(int slept)
    {
        NetData.Instance.IsNightUncertain = true;
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveStateRequest(
            new() { untilDark = SunLightSwitcher.UntilDark, slept = slept, sunAhead = (int)Math.Round(SunLightSwitcher.Ahead) });
    }

    /// <summary>Lets them come, or settles how it went, once after each arrival at home.</summary>
    public void CheckContext()
    {
        if (mbContextChecked || !(NeedResumeMonsters || NeedStartMonster || NeedSimulateEnd))
            return;

        mbContextChecked = true;
        if (NeedResumeMonsters)
            Resume();
        else if (NeedStartMonster)
            Start();
        else
            (NetData.Instance.ZWaveContext ??= new NetZombieWaveContext(LostLuxury)).SimulateEnd();
    }

    /// <summary>The side that lies in a direction.</summary>
    public static int SideTowards(Vector3 way) => Compass.SideTowards(way);

    /// <summary>What texts call a side of the home.</summary>
    public static string NameOf(int side) => LocalData.Instance.GetString($"txt_wave_side_{side}");

    /// <summary>Tells at once by a note, and by the strip whoever reads a panel.</summary>
    /// <param name="text">Asked again when the strip is free: by then it may tell something else, or nothing.</param>
    /// <param name="isExplained">The large warning will tell it once the panel is closed.</param>
    public static void Announce(Func<string?> text, bool isExplained = false)
    {
        if (text() is not { } now)
            return;

        Post(UIMsg.MsgCode.ShowTipMsg, now, true);
        if (Voices.Current.IsHeard(Voice.Panel) && !isExplained)
            Post(UIMsg.MsgCode.ShowServerAnouncement, text);
    }

    /// <summary>
    /// Shows the large warning as soon as there is room, to a player who hasn't read it yet. Answers false when he knows it.
    /// </summary>
    public static bool Explain()
    {
        if (IsUnexplained)
            Post(UIMsg.MsgCode.AppendZombieWaveNotice);
        return IsUnexplained;
    }

    /// <summary>The church bell of a home is heard all over the valley.</summary>
    public static void RingBell()
    {
        if (NetData.Instance.MyHomeData?.lBuilds.Exists(build => build.BuildID == KnownIds.HomeBuildModel.ChurchBell) == true)
            UISound.Play(BellSound);
    }

    /// <summary>
    /// Tells of a wave of which the server has told: once while it waits for the night, and not to who has just heard that they come again.
    /// </summary>
    /// <param name="before">What was known until now.</param>
    public void AnnounceNews(NetZWaveState? before)
    {
        if (before is not null && Math.Abs((before.mMarchStartTime - mMarchStartTime).TotalSeconds) <= Tolerance)
        {
            isSetOutAnnounced = before.isSetOutAnnounced;
            isLastCallMade = before.isLastCallMade;
            isHouseAdvised = before.isHouseAdvised;
            told = before.told;
        }
        else if (before is { CanBeCalled: true } && !IsAwaitingNight && TimeLeft < WorthCalling)
        {
            isLastCallMade = true;
            RingBell();

            // The host has just answered the question whether they shall come, and looks. What he would hear of them besides is no news.
            heardAt = TimeLeft - AnyMoment;
            Post(UIMsg.MsgCode.ShowTipMsg, NightWords.Format("txt_wave_called", NameOf(Side)), true);
        }
        else if (IsAwaitingNight && before is { IsAwaitingNight: true } && comfort > before.comfort
            && (before.mMarchStartTime - mMarchStartTime).TotalSeconds > Sooner)
        {
            Announce(static () => LocalData.Instance.GetString("txt_wave_sooner"));
        }
        else if (!IsAwaitingNight
            || (before is not { IsAwaitingNight: true } && (Night == 0 || NetData.Instance.GuideInfo is { ZombieWaveNoticed: 0 })))
        {
            Warn(static wave => wave.TellMarch(), IsUnexplained);
        }
    }

    /// <summary>How long they still march; null once they are there.</summary>
    public string? TellMarch() => TellMarch(SetsOut);

    /// <summary>How long they still march; then that they are there, or how long they wait for a player who is away.</summary>
    public string Tell() => TellMarch()
        ?? (NetData.Instance.MainPlayerData is { IsHome: true } ? NightWords.Format("txt_wave_is_here") : TellWait());

    /// <summary>Only when they are there, for a plate that stands there while a note tells the news.</summary>
    public string TellBriefly() => TellMarch("txt_home_waves_due") ?? Tell();

    /// <summary>What a player who is at home can do now. One who is away hears how much time he has.</summary>
    public string Advise() => NetData.Instance.MainPlayerData is { IsHome: true }
        ? TellHost() ?? LocalData.Instance.GetString("txt_wave_defend")
        : Tell();

    public void AnnounceMarch() => Warn(static wave => wave.TellMarch());

    /// <summary>Tells a player who has come home to meet them what is worth doing until then.</summary>
    public void AnnounceToHost() => Warn(static wave => wave.TellHost());

    /// <summary>The question whether they shall be called, and what speaks against it. Of what their host lacks it says no more than that.</summary>
    public string AskToCall()
    {
        var texts = LocalData.Instance;
        var lack = Readiness.Lack?.Split(". ")[0].TrimEnd('.') is { } first ? $"{first}.\n\n" : "";
        var poor = NetData.Instance.ServerNow < poorUntil ? $"\n{texts.GetString("txt_wave_call_poor")}" : "";
        return $"{lack}{texts.GetString(IsDusk ? "txt_wave_call" : "txt_wave_call_evening")}{poor}";
    }

    /// <summary>Asks those in who are on their way. By day the evening has to come first.</summary>
    public static void Call()
    {
        if (NetData.Instance.ZWaveState is { IsDusk: false })
            SleepersSun.Current.CallEvening();
        else
            AskIn();
    }

    /// <summary>It is dusk, and they run.</summary>
    public static void AskIn() => NetworkManager.Instance.MapProxy?.ProtoZombieWaveStartRequest(new());

    /// <summary>The player's night comes nearer by so many seconds, and they with it. Nobody hears anything of it meanwhile.</summary>
    public void Approach(double seconds)
    {
        if (mbMonsterSpawned)
            return;

        mMarchStartTime -= TimeSpan.FromSeconds(seconds);
        isSetOutAnnounced |= !IsAwaitingNight;
        heardAt = TimeLeft;
    }

    /// <summary>
    /// Tells once more when those set out who had waited for the night, and shortly before they are there: a player who builds has forgotten
    /// them by then.
    /// </summary>
    public void AnnounceProgress()
    {
        ShowSigns();
        if (!IsMarching || ((isSetOutAnnounced || IsAwaitingNight) && (isLastCallMade || TimeLeft > LastCall)))
            return;

        isSetOutAnnounced = true;
        AnnounceMarch();
    }

    /// <summary>Tells a player who is away, once, that the late have reached his home, and for how long they wait for him.</summary>
    public void AnnounceArrival()
    {
        if (mbArrivalAnnounced || !NeedStartMonster)
            return;

        mbArrivalAnnounced = true;
        Announce(() => NetData.Instance.ZWaveState?.TellArrival());
    }

    public void OnContextCreate() => mbContextChecked = false;

    static int ToMinutes(int seconds) => (seconds + SecondsPerMinute - 1) / SecondsPerMinute;

    static void Resume()
    {
        if (NetData.Instance.ZWaveContext is { } context)
        {
            context.ResumeMonsters();
            return;
        }

        MyLog.Log("需要修复怪，但是没有怪了，直接结算");
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveEndRequest(new());
    }

    /// <summary>Whoever waits for them at home hears them come nearer. Who could still have a house is told so, wherever he is.</summary>
    void ShowSigns()
    {
        var left = TimeLeft;
        if (left >= heardAt || SleepersSun.Current.IsRunning)
            return;

        var before = heardAt;
        heardAt = left;
        if ((NetData.Instance.MainPlayerData is { IsHome: true } && ShowSign(before, left))
            || isHouseAdvised || left is > LongEnough or < TooLate || !Readiness.CanHaveHouse)
            return;

        isHouseAdvised = true;
        Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.Format(Readiness.HasWalls ? "txt_wave_build_door" : "txt_wave_build_house", MinutesLeft));
    }

    /// <summary>What is to be heard between two moments. Answers false when nothing is.</summary>
    bool ShowSign(int before, int left)
    {
        foreach (var (time, text, sound) in signs)
        {
            if (time >= before || time < left)
                continue;

            // They may be there already, if the clock has leapt.
            var isGuests = time == GuestTime && Guest != 0;
            if ((text is null ? TellHost() : NightWords.Format(isGuests ? $"txt_wave_sign_{Guest}" : text, NameOf(Side))) is { } sign)
                Post(UIMsg.MsgCode.ShowTipMsg, sign, true);
            if (sound is not null)
                UISound.Play(isGuests ? $"Sound/{(Rules.Last.Contains(Guest) ? "last" : "guest")}{Guest}" : sound);
            return true;
        }

        return false;
    }

    /// <summary>How long they still march, and what is worth doing until then; null once they are there.</summary>
    string? TellHost() => TellMarch(MakeReady) is { } march
        ? $"{march} {Readiness.Lack ?? LocalData.Instance.GetString(TellNothingLacks())}"
        : null;

    string TellNothingLacks()
    {
        var canSleep = SleepersSun.Ahead > 0 && NetData.Instance.MyHomeData?.lBuilds.Exists(static build => build is NetHomeBuildBed) == true;
        return (CanBeCalled, canSleep) switch
        {
            (true, true) => "txt_wave_ready_either",
            (true, _) => "txt_wave_ready_call",
            (_, true) => "txt_wave_ready_sleep",
            _ => "txt_wave_ready",
        };
    }

    string? TellMarch(string key) => !IsMarching ? null
        : LocalData.Instance.Format(MinutesLeft == 0 ? "txt_wave_any_moment" : key, When, NameOf(Side), NightName,
            Guest == 0 ? Lure : LocalData.Instance.GetString($"txt_wave_guest_{Guest}"));

    void Warn(Func<NetZWaveState, string?> text, bool isExplained = false)
    {
        if (!IsMarching)
            return;

        Announce(() => NetData.Instance.ZWaveState is { } wave ? text(wave) : null, isExplained);
        if (isLastCallMade || TimeLeft > LastCall)
            return;

        isLastCallMade = true;
        RingBell();
    }

    string? TellArrival() => NeedStartMonster ? TellWait() : null;

    string TellWait() => LocalData.Instance.Format("txt_wave_waits", ToMinutes(WaitLeft));

    void Start()
    {
        mbMonsterSpawned = true;
        mMonsterSpawnTime = GlobalDate.Now;
        NetworkManager.Instance.MapProxy?.ProtoZombieWaveStartRequest(new());
    }
}
