using System.Globalization;
using Game.ServerCore.pb;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>One line of chat. What comes from others is cut to the length that one may send.</summary>
public sealed class ChatInfoData
{
    /// <summary>In UTF-16 units.</summary>
    public const int LongestLine = 70;

    const int GiftParts = 10;

    public ChatInfoData(ProtoChatMessageResponse ret)
    {
        (ChatType, SenderId, SenderLevel, SenderRoleId) = (ret.type, ret.senderId, ret.senderLevel, ret.senderRoleId);
        (SenderName, ChatMsg) = (TextFormat.CutName(ret.senderName), TextFormat.Cut(ret.content, LongestLine));
    }

    /// <summary>A private line. The friend list tells who the sender is.</summary>
    public ChatInfoData(long sender, string msg)
    {
        (SenderId, ChatMsg) = (sender, TextFormat.Cut(msg, LongestLine));
        if (NetData.Instance.MainPlayerData?.Friends is not { } friends)
            SenderName = "";
        else if (friends.GetFriendProperty(sender) is { } friend)
            (SenderName, SenderLevel, SenderRoleId) = (friend.PlayerName, friend.PlayerLevel, friend.RoleId);
    }

    /// <summary>A line on the radio.</summary>
    public ChatInfoData(long playerId, int roleId, string playerName, int playerLevel, string chatMsg)
    {
        ChatType = NetChatData.ChatType_Radio;
        (SenderId, SenderRoleId, SenderName, SenderLevel, ChatMsg) = (playerId, roleId, playerName, playerLevel, chatMsg);
    }

    /// <summary>The radio's notice of a gift, in parts between "$". Throws when its numbers are none.</summary>
    public ChatInfoData(string chatMsg) : this(0, 0, "", 0, chatMsg)
    {
        if (chatMsg.Split('$') is not { Length: >= GiftParts } parts)
            return;

        var culture = CultureInfo.InvariantCulture;
        (SenderName, SenderId) = (parts[1], long.Parse(parts[2], culture));
        (SenderLevel, SenderRoleId) = (int.Parse(parts[8], culture), int.Parse(parts[9], culture));
        ChatMsg = TextFormat.Fill(LocalData.Instance.GetString("txt_Live_Send_Gift"), parts[0], parts[5], parts[6], parts[7]);
    }

    /// <summary>A channel of <see cref="NetChatData"/>; 0 for a private line.</summary>
    public int ChatType { get; set; }

    public long SenderId { get; set; }

    public string? SenderName { get; set; }

    public int SenderLevel { get; set; }

    public int SenderRoleId { get; set; }

    public string ChatMsg { get; set; }

    /// <summary>The player said it himself.</summary>
    public bool IsOwn => SenderId == NetData.Instance.MainPlayerData?.PlayerId;
}
