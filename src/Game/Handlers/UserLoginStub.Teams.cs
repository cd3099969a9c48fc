/*
 * Turns the lobby server's team messages into changes of the one team object kept in NetData, then
 * posts UI messages so that panels open, refresh or close. Team is changed before the post, so
 * whoever reads it on hearing the message finds the new data. A team arrives by creating, joining,
 * accepting an invitation or an update, and goes when the player leaves or is kicked out.
 */
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;

namespace Zell.Network;

partial class UserLoginStub
{
    /// <summary>
    /// Null means that the player has no team; handlers test it to choose between making, updating
    /// and ignoring.
    /// </summary>
    static NetTeamData? Team { get => NetData.Instance.NetTeamDataInfo; set => NetData.Instance.NetTeamDataInfo = value; }

    protected override void OnProtoCreateTeamResponse(PBCMD code, ProtoCreateTeamResponse ret)
    {
        EndWait();
        OpenTeam(ret.team);
    }

    protected override void OnProtoInvitePlayerJoinTeamResponse(PBCMD code, ProtoInvitePlayerJoinTeamResponse ret)
    {
        EndWait();
        var next = NetworkManager.Instance.UIResponseCallBack;
        // Taken and cleared before the result is looked at, so a refused invitation drops the
        // callback too and a later response can't run it.
        NetworkManager.Instance.UIResponseCallBack = null;
        ShowTip(ret.suc ? "txt_invite_request_success" : "txt_invite_request_fail");
        if (ret.suc)
            next?.Run();
    }

    protected override void OnProtoJoinTeamInvitationResponse(PBCMD code, ProtoJoinTeamInvitationResponse ret)
    {
        EndWait();
        Post(UIMsg.MsgCode.InviteSelfToTeam, ret.invitation);
    }

    protected override void OnProtoDealJoinTeamInvitationResponse(PBCMD code, ProtoDealJoinTeamInvitationResponse ret)
    {
        EndWait();
        // An answer that comes when the player already has a team must not replace it.
        if (Team is not null || ret.team is null)
            return;

        Team = new NetTeamData(ret.team);
        Team.RequestChangeEquips();
        Post(UIMsg.MsgCode.OpenMyTeamPanel, true);
    }

    protected override void OnProtoJoinTeamResponse(PBCMD code, ProtoJoinTeamResponse ret)
    {
        EndWait();
        if (ret.suc)
        {
            OpenTeam(ret.team);
            return;
        }

        ShowTip("txt_this_team_none");
        // The answer to this search arrives in OnProtoSearchTeamResponse, which opens the list of
        // teams. Without player data it asks for dungeon 0.
        NetworkManager.Instance.LoginProxy?.ProtoSearchTeamRequest(new() { dungeonId = NetData.Instance.MainPlayerData?.CurMapId ?? 0 });
    }

    protected override void OnProtoKickOutMemberResponse(PBCMD code, ProtoKickOutMemberResponse ret)
    {
        EndWait();
        Team = null;
        Post(UIMsg.MsgCode.OpenMyTeamPanel, false);
        ShowTip("txt_kickOut_by_Teamleader");
    }

    protected override void OnProtoUpdateTeamResponse(PBCMD code, ProtoUpdateTeamResponse ret)
    {
        EndWait();
        if (ret.team is null)
            return;

        // A known team is changed in place, so whoever holds the object goes on seeing current
        // data.
        if (Team is { } team)
            team.ResetTeamData(ret.team);
        else
            Team = new NetTeamData(ret.team);
        Post(UIMsg.MsgCode.RefreshTeamData);
    }

    protected override void OnProtoTeamMemberEquipChangeUpdateResponse(PBCMD code, ProtoTeamMemberEquipChangeUpdateResponse ret)
    {
        if (Team is not { } team)
            return;

        team.RefreshMemberEquips(ret.memberId, ret.equips);
        Post(UIMsg.MsgCode.RefreshTeamData);
    }

    protected override void OnProtoSearchTeamResponse(PBCMD code, ProtoSearchTeamResponse ret)
    {
        EndWait();
        Post(UIMsg.MsgCode.OpenMainTeamPanel, ret.team);
    }

    protected override void OnProtoOutTeamResponse(PBCMD code, ProtoOutTeamResponse ret)
    {
        EndWait();
        var next = NetworkManager.Instance.UIResponseCallBack;
        NetworkManager.Instance.UIResponseCallBack = null;
        if (!ret.suc)
            return;

        // The callback runs while Team is still set; only then is it cleared and the exit
        // announced. On refusal the team stays.
        next?.Run();
        Team = null;
        Post(UIMsg.MsgCode.ExitTeam);
    }

    protected override void OnProtoEnterTeamDungeonResponse(PBCMD code, ProtoEnterTeamDungeonResponse ret)
    {
        // A team whose id is 0 counts as none here.
        if (Team is { TeamId: not 0 })
            NetData.Instance.AllTeamMapStateDatas?.Refresh(ret.enterTime);
    }

    protected override void OnProtoTeamDungeonMapAwaitResponse(PBCMD code, ProtoTeamDungeonMapAwaitResponse ret) =>
        Post(UIMsg.MsgCode.RefreshWaitTeamMembers, ret);

    static void OpenTeam(ProtoTeam? team)
    {
        if (team is not null)
        {
            Team = new NetTeamData(team);
            Post(UIMsg.MsgCode.OpenMyTeamPanel, true);
        }

        // Stands outside the check, so with no team in the answer no panel opens, but a team
        // already held still asks for its equipment.
        Team?.RequestChangeEquips();
    }
}
