/*
 * Builds the panel and keeps at most one of its two tabs open. The tab buttons and OpenSelf alike
 * post SelectFriendTab, and ProcessMsg does the switching, so nothing opens until that message
 * arrives. SwitchFriendTab closes both tabs, then adds the chosen one as a sub-controller and
 * opens it. CloseSelf takes all of it down and brings the main menu back.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The friends panel: on one tab the friends and what is said to them, on the other those who might become friends.</summary>
public sealed class FriendUIController : NUISubController, IFullScreenPanel
{
    readonly SceneObject _SelfTran;
    readonly FriendTabBtn _FriendsTabCtrl;
    readonly FriendTabBtn _AddFriendsTabCtrl;
    readonly FriendsListCtrl friendListCtrl;
    readonly AddFriendsCtrl addFriendCtrl;
    readonly int startTab;
    readonly long friendToAnswer;
    /// <summary>
    /// The open tab, or 0 for none.
    /// </summary>
    int _FriendTab;

    public FriendUIController(SceneObject uiroot, int tabtype)
    {
        startTab = tabtype;
        _SelfTran = UIUtiliy.Make(PathDef.Friends.FriendPanel, uiroot).Find("Friends")!;
        _SelfTran.Find<Button>("RightTop/BtnClose").Clicked = CloseSelf;
        _FriendsTabCtrl = new FriendTabBtn(_SelfTran.Find("TabBtnWidget/FriendsTab")!, FriendTabBtn.TabType_FriendsList);
        _AddFriendsTabCtrl = new FriendTabBtn(_SelfTran.Find("TabBtnWidget/AddTab")!, FriendTabBtn.TabType_AddFriends);
        friendListCtrl = new FriendsListCtrl(_SelfTran.Find("FriendsWidget")!, uiroot);
        addFriendCtrl = new AddFriendsCtrl(_SelfTran.Find("AddFriendsWidget")!);
        AddCtrl(new CharacterGoldCtrl(_SelfTran.Find("LeftTop")!));
    }

    /// <summary>
    /// A friend's id must be passed as a long: an int would pick the other constructor and be taken
    /// for a tab number.
    /// </summary>
    public FriendUIController(SceneObject uiroot, long friendToAnswer) : this(uiroot, FriendTabBtn.TabType_FriendsList) =>
        this.friendToAnswer = friendToAnswer;

    public bool OutlivesLinks => true;

    public void OpenSelf()
    {
        Post(UIMsg.MsgCode.ShowMainMenuPanel, false);
        Post(UIMsg.MsgCode.SelectFriendTab, startTab);
        NetData.Instance.NetAllDiaryData?.TriggerTask(
            NetDiaryChapterData.CompleteType_OpenFunctionPanel, NetDiaryChapterData.CompleteParameter_OpenFriend);
    }

    public override void ProcessMsg(UIMsg msg)
    {
        base.ProcessMsg(msg);
        // A click on the tab that is already open does nothing, so its list and its typed text
        // aren't reset.
        if (msg is { Code: UIMsg.MsgCode.SelectFriendTab, Data: int tab } && tab != _FriendTab)
            SwitchFriendTab(tab);
        if (msg.Code is UIMsg.MsgCode.SelectFriendTab or UIMsg.MsgCode.RefreshFriendApply or UIMsg.MsgCode.RefreshFriend)
            _AddFriendsTabCtrl.ShowNews(NetData.Instance.MainPlayerData?.Friends?.HaveApplyMsg == true);
    }

    public void AppQuit()
    {
    }

    public void CloseSelf()
    {
        // Comes before Destroy, because closing the tabs still touches their scene objects and
        // withdraws a stranger's row that waits for an answer.
        CloseTab();
        // _SelfTran is a child of the object that the constructor made, so the parent has to go.
        _SelfTran.Parent!.Destroy();
        Post(UIMsg.MsgCode.ShowMainMenuPanel, true);
        Post(UIMsg.MsgCode.UnRegisterCtrl, this);
        Post(UIMsg.MsgCode.RefreshFriendRedSign);
    }

    void SwitchFriendTab(int tab)
    {
        CloseTab();
        // Set after CloseTab, which puts it back to 0.
        _FriendTab = tab;
        if (tab == FriendTabBtn.TabType_FriendsList)
        {
            _FriendsTabCtrl.OpenState();
            AddCtrl(friendListCtrl);
            // Passed at each opening of this tab, so coming back to it chooses that friend again;
            // it's 0 when the panel was opened by a tab number.
            friendListCtrl.OpenSelf(friendToAnswer);
        }
        else if (tab == FriendTabBtn.TabType_AddFriends)
        {
            _AddFriendsTabCtrl.OpenState();
            AddCtrl(addFriendCtrl);
            addFriendCtrl.OpenSelf();
        }
    }

    void CloseTab()
    {
        _FriendTab = 0;
        _FriendsTabCtrl.CloseState();
        _AddFriendsTabCtrl.CloseState();
        // Both are removed and closed whichever was open. At the first switch neither has been
        // added yet, so these calls must bear that.
        RemoveCtrl(friendListCtrl);
        RemoveCtrl(addFriendCtrl);
        friendListCtrl.CloseSelf();
        addFriendCtrl.CloseSelf();
    }
}
