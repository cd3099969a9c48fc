using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.UI.ClanParts;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>The player's own clan: its notice, its members, and what his rank lets him do.</summary>
public sealed class ClansInfoWidgetController : ClanView
{
    public const int MemberJobTypeLeader = NetClan.Leader;
    public const int MemberJobTypeViceLeader = NetClan.ViceLeader;
    public const int MemberJobTypeMember = NetClan.Member;

    const int SecondsOfAnHour = 3600;

    /// <summary>So many leave room below them.</summary>
    const int FewMembers = 8;

    readonly SceneObject _UIRoot;
    readonly ClanList list;
    readonly Label _Notice;
    readonly InputField _NoticeInput;
    readonly Label _ClanName;
    readonly Label _LeaderName;
    readonly Label _MemberNumber;
    readonly SceneObject _MsgSign;

    /// <summary>Says below the members how friends come into the clan.</summary>
    readonly SceneObject inviting;
    readonly SceneObject _ExitBtn;
    readonly SceneObject _DeleteBtn;
    readonly SceneObject _ModifyBtn;
    readonly ClanMemberFunctionController _MemberFunc;
    readonly ClanInnerInfoController _InfoPanel;
    List<ClanMemberCellCtrl> _CellList = [];
    long _SelectMemberId;

    public ClansInfoWidgetController(SceneObject uiRoot, SceneObject subWidget) : base(PathDef.Clans.ClansMemberWidget, subWidget)
    {
        _UIRoot = uiRoot;
        list = new ClanList(_SelfTran, "Right/ClansScrollView");
        list.TurnPages(() => MyClan?.PrevMemberPage() ?? false, () => MyClan?.NextMemberPage() ?? false);
        _Notice = _SelfTran.Find<Label>("Left/Notice");
        _NoticeInput = _SelfTran.Find<InputField>("Left/NoticeInput");
        _ClanName = _SelfTran.Find<Label>("Left/ClansName");
        _LeaderName = _SelfTran.Find<Label>("Left/LeaderName");
        _MemberNumber = _SelfTran.Find<Label>("Left/MemberNumber");
        _ExitBtn = _SelfTran.Bind("Left/ExitBtn", ExitClanClick);
        _DeleteBtn = _SelfTran.Bind("Left/DeleteBtn", DeleteClanClick);
        _ModifyBtn = _SelfTran.Bind("Left/ModifyBtn", ModifyNoticeClick);
        _MsgSign = _SelfTran.Bind("Left/ApplyMsgBtn", OpenApplyMsgClick).Find<Sprite>("ApplyMsgSign").Object;
        inviting = _SelfTran.Find<Label>("Right/Inviting").Object;
        _MemberFunc = new ClanMemberFunctionController(uiRoot, _SelfTran.Find("MemberFunction")!);
        _InfoPanel = new ClanInnerInfoController(_SelfTran.Find("InnerInfo")!);
    }

    /// <summary>Somebody who waits at the door comes before all else.</summary>
    public override void OpenSelf()
    {
        if (MyClan is not { } clan)
            return;

        ResetContent(clan, true);
        if (clan.MyPosition != MemberJobTypeMember && NetData.Instance.MainPlayerData is { HasNewClanJoinMsg: true })
            ClanInnerInfoController.AskForApplications();
    }

    public override void CloseSelf()
    {
        base.CloseSelf();
        MyClan?.ClearLogPage();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        if (MyClan is not { } clan)
            return;

        switch (msg.Code)
        {
            case Code.OpenApplyJoinList:
                _InfoPanel.OpenSelf();
                _MsgSign.SetActive(false);
                break;
            case Code.SelectClanMember:
                Select((long)msg.Data!, clan);
                break;
            case Code.RefreshMemberList:
                ResetContent(clan, false);
                break;
            case Code.ReceiveNewJoinApplyMsg when _InfoPanel.ShowsApplications:
                ClanInnerInfoController.AskForApplications();
                break;
            case Code.ReceiveNewJoinApplyMsg:
                _MsgSign.SetActive(true);
                break;
            case Code.TransforPositionSuccess or Code.SetMemberPositionSuccess:
                _MemberFunc.CloseUIClick();
                _CellList.ForEach(cell => cell.RefreshJob());
                ShowFacts(clan);
                RefreshBtnState(clan);
                break;
            case Code.ModifyNotice:
                _NoticeInput.Text = clan.Notice;
                RefreshBtnState(clan);
                break;
            case Code.ClearJoinApplyMsg:
                _InfoPanel.CloseUI();
                break;
            case Code.DealJoinApply when msg.Data is ClansDealJoinApplyData { mApplyId: >= 1 } decision && _InfoPanel.IsOpen:
                _InfoPanel.DealJoinApply(decision);
                ShowFacts(clan);
                break;
            case Code.OpenClansInfoWeight:
                _InfoPanel.OpenSelf();
                break;
        }
    }

    static void OpenApplyMsgClick() => ClanInnerInfoController.AskForApplications();

    void ResetContent(NetClan clan, bool isInitial)
    {
        ShowFacts(clan);
        _CellList = list.Fill(
            PathDef.Clans.ClansMemberCell, clan.GetMembers(), (cell, member) => new ClanMemberCellCtrl(cell, member), !isInitial);
        MarkSelected();
        RefreshBtnState(clan);
    }

    void ShowFacts(NetClan clan)
    {
        _ClanName.Plain = CutName(clan.Name);
        _LeaderName.Plain = Tables.GetString("txt_ClansMember_Left_LeaderLable") + CutName(clan.LeaderName);
        _MemberNumber.Text = Tables.GetString("txt_ClansMember_Left_MemberLabel") + Share(clan.MemberCount, clan.MaxMemberCount);
    }

    /// <summary>A notice that is being written is left alone: the list also changes when others come and go.</summary>
    void RefreshBtnState(NetClan clan)
    {
        var leads = clan.MyPosition == MemberJobTypeLeader;
        var mayWrite = clan.MyPosition != MemberJobTypeMember;
        _ExitBtn.SetActive(!leads);
        _DeleteBtn.SetActive(leads);
        _ModifyBtn.SetActive(mayWrite);
        _NoticeInput.Object.SetActive(mayWrite);
        _Notice.Plain = mayWrite ? "" : CutNotice(clan.Notice);
        if (!_NoticeInput.IsSelected)
            _NoticeInput.Text = clan.Notice;
        _MsgSign.SetActive(NetData.Instance.MainPlayerData is { HasNewClanJoinMsg: true });
        inviting.SetActive(mayWrite && clan.MemberCount < Math.Min(clan.MaxMemberCount, FewMembers));
    }

    void Select(long memberId, NetClan clan)
    {
        _SelectMemberId = memberId;
        MarkSelected();
        if (_CellList.Find(cell => cell.MemberId == memberId) is { } row)
            _MemberFunc.ShowMemberFunc(
                memberId, row.MemberName, row.MemberType, clan.MyPosition, row.SelfTran.Transform.Position, row.CanImpeach);
    }

    void MarkSelected()
    {
        if (_SelectMemberId > 0)
            _CellList.ForEach(cell => cell.SelectEffect(cell.MemberId == _SelectMemberId));
    }

    void ExitClanClick() => UIPopUpMessage.ShowMsgYesNo(
        _UIRoot, Tables.Format("txt_exit_clan", Tables.Globals.QuitClanWaitTime / SecondsOfAnHour),
        () => Lobby?.ProtoExitGentesRequest(new()));

    void DeleteClanClick()
    {
        if (MyClan is { MemberCount: >= 2 })
        {
            ShowTip("txt_exit_leader_clan");
            return;
        }

        UIPopUpMessage.ShowMsgYesNo(_UIRoot, Tables.GetString("txt_exit_sure_clan"), () =>
        {
            Lobby?.ProtoDissolveGentesRequest(new());
            StartWait();
        });
    }

    void ModifyNoticeClick()
    {
        if (CheckInput(_NoticeInput, LocalData.ClanNoticeMax, "txt_clan_notice_too_long") is { } notice)
            Lobby?.ProtoChangeGentesNoticeMessageRequest(new() { notice = notice });
    }
}
