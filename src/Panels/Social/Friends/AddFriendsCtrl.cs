/*
 * Runs the tab with two lists: applicants above their answers, and strangers who can be asked.
 * Applicants sit in recycled rows that read _CellDataList by index, while strangers get a newly
 * made row each time ShowPlayers runs. Recommendations and search results share that one table, so
 * each replaces the other. A search only sends a request; its results come back later through
 * ProcessMsg, as do changes in applications and friendships.
 */
using Engine;
using Game.ServerCore.pb;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Those who would like to be friends, and those whom the player can ask: recommended ones, or what a search has found.</summary>
sealed class AddFriendsCtrl : INUICtrlMsg
{
    const int BaseCount = 6;

    /// <summary>In UTF-16 units.</summary>
    const int LongestName = 7;

    readonly SceneObject myRoot;
    readonly ScrollView recommendSc;
    readonly Table tableRecommend;
    readonly Label RecommendTitle;
    readonly InputField searchInput;
    readonly RecycledList<ApplyFriendItemCtrl> applications;
    readonly List<StrangerCell> strangers = [];
    /// <summary>
    /// Rows of applicants look themselves up here by index, so the list and the count given to
    /// applications must change together.
    /// </summary>
    List<long> _CellDataList = [];

    public AddFriendsCtrl(SceneObject selfTr)
    {
        myRoot = selfTr;
        recommendSc = selfTr.Find<ScrollView>("RecommendSc");
        tableRecommend = selfTr.Find<Table>("RecommendSc/Table");
        RecommendTitle = selfTr.Find<Label>("RecommendTitle");
        searchInput = selfTr.Find<InputField>("InviteInput");
        // The button and submitting the input field run the same search.
        searchInput.Submitted = selfTr.Find<Button>("FindBtn").Clicked = OnBtnSearchClick;
        applications = new(
            selfTr.Find<MultiWrapContent>("ApplySc/Grid"), PathDef.Friends.ApplyFriendCell, BaseCount,
            cell => new ApplyFriendItemCtrl(cell), (cell, row) => cell.UpdateData(_CellDataList[row]), cell => cell.ClearData());
    }

    static NetFriendData? Friends => NetData.Instance.MainPlayerData?.Friends;

    public void OpenSelf()
    {
        myRoot.SetActive(true);
        Rest();

        // A person who was recommended at the start may have asked, or become a friend, since.
        CreatRecommendList(Friends?._RecommendFriendsIdList.FindAll(id => Friends.GetFriendProperty(id) is null) ?? []);
    }

    public void CloseSelf()
    {
        Clear();
        myRoot.SetActive(false);
    }

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.RefreshSearchFriendsList, Data: List<ProtoFriendSearch> results })
            CreatSearchFriendsList(results);
        else if (msg.Code is UIMsg.MsgCode.RefreshFriendApply or UIMsg.MsgCode.RefreshFriend)
            Rest();
        // Not an else: RefreshFriend both changes the applicants above and may turn a stranger in
        // the table into a friend, so it has to reach both lists.
        if (msg.Code is UIMsg.MsgCode.RefreshFriend or UIMsg.MsgCode.BeDeleteByFriend)
            strangers.ForEach(cell => cell.RefreshFriendship());
    }

    void Rest()
    {
        // Set before Reset, because filling the rows already reads from this list. Without player
        // data it's empty, and the NoApplications sign shows.
        _CellDataList = Friends?.ApplyFriends ?? [];
        applications.Reset(_CellDataList.Count);
        myRoot.Find("NoApplications")!.SetActive(_CellDataList.Count == 0);
    }

    void CreatRecommendList(List<long> ids) =>
        ShowPlayers("txt_recommen_title", ids, (row, id) => new RecommendFriendItemCtrl(row, id));

    void CreatSearchFriendsList(List<ProtoFriendSearch> results) =>
        ShowPlayers("txt_search_result", results, (row, result) => new SearchFriendItemCtrl(row, result));

    void ShowPlayers<T>(string title, List<T> players, Func<SceneObject, T, StrangerCell> makeCell)
    {
        // The old rows go first, whether they were recommended or found, so that the table holds
        // just the new players.
        Clear();
        RecommendTitle.Text = title;
        foreach (var player in players)
            strangers.Add(makeCell(UIUtiliy.Make(PathDef.Friends.RecommendFriendCell, tableRecommend.Object), player));
        myRoot.Find("NoStrangers")!.SetActive(players.Count == 0);
        tableRecommend.Reposition();
        recommendSc.ResetPosition();
    }

    /// <summary>A row that goes waits for no answer any more.</summary>
    void Clear()
    {
        // Only a stranger's row is taken out as the receiver of the answer; anything else that
        // waits there keeps its place.
        if (NetworkManager.Instance.UIApplyCallBack is StrangerCell)
            NetworkManager.Instance.UIApplyCallBack = null;
        // The list goes together with the scene objects, or RefreshFriendship would later be
        // called on rows that are no longer shown.
        strangers.Clear();
        UIUtiliy.ClearEntries(tableRecommend.Object);
    }

    void OnBtnSearchClick()
    {
        // Without a name from Checked nothing is sent and no waiting begins.
        if (searchInput.Checked(LongestName, "txt_nickname_too_long") is not { } name)
            return;

        NetworkManager.Instance.MapProxy?.ProtoSearchFriendsRequest(new() { name = name });
        StartWait();
    }
}
