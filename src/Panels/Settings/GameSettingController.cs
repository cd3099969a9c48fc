using System.Numerics;
using Engine;
using SDK;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using GraphicQuality = Zell.GameData.NetOptions.GraphicQuality;

namespace Zell.UI;

/// <summary>The settings. A change works at once, and the server hears of it when the panel closes.</summary>
public sealed class GameSettingController : NUISubController, IFullScreenPanel
{
    const string Terms = "User Agreement", Privacy = "Privacy Policy", ChildrensPrivacy = "Children Privacy Policy";

    static readonly string[] agreements = [Terms, Privacy, ChildrensPrivacy];

    readonly SceneObject _SelfTran;
    readonly GiftCodeBox _GiftCode;
    readonly VolumeSlider music;
    readonly VolumeSlider sounds;
    (int Id, int Value)[] oldNetOptions = [];

    /// <summary>Whoever is struck again and again can still leave the game.</summary>
    public bool ServesFights => true;

    /// <summary>Whoever leaves a fight where others are stands there for a while, and can fall.</summary>
    static bool IsLeftInFight => NetData.Instance.MainPlayerData is { IsFieldSyncMap: true } && Danger.IsHunted();

    public GameSettingController(SceneObject uiroot)
    {
        _SelfTran = UIUtiliy.Make(PathDef.TexGroup.GameSetting, uiroot);
        _GiftCode = new GiftCodeBox(_SelfTran.Find("GiftCode")!, uiroot);
        AddCtrl(_GiftCode);
        _SelfTran.Bind("Mask", OnBtnCloseClick);
        _SelfTran.Bind("CloseBtn", OnBtnCloseClick);
        _SelfTran.Bind("logoffBtn", OnBtnCancelAccount).SetActive(false);
        _SelfTran.Bind("QuitBtn", OnBtnQuitGameClick).SetActive(!GameDefine.IsIOSTrial);

        // Whoever has pressed Escape once too often and goes on fighting hits this button.
        _SelfTran.Bind("BackLoginBtn", () => UIPopUpMessage.ShowMsgYesNo(
            uiroot, LocalData.Instance.GetString(IsLeftInFight ? "txt_back_to_title_hunted" : "txt_back_to_title"), OnBtnBackToLoginGameClick));
        var hasCodes = !GameDefine.IsIOSTrial && LocalData.Instance.Globals.OpenPackageCode != 0;
        _SelfTran.Bind("GiftCodeBtn", _GiftCode.OnOpenGiftCodeClick).SetActive(hasCodes);
        if (!hasCodes)
            CloseRow();
        _SelfTran.Bind("KeysBtn", new KeysPage(_SelfTran.Find("Keys")!).Open);
        _SelfTran.Bind("Content/Music/Bg", OnBtnMusicClick);
        _SelfTran.Bind("Content/Sound/Bg", OnBtnSoundClick);
        var volume = Volume.Current;
        music = new VolumeSlider(_SelfTran.Find<Slider>("Content/Music/Volume"), () => Options.playBGM, _ => OnBtnMusicClick(),
            () => volume.Music, value => volume.Music = value);
        sounds = new VolumeSlider(_SelfTran.Find<Slider>("Content/Sound/Volume"), () => Options.playSoundEffect, _ => OnBtnSoundClick(),
            () => volume.Effects, value => volume.Effects = value);
        _SelfTran.Bind("Content/LowLabel/Bg", OnBtnQualityLowClick);
        _SelfTran.Bind("Content/MiddleLabel/Bg", OnBtnQualityMiddleClick);
        _SelfTran.Bind("Content/HeighLabel/Bg", OnBtnQualityHeighClick);
        _SelfTran.Bind(Terms, OnBtnUserAgreementClick);
        _SelfTran.Bind(Privacy, OnBtnPrivacyAgreementClick);
        _SelfTran.Bind(ChildrensPrivacy, OnBtnChildrenPyAgreementClick);
        foreach (var name in agreements)
        {
            _SelfTran.Bind($"{name}_View/Mask", OnAgreementClose);
            _SelfTran.Bind($"{name}_View/Bg/CloseBtn", OnAgreementClose);
        }
    }

    static NetOptions Options => NetData.Instance.Options ??= new NetOptions(null);

    public bool OutlivesLinks => true;

    public void OpenSelf()
    {
        oldNetOptions = Options.Values;
        _GiftCode.OnCloseGiftCodeInput();
        OnAgreementClose();
        RefreshUIState();
    }

    public void RefreshUIState()
    {
        ShowSwitch("Content/Music", Options.playBGM);
        ShowSwitch("Content/Sound", Options.playSoundEffect);
        music.Refresh();
        sounds.Refresh();
        _SelfTran.Find("Content/LowLabel/ok")!.SetActive(Options.gQuality == GraphicQuality.Low);
        _SelfTran.Find("Content/MiddleLabel/ok")!.SetActive(Options.gQuality == GraphicQuality.Medium);
        _SelfTran.Find("Content/HeighLabel/ok")!.SetActive(Options.gQuality == GraphicQuality.High);
    }

    public void AppQuit()
    {
        CheckIfChange();
        Post(UIMsg.MsgCode.ShowMainMenuPanelUI, true);
    }

    public void CloseSelf()
    {
        AppQuit();
        _SelfTran.Destroy();
    }

    public void OnBtnCloseClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
    }

    public void OnBtnMusicClick()
    {
        Options.RefreshPlayBGM(!Options.playBGM);
        RefreshUIState();
    }

    public void OnBtnSoundClick()
    {
        Options.RefreshPlaySoundEffect(!Options.playSoundEffect);
        RefreshUIState();
    }

    public void OnBtnQualityLowClick() => SetQuality(GraphicQuality.Low);

    public void OnBtnQualityMiddleClick() => SetQuality(GraphicQuality.Medium);

    public void OnBtnQualityHeighClick() => SetQuality(GraphicQuality.High);

    public void OnBtnUserAgreementClick() => ShowAgreement(Terms, true);

    public void OnBtnPrivacyAgreementClick() => ShowAgreement(Privacy, true);

    public void OnBtnChildrenPyAgreementClick() => ShowAgreement(ChildrensPrivacy, true);

    public void OnAgreementClose()
    {
        foreach (var name in agreements)
            ShowAgreement(name, false);
    }

    public void OnBtnQuitGameClick()
    {
        OnBtnCloseClick();
        Post(UIMsg.MsgCode.ShowQuitAppMsg);
    }

    public static void OnBtnCancelAccount()
    {
        if (GameDefine.LoginSDK)
            SdkMgr.Instance.Sdk?.CancelAccount();
    }

    /// <summary>The server doesn't hear of what was changed since the panel opened.</summary>
    public static void OnBtnBackToLoginGameClick() => LoadingSceneComponent.StartLoad("Login");

    /// <summary>The other buttons of the row take the middle.</summary>
    void CloseRow()
    {
        var gap = _SelfTran.Find("GiftCodeBtn")!.Transform.LocalPosition.X - _SelfTran.Find("QuitBtn")!.Transform.LocalPosition.X;
        foreach (var name in (ReadOnlySpan<string>)["KeysBtn", "BackLoginBtn", "QuitBtn"])
            _SelfTran.Find(name)!.Transform.LocalPosition += new Vector3(gap / 2, 0, 0);
    }

    void SetQuality(GraphicQuality quality)
    {
        Options.RefreshGQuality(quality);
        RefreshUIState();
    }

    void ShowAgreement(string name, bool isShown) => _SelfTran.Find($"{name}_View")!.SetActive(isShown);

    void ShowSwitch(string path, bool isOn)
    {
        _SelfTran.Find($"{path}/BtnBg_Enable")!.SetActive(isOn);
        _SelfTran.Find($"{path}/BtnBg_Disable")!.SetActive(!isOn);
    }

    void CheckIfChange()
    {
        foreach (var (id, value) in Options.Values.Except(oldNetOptions))
            NetworkManager.Instance.MapProxy?.ProtoSetSystemSettigRequest(new() { type = id, value = value });
        oldNetOptions = Options.Values;
    }
}
