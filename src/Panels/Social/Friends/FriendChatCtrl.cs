/*
 * Shows one friend beside the list and carries out what the player does with him.
 * RefreshChatWindow sets _FriendId and fills in the header and the stored conversation; the
 * buttons then go through WithFriend, which looks the friend up again at the moment of the click.
 * Sending a line also stores and shows it here at once, while visiting and parting send a request
 * and wait. Lines from the friend come in through CreatChatMsgFromData.
 */
using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.UI;

/// <summary>One friend: what was said with him, and the buttons to write to him, to visit him and to part.</summary>
sealed class FriendChatCtrl
{
    const int MaxTableSize = 10;

    readonly SceneObject UITransform;
    readonly InputField _ChatInput;
    readonly RolePortraits portraits;
    readonly Label _FriendName;
    readonly Label _FriendLevel;
    readonly Sprite visit;
    readonly Label whyNoVisit;
    readonly Conversation conversation;
    long _FriendId;

    public FriendChatCtrl(SceneObject selfTr, SceneObject uiroot)
    {
        UITransform = uiroot;
        portraits = new RolePortraits(selfTr, "FriendLogo");
        _FriendName = selfTr.Find<Label>("FriendName");
        _FriendLevel = selfTr.Find<Label>("FriendLevel");
        conversation = new Conversation(selfTr, MaxTableSize, (table, isOwn) => new FriendChatCellCtrl(table, isOwn));
        _ChatInput = selfTr.Find<InputField>("MsgInput");
        _ChatInput.Submitted = selfTr.Find<Button>("SendBtn").Clicked = () => WithFriend(OnSendMsgClick);
        selfTr.Find<Button>("VisitBtn").Clicked = () => WithFriend(VisitFriendBtnClick);
        visit = selfTr.Find<Sprite>("VisitBtn");
        whyNoVisit = selfTr.Find<Label>("VisitFrom");
        selfTr.Find<Button>("DeleteBtn").Clicked = () => WithFriend(DeleteFriendBtnClick);
    }

    static bool MayVisit => LoadingSceneComponent.LoadSceneName == "MainMap";

    static NetData State => NetData.Instance;

    /// <summary>
    /// Looked up anew at each use, so it turns null as soon as the friend is no longer known.
    /// </summary>
    FriendProperty? Friend => State.MainPlayerData?.Friends?.GetFriendProperty(_FriendId);

    public void RefreshChatWindow(long friendId)
    {
        _FriendId = friendId;
        // For an unknown id, such as 0 when the list is empty, the header keeps its old content,
        // but the conversation below is still replaced.
        if (Friend is { } friend)
        {
            portraits.Show(friend.RoleId, friendId);
            _FriendName.Plain = friend.PlayerName;
            _FriendLevel.Plain = LevelTexts.Of(friend.PlayerLevel);
            // The wrong scene is named before the friend's own trouble, so only one reason shows
            // at a time. An empty text means that he can be visited, and the next line greys the
            // button by it.
            whyNoVisit.Text = !MayVisit ? "txt_friend_visit_from" : friend.IsBeset ? "txt_friend_visit_among_late" : "";
            visit.SetGrey(whyNoVisit.Text != "");
            _ChatInput.Hint = LocalData.Instance.GetString(friend.IsOffline ? "txt_friend_out" : "txt_chat_hint");
        }
        conversation.CreatMsgHistory(State.ChatDatas?.SaveFriendChatMsgDict.GetValueOrDefault(friendId));
    }

    public void CreatChatMsgFromData(ChatInfoData message) => conversation.Append(message);

    /// <summary>What is typed now goes into the line to the friend.</summary>
    public void Listen() => Pointer.Current.Select(_ChatInput.Object);

    static void VisitFriendBtnClick(FriendProperty friend)
    {
        if (!MayVisit)
        {
            ShowTip("txt_friend_can_not_visit");
            return;
        }

        MainMapSceneContainer.RequestVisit(friend.PlayerId);
        StartWait();
    }

    void WithFriend(Action<FriendProperty> act)
    {
        // The friend may have gone since the window was filled; then the player gets a tip and the
        // action doesn't run.
        if (Friend is { } friend)
            act(friend);
        else
            ShowTip("txt_friend_no_friend");
    }

    void OnSendMsgClick(FriendProperty friend)
    {
        // The cases are tried in order. For a friend who is online, missing home data counts as a
        // chat building that isn't open, and the notice shows instead of sending. An offline
        // friend gives a tip whatever the building. In both cases the typed text stays in the
        // field.
        if (friend.IsOnline && State.MyHomeData is not { ChatBuildOpened: true })
        {
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.SenderItemId);
        }
        else if (friend.IsOffline)
        {
            ShowTip("txt_friend_offline");
        }
        else if (_ChatInput.CheckedLine() is { } text)
        {
            // The field is emptied last, after the text has been sent and shown.
            NetworkManager.Instance.MapProxy?.ProtoSendFriendMessageRequest(new() { friendId = _FriendId, content = text });
            AddMySelfChatMessage(text);
            _ChatInput.Text = "";
        }
    }

    void AddMySelfChatMessage(string text)
    {
        if (State is not { ChatDatas: { } chat, MainPlayerData: { } player })
            return;

        var line = new ChatInfoData(player.PlayerId, text);
        // Stored as well as appended: the history rebuilds the conversation when this friend is
        // chosen again, while the append shows the line now.
        chat.RefreshFriendChatMsg(_FriendId, line);
        conversation.Append(line);
    }

    void DeleteFriendBtnClick(FriendProperty friend) =>
        UIPopUpMessage.ShowMsgYesNo(UITransform, LocalData.Instance.GetString("txt_confirm_delete_friend"), () =>
        {
            // The friend is the one from the click, so choosing another while the question is open
            // doesn't change whom the player parts from.
            NetworkManager.Instance.MapProxy?.ProtoDeleteFriendRequest(new() { fId = friend.PlayerId });
            StartWait();
        });
}
