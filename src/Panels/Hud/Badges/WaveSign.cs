using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>
/// Stands below the small map, on the world map, and over the player's bed. It counts the time until night falls, or ends; from the moment in
/// which a wave is announced, the time until it is there, as its pin on the world map does; then how long it waits for a player who is away.
/// </summary>
public sealed class WaveSign : INUICtrl
{
    static readonly Color day = new(0.95f, 0.82f, 0.52f);
    static readonly Color night = new(0.62f, 0.74f, 0.9f);
    static readonly Color coming = new(0.95f, 0.66f, 0.23f);
    static readonly Color there = new(0.88f, 0.29f, 0.17f);

    readonly SceneObject uiRoot;
    readonly SceneObject self;
    readonly Sprite sign;
    readonly Label what;
    readonly Label count;

    /// <summary>Stands below the sign while the late can be called in.</summary>
    readonly SceneObject call;
    (Stage Stage, int Count) shown;

    /// <param name="root">The sign.</param>
    /// <param name="uiRoot">Where a question is shown.</param>
    public WaveSign(SceneObject root, SceneObject uiRoot)
    {
        this.uiRoot = uiRoot;
        self = root;
        sign = root.Find<Sprite>("Sign");
        what = root.Find<Label>("What");
        count = root.Find<Label>("Count");
        root.Get<Button>()!.Clicked = OnClicked;
        var callButton = root.Find<Button>("Call");
        callButton.Clicked = OnClicked;
        call = callButton.Object;
    }

    enum Stage
    {
        None,
        Day,
        QuietDay,
        Company,
        Night,
        Dawn,
        Tonight,
        Tomorrow,
        March,
        AtHand,
        Here,
        Pause,
        Waits,
    }

    /// <summary>Minutes, and seconds in the last one, in which every bandage counts.</summary>
    public static string Tell(int seconds) =>
        seconds < 60 ? LocalData.Instance.Format("txt_second", seconds) : LocalData.Instance.Format("txt_minute", MinutesOf(seconds));

    public void OnUpdate()
    {
        call.SetActive(NetData.Instance.ZWaveState is { CanBeCalled: true });
        var now = Look();
        if (now == shown)
            return;

        if (now.Stage != shown.Stage)
            Show(now.Stage);
        shown = now;
        count.Text = now.Count > 0 ? Tell(now.Count) : "";
    }

    /// <summary>
    /// Nobody comes next night: who has met the late is told a day before that they do. Of the day into which he sleeps he hears once it has come.
    /// </summary>
    static bool IsQuiet => NetData.Instance is { ZWaveState: null, IsNightUncertain: false, GuideInfo: not { ZombieWaveNoticed: 0 } }
        && !SleepersSun.Current.IsRunning;

    /// <summary>The player is at a friend's. His own late wait until he is home.</summary>
    static bool IsGuest => NetData.Instance.MainPlayerData is { IsFriendHome: true }
        && SceneUnitContainer.FriendPlayers.Any(static other => other is NetPawn { IsNeighbour: false });

    /// <summary>
    /// At home they are there as soon as their way is over, and a guest sees that, too. Their host sees how long he has to dress his wounds, but
    /// nobody counts them for him. Whoever has this night behind him asks for the morning, not for the next ones.
    /// </summary>
    static (Stage Stage, int Count) Look() => NetData.Instance switch
    {
        _ when HostsNight.Current.IsOn => (HostsNight.Current.IsQuiet ? Stage.Pause : Stage.Here, 0),
        { ZWaveState: { IsMarching: true } } when SleepersSun.Current.IsCalling => (Stage.AtHand, 0),
        { ZWaveState: { IsAwaitingNight: true, Night: not 0 } } when SunLightSwitcher.UntilDawn > 0 => LookAtSky(),
        { ZWaveState: { IsAwaitingNight: true } wave } => (wave.Night == 0 ? Stage.Tonight : Stage.Tomorrow, wave.TimeLeft),
        { ZWaveState: { IsLanternLit: true } wave, MainPlayerData.IsHome: true } => (Stage.AtHand, wave.TimeLeft),
        { ZWaveState: { IsMarching: true } wave } => (Stage.March, wave.TimeLeft),
        { MainPlayerData.IsHome: true, ZWaveContext.IsOver: true } => LookAtSky(),
        { ZWaveState.WaitLeft: > 0, MainPlayerData.IsHome: true, ZWaveContext.IsQuiet: true } => (Stage.Pause, 0),
        { ZWaveState.WaitLeft: > 0, MainPlayerData.IsHome: true } => (Stage.Here, 0),
        { ZWaveState.WaitLeft: > 0 and var left } => (Stage.Waits, left),
        _ => LookAtSky(),
    };

    static int MinutesOf(int seconds) => (seconds + 59) / 60;

    /// <summary>Nothing where the hour doesn't change, nor under a sky that isn't the player's own.</summary>
    static (Stage Stage, int Count) LookAtSky() => (SunLightSwitcher.UntilDawn, SunLightSwitcher.UntilDusk) switch
    {
        _ when SunLightSwitcher.IsShared => default,
        ( > 0, _) when SleepersSun.Current.IsDawnNear => (Stage.Dawn, 0),
        ( > 0 and var left, _) => (Stage.Night, left),
        (_, > 0 and var left) when IsQuiet && IsGuest => (Stage.Company, left),
        (_, > 0 and var left) => (IsQuiet && !NetData.Instance.HaveLateTurnedBack ? Stage.QuietDay : Stage.Day, left),
        _ => default,
    };

    /// <summary>Whoever is ready needn't wait for them.</summary>
    void OnClicked()
    {
        var texts = LocalData.Instance;
        if (NetData.Instance.ZWaveState is { CanBeCalled: true } wave)
        {
            // Nobody calls whom he doesn't know.
            if (NetZWaveState.Explain())
                return;

            UIPopUpMessage.ShowMsgYesNo(uiRoot, wave.AskToCall(), texts.GetString("txt_wave_call_no"),
                texts.GetString("txt_wave_call_yes"), NetZWaveState.Call);
        }
        else
        {
            Post(UIMsg.MsgCode.ShowTipMsg, (SleepersSun.Current.IsDawnNear ? null : NetData.Instance.ZWaveState?.Advise()) ?? TellHour());
        }
    }

    static string TellHour()
    {
        var (stage, left) = LookAtSky();
        var text = stage switch
        {
            Stage.Night => "txt_hour_until_light",
            Stage.Dawn => "txt_hour_dawn",
            Stage.QuietDay => "txt_hour_until_quiet",
            Stage.Company => "txt_hour_until_company",
            _ when NetData.Instance.MyHomeData?.lBuilds.Exists(static build => build is NetHomeBuildBed) != true => "txt_hour_until_bed",
            _ => "txt_hour_until_dark",
        };
        return LocalData.Instance.Format(text, MinutesOf(left));
    }

    void Show(Stage stage)
    {
        self.SetActive(stage != Stage.None);
        what.Text = stage switch
        {
            Stage.Day or Stage.Company => LocalData.Instance.GetString("txt_hour_sign_day"),
            Stage.QuietDay => LocalData.Instance.GetString("txt_hour_sign_quiet"),
            Stage.Night => LocalData.Instance.GetString("txt_hour_sign_night"),
            Stage.Dawn => LocalData.Instance.GetString("txt_hour_sign_dawn"),
            Stage.Tonight => LocalData.Instance.GetString("txt_wave_sign_night_0"),
            Stage.Tomorrow => LocalData.Instance.GetString("txt_wave_sign_night_1"),
            Stage.March => LocalData.Instance.GetString("txt_wave_sign_march"),
            Stage.AtHand => LocalData.Instance.GetString("txt_wave_sign_at_hand"),
            Stage.Here => LocalData.Instance.GetString("txt_wave_sign_here"),
            Stage.Pause => LocalData.Instance.GetString("txt_wave_sign_pause"),
            Stage.Waits => LocalData.Instance.GetString("txt_wave_sign_waits"),
            _ => "",
        };
        sign.Image = stage switch
        {
            Stage.Day or Stage.QuietDay or Stage.Company => "sign/sun",
            Stage.Night or Stage.Dawn => "sign/moon",
            _ => "sign/late",
        };
        sign.Color = stage switch
        {
            Stage.Day or Stage.QuietDay or Stage.Company => day,
            Stage.Night or Stage.Dawn => night,
            Stage.Tonight or Stage.Tomorrow or Stage.March or Stage.AtHand or Stage.Pause => coming,
            _ => there,
        };
    }
}
