using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The people whom the captain can invite: the friends who are in, then the members of his clan who are.</summary>
public sealed class TeamInviteFriendPanelCtrl
{
    readonly SceneObject myRoot;
    readonly Table table;
    readonly List<TeamInvitefriendItemCtrl> rows = [];
    List<ProtoGentesMember> mGentsList = [];

    public TeamInviteFriendPanelCtrl(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.TeamGroup.TeamInviteFriendPanel, parent);
        table = myRoot.Find<Table>("ScrollView/Table");
        myRoot.Find<Button>("Mask").Clicked = myRoot.Find<Button>("DoneBtn").Clicked = () => Post(UIMsg.MsgCode.CloseInviteFriendPanel);
    }

    public void OpenSelf(List<ProtoGentesMember> members)
    {
        mGentsList = members;
        CreatFriendList(members);
    }

    public void CloseSelf()
    {
        if (NetworkManager.Instance.UIResponseCallBack is TeamInvitefriendItemCtrl.UICallBack)
            NetworkManager.Instance.UIResponseCallBack = null;
        myRoot.OrNull()?.Destroy();
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg.Code is UIMsg.MsgCode.KickedOutByLeader or UIMsg.MsgCode.BeDeleteByFriend)
            OpenSelf(msg.Code == UIMsg.MsgCode.KickedOutByLeader ? [] : mGentsList);
        else if (msg.Code == UIMsg.MsgCode.RefreshTeamData)
            rows.ForEach(static row => row.RefreshTeam());
    }

    void CreatFriendList(List<ProtoGentesMember> members)
    {
        var player = NetData.Instance.MainPlayerData;
        var friends = player?.Friends?.AllFriendsList ?? [];
        UIUtiliy.ClearEntries(table.Object);
        rows.Clear();
        foreach (var friend in friends.Select(id => player!.Friends!.GetFriendProperty(id)).Where(friend => friend is { IsOnline: true }))
            AddRow().InitData(friend!);
        foreach (var mate in members.Where(mate => mate.state > 0 && mate.playerId != player?.PlayerId && !friends.Contains(mate.playerId)))
            AddRow().InitData(mate);
        myRoot.Find("Nobody")!.SetActive(table.Object.ChildCount == 0);
        table.Reposition();
        myRoot.Find<ScrollView>("ScrollView").ResetPosition();
    }

    TeamInvitefriendItemCtrl AddRow()
    {
        rows.Add(new TeamInvitefriendItemCtrl(table.Object));
        return rows[^1];
    }
}
