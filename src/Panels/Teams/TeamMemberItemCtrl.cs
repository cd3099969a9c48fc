using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One place of the player's team: a member from head to foot, or the button that invites one.</summary>
public sealed class TeamMemberItemCtrl
{
    const int PortraitSize = 512;

    readonly SceneObject myRoot;
    readonly Picture playerIcon;
    readonly Camera_Common3DUICtrl _Camera3DUICtrl = new();

    /// <summary>The member who stands in the portrait, and in what. While that stays, he doesn't flicker.</summary>
    (long, int, int, int, int, int, int) shown;

    public TeamMemberItemCtrl(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.TeamGroup.TeamMemberItem, parent);
        playerIcon = myRoot.Find<Picture>("MemberIcon");
        myRoot.Find<Button>("RemoveBtn").Clicked = OnBtnRemoveClick;
        myRoot.Find<Button>("InviteBtn").Clicked = OnBtnInviteClick;
    }

    public ProtoTeamMember? MemberInfo { get; private set; }

    static NetData State => NetData.Instance;

    public void Init(NetTeamMember? member, int index)
    {
        if (member is not { Info: { } info, mNetTeamMemberEquips: { } wear } || State.NetTeamDataInfo is not { } team)
        {
            ClearData();
            return;
        }

        // The first stage would stand in the middle of the world map.
        if (MemberInfo is null)
            _Camera3DUICtrl.OpenSelf(PortraitSize, index + 1);
        var looks = (info.playerId, wear.mWeapon, wear.mBag, wear.mHead, wear.mChest, wear.mLeg, wear.mShoes);
        if (MemberInfo is null || looks != shown)
            _Camera3DUICtrl.RestToCharacterInfo(member);
        shown = looks;
        Show(info);
        RestState(info.playerId == team.LeaderId);
    }

    /// <param name="isCaptain">The member is; only he can remove the others.</param>
    public void RestState(bool isCaptain)
    {
        myRoot.Find("CaptainSign")!.SetActive(isCaptain);
        myRoot.Find("RemoveBtn")!.SetActive(!isCaptain && MemberInfo is not null && State.NetTeamDataInfo is { IsCaptain: true });
    }

    public void ClearData()
    {
        _Camera3DUICtrl.DestroyCamera();
        if (myRoot.Missing())
            return;

        Show(null);
        RestState(false);
    }

    static void OnBtnInviteClick()
    {
        if (State.NetTeamDataInfo is not { IsCaptain: true })
        {
            ShowTip("txt_only_team_captain_can_invite");
        }
        else if (State.MainPlayerData is { IsJoinedClan: true })
        {
            NetworkManager.Instance.UIResponseCallBack = new UICallBack();
            NetworkManager.Instance.LoginProxy?.ProtoGentesMembersRequest(new() { page = 1 });
            StartWait();
        }
        else
        {
            new UICallBack().Run([]);
        }
    }

    void Show(ProtoTeamMember? info)
    {
        MemberInfo = info;
        playerIcon.Texture = _Camera3DUICtrl.RenderResult;
        playerIcon.Object.SetActive(info is not null);
        TeamLooks.ShowName(myRoot.Find<Label>("NameLabel"), info?.name ?? "");
        myRoot.Find<Label>("LeveLabel").Text = info is null ? "" : LevelTexts.Of(info.level);
        myRoot.Find("InviteBtn")!.SetActive(info is null);
    }

    void OnBtnRemoveClick()
    {
        NetworkManager.Instance.LoginProxy?.ProtoKickOutMemberRequest(new() { playerId = MemberInfo?.playerId ?? 0 });
        StartWait();
    }

    /// <summary>Opens the list of those who can be invited, once the clan's members are known.</summary>
    public sealed class UICallBack : UIResponseCallBack
    {
        public bool AwaitsMembers => true;

        public void Run()
        {
        }

        public void Run(List<ProtoGentesMember> members)
        {
            if (members.Count > 0 || State.MainPlayerData?.Friends?.isHaveOnLineFriend() == true)
                Post(UIMsg.MsgCode.OpenInviteFriendPanel, members);
            else
                ShowTip("txt_no_onLine_friends");
        }
    }
}
