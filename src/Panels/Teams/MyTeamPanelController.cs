using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The player's own team: three places, and the ways into the dungeon and out of the team.</summary>
public sealed class MyTeamPanelController : INUICtrlMsg
{
    readonly SceneObject myRoot;
    readonly List<TeamMemberItemCtrl> itemList = [];
    TeamInviteFriendPanelCtrl? TeamInviteFriendPanel;

    public MyTeamPanelController(SceneObject uiRoot)
    {
        myRoot = UIUtiliy.Make(PathDef.TeamGroup.MyTeam, uiRoot);
        myRoot.Find<Button>("CloseBtn").Clicked = () => Post(UIMsg.MsgCode.OpenMyTeamPanel, false);
        myRoot.Find<Button>("btnEnterMap").Clicked = OnBtnEnterMapClick;
        myRoot.Find<Button>("btnExitTeam").Clicked = OnBtnExitTeamClixk;
        CreatTeamMemberList();
    }

    static NetTeamData? Team => NetData.Instance.NetTeamDataInfo;

    public void OpenSelf()
    {
        myRoot.Find("btnEnterMap")!.SetActive(Team is { IsCaptain: true });
        for (var index = 0; index < itemList.Count; index++)
            itemList[index].Init(Team?.lMembers.ElementAtOrDefault(index), index);
    }

    public void CloseSelf()
    {
        CloseInvitations();
        Clear3DUI();
        myRoot.OrNull()?.Destroy();
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshTeamData:
                OpenSelf();
                break;
            case UIMsg.MsgCode.OpenInviteFriendPanel:
                (TeamInviteFriendPanel ??= new TeamInviteFriendPanelCtrl(myRoot)).OpenSelf((List<ProtoGentesMember>)msg.Data!);
                break;
            case UIMsg.MsgCode.CloseInviteFriendPanel:
                CloseInvitations();
                break;
        }

        TeamInviteFriendPanel?.ProcessMsg(msg);
    }

    public void OnUpdate()
    {
    }

    static void OnBtnEnterMapClick()
    {
        if (Team is not { TeamId: not 0 } team)
            return;

        NetworkManager.Instance.LoginProxy?.C2SApplyEnterMap(team.MapId);
        StartWait();
    }

    static void OnBtnExitTeamClixk()
    {
        NetworkManager.Instance.LoginProxy?.ProtoOutTeamRequest(new());
        StartWait();
    }

    void CreatTeamMemberList()
    {
        var table = myRoot.Find<Table>("ScrollView/Table");
        for (var index = 0; index < TeamAddItemCtrl.mBaseMembersCount; index++)
            itemList.Add(new TeamMemberItemCtrl(table.Object));
        table.Reposition();
        myRoot.Find<ScrollView>("ScrollView").ResetPosition();
    }

    void Clear3DUI() => itemList.ForEach(item => item.ClearData());

    void CloseInvitations()
    {
        TeamInviteFriendPanel?.CloseSelf();
        TeamInviteFriendPanel = null;
    }
}
