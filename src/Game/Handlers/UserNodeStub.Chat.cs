/*
 * Takes chat lines, friends' messages, free message counts and announcements from the network into
 * the chat data, then posts them to the UI. Lines heard nearby come through the two HearAround
 * methods, which can add a bubble over the speaker; the others reach the chat only. Chat data must
 * exist, or lines are dropped.
 */
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.UI;
using Zell.Utils;

namespace Zell.Network;

partial class UserNodeStub
{
    /// <summary>An announcement that holds this throws everybody out.</summary>
    const string ForceOut = "&&forceout&&";

    /// <summary>The player has seen his own lines already.</summary>
    public static void HearAround(S2CChatAroundMessage ret)
    {
        // A speaker who has no unit on this map gives serial 0, which shows the line in the chat
        // without a bubble.
        if (ret.content is { } line && line.senderId != State.MainPlayerData?.PlayerId)
            HearAround(line, UdpUnitWrapper.Find<NetPawn>(line.senderId)?.Srl ?? 0);
    }

    /// <summary>Shows a line of the map's channel in the chat, and over the unit that said it.</summary>
    public static void HearAround(ProtoChatMessageResponse message, int unitSrl)
    {
        const int Around = 1;
        if (State.ChatDatas is not { } chat || string.IsNullOrEmpty(message.content))
            return;

        var line = new ChatInfoData(message);
        chat.RefreshChatMsg(line);
        Post(UIMsg.MsgCode.RefreshChatMsg, line);
        // Serial 0 stands for no unit, so there is nothing to hang a bubble on.
        if (unitSrl == 0)
            return;

        // Only type 1, the map's channel, gets a bubble. Another type is logged as an error,
        // though its line is already in the chat by then.
        if (message.type == Around)
            Post(UIMsg.MsgCode.ChatBubbleMessage, new NetPlayerChatBubbleBaseCtrl.ChatBubbleData(line.SenderId, unitSrl, line.ChatMsg));
        else
            MyLog.LogError($"使用udp广播非当前频道聊天 ： {message.type}");
    }

    protected override void OnProtoSendFriendMessageResponse(PBCMD code, ProtoSendFriendMessageResponse ret)
    {
        // The player's own messages come back as well and are skipped, so they don't appear twice.
        if (State.ChatDatas is not { } chat || new ChatInfoData(ret.sender, ret.content) is not { IsOwn: false } line)
            return;

        chat.RefreshFriendChatMsg(ret.sender, line);
        Post(UIMsg.MsgCode.RefreshFriendChatMsg, line);
    }

    protected override void OnProtoChatMessageResponse(PBCMD code, ProtoChatMessageResponse ret)
    {
        if (State.ChatDatas is not { } chat)
            return;

        var line = new ChatInfoData(ret);
        chat.RefreshChatMsg(line);
        Post(UIMsg.MsgCode.RefreshChatMsg, line);
    }

    protected override void OnProtoChatFreeTimesResponse(PBCMD code, ProtoChatFreeTimesResponse ret)
    {
        if (State.ChatDatas is not { } chat)
            return;

        chat.FreeCount = ret.times;
        Post(UIMsg.MsgCode.RefreshChatItemNum);
    }

    protected override void OnProtoAnnouncementBoroadcastResponse(PBCMD code, ProtoAnnouncementBoroadcastResponse ret)
    {
        // The mark may stand anywhere in the text. The player then sees the general connection
        // error, not the announcement.
        if (ret.txt.Contains(ForceOut, StringComparison.Ordinal))
            ServerNotice.Leave(UINetMsgData.code_disconnected, Tables.GetString("msg_box_net_connect_error"));
        else
            Post(UIMsg.MsgCode.ShowServerAnouncement, ret.txt);
    }
}
