using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using Code = Zell.Messages.UIMsg.MsgCode;

namespace Zell.UI;

/// <summary>What the members ask each other for. The player gives here, asks here, and collects what he was given.</summary>
public sealed class ClansDonationWidgetController : ClanView
{
    readonly ClanList list;
    readonly SceneObject _NoDataLabel;
    List<DonateProgressCellCtrl> _CellList = [];
    DonatePublishCtrl? _DonationPublish;
    DonateLogCtrl? _DonationLog;
    ClansDonatePopupCtrl? _DonatePopup;

    public ClansDonationWidgetController(SceneObject subWidget) : base(PathDef.Clans.ClansDonationWidget, subWidget)
    {
        list = new ClanList(_SelfTran, "ClansScrollView");
        list.TurnPages(() => Gifts.PrevDonationPage(), () => Gifts.NextDonationPage());
        _NoDataLabel = _SelfTran.Find<Label>("NoDataLabel").Object;
        _SelfTran.Bind("DonatePublishBtn", OpenDonatePublish);
        _SelfTran.Bind("DonateLogBtn", OpenDonateRecord);
    }

    static ClansManager Gifts => ClansManager.Instance;

    static bool HasWished => Gifts.GetSelfPublishDonate() is { } mine && !ClansManager.HaveNewPublishDonateChance(mine.time);

    /// <summary>Shows what was last known until the first page has come again.</summary>
    public override void OpenSelf()
    {
        ResetDonateList();
        Gifts.FirstGetDonateList();
        if (Gifts.NewDonate)
            OpenDonateRecord();
    }

    public override void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case Code.RefreshDonation:
                _CellList.ForEach(cell => cell.Refresh());
                _DonatePopup?.ClosePublish();
                _DonatePopup = null;
                break;
            case Code.ClanUpdateDepot or Code.OnReplaceEquip:
                _CellList.ForEach(cell => cell.Refresh());
                break;
            case Code.GetDonationList:
                ResetDonateList();
                break;
            case Code.GetDonationObtainList:
                _DonationLog?.RefreshObtainDonate();
                break;
            case Code.GetDonationLogs:
                _DonationLog?.RefreshDonationLogs();
                break;
            case Code.RefreshOneContributeReceive:
                _DonationLog?.ContributeSuccess((string)msg.Data!);
                break;
            case Code.PublishDonateSuccess:
                _DonationPublish?.ClosePublish();
                _DonationPublish = null;
                ShowWish();
                break;
            case Code.OnClanMemberDonate:
                _DonatePopup = new ClansDonatePopupCtrl(_SelfTran);
                _DonatePopup.OpenPublish((ProtoGentesContributionDemand)msg.Data!);
                break;
            case Code.CloseDonateLog:
                _DonationLog?.DestroySelf();
                _DonationLog = null;
                break;
        }

        if (msg.Code is Code.GetDonationList or Code.RefreshDoanteSign or Code.CloseDonateLog)
            _SelfTran.Find<Sprite>("DonateLogBtn/Sign").Object.SetActive(Gifts.NewDonate);
    }

    void ResetDonateList()
    {
        _CellList = list.Fill(
            PathDef.Clans.ClansDonationCell, Gifts.GetClanDonations(), (cell, demand) => new DonateProgressCellCtrl(cell, demand));
        _NoDataLabel.SetActive(_CellList.Count == 0);
        ShowWish();
    }

    void ShowWish() => _SelfTran.Find<Sprite>("DonatePublishBtn").SetGrey(HasWished);

    void OpenDonatePublish()
    {
        if (HasWished)
        {
            // Whoever has asked today has done what the diary wants.
            DonatePublishCtrl.TellDiary();
            ShowTip("txt_clan_has_wished");
            return;
        }

        _DonationPublish = new DonatePublishCtrl(_SelfTran);
        _DonationPublish.OpenSelf();
    }

    void OpenDonateRecord() => (_DonationLog ??= new DonateLogCtrl(_SelfTran)).OpenSelf();
}
