using Engine;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The interface of the first scene: from the update of the game's files to the gate of a server.</summary>
[Element("LoginUI")]
public sealed class LoginUICtrller : NUIController
{
    const string MusicKey = "vrsk_BGM_Enable";

    NLoginLineupPanel? _LoginLineupPanel;
    NUISubController? mLoginFlow;
    SceneObject? mOpenBgmBtn;
    SceneObject? mMuteBgmBtn;
    Label? mVersionMumber;

    protected override void OnAwake()
    {
        base.OnAwake();
        LocalData.Instance.InitInternalStr();
        NetData.Instance.ClearAllCache();

        // A lost link that was being mended would lead back into the game.
        NetData.Instance.LoginInfo = null;
        NServerAnouncement.Forget();
        NetworkManager.Instance.Initialize();
        foreach (var name in (ReadOnlySpan<string>)["LoginBtn", "Input", "AgeTipPop", "VersionState"])
            UITransform.Find(name)?.SetActive(false);
        BindAgeNote();
        SetDepth("ChangeID/Open", 31);
        mOpenBgmBtn = BindSound("SoundBtn/Open", 30, OpenBgmSound);
        mMuteBgmBtn = BindSound("SoundBtn/Mute", 31, MuteBgmSound);
        mVersionMumber = UITransform.Find("version number")?.Get<Label>();
        var music = Settings.Current.GetText(MusicKey);
        SetSound(string.IsNullOrWhiteSpace(music) || (bool.TryParse(music, out var isOn) && isOn));
        mLoginFlow = new LoginFlowSDKTest(this, UITransform);
        AddCtrl(mLoginFlow);
        BackKeys.Current.Unused += OnEscape;
    }

    /// <summary>On a later visit the files are up to date already.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        Screen.Current.StaysOn = true;
        if (NetFileMgr.CurState != NetFileMgrState.Successed)
            return;

        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.OnSetFileVersion, NetFileMgr.CurrVersion));
        WyxGameService.messageBus.Post(new UIMsg(UIMsg.MsgCode.NetGameFileVerified));
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.Update();
    }

    protected override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case UIMsg.MsgCode.OnLoginScene:
                WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
                LoadingSceneComponent.StartLoad(LoadingConfig.selectRole);
                break;
            case UIMsg.MsgCode.OnSetFileVersion:
                mVersionMumber?.Text = $"v{msg.Data}";
                break;
            case UIMsg.MsgCode.CloseLoginLineup:
                CloseQueue();
                NetworkManager.Instance.Initialize();
                break;
            case UIMsg.MsgCode.NetGameFileVerified when NetworkManager.Instance.IsLobbyCalled:
                // The wait for the lobby has run out, and the player is back at the list.
                NetworkManager.Instance.Initialize();
                break;
            case UIMsg.MsgCode.OnLoginTicketRecv:
                ShowQueue();
                break;
        }
    }

    protected override void OnObjDestroy()
    {
        base.OnObjDestroy();
        BackKeys.Current.Unused -= OnEscape;
        Screen.Current.StaysOn = false;
        NetFileMgr.OnFinished();
        ResourceManager.Instance.CleanUp();
    }

    protected override void OnAppQuit()
    {
        if (NetworkManager.Instance.IsInitialized)
            NetworkManager.Instance.CleanUp();
    }

    /// <summary>
    /// On a phone, every root asks when the back key is pressed. A key also ends the first picture, which is no wish to leave.
    /// </summary>
    void OnEscape()
    {
        if (Device.Current.Kind == DeviceKind.Desktop && UITransform.Find("SplashScreen") is not { ActiveSelf: true })
            ShowQuitAppMsg();
    }

    void BindAgeNote()
    {
        var note = UITransform.Find("AgeTipPop");
        UITransform.Find("AgeTip")?.Get<Button>()?.Clicked = () => note?.SetActive(true);
        note?.Find("Bg/CloseBtn")?.Get<Button>()?.Clicked = () => note.SetActive(false);
    }

    SceneObject? BindSound(string path, int depth, Action clicked)
    {
        SetDepth(path, depth);
        var button = UITransform.Find(path);
        button?.Get<Button>()?.Clicked = clicked;
        return button;
    }

    void SetDepth(string path, int depth) => UITransform.Find(path)?.Get<Sprite>()?.Depth = depth;

    /// <summary>Each button shows how the music is, and a click turns it the other way.</summary>
    void OpenBgmSound() => SetSound(false);

    void MuteBgmSound() => SetSound(true);

    void SetSound(bool isOpen)
    {
        mOpenBgmBtn?.SetActive(isOpen);
        mMuteBgmBtn?.SetActive(!isOpen);
        SceneBGMPlayer.Instance.Enable(isOpen);
    }

    void ShowQueue()
    {
        if (_LoginLineupPanel is { IsOpen: true })
        {
            _LoginLineupPanel.ResetContent();
            return;
        }

        _LoginLineupPanel = new NLoginLineupPanel(UITransform);
        AddCtrl(_LoginLineupPanel);
    }

    void CloseQueue()
    {
        if (_LoginLineupPanel is null)
            return;

        RemoveCtrl(_LoginLineupPanel);
        _LoginLineupPanel = null;
    }
}
