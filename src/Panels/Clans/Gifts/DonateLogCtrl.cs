using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>The book of gifts: those for the player, which he collects here, and those by him.</summary>
public sealed class DonateLogCtrl
{
    readonly SceneObject _SelfTran;
    readonly ClanList list;
    readonly DonateTab _Tab1;
    readonly DonateTab _Tab2;
    readonly Label _NoDataTips;
    List<DonateLogCellCtrl> _CellList = [];

    public DonateLogCtrl(SceneObject parent)
    {
        _SelfTran = UIUtiliy.Make(PathDef.Clans.ClansDonateLogs, parent);
        list = new ClanList(_SelfTran, "Logs/ScrollView");
        _Tab1 = new DonateTab(_SelfTran.Find("Logs/Tab1")!, DonateTab.DonateTabType_Obtain);
        _Tab2 = new DonateTab(_SelfTran.Find("Logs/Tab2")!, DonateTab.DonateTabType_Logs);
        _NoDataTips = _SelfTran.Find<Label>("Logs/NoDataTips");
        _SelfTran.Bind("Mask", CloseUI);
        _SelfTran.Bind("Logs/CloseBtn", CloseUI);
    }

    public void OpenSelf()
    {
        Select(_Tab1);
        _Tab1.Ask();
    }

    public void RefreshObtainDonate() =>
        ResetList(_Tab1, ClansManager.Instance.DonateReceiveList.Select(record => new DonationData(record)), "txt_clan_donate_no_devote");

    public void RefreshDonationLogs() =>
        ResetList(_Tab2, ClansManager.Instance.DonateLogList.Select(record => new DonationData(record)), "txt_clan_donate_no_log");

    public void ContributeSuccess(string conId) => _CellList.Find(cell => cell.ConId == conId)?.HiddenBtn();

    public void DestroySelf() => _SelfTran.Destroy();

    static void CloseUI() => Post(UIMsg.MsgCode.CloseDonateLog);

    void Select(DonateTab tab)
    {
        _Tab1.SelectTab(tab == _Tab1);
        _Tab2.SelectTab(tab == _Tab2);
    }

    void ResetList(DonateTab tab, IEnumerable<DonationData> gifts, string whenEmpty)
    {
        _CellList = list.Fill(PathDef.Clans.DonateLogCell, gifts, (cell, gift) => new DonateLogCellCtrl(cell, gift, tab == _Tab1));
        _NoDataTips.Text = Tables.GetString(whenEmpty);
        _NoDataTips.Object.SetActive(_CellList.Count == 0);
        Select(tab);
    }
}

/// <summary>One of the book's two tabs. It looks chosen once its list has come.</summary>
public sealed class DonateTab
{
    public const int DonateTabType_Obtain = 1;
    public const int DonateTabType_Logs = 2;

    readonly SceneObject _NormalBg;
    readonly SceneObject _SelectBg;
    readonly Label caption;
    readonly int _TabType;

    public DonateTab(SceneObject selfTran, int tabType)
    {
        _TabType = tabType;
        _NormalBg = selfTran.Find<Sprite>("NormalBg").Object;
        _SelectBg = selfTran.Find<Sprite>("SelectBg").Object;
        caption = selfTran.Find<Label>("TabLabel");
        selfTran.GetOrAdd<Button>().Clicked = ClanTabClick;
    }

    public void SelectTab(bool isSelected)
    {
        _SelectBg.SetActive(isSelected);
        _NormalBg.SetActive(!isSelected);
        caption.Color = TabInk.Of(isSelected);
    }

    public void Ask()
    {
        if (_TabType == DonateTabType_Logs)
            Lobby?.ProtoGentesContributionRecordListRequest(new());
        else
            Lobby?.ProtoGentesContributionReceiveRecordListRequest(new());
    }

    void ClanTabClick()
    {
        if (!_SelectBg.ActiveSelf)
            Ask();
    }
}
