using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;
using Zell.Utils;
using static Zell.GameData.NetChatData;

namespace Zell.UI;

/// <summary>The chat that slides in from the left edge: one channel at a time, and a line to write in.</summary>
public sealed class ChatUICtrl : INUICtrlMsg
{
    const int MaxTableSize = 30;

    /// <summary>Half the panel's width.</summary>
    const float mChatWidth = 167;
    const float BesideNotch = 230;
    const float mChatInputWorldWidth = 160;
    const float mChatInputNormalWidth = 200;
    const float WorldInputX = 22;

    readonly SceneObject body;
    readonly TweenPosition slide;
    readonly SceneObject closeButton;
    readonly InputField input;
    readonly SceneObject cost;
    readonly Conversation conversation;
    readonly (int Channel, ChatTabBtnColor Tab)[] tabs;
    int _ChatChannelTab;
    int spokenTo = ChatType_World;
    bool isChannelChosen;
    bool _UIHide;

    /// <param name="uiRoot">What the panel hangs in.</param>
    /// <param name="bShow">Whether it slides in at once.</param>
    public ChatUICtrl(SceneObject uiRoot, bool bShow)
    {
        body = UIUtiliy.Make(PathDef.Chat.ChatNoRadioLive, uiRoot).Find("Chats")!;
        conversation = new Conversation(body, MaxTableSize, (table, isOwn) => new ChatCellCtrl(table, isOwn));
        tabs =
        [
            (ChatType_World, new(body.Find<Button>("WorldState"), WorldBtnClick)),
            (ChatType_MapAround, new(body.Find<Button>("MapChannelState"), MapAroundBtnClick)),
            (ChatType_Clans, new(body.Find<Button>("ClansState"), ClansBtnClick)),
        ];
        cost = body.Find("ChatItem")!;
        input = body.Find<InputField>("MsgInput");
        input.Submitted = body.Find<Button>("SendBtn").Clicked = SendChatMsgClick;
        closeButton = body.Find("CloseChatBtn")!;
        body.Find<Button>("HideBtn").Clicked = closeButton.Get<Button>()!.Clicked = HideChatUIBtnClick;

        // Beside it the player goes on, unless he writes.
        var plate = body.Find("Plate")!.Add<GivesWay>();
        plate.LetsWalk = true;
        plate.Keys = [];

        slide = body.Get<TweenPosition>()!;
        body.Transform.LocalPosition = slide.From = body.Transform.LocalPosition with { X = -mChatWidth };
        RefreshLiuHai();
        _UIHide = !bShow;
        slide.Enabled = bShow;
        closeButton.SetActive(bShow);
        InitState();
    }

    static NetData State => NetData.Instance;

    static bool HasClanBuilding => State.MyHomeData is { ClanBuildOpened: true };

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        switch (msg.Code)
        {
            case UIMsg.MsgCode.RefreshChatItemNum:
                RefreshChatItem();
                break;
            case UIMsg.MsgCode.RefreshChatMsg when !_UIHide:
                Hear((ChatInfoData)msg.Data!);
                break;
            case UIMsg.MsgCode.RefreshChatMsg when msg.Data is ChatInfoData { IsOwn: false, ChatType: ChatType_MapAround or ChatType_Clans } line:
                spokenTo = line.ChatType;
                break;
            // The key means writing, also where the panel has come by itself, as it does with the first transmitter.
            case UIMsg.MsgCode.ToggleChatPanel when !_UIHide && msg.Data is true:
                Listen();
                break;
            case UIMsg.MsgCode.ToggleChatPanel:
                HideChatUIBtnClick();
                break;
            case UIMsg.MsgCode.ShowMainMenuPanel or UIMsg.MsgCode.ShowMainMenuPanelUI:
                Show((bool)msg.Data!);
                break;
            case UIMsg.MsgCode.RefreshLiuHai:
                RefreshLiuHai();
                break;
        }
    }

    /// <summary>Comes and goes with the heads-up display. An open panel that is hidden closes at once.</summary>
    public void Show(bool isShown)
    {
        body.SetActive(isShown);
        if (isShown || _UIHide)
            return;

        SetHidden(true);
        slide.Sample(0);
        slide.Enabled = false;
    }

    void WorldBtnClick() => Choose(ChatType_World);

    void MapAroundBtnClick() => Choose(ChatType_MapAround);

    void ClansBtnClick() => Choose(ChatType_Clans);

    void Choose(int channel)
    {
        isChannelChosen = true;
        if (channel != _ChatChannelTab)
            OpenTab(channel);
        Listen();
    }

    void InitState()
    {
        OpenTab(ChatType_World);
        RefreshChatItem();
    }

    void RefreshLiuHai()
    {
        var isNotchLeft = UIManager.Instance is { IsLiuHai: true, CurDeviceOrientation: UIManager.LandscapeLeft };
        slide.To = slide.From with { X = isNotchLeft ? BesideNotch : mChatWidth };
    }

    void HideChatUIBtnClick()
    {
        SetHidden(!_UIHide);
        if (_UIHide)
        {
            slide.PlayReverse();
            return;
        }

        slide.PlayForward();
        RefreshCurTab();
        RefreshChatItem();
    }

    void SetHidden(bool isHidden)
    {
        _UIHide = isHidden;
        closeButton.SetActive(!isHidden);
        Listen();
    }

    /// <summary>An open panel takes the keys; a closed one gives them back.</summary>
    void Listen()
    {
        if (!_UIHide)
            Pointer.Current.Select(input.Object);
        else if (input.IsSelected)
            Pointer.Current.Select(null);
    }

    /// <summary>
    /// The player finds the channel that he has chosen. Until then he talks to a friend who stands near, or answers where he was last spoken to. A
    /// player who has taken down his clan building is back with the world.
    /// </summary>
    void RefreshCurTab()
    {
        var unchosen = UdpUnitWrapper.FriendNear is not null ? ChatType_MapAround : spokenTo;
        var channel = isChannelChosen ? _ChatChannelTab : unchosen;
        OpenTab(channel == ChatType_Clans && !HasClanBuilding ? ChatType_World : channel);
    }

    void OpenTab(int channel)
    {
        if (State.ChatDatas is not { } chat)
            return;

        if (channel == ChatType_Clans && !HasClanBuilding)
        {
            HideChatUIBtnClick();
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.ClansBuildId);
            return;
        }

        _ChatChannelTab = channel;
        var costs = channel == ChatType_World;
        cost.SetActive(costs);
        RefreshChatItem();
        input.Label.Width = costs ? mChatInputWorldWidth : mChatInputNormalWidth;
        input.Label.Transform.LocalPosition = input.Label.Transform.LocalPosition with { X = costs ? WorldInputX : 0 };
        foreach (var (its, tab) in tabs)
        {
            if (its == channel)
                tab.OpenState();
            else
                tab.CloseState();
        }
        conversation.CreatMsgHistory(chat.LinesOf(channel));
    }

    void Hear(ChatInfoData line)
    {
        if (line.ChatType == _ChatChannelTab && (line.ChatType != ChatType_Clans || HasClanBuilding))
            conversation.Append(line);
        if (line is { ChatType: ChatType_World, IsOwn: true })
            RefreshChatItem();
    }

    /// <summary>Shows the free lines that are left, or else the tokens.</summary>
    void RefreshChatItem()
    {
        var free = State.ChatDatas?.FreeCount ?? 0;
        cost.Find("FreeIcon")!.SetActive(free > 0);
        cost.Find("PhoneIcon")!.SetActive(free <= 0);
        cost.Find<Label>("ItemNumber").Text =
            free > 0 ? TextFormat.Fill("[{0}]{1}[-]", "ffffff", free) : ItemCell.NeedText(State.MainPlayerData?.Phone ?? 0, 1);
        input.Hint = LocalData.Instance.GetString(
            _ChatChannelTab != ChatType_World ? "txt_chat_hint" : free > 0 ? "txt_chat_hint_free" : "txt_chat_hint_token");
    }

    void SendChatMsgClick()
    {
        if (State is not { ChatDatas: { } chat, MainPlayerData: { } player })
            return;

        if (_ChatChannelTab == ChatType_Clans && !player.IsJoinedClan)
            ShowTip("txt_chat_no_join_clan");
        else if (_ChatChannelTab == ChatType_World && chat.FreeCount <= 0 && player.Phone <= 0)
            Post(UIMsg.MsgCode.ShowAbsenceItemNotice, LocalData.Instance.Globals.ChatItemId);
        else if (input.CheckedLine() is { } text && Say(player, text))
            EndLine();
        Listen();
    }

    /// <summary>Whoever is in danger needs to see how he is doing: the panel lies over that.</summary>
    void EndLine()
    {
        input.Text = "";
        if (!_UIHide && !Danger.Current.IsOver)
            HideChatUIBtnClick();
    }

    /// <summary>Lines to the world and the clan come back from the server; those to the players around are shown at once.</summary>
    bool Say(MainPlayerInfo player, string text)
    {
        if (_ChatChannelTab != ChatType_MapAround)
        {
            NetworkManager.Instance.MapProxy?.ProtoChatMessageRequest(new() { type = _ChatChannelTab, content = text });
            return true;
        }

        if (SceneUnitContainer.MainPlayer is not { } unit || LoadingSceneComponent.LoadSceneName == "MainMap")
        {
            ShowTip("tex_ChatPanel_no_Send");
            return false;
        }

        var line = new ProtoChatMessageResponse
        {
            content = text,
            type = ChatType_MapAround,
            senderId = player.PlayerId,
            senderLevel = player.Level,
            senderName = player.Name,
            senderRoleId = player.RoleType,
        };
        NetworkManager.Instance.Onlookers?.C2SChatAroundMessage(line);
        UserNodeStub.HearAround(line, unit.Srl);
        return true;
    }
}
