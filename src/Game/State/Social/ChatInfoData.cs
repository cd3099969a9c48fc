using System.Globalization;
using Engine;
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
        ChatType = ret.type;
        SenderId = ret.senderId;
        SenderLevel = ret.senderLevel;
        SenderRoleId = ret.senderRoleId;
        SenderName = TextFormat.CutName(ret.senderName);
        ChatMsg = TextFormat.Cut(ret.content, LongestLine);
    }

    /// <summary>A private line. The friend list tells who the sender is.</summary>
    public ChatInfoData(long sender, string msg)
    {
        SenderId = sender;
        ChatMsg = TextFormat.Cut(msg, LongestLine);
        if (NetData.Instance.MainPlayerData?.Friends is not { } friends)
            SenderName = "";
        else if (friends.GetFriendProperty(sender) is { } friend)
        {
            SenderName = friend.PlayerName;
            SenderLevel = friend.PlayerLevel;
            SenderRoleId = friend.RoleId;
        }
    }

    /// <summary>A line on the radio.</summary>
    public ChatInfoData(long playerId, int roleId, string playerName, int playerLevel, string chatMsg)
    {
        ChatType = NetChatData.ChatType_Radio;
        SenderId = playerId;
        SenderRoleId = roleId;
        SenderName = playerName;
        SenderLevel = playerLevel;
        ChatMsg = chatMsg;
    }

    /// <summary>The radio's notice of a gift, in parts between "$". Throws when its numbers are none.</summary>
    public ChatInfoData(string chatMsg) : this(0, 0, "", 0, chatMsg)
    {
        if (chatMsg.Split('$') is not { Length: >= GiftParts } parts)
            return;

        var culture = CultureInfo.InvariantCulture;
        SenderName = parts[1];
        SenderId = long.Parse(parts[2], culture);
        SenderLevel = int.Parse(parts[8], culture);
        SenderRoleId = int.Parse(parts[9], culture);
        ChatMsg = TextFormat.Fill(LocalData.Instance.GetString("txt_Live_Send_Gift"), parts[0], parts[5], parts[6], parts[7]);
    }

    /// <summary>A channel of <see cref="NetChatData"/>; 0 for a private line.</summary>
    public int ChatType { get; set; }

    public long SenderId { get; set; }

    public string? SenderName { get; set; }

    public int SenderLevel { get; set; }

    public int SenderRoleId { get; set; }

    public string ChatMsg { get; set; }

    /// <summary>The game time at which it was heard.</summary>
    public double Heard { get; } = Time.Now;

    /// <summary>The player said it himself.</summary>
    public bool IsOwn => SenderId == NetData.Instance.MainPlayerData?.PlayerId;
}
