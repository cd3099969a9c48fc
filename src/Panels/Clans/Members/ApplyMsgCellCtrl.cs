using Engine;
using Zell.GameData;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>One application, with the two answers to it or the one that was given.</summary>
public sealed class ApplyMsgCellCtrl
{
    const int AgreeJoinClans = ClanJoinApplyLogData.ParamAgree;
    const int DisagreeJoinClans = ClanJoinApplyLogData.ParamDisagree;

    readonly Label _HandleMsg;
    readonly SceneObject _AgreeBtn;
    readonly SceneObject _DisagreeBtn;

    public ApplyMsgCellCtrl(SceneObject cell, ClanJoinApplyLogData application)
    {
        PlayerId = application.mPlayerId;
        _HandleMsg = cell.Find<Label>("HandleMessage");
        _AgreeBtn = cell.Bind("AgreeBtn", AgreeJoinClick);
        _DisagreeBtn = cell.Bind("DisagreeBtn", DisagreeJoinClick);
        ShowPerson(cell, "Member", "MemberLevel", (PlayerId, application.mRoleId, application.mPlayerName, application.mPlayerLevel));
        Offer(MyClan?.MyPosition != NetClan.Member);
        if (application.mParam != 0)
            RefreshJoinApply(application.mParam);
    }

    public long PlayerId { get; }

    public void RefreshJoinApply(int dealType)
    {
        Offer(false);
        _HandleMsg.Text = Tables.GetString(dealType == AgreeJoinClans ? "txt_log_agree" : "txt_log_disagree");
    }

    void Offer(bool isOffered)
    {
        _AgreeBtn.SetActive(isOffered);
        _DisagreeBtn.SetActive(isOffered);
    }

    void AgreeJoinClick()
    {
        if (MyClan is { } clan && clan.MemberCount < clan.MaxMemberCount)
            Decide(AgreeJoinClans);
        else
            ShowTip("txt_clan_member_full");
    }

    void DisagreeJoinClick() => Decide(DisagreeJoinClans);

    void Decide(int dealType) => Lobby?.ProtoDealJoinGentesApplicationRequest(new() { applyId = PlayerId, dealType = dealType });
}
