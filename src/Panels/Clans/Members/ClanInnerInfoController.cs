using Engine;
using Zell.GameData;
using Zell.Utils;
using static Zell.UI.ClanParts;

namespace Zell.UI;

/// <summary>The clan's book: who asks to join, and what has happened.</summary>
public sealed class ClanInnerInfoController
{
    static readonly Color TabColorSel = new(0.55f, 0.43f, 0.34f);
    static readonly Color TabColorUnSel = new(0.19f, 0.15f, 0.10f);

    readonly SceneObject _SelfTran;
    readonly ClanList list;
    readonly SceneObject _ClearApplyBtn;
    readonly SceneObject nobodyAsks;
    List<ApplyMsgCellCtrl> _CellList = [];
    Tab mCurTab;

    public ClanInnerInfoController(SceneObject root)
    {
        _SelfTran = root;
        list = new ClanList(root, "Content/ApplyScrollView");
        list.TurnPages(
            () => MyClan is { } clan && (mCurTab == Tab.Logs ? clan.PrevLogPage() : clan.PrevApplyPage()),
            () => MyClan is { } clan && (mCurTab == Tab.Logs ? clan.NextLogPage() : clan.NextApplyPage()));
        root.Bind("Content/TabApply", OnClickTabApply);
        root.Bind("Content/TabLog", OnClickTabLog);
        root.Bind("Content/CloseBtn", OnCloseClcik);
        _ClearApplyBtn = root.Bind("Content/ClearBtn", ClearApplyMsgClcik);
        nobodyAsks = root.Find<Label>("Content/Nobody").Object;
        root.SetActive(false);
    }

    enum Tab
    {
        Apply,
        Logs,
    }

    public bool IsOpen => _SelfTran.ActiveSelf;

    public bool ShowsApplications => IsOpen && mCurTab == Tab.Apply;

    /// <summary>Begins the list of applications anew. The answer opens the book.</summary>
    public static void AskForApplications()
    {
        NetData.Instance.MainPlayerData?.HasNewClanJoinMsg = false;
        MyClan?.ClearApplyPage();
        Lobby?.ProtoJoinApplicationsListRequest(new() { page = 1 });
    }

    public void OpenSelf()
    {
        var wasOpen = IsOpen;
        _SelfTran.SetActive(true);
        ResetTabSel(mCurTab);
        _CellList = [];
        if (mCurTab == Tab.Logs)
            list.Fill(PathDef.Clans.InfoCell, MyClan?.GetLogs() ?? [], (cell, day) => new InfoCellCtrl(cell, day), wasOpen);
        else
            _CellList = list.Fill(
                PathDef.Clans.ApplyMsgCell, MyClan?.GetlApplys() ?? [], (cell, one) => new ApplyMsgCellCtrl(cell, one), wasOpen);
        nobodyAsks.SetActive(mCurTab == Tab.Apply && _CellList.Count == 0);
        _ClearApplyBtn.Get<Sprite>()?.SetGrey(_CellList.Count == 0);
    }

    public void CloseUI()
    {
        list.Clear();
        _CellList = [];
        OnCloseClcik();
    }

    public void DealJoinApply(ClansDealJoinApplyData data) =>
        _CellList.Find(cell => cell.PlayerId == data.mApplyId)?.RefreshJoinApply(data.mDealType);

    static void ClearApplyMsgClcik() => Lobby?.ProtoClearGentesMessageRequest(new());

    void ResetTabSel(Tab tab)
    {
        mCurTab = tab;
        Paint("Content/TabApply", "Content/Title", tab == Tab.Apply);
        Paint("Content/TabLog", "Content/txtLog", tab == Tab.Logs);
        _ClearApplyBtn.SetActive(tab == Tab.Apply && MyClan?.MyPosition != NetClan.Member);
    }

    void Paint(string ground, string caption, bool isSelected)
    {
        _SelfTran.Find<Sprite>(ground).Color = isSelected ? TabColorSel : TabColorUnSel;
        _SelfTran.Find($"{ground}/NormalBg")!.SetActive(!isSelected);
        _SelfTran.Find<Label>(caption).Color = TabInk.Of(isSelected);
    }

    void OnClickTabApply()
    {
        ResetTabSel(Tab.Apply);
        AskForApplications();
        StartWait();
    }

    void OnClickTabLog()
    {
        ResetTabSel(Tab.Logs);
        MyClan?.ClearLogPage();
        Lobby?.ProtoGentesLogsRequest(new() { page = 1 });
        StartWait();
    }

    void OnCloseClcik()
    {
        _SelfTran.SetActive(false);
        MyClan?.ClearApplyPage();
    }
}
