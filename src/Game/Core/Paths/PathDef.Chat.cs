/*
 * Gives the paths of the chat screens, as constants for single use and in allPath as a list in the
 * same order.
 */
namespace Zell.Utils;

partial class PathDef
{
    /// <summary>Chat.</summary>
    public static class Chat
    {
        public const string ChatPanel = "UI/Chat/ChatPanel";
        public const string ChatReceiver = "UI/Chat/ChatReceiver";
        public const string ChatMySelf = "UI/Chat/ChatMySelf";
        public const string MiniChatCell = "UI/Chat/MiniChatCell";
        public const string ChatBubbleItemPre = "UI/Chat/ChatBubbleItemPre";
        /// <summary>
        /// The three NoRadioLive paths are counterparts of ChatPanel, ChatReceiver and ChatMySelf;
        /// MiniChatCell and ChatBubbleItemPre have none here.
        /// </summary>
        public const string ChatNoRadioLive = "UI/Chat/ChatPanel_NoRadioLive";
        public const string ChatReceiverNoRadioLive = "UI/Chat/ChatReceiver_NoRadioLive";
        public const string ChatMySelfNoRadioLive = "UI/Chat/ChatMySelf_NoRadioLive";

        public static readonly IReadOnlyList<string> allPath =
        [
            ChatPanel, ChatReceiver, ChatMySelf, MiniChatCell, ChatBubbleItemPre, ChatNoRadioLive, ChatReceiverNoRadioLive,
            ChatMySelfNoRadioLive,
        ];
    }
}
