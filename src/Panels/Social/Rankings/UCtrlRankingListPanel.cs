/*
 * Shows the ranking page that NetData holds and asks the server for others. The panel keeps no tab
 * or page number of its own: the type of the stored page tells homes from clans, and its CurPage
 * is where the arrows start. A click on a tab or an arrow only sends a request; the view changes
 * when ResetContent is called after the new page is stored.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>One page of the most comfortable homes or of the best clans. Every page comes from the server.</summary>
public sealed class UCtrlRankingListPanel : NUISubController, IFullScreenPanel
{
    /// <summary>
    /// Each entry names a label and the text keys it gets, so that both rankings share the same
    /// columns.
    /// </summary>
    static readonly (string Label, string Homes, string Clans)[] headers =
    [
        ("_NameLab", "txt_RankingListWidget__NameLab", "txt_RankingListWidget__ClanNameLab"),
        ("_BusyLab", "txt_RankingListWidget__BusyLab", "txt_RankingListWidget__Resintidal_Contribution"),
        ("_ClanNameLab", "txt_RankingListWidget__ClanNameLab", "txt_RankingListWidget__Customs_Clearance_Time"),
        ("_UpDateTimes", "txt_RankingListWidget__UpDateTimes_Hours", "txt_RankingListWidget__UpDateTimes_Weeks"),
    ];

    readonly SceneObject myRoot;
    readonly Table mTableTable;

    public UCtrlRankingListPanel(SceneObject parent)
    {
        myRoot = UIUtiliy.Make(PathDef.Clans.RankingListPanel, parent);
        mTableTable = myRoot.Find<Table>("Table");
        myRoot.Find<Button>("_HomeTop").Clicked = HomeTopSelect;
        myRoot.Find<Button>("_ResinTideTop").Clicked = ResinTideTopSelect;
        myRoot.Find<Button>("_Panel/_Left").Clicked = OnBtnPreviousClick;
        myRoot.Find<Button>("_Panel/_Right").Clicked = OnBtnNextClick;
        myRoot.Find<Button>("_Close").Clicked = myRoot.Find<Button>("_Mask").Clicked = OnBtnCloseClick;
    }

    static NetRankPage? Page => NetData.Instance.RankPage;

    /// <summary>
    /// Taken from the page on show, so the arrows stay within the same ranking.
    /// </summary>
    static int RankId => Page is NetLuxuryRankPage ? NetRankPage.RankLuxury : NetRankPage.RankClan;

    public void OpenSelf() => ResetContent();

    /// <summary>
    /// Draws the stored page from scratch, at the opening and again for each page that comes while
    /// the panel is open. Without a page it leaves the panel as it is.
    /// </summary>
    public void ResetContent()
    {
        if (Page is not { } page)
            return;

        var isHomes = page is NetLuxuryRankPage;
        ShowTab("_HomeTop", isHomes);
        ShowTab("_ResinTideTop", !isHomes);
        foreach (var (label, homes, clans) in headers)
            myRoot.Find<Label>(label).Text = isHomes ? homes : clans;

        // The rows of the last page must go first, or the new ones would be added to them.
        UIUtiliy.ClearEntries(mTableTable.Object);
        foreach (var row in page.lItems)
            new UCtrlPlayerTopItem(mTableTable.Object, true).Init(row);
        // The player's own row is added after the others and uses a different template; without an
        // own item there is none.
        if (page.myItem is { } own)
            new UCtrlPlayerTopItem(mTableTable.Object, false).Init(own);
        // Lays the rows out once all of them, including the own one, are in the table.
        mTableTable.Reposition();
        myRoot.Find("Empty")!.SetActive(page.lItems.Count == 0);
        myRoot.Find<Label>("_Page").Plain = TextFormat.Fill("{0}/{1}", page.CurPage, page.TotalPage);
        // Page 1 of 5 greys only the left arrow, page 1 of 1 both. The click handlers check the
        // same limits themselves and answer with a hint.
        myRoot.Find<Sprite>("_Panel/_Left").SetGrey(page.CurPage <= 1);
        myRoot.Find<Sprite>("_Panel/_Right").SetGrey(page.CurPage >= page.TotalPage);
    }

    /// <summary>
    /// Removes only the objects. Bringing back the main menu and unregistering are done by the
    /// close button's handler.
    /// </summary>
    public void AppQuit() => myRoot.Destroy();

    public void CloseSelf() => AppQuit();

    /// <summary>
    /// Pages count from 1, and both tabs start there.
    /// </summary>
    static void Request(int rankId, int page)
    {
        NetworkManager.Instance.LoginProxy?.RankInfoRequest(new() { rankId = rankId, page = page });
        StartWait();
    }

    static void HomeTopSelect() => Request(NetRankPage.RankLuxury, 1);

    static void ResinTideTopSelect() => Request(NetRankPage.RankClan, 1);

    static void OnBtnNextClick()
    {
        // On page 3 of 5 this asks for page 4; on page 5, or with no page stored, a hint appears
        // and nothing is sent.
        if (Page is { } page && page.CurPage < page.TotalPage)
            Request(RankId, page.CurPage + 1);
        else
            ShowTip(Page is NetLuxuryRankPage ? "txt_RankingListWidget_HomeTop_Hint" : "txt_rankingListWidget__ResinTideTop_Hint");
    }

    static void OnBtnPreviousClick()
    {
        // The pattern also fails when no page is stored, so that case gets the hint of the first
        // page.
        if (Page is { CurPage: > 1 } page)
            Request(RankId, page.CurPage - 1);
        else
            ShowTip("txt_have_none_chapter");
    }

    void ShowTab(string name, bool isChosen)
    {
        myRoot.Find($"{name}/_Chose")!.SetActive(isChosen);
        myRoot.Find($"{name}/_Normal")!.SetActive(!isChosen);
    }

    void OnBtnCloseClick()
    {
        Post(UIMsg.MsgCode.ShowMainMenuPanel, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        CloseSelf();
    }
}
