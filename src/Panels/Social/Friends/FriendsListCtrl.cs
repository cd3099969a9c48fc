/*
 * Keeps the friend list, the chosen friend and the chat window beside it in step. Rest reloads the
 * ids and settles who is chosen, Select fills the chat window, and SwitchSelectFriend clears his
 * unread mark and redraws the frames and signs of the cells. Clicks on rows come back as
 * SelectFriend messages, and _SelectFriendId is what all of these steps go by.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The list of friends, and beside it the one who is chosen.</summary>
sealed class FriendsListCtrl : INUICtrlMsg
{
    const int CellCount = 6;

    readonly SceneObject _MyRoot;
    readonly SceneObject ChatObj;
    readonly Label _EmptyTips;
    readonly Label FriendsNum;
    readonly FriendChatCtrl _CurrentFriendChat;
    readonly RecycledList<FriendCellCtrl> list;
    List<long> _CellDataList = [];
    /// <summary>
    /// 0 when nobody is chosen.
    /// </summary>
    long _SelectFriendId;

    public FriendsListCtrl(SceneObject selfTr, SceneObject uiroot)
    {
        _MyRoot = selfTr;
        ChatObj = selfTr.Find("ChatObj")!;
        _EmptyTips = selfTr.Find<Label>("EmptyTips");
        FriendsNum = selfTr.Find<Label>("FriendsNum");
        _CurrentFriendChat = new FriendChatCtrl(ChatObj, uiroot);
        list = new(
            selfTr.Find<MultiWrapContent>("FriendsListObj/FriendScrollView/Grid"), PathDef.Friends.FriendCell, CellCount,
            cell => new FriendCellCtrl(cell), OnInitializeItem, cell => cell.ClearData());
    }

    static NetFriendData? Friends => NetData.Instance.MainPlayerData?.Friends;

    /// <param name="friendToAnswer">The friend to whom the player is about to write; 0 for none.</param>
    public void OpenSelf(long friendToAnswer)
    {
        _MyRoot.SetActive(true);
        // Set before Rest, which keeps this choice if the id is in the list and otherwise takes
        // the first friend.
        _SelectFriendId = friendToAnswer;
        Rest("txt_friend_empty_online");
        if (friendToAnswer != 0)
            _CurrentFriendChat.Listen();
    }

    public void CloseSelf()
    {
        _SelectFriendId = 0;
        _MyRoot.SetActive(false);
    }

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshFriendChatMsg:
                // Only a line from the chosen friend goes into the open conversation. For anybody
                // else, the call below just brings the signs in the rows up to date.
                if (msg.Data is ChatInfoData line && line.SenderId == _SelectFriendId)
                    _CurrentFriendChat.CreatChatMsgFromData(line);
                SwitchSelectFriend();
                break;
            case UIMsg.MsgCode.SelectFriend:
                // The data must be a boxed long; a boxed int would make this cast throw.
                Select((long)msg.Data!);
                break;
            case UIMsg.MsgCode.RefreshFriend or UIMsg.MsgCode.DeleteFriendSuccess or UIMsg.MsgCode.BeDeleteByFriend:
                Rest("txt_friend_no_friend");
                break;
        }
    }

    /// <summary>Shows the list from its top. The friend who was chosen stays so while he is a friend; else the first one is.</summary>
    void Rest(string emptyTip)
    {
        // Set before list.Reset, since OnInitializeItem reads the ids from it by row.
        _CellDataList = Friends?.AllFriendsList ?? [];
        var count = _CellDataList.Count;
        FriendsNum.Plain = TextFormat.Fill("{0}/{1}", count, LocalData.Instance.Globals.FriendsLimit);
        _EmptyTips.Text = emptyTip;
        _EmptyTips.Object.SetActive(count == 0);
        ChatObj.SetActive(count > 0);
        list.Reset(count);
        // With friends 7 and 9, a choice of 9 stays, while 8 gives way to 7. An empty list gives
        // 0, which clears the choice.
        Select(_CellDataList.Contains(_SelectFriendId) ? _SelectFriendId : _CellDataList.FirstOrDefault());
    }

    void OnInitializeItem(FriendCellCtrl cell, int row)
    {
        cell.UpdateData(_CellDataList[row]);
        // Cells are recycled, so a frame left from another friend has to be cleared here as well
        // as set.
        Frame(cell);
    }

    void Frame(FriendCellCtrl cell)
    {
        // The check for 0 keeps empty cells unframed while nobody is chosen, when both ids are 0.
        if (cell.PlayerId > 0 && cell.PlayerId == _SelectFriendId)
            cell.SelectEffect();
        else
            cell.UnSelectEffect();
    }

    void Select(long friendId)
    {
        _SelectFriendId = friendId;
        _CurrentFriendChat.RefreshChatWindow(friendId);
        SwitchSelectFriend();
    }

    /// <summary>What the chosen friend has said counts as read.</summary>
    void SwitchSelectFriend()
    {
        // Before the loop, because each cell reads the unread marks again and would otherwise
        // still show the sign for the chosen friend.
        Friends?.RemoveReceiveMsgFlagById(_SelectFriendId);
        foreach (var cell in list.Cells)
        {
            Frame(cell);
            cell.ReceiveChatMsg();
        }
    }
}
