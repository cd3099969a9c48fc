using SDK;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;

namespace Zell.UI;

partial class LoginFlowSDK
{
    /// <summary>Opens what comes next: the platform's login, the notices or the list of servers.</summary>
    public void OpenNoticeNSvrList()
    {
        if (GameDefine.LoginSDK)
        {
            if (string.IsNullOrWhiteSpace(SdkMgr.Instance.UserToken))
            {
                SdkMgr.Instance.Sdk?.Login();
                return;
            }

            NetData.Instance.LoginInfo = new NetLoginInfo("");
        }

        ShowLoginBtn(false);
        mInput.Object.SetActive(false);
        CloseCurrentPopup();
        if (mbNeedRefreshServerInfo && NetFileMgr.IsServerOpen)
        {
            mbNeedRefreshServerInfo = false;
            NetFileMgr.RefreshServerInfo(mMonoParent);
            WyxGameService.messageBus.Post(UIMsg.NetWait_START);
        }
        else if (NetFileMgr.GameNotices is { Count: > 0 } && (!NetFileMgr.IsServerOpen || _NoticePrompt))
        {
            OpenNotices();
        }
        else
        {
            OpenServerList();
        }
    }

    /// <summary>Opens the notices in place of whatever is open.</summary>
    void OpenNotices()
    {
        CloseCurrentPopup();
        var notices = new NoticeUICtrl(mUIRoot);
        AddCtrl(notices);
        notices.OpenSelf(NetFileMgr.GameNotices ?? []);
        _CurrentPopup = notices;
    }

    private protected void OpenServerList()
    {
        CloseCurrentPopup();
        if (NetFileMgr.ServerList is not { } servers)
            return;

        var list = new ServerListCtrl(mUIRoot);
        list.OpenSelf(servers);
        _CurrentPopup = list;
    }

    void CloseCurrentPopup()
    {
        if (_CurrentPopup is INUICtrl ctrl)
            RemoveCtrl(ctrl);
        _CurrentPopup?.DestroySelf();
        _CurrentPopup = null;
    }
}
