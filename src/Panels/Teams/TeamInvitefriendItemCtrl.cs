using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Somebody who can be invited into the team.</summary>
public sealed class TeamInvitefriendItemCtrl
{
    readonly SceneObject myRoot;
    readonly RolePortraits portraits;
    long playerId;

    /// <summary>The row says that he has joined the team.</summary>
    bool isWithUs;

    public TeamInvitefriendItemCtrl(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.TeamGroup.InviteFriendItemPre, parent);
        portraits = new RolePortraits(myRoot, "MemberLogo");
        myRoot.Find<Button>("InviteBtn").Clicked = InviteFriendBtnClick;
    }

    public bool mIsFriend { get; private set; }

    bool IsInTeam => NetData.Instance.NetTeamDataInfo?.CheckIfHaveInSelfTeam(playerId) == true;

    public void InitData(FriendProperty friend) =>
        Show(friend.PlayerId, friend.PlayerName, friend.RoleId, friend.PlayerLevel, true);

    public void InitData(ProtoGentesMember mate) => Show(mate.playerId, mate.playerName, mate.roleId, mate.level, false);

    public void ClearData() => Show(0, "", 0, 0, false);

    /// <summary>The list may have been made anew while the answer was on its way.</summary>
    public void RestInviteState(bool haveInvited)
    {
        myRoot.OrNull()?.Find("InviteBtn")!.SetActive(!haveInvited);
        myRoot.OrNull()?.Find("InvitedSign")!.SetActive(haveInvited);
    }

    /// <summary>Somebody can join or leave while the list is open.</summary>
    public void RefreshTeam()
    {
        if (isWithUs == IsInTeam)
            return;

        isWithUs = IsInTeam;
        RestInviteState(isWithUs);
        myRoot.Find<Label>("InvitedSign/What").Text = isWithUs ? "txt_team_with_you" : "txt_team_invited";
    }

    void Show(long id, string name, int roleId, int level, bool isFriend)
    {
        playerId = id;
        mIsFriend = isFriend;
        if (id == 0)
            portraits.Hide();
        else
            portraits.Show(roleId, id);

        TeamLooks.ShowName(myRoot.Find<Label>("MemberName"), name);
        RestInviteState(false);
        RefreshTeam();

        // Nobody is asked who can't come.
        var opens = LocalData.Instance.MapConfig.GetValueOrDefault(NetData.Instance.NetTeamDataInfo?.MapId ?? 0)?.iOpenLv ?? 0;
        myRoot.Find("InviteBtn")!.SetActive(!isWithUs && level >= opens);
        myRoot.Find<Label>("PlayerLv").Text = id == 0 ? "" : level >= opens ? LevelTexts.Of(level) : LocalData.Instance.Format("txt_team_too_young", level, opens);
    }

    void InviteFriendBtnClick()
    {
        if (WhyNotInvited() is { } refusal)
        {
            ShowTip(refusal);
            return;
        }

        NetworkManager.Instance.UIResponseCallBack = new UICallBack(RestInviteState);
        NetworkManager.Instance.LoginProxy?.ProtoInvitePlayerJoinTeamRequest(new() { playerId = playerId });
        StartWait();
    }

    string? WhyNotInvited()
    {
        var state = NetData.Instance;
        if (IsInTeam)
            return "txt_have_in_your_team";
        if (mIsFriend && state.MainPlayerData?.Friends?.GetFriendProperty(playerId) is { IsOffline: true })
            return "txt_friend_offline";

        return state.NetTeamDataInfo is { mIsMemberFull: true } ? "txt_team_full" : null;
    }

    /// <summary>Marks the row once its invitation has gone out.</summary>
    public sealed class UICallBack(Action<bool> mCallBackDelegate) : UIResponseCallBack
    {
        public void Run() => mCallBackDelegate(true);

        public void Run(List<ProtoGentesMember> members)
        {
        }
    }
}
