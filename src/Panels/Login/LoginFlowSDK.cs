using Engine;
using SDK;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Leads the player from the update over the platform's login, the notices and the list of servers to the gate.</summary>
public partial class LoginFlowSDK : NUISubController
{
    readonly SceneObject mUIRoot;
    readonly SceneObject _LoginBtn;
    readonly SceneObject? go_TapUpdate;
    readonly NGameFileUpgradeState _GameFileUpgradeState;
    readonly Component mMonoParent;
    readonly bool _NoticePrompt;
    ILoginPopup? _CurrentPopup;
    bool mbNeedRefreshServerInfo;

    /// <param name="parent">The component on which the update runs.</param>
    /// <param name="uiroot">The interface of the login scene.</param>
    public LoginFlowSDK(Component parent, SceneObject uiroot)
    {
        mMonoParent = parent;
        mUIRoot = uiroot;
        mInput = uiroot.Find<InputField>("Input");
        go_TapUpdate = uiroot.Find("ReleaseNotes");
        var enter = uiroot.Find<Button>("LoginBtn");
        _LoginBtn = enter.Object;
        _LoginBtn.Find<Label>("Label").Text = LocalData.Instance.GetInternalStr("enter_game");
        enter.Clicked = OnBtnClick;
        Bind("ChangeID/Open", ChangeIDBtnClick, GameDefine.LoginSDK);
        Bind("ServiceBtn/service", OnServiceClick, SdkMgr.Instance.Sdk is not null);
        _LoginBtn.SetActive(false);
        _GameFileUpgradeState = new NGameFileUpgradeState(uiroot.Find("VersionState")!);
        AddCtrl(_GameFileUpgradeState);
        _GameFileUpgradeState.SetActive(true);
        _NoticePrompt = !NoticeUICtrl.IsHiddenToday;
        AndroidPermissionMgr.InitPermission();
        if (NetFileMgr.CurState == NetFileMgrState.None)
            NetFileMgr.InitFileSystem(parent);
        else
            mbNeedRefreshServerInfo = true;
        go_TapUpdate?.SetActive(SdkMgr.Instance is { TapUpdate: true, TapUpdateState: ETapUpdateState.Succeed });
    }

    /// <summary>Where an account is typed.</summary>
    protected InputField mInput { get; }

    public override void OnUpdate()
    {
        base.OnUpdate();
        NetFileMgr.OnUpdate(mMonoParent);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        switch (msg.Code)
        {
            case UIMsg.MsgCode.OpenNotice:
                OpenNotices();
                break;
            case UIMsg.MsgCode.OpenTapUpdate when go_TapUpdate is not null:
                AddCtrl(new TapUpdateUICtrl(mMonoParent, go_TapUpdate));
                break;
            case UIMsg.MsgCode.OnInitFilesystemFailed:
                NetFileMgr.RetryGetVersion(mMonoParent);
                break;
            case UIMsg.MsgCode.CloseSvrNotice:
                OpenServerList();
                break;
            case UIMsg.MsgCode.CloseServerList:
                CloseCurrentPopup();
                break;
            case UIMsg.MsgCode.CloseLoginLineup:
                OpenNoticeNSvrList();
                break;
            case UIMsg.MsgCode.NetGameFileVerified:
                OnUpdated();
                break;
            case UIMsg.MsgCode.RefreshSvrNoticeDone:
                OpenNoticeNSvrList();
                WyxGameService.messageBus.Post(UIMsg.NetWait_FINISH);
                break;
            case UIMsg.MsgCode.ShowLoginBtn:
                ShowLoginBtn(true);
                CloseCurrentPopup();
                break;
            case UIMsg.MsgCode.SDKLoginSuccessed:
                mbNeedRefreshServerInfo = true;
                if (NetFileMgr.CurState == NetFileMgrState.Successed)
                    OpenNoticeNSvrList();
                break;
        }
    }

    protected virtual void OnBtnClick()
    {
        if (!GameDefine.LoginSDK)
            MyLog.LogError("SDK并未初始化就点击进入游戏!");
        else
            OpenNoticeNSvrList();
    }

    protected void ShowLoginBtn(bool isShown) => _LoginBtn.SetActive(isShown);

    /// <summary>What only a platform can do isn't offered without one.</summary>
    void Bind(string path, Action clicked, bool isOffered)
    {
        var button = mUIRoot.Find<Button>(path);
        button.Clicked = clicked;
        button.Object.SetActive(isOffered);
    }

    /// <summary>The game's files are up to date, or the player has come back.</summary>
    void OnUpdated()
    {
        _GameFileUpgradeState.SetActive(false);
        var platform = SdkMgr.Instance;
        if (platform.CheckTapChannel() && platform.TapUpdate)
        {
            Post(UIMsg.MsgCode.OpenTapUpdate);
        }
        else if (GameDefine.LoginSDK && platform.UserToken is null)
        {
            ShowLoginBtn(true);
            platform.Sdk?.Login();
        }
        else
        {
            OpenNoticeNSvrList();
        }
    }

    void ChangeIDBtnClick() => UIPopUpMessage.ShowMsgYesNo(mUIRoot, "是否退出当前账号？", () =>
    {
        if (!GameDefine.LoginSDK || NetFileMgr.CurState != NetFileMgrState.Successed)
            return;

        ShuShuSDKMgr.Instance.Track("change_account");
        SdkMgr.Instance.Logout();
        ShowLoginBtn(true);
        CloseCurrentPopup();
        SdkMgr.Instance.Sdk?.Login();
    });

    static void OnServiceClick()
    {
        if (SdkMgr.Instance.Sdk is null)
            return;

        SdkMgr.Instance.Service();
        Post(UIMsg.MsgCode.ShowTipMsg, LocalData.Instance.GetString("txt_customer_no_vx"));
    }
}
