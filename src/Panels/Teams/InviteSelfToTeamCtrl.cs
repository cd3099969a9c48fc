using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Asks whether the player joins somebody's team. A player who lets the bar run out has refused.</summary>
public sealed class InviteSelfToTeamCtrl
{
    const float AnswerTime = 10;
    const int Agree = 1;
    const int Refuse = 2;

    /// <summary>Seconds in which a click was still meant for what the question has just covered.</summary>
    const double Reaction = 0.6;

    readonly SceneObject myRoot;
    readonly TweenWidth tweenWidth;
    readonly double since = Time.Now;

    public InviteSelfToTeamCtrl(SceneObject uiRoot)
    {
        myRoot = UIUtiliy.Make(PathDef.TeamGroup.InviteSelfTeamToMapPre, uiRoot);
        tweenWidth = myRoot.Find<TweenWidth>("widget/ProgressBar/force");
        tweenWidth.Enabled = false;
        tweenWidth.Duration = AnswerTime;
        myRoot.Find<Button>("widget/RefuseBtn").Clicked = () => Choose(RefuseBtnClick);
        myRoot.Find<Button>("widget/AgreeBtn").Clicked = () => Choose(AgreeBtnClick);
    }

    public long TeamId { get; private set; }

    /// <summary>An invitation to an unknown map is refused at once, so that the next one is shown.</summary>
    public void OpenSelf(ProtoTeamJoinInvitation invitation)
    {
        TeamId = invitation.teamId;
        if (!LocalData.Instance.MapConfig.TryGetValue(invitation.dungeonId, out var map))
        {
            RefuseBtnClick();
            return;
        }

        myRoot.Find<Label>("widget/Label").Text =
            LocalData.Instance.Format("txt_invite_to_team", TeamLooks.Plain(invitation.name), map.sMapName);
        myRoot.Find<TweenPosition>("widget").PlayForward();
        tweenWidth.Finished.Add(AddOnFinish);
        tweenWidth.PlayForward();
    }

    public void CloseSelf()
    {
        tweenWidth.Finished.Clear();
        myRoot.Destroy();
    }

    public void RefuseBtnClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.RefuseInvitedBack);
        Answer(Refuse);
    }

    void Choose(Action answer)
    {
        if (Time.Now - since > Reaction)
            answer();
    }

    void AddOnFinish() => RefuseBtnClick();

    void AgreeBtnClick()
    {
        CloseSelf();
        Post(UIMsg.MsgCode.AgreeInvitedBack);
        if (NetData.Instance.MainPlayerData?.CurMapState is { state: not NetPlayerMapState.Arrived })
            ShowTip("txt_not_arrived_teamMap");
        else if (NetData.Instance.NetTeamDataInfo is not null)
            ShowTip("txt_have_in_team");
        else
            Answer(Agree);
    }

    void Answer(int dealType)
    {
        NetworkManager.Instance.LoginProxy?.ProtoDealJoinTeamInvitationRequest(new() { dealType = dealType, teamId = TeamId });
        StartWait();
    }
}
