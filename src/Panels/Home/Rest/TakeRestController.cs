using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Offers a free bed, and tells of the sleep in one that is taken and lets it be ended.</summary>
public sealed partial class TakeRestController : IFullScreenPanel, INUICtrlMsg
{
    /// <summary>The bed is free, and none of the player's characters rests at home.</summary>
    public const int BedState_None = 1;
    public const int BedState_Other_Sleeping = 2;

    /// <summary>The bed is free, but one of his characters rests elsewhere in the home.</summary>
    public const int BedState_CouchRole_Rest = 3;
    public const int BedState_MySelf_Sleeping = 4;

    readonly FieldUIController ui;
    readonly SceneObject _SelfTran;
    readonly SceneObject _Sleep;
    readonly SceneObject _WakeUp;
    readonly SceneObject _Prompt;
    readonly Label _LeftTimeLabel;
    readonly WaveSign waveSign;
    readonly WaveSign clock;
    readonly long bedSrl;
    int shownTime;
    string shownOffer = "";

    public TakeRestController(FieldUIController ui, NetHomeBuildBed bed)
    {
        this.ui = ui;
        bedSrl = bed.BuildSrl;
        _SelfTran = UIUtiliy.Make(PathDef.BuildProduction.TakeRest, ui.UITransform);
        _Sleep = _SelfTran.Find("Content/Sleep")!;
        _WakeUp = _SelfTran.Find("Content/WakeUp")!;
        _Prompt = _SelfTran.Find("Content/PromptMsg")!;
        _LeftTimeLabel = _WakeUp.Find<Label>("LeftTimeLabel");
        skyRoot = _SelfTran.Find("Sky")!;
        sky = new SleepersSky(skyRoot);
        waveSign = new WaveSign(_WakeUp.Find("Wave")!, ui.UITransform);
        clock = new WaveSign(skyRoot.Find("Wave")!, ui.UITransform);
        skyRoot.Find<Button>("WakeUpBtn").Clicked = () => Wake(forGold: false);
        _SelfTran.Find<Button>("Mask").Clicked = _Sleep.Find<Button>("btn_no").Clicked = OnBtnCloseClick;
        _Sleep.Find<Button>("btn_yes").Clicked = LieDown;
        _WakeUp.Find<Button>("WakeUpBtn").Clicked = () => Wake(forGold: false);
        _WakeUp.Find<Button>("SpeedUpBtn").Clicked = () => Wake(forGold: true);
        _WakeUp.Find("SpeedUpBtn")!.SetActive(false);
        _Prompt.Find<Button>("btn_no").Clicked = CloseUI;
        _Prompt.Find<Button>("btn_wake").Clicked = () => Wake(forGold: false);
        _Prompt.Find<Button>("btn_yes").Clicked = () => Wake(forGold: true);
    }

    public bool OutlivesLinks => true;

    static MainPlayerInfo? Player => NetData.Instance.MainPlayerData;

    static LocalData Tables => LocalData.Instance;

    /// <summary>Null when a wave has broken it.</summary>
    NetHomeBuildBed? _Bed => Buildings.Find<NetHomeBuildBed>(bedSrl);

    /// <summary>Null while the bed is free.</summary>
    NetHomeRestRole? Sleeper => NetData.Instance.MyHomeData?.GetRestRole(_Bed?.SleepingRole ?? 0);

    int _BedState => Sleeper switch
    {
        { } sleeper => sleeper.RoleId == Player?.RoleType ? BedState_MySelf_Sleeping : BedState_Other_Sleeping,
        null => NetData.Instance.MyHomeData?.GetRestRoleCount() > 0 ? BedState_CouchRole_Rest : BedState_None,
    };

    bool IsMySleep => _BedState == BedState_MySelf_Sleeping;

    /// <summary>The seconds that the player would sleep.</summary>
    public static int GetMyRestTime() =>
        Player is { } player ? Math.Max(0, player.csvData.iMaxStamina - player.CurStamina) * Tables.Globals.SleepOnePowerTime : 0;

    /// <summary>What it costs to have the rest of the sleep at once.</summary>
    public int GetCostGold() => (int)(Tables.Globals.SleepSpeedUpGold * MissingStamina);

    /// <summary>The points that the sleeper still lacks.</summary>
    int MissingStamina => Sleeper is { } sleeper && Tables.DefaultCharacters.TryGetValue(sleeper.RoleId, out var role)
        ? Math.Max(0, role.iMaxStamina - sleeper.CurPhysicalPower)
        : 0;

    public void OpenSelf()
    {
        _Sleep.SetActive(Sleeper is null);
        _WakeUp.SetActive(IsMySleep);
        _Prompt.SetActive(_BedState == BedState_Other_Sleeping);
        shownTime = 0;
        if (Sleeper is null)
            OfferSleep();
        else
            ShowSleep();
        if (!IsMySleep)
            return;

        isInBed = true;
        ShowSleeper();
        Post(UIMsg.MsgCode.ShowMainMenuPanelUI, false);
    }

    public void AppQuit() => Post(UIMsg.MsgCode.ShowMainMenuPanelUI, true);

    /// <summary>
    /// Something else takes the screen. A player who lies in the bed gets the dialog back afterwards, or is put on his feet.
    /// </summary>
    public void CloseSelf()
    {
        SleepersSun.Current.Stop();
        _SelfTran.Destroy();
        _SleepEffect?.Destroy();
        if (isInBed)
            ui.ShowWhenFree(_ => Resume());
    }

    public void CloseUI()
    {
        _SelfTran.Destroy();
        Post(UIMsg.MsgCode.ShowMainMenuPanelUI, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg)
        {
            case { Code: UIMsg.MsgCode.OnRestRoleStartSleep, Data: not null }:
                SleepersSun.Current.Begin();
                OpenSelf();
                break;
            case { Code: UIMsg.MsgCode.OnRoleWakeUp } when !isInBed:
                CloseUI();
                break;
            case { Code: UIMsg.MsgCode.NetWait, Data: false } or { Code: UIMsg.MsgCode.NetGameFileVerified }:
                hasWaitEnded = true;
                break;
        }
    }

    public void OnUpdate()
    {
        ShowSleep();
        waveSign.OnUpdate();
        clock.OnUpdate();

        // What it promised no longer holds. Nobody sleeps through a day by a click that was meant for the rest of the night.
        if (Sleeper is null && !isInBed && !ui.IsNetWaiting && Offer != shownOffer)
        {
            ShowTip(Offer, SleepersSun.FreshMinutes);
            CloseUI();
        }

        if (!isInBed)
            return;

        UpdateSky();
        UpdateWaking();
    }

    void OfferSleep()
    {
        shownOffer = Offer;
        _Sleep.Find<Sprite>("btn_yes").SetGrey(WhyAwake is not null);
        _Sleep.Find<Label>("ItemDesc").Text = _BedState == BedState_CouchRole_Rest ? Tables.GetString("txt_rest_curRole_sleeping")
            : Player is { IsMaxStamina: true } || WhyAwake is not null ? TellSleep()
            : $"{TellSleep()} {Tables.Format("txt_use_bed_rest_tip", Tools.FormatTime_CN_hms(GetMyRestTime()))}";
        if (Tables.ItemAll.TryGetValue(_Bed?.BuildID ?? 0, out var row))
        {
            _Sleep.Find<Sprite>("ItemIcon").Image = row.sIconPath;
            _Sleep.Find<Label>("ItemName").Text = row.sItemName;
        }
        else
            MyLog.LogError($"制作台床的道具是不存在的{_Bed?.BuildID}");
    }

    void ShowSleep()
    {
        if (Sleeper?.LeftSleepTime is not (> 0 and var seconds) || seconds == shownTime)
            return;

        shownTime = seconds;
        var why = MissingStamina > 0 ? "txt_rest_is_tired" : IsWeak ? "txt_rest_is_still_weak" : "";
        _LeftTimeLabel.Text = why != "" ? Tables.Format("txt_rest_left", Tools.FormatTime_CN_hms(seconds)) : "";
        _WakeUp.Find<Label>("Why").Text = why;
        _WakeUp.Find("SpeedUpBtn")!.SetActive(GetCostGold() > 0 && NetGuideInfo.HasShown(NetGuideConst.ShopBtn));
        _WakeUp.Find<Label>("SpeedUpBtn/Label").Text = GetCostGold() == 1
            ? "txt_sleep_fast_up_price_one"
            : Tables.Format("txt_sleep_fast_up_price", GetCostGold());
        _Prompt.Find<Label>("txt_content").Text = Tables.Format("txt_role_sleep_skip", Tools.FormatTime_CN_hms(seconds), GetCostGold());
    }

    void OnBtnCloseClick()
    {
        if (Sleeper is null && !isInBed)
            CloseUI();
    }

    void LieDown()
    {
        if (WhyAwake is { } reason)
        {
            ShowTip(reason, SleepersSun.FreshMinutes);
            return;
        }

        NetworkManager.Instance.MapProxy?.ProtoSleepOnBedRequest(new() { buildingSrl = bedSrl });
        StartWait();
    }

    void Wake(bool forGold)
    {
        if (Sleeper is null || _SleepEffect is not null)
            return;
        if (forGold && !(Player?.GGold >= GetCostGold()))
        {
            Post(UIMsg.MsgCode.BuyGoldPrompt);
            return;
        }

        SleepersSun.Current.Stop();
        if (isInBed)
            BeginSleepEffect(forGold);
        else
            AskToWake(forGold);
    }

    void AskToWake(bool forGold)
    {
        if (forGold)
            NetworkManager.Instance.MapProxy?.ProtoSleepFastOnBedRequest(new() { bedSrl = bedSrl });
        else
            NetworkManager.Instance.MapProxy?.ProtoWakeUpOnBedRequest(new() { bedSrl = bedSrl });
        StartWait();
    }
}
