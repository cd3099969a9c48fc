using Engine;
using NetFileUtils;
using SDK;
using Wyx.Services;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The frame of a list of servers with the button that goes to the chosen one.</summary>
public abstract class BaseServerListCtrl : ILoginPopup
{
    /// <summary>The number that stands for the player's roles in place of a region.</summary>
    public const int RoleTabIndex = 0;

    /// <summary>The server that was chosen when the list opened.</summary>
    readonly string? chosenBefore = LocalData.Instance.DefaultSvrId;

    private protected BaseServerListCtrl(SceneObject uiRoot)
    {
        _SelfTran = UIUtiliy.Open(PathDef.ServerListPath.ServerLstPanel, uiRoot) ?? new SceneObject("ServerList", uiRoot);
        var choice = _SelfTran.Find<Button>("ChoiceBtn");
        choice.Clicked = OnChoiceClick;
        choice.Object.Get<BackKey>()?.Clicked = Leave;
        choice.Object.Find<Label>("MoveLabel").Text = LocalData.Instance.GetString("txt_buildBox_ChangeTagBtn_Lab");
        _SelfTran.Find<Label>("Title").Text = LocalData.Instance.GetString("txt_Server_Select_List");
    }

    private protected SceneObject _SelfTran { get; }

    public virtual void DestroySelf() => _SelfTran.Destroy();

    public abstract void OpenSelf(IReadOnlyList<GameServerInfo> servers);

    static void OnChoiceClick()
    {
        if (!GameDefine.LoginSDK)
        {
            GoToTheGate();
            return;
        }

        var data = LocalData.Instance;
        Tools.SaveLoginServer(data.DefaultSvrId);
        ShuShuSDKMgr.Instance.Track(
            "server_selection", new() { ["selection_id"] = data.DefaultSvrId, ["selection_name"] = data.DefaultSvrId });
        Post(UIMsg.MsgCode.CloseServerList);
        if (AccountLogin.IsServerUp)
        {
            WyxGameService.messageBus.Post(UIMsg.NetWait_START);
            NetworkManager.Instance.ConnectLogin(data.LoginIP, data.LoginPort);
        }
        else
        {
            AccountLogin.TellMaintenance();
        }
    }

    static void GoToTheGate()
    {
        ServerChoice.AskForAccount();
        Post(UIMsg.MsgCode.CloseServerList);
    }

    /// <summary>The player goes back to the gate, which still leads where it led before he looked around.</summary>
    void Leave()
    {
        if (NetFileMgr.ServerList?.Find(server => $"{server.ServerID}" == chosenBefore) is { } before)
            ServerChoice.Take(before);
        if (GameDefine.LoginSDK)
            Post(UIMsg.MsgCode.ShowLoginBtn);
        else
            GoToTheGate();
    }
}
