using Engine;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.UI;

/// <summary>The last lines of all channels at the bottom of the screen. A touch on them opens the chat.</summary>
public sealed class MiniChatUICtrl : INUICtrlMsg
{
    const int MaxTableSize = 5;

    /// <summary>Lines need a ground to be read on; silence needs none.</summary>
    const float GroundUnderLines = 0.75f;

    /// <summary>The keys of the channels' names, from type 1 on.</summary>
    static readonly string[] _ChatTypeStrArray = ["txt_chat_mapChannel", "txt_chat_world", "txt_chat_clans"];

    readonly Table _ChatTable;
    readonly SceneObject hint;
    readonly Sprite ground;

    public MiniChatUICtrl(SceneObject root)
    {
        _ChatTable = root.Find<Table>("MiniChat/ChatPanel/Table");
        hint = root.Find("MiniChat/ChatPanel/Hint")!;
        root.Find<Button>("MiniChat/ChatBg").Clicked = ChatClick;
        ground = root.Find<Sprite>("MiniChat/ChatBg");
    }

    public void OnUpdate()
    {
    }

    public void ProcessMsg(UIMsg msg)
    {
        if (msg is { Code: UIMsg.MsgCode.RefreshChatMsg, Data: ChatInfoData { ChatType: >= 1 and <= 3 } line })
            CreateMsg(line, _ChatTypeStrArray[line.ChatType - 1]);
        else if (msg is { Code: UIMsg.MsgCode.RefreshFriendChatMsg, Data: ChatInfoData whisper })
            CreateMsg(whisper, "txt_chat_friend");
    }

    public void RefreshTable() => _ChatTable.Reposition();

    static void ChatClick()
    {
        if (NetData.Instance.MyHomeData is { ChatBuildOpened: true })
            Post(UIMsg.MsgCode.ToggleChatPanel);
        else
            Post(UIMsg.MsgCode.ShowDrawingNotice, LocalData.Instance.Globals.SenderItemId);
    }

    /// <summary>In a full table the oldest line becomes the newest.</summary>
    void CreateMsg(ChatInfoData data, string channel)
    {
        var table = _ChatTable.Object;
        var line = table.ChildCount < MaxTableSize ? UIUtiliy.Make(PathDef.Chat.MiniChatCell, table) : table[0];
        line.SetIndex(table.ChildCount - 1);
        line.Get<Label>()!.Text = TextFormat.Fill(
            "{0}[c2af8e]{1}:{2}[-]",
            LocalData.Instance.GetString(channel),
            Markup.Escape(data.SenderName ?? ""),
            $" {Markup.Escape(data.ChatMsg)}");
        hint.SetActive(false);
        ground.Alpha = GroundUnderLines;
        RefreshTable();
    }
}
