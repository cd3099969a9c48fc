using Engine;
using Game.ServerCore.pb;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One team in the list: its members, its free places, and the button that joins it.</summary>
public sealed class TeamAddItemCtrl
{
    public const int mBaseMembersCount = 3;

    readonly Table table;

    public TeamAddItemCtrl(SceneObject parent)
    {
        var myRoot = UIUtiliy.Make(PathDef.TeamGroup.TeamAddItemPre, parent);
        table = myRoot.Find<Table>("Table");
        myRoot.Find<Button>("addBtn").Clicked = OnBtnAddClick;
    }

    public long TeamId { get; private set; }

    public void Init(ProtoTeam team)
    {
        TeamId = team.teamId;
        CreatMemberList(team.members);
    }

    void CreatMemberList(List<ProtoTeamMember> members)
    {
        for (var index = 0; index < mBaseMembersCount; index++)
            new TeamMemberHeadItemCtrl(table.Object).InitData(members.ElementAtOrDefault(index));
        table.Reposition();
    }

    void OnBtnAddClick()
    {
        NetworkManager.Instance.LoginProxy?.ProtoJoinTeamRequest(new() { teamId = TeamId });
        StartWait();
    }
}

/// <summary>One place of a team in the list.</summary>
public sealed class TeamMemberHeadItemCtrl(SceneObject parent)
{
    readonly SceneObject myRoot = UIUtiliy.Make(PathDef.TeamGroup.TeamHeadItemPre, parent);

    public long PlayerId { get; private set; }

    public void InitData(ProtoTeamMember? member)
    {
        PlayerId = member?.playerId ?? 0;
        TeamLooks.ShowFace(
            myRoot, "PlayerLogo", member?.roleId ?? 0, member?.playerHairStyle ?? 0, member?.playerHairColorId ?? 0, member?.playerBodyColorId ?? 0,
            member?.head ?? 0);
        TeamLooks.ShowName(myRoot.Find<Label>("PlayerName"), member?.name ?? "");
        myRoot.Find<Label>("PlayerLv").Text = member is null ? "" : LevelTexts.Of(member.level);
        myRoot.Find("LevelBg")!.SetActive(member is not null);
        myRoot.Find("Free")?.SetActive(member is null);
    }

    public void ClearData() => InitData(null);
}
