using Engine;
using Game.ServerCore.pb;
using Zell.Messages;

namespace Zell.UI;

partial class MapPanelCtrl
{
    [NotCopied] readonly Queue<ProtoTeamJoinInvitation> TeamJoinInvitations = [];
    [NotCopied] InviteSelfToTeamCtrl? currentInvite;
    [NotCopied] MainTeamPanelController? MainTeamPanel;
    [NotCopied] MyTeamPanelController? MyTeamPanel;

    /// <summary>The list of teams and the player's own take turns; invitations are shown one after the other.</summary>
    void RouteTeams(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.OpenMainTeamPanel when _QuitPanel is null:
                OpenTeamList((List<ProtoTeam>)msg.Data!);
                break;
            case UIMsg.MsgCode.CloseMainTeamPanel:
                CloseTeamList();
                break;
            case UIMsg.MsgCode.OpenMyTeamPanel when _QuitPanel is null && (bool)msg.Data!:
                OpenMyTeam();
                break;
            case UIMsg.MsgCode.OpenMyTeamPanel when !(bool)msg.Data!:
            case UIMsg.MsgCode.ExitTeam:
                CloseMyTeam();
                break;
            case UIMsg.MsgCode.InviteSelfToTeam when msg.Data is ProtoTeamJoinInvitation invitation && !IsAsked(invitation.teamId):
                TeamJoinInvitations.Enqueue(invitation);
                ShowNextInvitation();
                break;
            case UIMsg.MsgCode.RefuseInvitedBack:
                currentInvite = null;
                ShowNextInvitation();
                break;
            case UIMsg.MsgCode.AgreeInvitedBack:
                currentInvite = null;
                TeamJoinInvitations.Clear();
                break;
            case UIMsg.MsgCode.ShowCreatTeamRequestPanel:
                AddCtrl(new CreatTeamLimitedCtrl(UITransform));
                break;
        }
    }

    /// <summary>Who is impatient asks twice.</summary>
    bool IsAsked(long teamId) => currentInvite?.TeamId == teamId || TeamJoinInvitations.Any(invitation => invitation.teamId == teamId);

    void OpenTeamList(List<ProtoTeam> teams)
    {
        CloseMyTeam();
        if (MainTeamPanel is null)
            AddCtrl(MainTeamPanel = new MainTeamPanelController(UITransform));
        MainTeamPanel.OpenSelf(teams);
    }

    void CloseTeamList()
    {
        if (MainTeamPanel is not { } panel)
            return;

        MainTeamPanel = null;
        panel.CloseSelf();
        RemoveCtrl(panel);
    }

    void OpenMyTeam()
    {
        Post(UIMsg.MsgCode.CloseDrawingNotice);
        CloseTeamList();
        Post(UIMsg.MsgCode.ShowDiaryPanel, false);

        // Whoever has found a team by himself goes with no other.
        TeamJoinInvitations.Clear();
        currentInvite?.RefuseBtnClick();
        if (MyTeamPanel is null)
            AddCtrl(MyTeamPanel = new MyTeamPanelController(UITransform));
        MyTeamPanel.OpenSelf();
    }

    void CloseMyTeam()
    {
        if (MyTeamPanel is not { } panel)
            return;

        MyTeamPanel = null;
        panel.CloseSelf();
        RemoveCtrl(panel);
    }

    void ShowNextInvitation()
    {
        if (currentInvite is not null || !TeamJoinInvitations.TryDequeue(out var invitation))
            return;

        currentInvite = new InviteSelfToTeamCtrl(UITransform);
        currentInvite.OpenSelf(invitation);
    }
}
